import type { Routes } from '@angular/router';
import { notYet } from '@app/ui-kit/widgets/not-yet.routes';
import { withTraveller } from './group/with-traveller.guard';

/** Below /travel-saisie. */
export const travelSaisie: Routes = [
  {
    path: 'details-voyage/:idVoyage',
    loadComponent: async () => (await import('./details-voyage/details-voyage.page')).DetailsVoyagePage,
  },
  ...notYet('liste-voyages', 'details-emission-carbone', 'iframe-empreinte-carbone'),
];

/** Below /travel-common. */
export const travelCommon: Routes = [
  {
    path: 'liste-alertes-securite-voyage/:idVoyage/:originUserTravel',
    loadComponent: async () =>
      (await import('./security-alerts/liste-alertes-securite-voyage.page')).ListeAlertesSecuriteVoyagePage,
  },
  {
    path: 'liste-voyageurs-voyage/:idVoyage/:originUserTravel',
    loadComponent: async () => (await import('./group/liste-voyageurs-voyage.page')).ListeVoyageursVoyagePage,
  },
  {
    path: 'detail-voyageur-groupe/:idVoyage',
    canActivate: [withTraveller],
    loadComponent: async () => (await import('./group/detail-voyageur-groupe.page')).DetailVoyageurGroupePage,
  },
];
