import type { Routes } from '@angular/router';
import { notYet } from '@app/ui-kit/widgets/not-yet.routes';

/** Below /profil. */
export const profil: Routes = notYet(
  'menu-profil',
  'identite-profil',
  'coordonnees-profil/:origin',
  'references-bancaires-profil',
  'cgu-profil',
);

/** Below /delegations-travailler-pour. */
export const delegations: Routes = notYet(
  'travailler-pour',
  'saisie-delegation',
  'mes-delegations',
  'edit-delegations/:idDelegation',
);

/** /parametres/:source */
export const parametres: Routes = notYet('');
