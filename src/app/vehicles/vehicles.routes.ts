import type { Routes } from '@angular/router';
import { notYet } from '@app/ui-kit/widgets/not-yet.routes';

/** Below /expense-common. */
export const expenseCommon: Routes = notYet(
  'note-context-compteurs-vehicules-societes',
  'note-context-compteurs-vehicules-societes/:idNote',
  'note-context-compteurs-vehicules-societes/erreur/:error',
  'note-context-saisie-compteur/:idVehicule',
  'note-context-saisie-compteur/:idVehicule/:idNote',
  'sans-context-saisie-compteur/:idVehicule',
  'sans-context-saisie-compteur-form',
  'sans-context-compteurs',
);

/** Below /profil. */
export const profil: Routes = notYet(
  'vehicules-personnels',
  'vehicules-personnels/:reload',
  'saisie-vehicule-personnel/:idVehicule/:canDeleteCG/:reload',
  'saisie-vehicule-personnel/details/:idVehicule/:canDeleteCG/:reload',
  'suivi-km/:idVehicule/:plaque',
);
