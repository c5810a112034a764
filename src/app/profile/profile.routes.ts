import type { Routes } from '@angular/router';
import { notYet } from '@app/ui-kit/widgets/not-yet.routes';

/** Below /profil. */
export const profil: Routes = [
  { path: 'menu-profil', loadComponent: async () => (await import('./menu/menu-profil.page')).MenuProfilPage },
  { path: 'identite-profil', loadComponent: async () => (await import('./identity/identite.page')).IdentitePage },
  {
    path: 'coordonnees-profil/:origin',
    loadComponent: async () => (await import('./contact/coordonnees.page')).CoordonneesPage,
  },
  {
    path: 'references-bancaires-profil',
    loadComponent: async () => (await import('./bank/references-bancaires-profil.page')).ReferencesBancairesProfilPage,
  },
  { path: 'cgu-profil', loadComponent: async () => (await import('./terms/cgu-profil.page')).CguProfilPage },
];

/** Below /delegations-travailler-pour. */
export const delegations: Routes = notYet(
  'travailler-pour',
  'saisie-delegation',
  'mes-delegations',
  'edit-delegations/:idDelegation',
);

/** /parametres/:source */
export const parametres: Routes = notYet('');
