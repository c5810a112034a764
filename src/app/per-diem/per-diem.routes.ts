import type { Routes } from '@angular/router';
import { notYet } from '@app/ui-kit/widgets/not-yet.routes';

/** Below /expense-saisie. */
export const expenseSaisie: Routes = notYet('saisie-perdiem/:idNote/:idPerdiem/:idFrais');
