/*
 * Declares the lazily loaded pages in three lists, one for each URL prefix. The steps of a
 * submission are built by a helper that puts the guard in front of them, so they open only while
 * the context holds a note; the other two pages carry no guard here.
 */
import type { Route, Routes } from '@angular/router';
import type { EtapeRemise } from '@app/domain/approval/wkf-context';
import { duringSubmission } from './submission.guard';

/**
 * The path is typed as a step because StepBackService builds its URLs from the same names; a
 * misspelt one doesn't compile.
 */
const step = (path: EtapeRemise, loadComponent: Route['loadComponent']): Route => ({
  path,
  loadComponent,
  canActivate: [duringSubmission],
});

/** Below /expense-saisie. */
export const expenseSaisie: Routes = [
  { path: 'workflow/:idNote', loadComponent: async () => (await import('./one-page/workflow.page')).WorkflowPage },
];

/** Below /expense-common. */
export const expenseCommon: Routes = [
  {
    path: 'liste-limites-cumul',
    loadComponent: async () => (await import('./expense-limits/liste-limites-cumul.page')).ListeLimitesCumulPage,
  },
];

/** Below /expense-workflow. */
export const expenseWorkflow: Routes = [
  step(
    'liste-frais-justificatif-obligatoire',
    async () =>
      (await import('./receipts-step/wkf-liste-frais-justificatif-obligatoire.page'))
        .WkfListeFraisJustificatifObligatoirePage,
  ),
  step('limites-en-cumul', async () => (await import('./limits-step/wkf-limites-en-cumul.page')).WkfLimitesEnCumulPage),
  step(
    'imputation-avances',
    async () => (await import('./advances-step/wkf-imputation-avances.page')).WkfImputationAvancesPage,
  ),
  step('signataires', async () => (await import('./signatories-step/wkf-signataires.page')).WkfSignatairesPage),
];
