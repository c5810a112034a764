import type { Route, Routes } from '@angular/router';
import { notYet } from '@app/ui-kit/widgets/not-yet.routes';
import type { SaisieFraisPage } from './expense-form/saisie-frais.page';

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
  ...notYet('saisie-trajets/:idNote'),
];
