import type { Routes } from '@angular/router';
import { notYet } from '@app/ui-kit/widgets/not-yet.routes';

/** Below /expense-saisie. */
export const expenseSaisie: Routes = notYet('workflow/:idNote');

/** Below /expense-common. */
export const expenseCommon: Routes = notYet('liste-limites-cumul');

/** Below /expense-workflow. */
export const expenseWorkflow: Routes = notYet(
  'liste-frais-justificatif-obligatoire',
  'limites-en-cumul',
  'imputation-avances',
  'signataires',
);
