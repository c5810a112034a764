/*
 * Ties each path to a page that is imported when the path is first visited, so that the code of
 * these pages is not part of the initial download.
 */
import type { Routes } from '@angular/router';

/** Below /travel-controle. */
export const travelControle: Routes = [
  {
    path: 'liste-voyages',
    loadComponent: async () => (await import('./liste-voyages/liste-voyages-controle.page')).ListeVoyagesControlePage,
  },
  {
    path: 'details-voyage/:idVoyage',
    loadComponent: async () =>
      (await import('./details-voyage/details-voyage-controle.page')).DetailsVoyageControlePage,
  },
  {
    path: 'details-presta/:idPrestation',
    loadComponent: async () => (await import('./details-presta/details-presta.page')).DetailsPrestaPage,
  },
  {
    path: 'rendez-vous/:idVoyage',
    // The parameter has the same name as the page's required input idVoyage: rename both or
    // neither.
    loadComponent: async () => (await import('./rendez-vous/controle-rendez-vous.page')).ControleRendezVousPage,
  },
];
