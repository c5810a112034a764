/*
 * Maps the addresses of the sign-in area to their pages. Most pages are imported only when their
 * route is first opened; the first page without a session is bundled with the routes. Two entries
 * carry a guard: one decides whether a sign-in link may be followed, the other asks the page
 * whether it may be left.
 */
import type { Routes } from '@angular/router';
import { LoginAccueilPage } from './login-accueil/login-accueil.page';
import type { LoginReinitMdpPage } from './login-reinit-mdp/login-reinit-mdp.page';
import { SignInLinkGuard } from './login-soc/begun-sign-in';

export default [
  {
    path: '',
    pathMatch: 'full',
    // An empty path is a prefix of every address; "full" limits this entry to the one where
    // nothing follows.
    loadComponent: async () => (await import('./login-developpeur/login-developpeur.page')).LoginDeveloppeurPage,
  },
  {
    path: 'login-soc',
    // Without a parameter the page finds null as its token and waits for a company code.
    loadComponent: async () => (await import('./login-soc/login-soc.page')).LoginSocPage,
  },
  {
    path: 'login-soc/:token',
    canActivate: [SignInLinkGuard],
    // The same page, reached by a link that carries the token. The guard runs first, so a refused
    // link never gets as far as spending it.
    loadComponent: async () => (await import('./login-soc/login-soc.page')).LoginSocPage,
  },
  {
    path: 'login-reinit-mdp',
    canDeactivate: [(page: LoginReinitMdpPage) => page.canLeave()],
    // The page's class is imported above as a type only, which keeps its code out of this bundle
    // although canDeactivate names it.
    loadComponent: async () => (await import('./login-reinit-mdp/login-reinit-mdp.page')).LoginReinitMdpPage,
  },
  {
    path: 'login-version',
    loadComponent: async () => (await import('./login-version/login-version.page')).LoginVersionPage,
  },
  // The first page without a session; what it is made of, every other page needs too.
  { path: 'login-accueil', component: LoginAccueilPage },
  {
    path: 'login-formulaire',
    loadComponent: async () => (await import('./login-formulaire/login-formulaire.page')).LoginFormulairePage,
  },
  {
    path: 'login-qr-code',
    loadComponent: async () => (await import('./login-qr-code/login-qr-code.page')).LoginQrCodePage,
  },
  {
    path: 'login-mdp-oublie/:time',
    loadComponent: async () => (await import('./login-mdp-oublie/login-mdp-oublie.page')).LoginMdpOubliePage,
  },
  {
    path: 'login-mdp-oublie-saisie-code',
    loadComponent: async () =>
      (await import('./login-mdp-oublie-saisie-code/login-mdp-oublie-saisie-code.page')).LoginMdpOublieSaisieCodePage,
  },
  {
    path: 'login-mdp-oublie-reinit-mdp',
    loadComponent: async () =>
      (await import('./login-mdp-oublie-reinit-mdp/login-mdp-oublie-reinit-mdp.page')).LoginMdpOublieReinitMdpPage,
  },
  {
    path: 'login-mdp-oublie-question',
    loadComponent: async () =>
      (await import('./login-mdp-oublie-question/login-mdp-oublie-question.page')).LoginMdpOublieQuestionPage,
  },
  {
    path: 'login-cgu',
    loadComponent: async () => (await import('./login-cgu/login-cgu.page')).LoginCguPage,
  },
  {
    path: 'login-reconnexion',
    loadComponent: async () => (await import('./login-reconnexion/login-reconnexion.page')).LoginReconnexionPage,
  },
] satisfies Routes;
