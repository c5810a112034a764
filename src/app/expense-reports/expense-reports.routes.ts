import type { Routes } from '@angular/router';
import { notYet } from '@app/ui-kit/widgets/not-yet.routes';

/** Below /expense-saisie. */
export const expenseSaisie: Routes = notYet(
  'liste-notes',
  'liste-notes/:type',
  'note/:idNote',
  'note-readonly/:idNote',
  'note/:idNote/frais/:idFrais/:origin',
  'frais-carte/:idNote',
  'frais-refuses/:idNote',
);

/** Below /expense-common. */
export const expenseCommon: Routes = notYet(
  'note/calendaire/:idNote/:origin',
  'note/calendaire/:idNote/:origin/:idFrais',
);
