import type { Routes } from '@angular/router';
import { notYet } from '@app/ui-kit/widgets/not-yet.routes';
import type { SaisieFraisPage } from './expense-form/saisie-frais.page';

const expenseForm = {
  loadComponent: async () => (await import('./expense-form/saisie-frais.page')).SaisieFraisPage,
  canDeactivate: [(page: SaisieFraisPage) => page.canLeave()],
};

/** Below /expense-saisie. */
export const expenseSaisie: Routes = [
  { path: 'saisie-frais', ...expenseForm },
  { path: 'saisie-frais/frais/0/note/:idNote/ged/:idDocGed', ...expenseForm },
  ...notYet(
    'saisie-note/:idNote',
    'saisie-note/:controle/:idNote',
    'saisie-note/:idNote/ged/:idDocGed/hacienda/:idHacienda',
    'saisie-note/:idNote/idCarte/:idCarte',
    'saisie-note/:idNote/refus/:idFraisRefus',
    'saisie-trajets/:idNote',
  ),
];
