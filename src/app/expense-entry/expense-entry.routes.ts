import type { Routes } from '@angular/router';
import { notYet } from '@app/ui-kit/widgets/not-yet.routes';

/** Below /expense-saisie. */
export const expenseSaisie: Routes = notYet(
  'saisie-frais',
  'saisie-frais/frais/0/note/:idNote/ged/:idDocGed',
  'saisie-note/:idNote',
  'saisie-note/:controle/:idNote',
  'saisie-note/:idNote/ged/:idDocGed/hacienda/:idHacienda',
  'saisie-note/:idNote/idCarte/:idCarte',
  'saisie-note/:idNote/refus/:idFraisRefus',
  'saisie-trajets/:idNote',
);
