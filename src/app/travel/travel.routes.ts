/*
 * Maps the trip addresses to their pages, in two tables for two parent addresses. A page is
 * imported when its route is first needed, which keeps its code out of the bundle that holds these
 * tables. The parts after a colon reach the page as strings, even where they look like numbers.
 */
import type { Routes } from '@angular/router';
import { withTraveller } from './group/with-traveller.guard';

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
    // Comes after the guard: a visit that withTraveller turns away does not go on to import the
    // page.
    loadComponent: async () => (await import('./group/detail-voyageur-groupe.page')).DetailVoyageurGroupePage,
  },
];
