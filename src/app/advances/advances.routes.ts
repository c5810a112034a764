import type { Routes } from '@angular/router';
import { notYet } from '@app/ui-kit/widgets/not-yet.routes';

/** Below /expense-saisie. */
export const expenseSaisie: Routes = notYet('avance/:origin', 'wkf-avance');

/** Below /expense-common. */
export const expenseCommon: Routes = notYet('details-avance/:idAvance/:origin');

/** Below /expense-controle. */
export const expenseControle: Routes = notYet('liste-historique-avances', 'liste-avances');

/** /mes-demandes-avances */
export const mesDemandesAvances: Routes = notYet('');
