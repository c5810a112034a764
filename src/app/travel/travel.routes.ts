import type { Routes } from '@angular/router';
import { notYet } from '@app/ui-kit/widgets/not-yet.routes';

/** Below /travel-saisie. */
export const travelSaisie: Routes = [
  {
    path: 'details-voyage/:idVoyage',
    loadComponent: async () => (await import('./details-voyage/details-voyage.page')).DetailsVoyagePage,
  },
  ...notYet('liste-voyages', 'details-emission-carbone', 'iframe-empreinte-carbone'),
];

/** Below /travel-common. */
export const travelCommon: Routes = notYet(
  'liste-alertes-securite-voyage/:idVoyage/:originUserTravel',
  'liste-voyageurs-voyage/:idVoyage/:originUserTravel',
  'detail-voyageur-groupe/:idVoyage',
);
