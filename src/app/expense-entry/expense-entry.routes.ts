/*
 * Ties the paths of expense entry to three pages: the expense form, the note header and the
 * journeys. Each page is imported when its route is first needed; the page imports at the top are
 * types only, so they pull no page code into this bundle. The form and the journeys ask their page
 * before the user may leave, the note header does not.
 */
import type { Route, RouterStateSnapshot, Routes } from '@angular/router';
import { isHeldPage } from '@app/core/overlays/page-change.service';
import type { SaisieFraisPage } from './expense-form/saisie-frais.page';
import type { SaisieTrajetsPage } from './journeys/saisie-trajets.page';

/**
 * Spread into both form paths, so that they cannot come to differ in page or guard.
 */
const expenseForm = {
  loadComponent: async () => (await import('./expense-form/saisie-frais.page')).SaisieFraisPage,
  canDeactivate: [(page: SaisieFraisPage) => page.canLeave()],
};

const noteHeader = (path: string): Route => ({
  path,
  loadComponent: async () => (await import('./note-header/saisie-note.page')).SaisieNotePage,
});

/** Below /expense-saisie. */
export const expenseSaisie: Routes = [
  { path: 'saisie-frais', ...expenseForm },
  { path: 'saisie-frais/frais/0/note/:idNote/ged/:idDocGed', ...expenseForm },
  noteHeader('saisie-note/:idNote'),
  noteHeader('saisie-note/:controle/:idNote'),
  noteHeader('saisie-note/:idNote/ged/:idDocGed/hacienda/:idHacienda'),
  noteHeader('saisie-note/:idNote/idCarte/:idCarte'),
  noteHeader('saisie-note/:idNote/refus/:idFraisRefus'),
  {
    path: 'saisie-trajets/:idNote',
    loadComponent: async () => (await import('./journeys/saisie-trajets.page')).SaisieTrajetsPage,
    // To a page that holds him, the user has to go.
    canDeactivate: [
      (page: SaisieTrajetsPage, _route: unknown, _from: unknown, to: RouterStateSnapshot) =>
        isHeldPage(to.url) || page.canLeave(),
    ],
  },
];
