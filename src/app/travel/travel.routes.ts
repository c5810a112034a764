import type { Routes } from '@angular/router';
import { notYet } from '@app/ui-kit/widgets/not-yet.routes';

/** Below /travel-saisie. */
export const travelSaisie: Routes = [
  {
    path: 'liste-voyages',
    loadComponent: async () => (await import('./liste-voyages/liste-voyages.page')).ListeVoyagesPage,
  },
  {
    path: 'details-voyage/:idVoyage',
    loadComponent: async () => (await import('./details-voyage/details-voyage.page')).DetailsVoyagePage,
  },
  {
    path: 'details-emission-carbone',
    loadComponent: async () =>
      (await import('./empreinte-carbone/details-emission-carbone.page')).DetailsEmissionCarbonePage,
  },
  {
    path: 'iframe-empreinte-carbone',
    loadComponent: async () => (await import('./empreinte-carbone/iframe-carbone.page')).IframeCarbonePage,
  },
];

/** Below /travel-common. */
export const travelCommon: Routes = notYet(
  'liste-alertes-securite-voyage/:idVoyage/:originUserTravel',
  'liste-voyageurs-voyage/:idVoyage/:originUserTravel',
  'detail-voyageur-groupe/:idVoyage',
);
