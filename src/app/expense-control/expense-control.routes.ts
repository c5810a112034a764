import type { Routes } from '@angular/router';
import { notYet } from '@app/ui-kit/widgets/not-yet.routes';

/** Below /expense-controle. */
export const expenseControle: Routes = notYet(
  'liste-notes',
  'liste-historique-notes',
  'note/:idNote',
  'historique/note/:idNote',
  'doublons-justificatif',
  'doublons-frais',
);
