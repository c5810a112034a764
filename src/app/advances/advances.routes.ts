import type { Routes } from '@angular/router';

/** Below /expense-saisie. */
export const expenseSaisie: Routes = [
  {
    path: 'avance/:origin',
    loadComponent: async () => (await import('./request/saisie-avance.page')).SaisieAvancePage,
  },
  {
    path: 'wkf-avance',
    loadComponent: async () => (await import('./request/wkf-saisie-avance.page')).WkfSaisieAvancePage,
  },
];

/** Below /expense-common. */
export const expenseCommon: Routes = [
  {
    path: 'details-avance/:idAvance/:origin',
    // There are three views.
    canMatch: [(_, segments) => /^[012]$/.test(segments.at(-1)?.path ?? '')],
    loadComponent: async () => (await import('./details/details-avance.page')).DetailsAvancePage,
  },
];

/** Below /expense-controle. */
export const expenseControle: Routes = [
  {
    path: 'liste-avances',
    loadComponent: async () => (await import('./approval/liste-avances.page')).ListeAvancesPage,
  },
  {
    path: 'liste-historique-avances',
    loadComponent: async () => (await import('./approval/liste-historique-avances.page')).ListeHistoriqueAvancesPage,
  },
];

/** /mes-demandes-avances */
export const mesDemandesAvances: Routes = [
  {
    path: '',
    loadComponent: async () => (await import('./my-requests/mes-demandes-avances.page')).MesDemandesAvancesPage,
  },
];
