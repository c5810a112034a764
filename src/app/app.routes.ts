import type { Route, Routes } from '@angular/router';
import { AuthGuard } from './core/session/auth.guard';
import { screens } from './screens';

/** An area that is still to come: its menu entries lead to a page that says so. */
const notYet = (path: string, guarded = true): Route => ({
  path,
  loadComponent: async () => (await import('./ui-kit/widgets/not-yet.page')).NotYetPage,
  ...(guarded && { canActivate: [AuthGuard] }),
  children: [{ path: '**', children: [] }],
});

export const routes: Routes = [
  { path: '', pathMatch: 'full', redirectTo: 'home' },
  { path: 'home', canActivate: [AuthGuard], loadChildren: () => import('./home/home.routes') },
  { path: 'home/:time', canActivate: [AuthGuard], loadChildren: () => import('./home/home.routes') },
  { path: 'login', loadChildren: () => import('./login/login.routes') },
  { path: 'justifs', canActivate: [AuthGuard], loadChildren: () => import('./receipts/justifs.routes') },
  { path: 'justifs/:launch', canActivate: [AuthGuard], loadChildren: () => import('./receipts/justifs.routes') },
  notYet('expense-controle'),
  notYet('expense-saisie'),
  notYet('expense-common'),
  notYet('travel-saisie'),
  notYet('travel-controle'),
  notYet('parametres/:source'),
  notYet('onboard', false),
  notYet('maintenance', false),
  notYet('version/:display', false),
  notYet('offline', false),
  { path: 'vous-naimez-pas-pelorin', loadComponent: screens.avisNegatif },
  notYet('travel-common'),
  notYet('expense-workflow'),
  notYet('profil'),
  notYet('delegations-travailler-pour', false),
  {
    path: 'composants/pickers',
    loadComponent: async () => (await import('./pickers/gallery/pickers-gallery.page')).PickersGalleryPage,
  },
  {
    path: 'composants',
    loadComponent: async () => (await import('./ui-kit/composants/composants.page')).ComposantsPage,
  },
  // The camera opens over other pages and has none of its own.
  { path: 'image-modification', redirectTo: 'home' },
  { path: 'import', loadChildren: () => import('./receipts/import.routes') },
  notYet('mes-demandes-avances', false),
  { path: 'sos', loadComponent: async () => (await import('./home/sos/sos.page')).SosPage },
  { path: 'support', loadComponent: async () => (await import('./home/support/support.page')).SupportPage },
  { path: 'avis', loadComponent: async () => (await import('./home/avis/avis.page')).AvisPage },
  // Shown as modals as a rule; a link can open them too.
  { path: 'picker', loadComponent: screens.picker },
  { path: 'pick-invite', loadComponent: screens.pickInvite },
  { path: 'pick-nature', loadComponent: screens.pickNature },
  { path: 'pick-note', loadComponent: screens.pickNote },
  { path: 'edit-ps-non-ref', loadComponent: screens.editPsNonRef },
  { path: 'preview-rafale', loadComponent: screens.previewRafale },
  { path: 'zoom-justif', loadComponent: screens.zoomJustif },
  { path: 'preview-memo', loadComponent: screens.previewMemo },
  { path: 'incoherences-justificatif', loadComponent: screens.incoherencesJustificatif },
];
