import type { Route, Routes } from '@angular/router';
import { ModalService } from './core/overlays/modal.service';
import { AuthGuard } from './core/session/auth.guard';
import { PRELOAD_AT_ONCE } from './idle-preloading';
import { ScreenPageService } from './screen-page.service';
import { screens } from './screens';

/** An area that is still to come: its menu entries lead to a page that says so. */
const notYet = (path: string, guarded = true): Route => ({
  path,
  loadComponent: async () => (await import('./ui-kit/widgets/not-yet.page')).NotYetPage,
  ...(guarded && { canActivate: [AuthGuard] }),
  children: [{ path: '**', children: [] }],
});

/** A screen that opens as a modal as a rule. */
const screen = (path: string, loadComponent: Route['loadComponent']): Route => ({
  path,
  loadComponent,
  providers: [{ provide: ModalService, useClass: ScreenPageService }],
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
  { path: 'onboard', loadComponent: async () => (await import('./login/onboard/onboard.page')).OnboardPage },
  {
    path: 'maintenance',
    loadComponent: async () => (await import('./login/maintenance/maintenance.page')).MaintenancePage,
  },
  { path: 'version/:display', loadComponent: async () => (await import('./login/version/version.page')).VersionPage },
  { path: 'offline', data: PRELOAD_AT_ONCE, loadChildren: () => import('./login/offline/offline.routes') },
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
  screen('picker', screens.picker),
  screen('pick-invite', screens.pickInvite),
  screen('pick-nature', screens.pickNature),
  screen('pick-note', screens.pickNote),
  screen('edit-ps-non-ref', screens.editPsNonRef),
  screen('preview-rafale', screens.previewRafale),
  screen('zoom-justif', screens.zoomJustif),
  screen('preview-memo', screens.previewMemo),
  screen('incoherences-justificatif', screens.incoherencesJustificatif),
];
