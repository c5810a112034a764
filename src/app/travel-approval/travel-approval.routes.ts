import type { Routes } from '@angular/router';
import { notYet } from '@app/ui-kit/widgets/not-yet.routes';

/** Below /travel-controle. */
export const travelControle: Routes = notYet(
  'liste-voyages',
  'details-voyage/:idVoyage',
  'details-presta/:idPrestation',
  'rendez-vous/:idVoyage',
);
