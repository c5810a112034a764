/*
 * Maps the paths of the profile, the delegations and the settings to their pages. Every route
 * imports its page dynamically, so the code of a page is fetched when it is first opened; a static
 * import of a page here would undo that.
 */
import type { Routes } from '@angular/router';

/** Below /profil. */
export const profil: Routes = [
  { path: 'menu-profil', loadComponent: async () => (await import('./menu/menu-profil.page')).MenuProfilPage },
  { path: 'identite-profil', loadComponent: async () => (await import('./identity/identite.page')).IdentitePage },
  {
    path: 'coordonnees-profil/:origin',
    // The path needs a value for origin: /profil/coordonnees-profil/0 matches,
    // /profil/coordonnees-profil alone does not.
    loadComponent: async () => (await import('./contact/coordonnees.page')).CoordonneesPage,
  },
  {
    path: 'references-bancaires-profil',
    loadComponent: async () => (await import('./bank/references-bancaires-profil.page')).ReferencesBancairesProfilPage,
  },
  { path: 'cgu-profil', loadComponent: async () => (await import('./terms/cgu-profil.page')).CguProfilPage },
];

/** Below /delegations-travailler-pour. */
export const delegations: Routes = [
  {
    path: 'travailler-pour',
    loadComponent: async () => (await import('./work-for/travailler-pour.page')).TravaillerPourPage,
  },
  {
    path: 'saisie-delegation',
    loadComponent: async () => (await import('./delegations/saisie-delegation.page')).SaisieDelegationPage,
  },
  {
    path: 'mes-delegations',
    loadComponent: async () => (await import('./delegations/mes-delegations.page')).MesDelegationsPage,
  },
  {
    path: 'edit-delegations/:idDelegation',
    // Here too the parameter is required, so a link has to carry the id of the delegation.
    loadComponent: async () => (await import('./delegations/edit-delegation.page')).EditDelegationPage,
  },
];

/** /parametres/:source */
export const parametres: Routes = [
  { path: '', loadComponent: async () => (await import('./settings/parametres.page')).ParametresPage },
];
