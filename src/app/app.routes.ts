import type { Route, Routes } from '@angular/router';
import { OwnWindow } from './core/overlays/own-window';
import { isHeldPage } from './core/overlays/page-change.service';
import { AuthGuard, LockGuard } from './core/session/auth.guard';
import login from './login/login.routes';
import { InformationOfflinePage } from './login/offline/information-offline.page';
import { ScreenPageWindow } from './screen-page-window';
import { screens } from './screens';

/** A whole area, or the part of it below one address; only for whoever has signed in, as a rule. */
const area = (path: string, load: () => Promise<Routes | { default: Routes }>, guarded = true): Route => ({
  path,
  loadChildren: async () => {
    const area = await load();
    // The bare address of most areas is no page.
    return [...('default' in area ? area.default : area), { path: '', pathMatch: 'full', redirectTo: '/home' }];
  },
  ...(guarded && { canActivate: [AuthGuard] }),
});

/** A screen that opens as a modal as a rule. */
const screen = (path: string, loadComponent: Route['loadComponent']): Route => ({
  path,
  loadComponent,
  providers: [{ provide: OwnWindow, useClass: ScreenPageWindow }],
});

/** Whatever may be seen only by the user, or before he is asked who he is. */
const behindLock = (route: Route): Route =>
  route.redirectTo !== undefined || isHeldPage(`/${route.path}`)
    ? route
    : { ...route, canActivate: [LockGuard, ...(route.canActivate ?? [])] };

const pages: Routes = [
  { path: '', pathMatch: 'full', redirectTo: 'home' },
  area('home', () => import('./home/home.routes')),
  area('home/:time', () => import('./home/home.routes')),
  { path: 'login', children: login },
  area('justifs', () => import('./receipts/justifs.routes')),
  area('justifs/:launch', () => import('./receipts/justifs.routes')),
  area('expense-controle', () => import('./routes/expense-controle.routes')),
  area('expense-saisie', () => import('./routes/expense-saisie.routes')),
  area('expense-common', () => import('./routes/expense-common.routes')),
  area('travel-saisie', async () => (await import('./travel/travel.routes')).travelSaisie),
  area('travel-controle', async () => (await import('./travel-approval/travel-approval.routes')).travelControle),
  area('parametres/:source', async () => (await import('./profile/profile.routes')).parametres),
  { path: 'onboard', loadComponent: async () => (await import('./login/onboard/onboard.page')).OnboardPage },
  {
    path: 'maintenance',
    loadComponent: async () => (await import('./login/maintenance/maintenance.page')).MaintenancePage,
  },
  { path: 'version/:display', loadComponent: async () => (await import('./login/version/version.page')).VersionPage },
  // Nothing can be fetched any more when it is needed.
  { path: 'offline/information-offline', component: InformationOfflinePage },
  { path: 'vous-naimez-pas-pelorin', loadComponent: screens.avisNegatif },
  area('travel-common', async () => (await import('./travel/travel.routes')).travelCommon),
  area('expense-workflow', async () => (await import('./submission/submission.routes')).expenseWorkflow),
  area('profil', () => import('./routes/profil.routes')),
  area('delegations-travailler-pour', async () => (await import('./profile/profile.routes')).delegations, false),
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
  area('mes-demandes-avances', async () => (await import('./advances/advances.routes')).mesDemandesAvances, false),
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
  screen('details-limite-cumul', screens.detailsLimiteCumul),
  screen('workflow-controle', screens.workflowControle),
  // An address that nothing answers to, as from an old link.
  { path: '**', redirectTo: 'home' },
];

export const routes: Routes = pages.map(behindLock);
