import type { Routes } from '@angular/router';

export default [
  {
    path: 'login-accueil',
    loadComponent: async () => (await import('./login-accueil/login-accueil.page')).LoginAccueilPage,
  },
  {
    path: 'login-formulaire',
    loadComponent: async () => (await import('./login-formulaire/login-formulaire.page')).LoginFormulairePage,
  },
] satisfies Routes;
