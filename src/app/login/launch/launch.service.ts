import { Location } from '@angular/common';
import { HttpErrorResponse } from '@angular/common/http';
import { Injectable, inject } from '@angular/core';
import { Router } from '@angular/router';
import { NavController } from '@ionic/angular/nav-controller';
import { Subject, firstValueFrom } from 'rxjs';
import { PushInfoService } from '@app/core/announcements/push-info.service';
import { ContextService } from '@app/core/context/context.service';
import { ImportFileService } from '@app/domain/receipts/import-file.service';
import { OPEN_TRIPS } from '@app/domain/travel/travel.records';
import { settings } from '@app/core/environment';
import { NetworkService } from '@app/core/network/network.service';
import { ModalService } from '@app/core/overlays/modal.service';
import { ToastService } from '@app/core/overlays/toast.service';
import { ProfilService } from '@app/domain/people/profil.service';
import { AuthService } from '@app/core/session/auth.service';
import { STATUS_CHANGE_PASSWORD } from '@app/core/session/login.records';
import { parseStored } from '@app/core/storage/json';
import { StorageService } from '@app/core/storage/storage.service';
import { TranslateService } from '@app/core/texts/translate.service';
import { TravelSaisieVoyagesService } from '@app/domain/travel/travel-saisie-voyages.service';
import { NetworkStatusService } from '@app/phone/network-status.service';
import { PushService } from '@app/phone/push.service';

/** So long after he left the application the user comes back without his code. */
const GRACE = 60_000;

/** Decides which page the user sees when the application starts, comes back or has just signed him in. */
@Injectable({ providedIn: 'root' })
export class LaunchService {
  private readonly auth = inject(AuthService);
  private readonly context = inject(ContextService);
  private readonly importFile = inject(ImportFileService);
  private readonly location = inject(Location);
  private readonly modals = inject(ModalService);
  private readonly nav = inject(NavController);
  private readonly network = inject(NetworkStatusService);
  private readonly networkPage = inject(NetworkService);
  private readonly profil = inject(ProfilService);
  private readonly push = inject(PushService);
  private readonly pushInfo = inject(PushInfoService);
  private readonly router = inject(Router);
  private readonly storage = inject(StorageService);
  private readonly toast = inject(ToastService);
  private readonly translate = inject(TranslateService);
  private readonly voyages = inject(TravelSaisieVoyagesService);

  private connected = false;
  private running = 0;

  readonly ended$ = new Subject<void>();

  /** True as long as a launch is under way, the lock included. */
  get isRunning(): boolean {
    return this.running > 0;
  }

  async init(): Promise<void> {
    this.connected = await this.network.isConnected();
  }

  launchFromInit(): Promise<void> {
    return this.run(async () => {
      await this.storage.set('numVersion', settings.version);
      await this.storage.set('minSupportedServerVersion', settings.minServerVersion);
      await this.storage.remove('LastCheckVersion');
      await this.start();
    });
  }

  /** Does nothing during another launch: a permission question alone makes the phone report a return. */
  async launch(): Promise<void> {
    if (!this.isRunning) await this.run(() => this.start());
  }

  launchOnline(openHome = false): Promise<void> {
    return this.run(() => this.online(openHome));
  }

  launchWithNewSession(loginStatus?: number): Promise<void> {
    return this.run(() => this.withNewSession(loginStatus));
  }

  finalizeLaunch(openHome = false): Promise<void> {
    return this.run(() => this.finalize(openHome));
  }

  async launchOffline(): Promise<void> {
    await this.networkPage.openOfflinePage();
  }

  /** True when the user may go on: no code is asked of him, or he typed it. */
  async codeSecuProcess(): Promise<boolean> {
    if (!this.context.getUser()?.activeCodeSecu) return true;
    const codeSecu = (await firstValueFrom(this.profil.getCodeSecu())) ?? '';
    if (codeSecu && (await this.isWithinGrace())) return true;

    const { CodeSecuComponent } = await import('../code-secu/code-secu.component');
    const { role } = await this.modals.show(
      CodeSecuComponent,
      { init: codeSecu === '', codeSecu },
      { cssClass: 'image-modif-modal', backdropDismiss: false, keyboardClose: false },
    );
    if (role !== 'set' && role !== 'ok') return false;
    await this.storage.set('last-background', JSON.stringify(new Date()));
    return true;
  }

  private async run(launch: () => Promise<void>): Promise<void> {
    this.running++;
    try {
      await launch();
    } finally {
      this.running--;
      this.ended$.next();
    }
  }

  private start(): Promise<void> {
    return this.connected ? this.online(false) : this.launchOffline();
  }

  private async online(openHome: boolean): Promise<void> {
    if ((await this.storage.get('premier-lancement')) !== 'false') {
      await this.router.navigateByUrl('/onboard');
      return;
    }
    // Before anything else: the page of a login sends the password there.
    const company = (await this.storage.get('codeSoc')) ?? (await this.storage.get('baseUrl'));
    if (company) await this.auth.selectUrl(company);
    if (!(await this.storage.get('token'))) {
      if (!this.isOnLoginPage()) await this.nav.navigateRoot('/login/login-accueil');
      return;
    }

    const session = await firstValueFrom(this.auth.restoreSession(true));
    if (!session.success) {
      await this.withoutSession(session.status);
    } else if (session.created) {
      await this.withNewSession();
    } else if (await this.unlessLocked(() => this.auth.checkVersion())) {
      await this.finalize(openHome || this.isOnWaitingPage());
    }
  }

  /** "Status" is that of a call that failed; a refusal has none. */
  private async withoutSession(status: number | undefined): Promise<void> {
    if (hasPageOfItsOwn(status)) {
      await this.auth.recovery;
      // Where even that failed, a start has nobody to show a page to.
      if (status === 422 && !this.context.getUser() && !this.isOnLoginPage()) {
        await this.nav.navigateRoot('/login/login-accueil');
      }
      return;
    }
    if (!(await this.network.isConnected())) {
      await this.launchOffline();
      return;
    }
    if (status !== undefined) this.toast.error(this.translate.translate('problemeAccesServeurApp'));
    await this.router.navigateByUrl('/login/login-accueil');
  }

  /** Pages shown for want of a session or of a fitting version: once there is one, nothing holds the user there. */
  private isOnWaitingPage(): boolean {
    return /^\/(maintenance|version\/\d|login\/login-accueil)$/.test(this.location.path());
  }

  /** At a cold start only the browser's address tells, and may be that of the developers' own login. */
  private isOnLoginPage(): boolean {
    const path = this.location.path();
    return /^\/login\/./.test(path) || (path === '/login' && !this.router.navigated);
  }

  private async withNewSession(loginStatus?: number): Promise<void> {
    if (!(await this.unlessLocked(() => this.auth.checkVersion()))) return;
    if (loginStatus === STATUS_CHANGE_PASSWORD) {
      await this.nav.navigateRoot('/login/login-reinit-mdp');
    } else {
      await this.finalize(true);
    }
  }

  private async finalize(openHome: boolean): Promise<void> {
    const cgu = await this.unlessLocked(() => this.auth.checkCGU());
    if (cgu === undefined) return;
    // An empty answer accepts nothing.
    const areAccepted = !!cgu?.success;

    const accesHomologacion = !!this.context.getUser()?.utilisateur?.accesHomologacion;
    void this.storage.set('accesHomologacion', String(accesHomologacion));
    await this.push.register().catch((error: unknown) => console.warn('no push notifications', error));

    const unlocked = await this.unlessLocked(() => this.codeSecuProcess());
    if (unlocked === undefined) return;
    if (!unlocked) {
      // The page under the lock must not come back, whatever the back-end says to the log-out.
      await firstValueFrom(this.auth.logout()).catch(() => this.auth.cleanupSession());
      await this.nav.navigateRoot('/login/login-accueil');
      return;
    }
    if (areAccepted) {
      if (await this.importFile.isImportingFile()) {
        await this.importSharedFile();
        return;
      }
      if (openHome) await this.nav.navigateRoot('/home');
    } else {
      await this.router.navigateByUrl('/login/login-cgu');
    }
    void this.pushInfo.checkPushInfo();
  }

  /**
   * A step that fails before the lock would leave the page open without the code: who has one is sent to the
   * welcome page instead, and the result is undefined.
   */
  private async unlessLocked<T>(step: () => Promise<T>): Promise<T | undefined> {
    try {
      return await step();
    } catch (error) {
      if (!this.context.getUser()?.activeCodeSecu) throw error;
      if (!(error instanceof HttpErrorResponse && hasPageOfItsOwn(error.status))) {
        await this.nav.navigateRoot('/login/login-accueil');
      }
      return undefined;
    }
  }

  private async isWithinGrace(): Promise<boolean> {
    const left = parseStored<string>(await this.storage.get('last-background'), '');
    const away = Date.now() - Date.parse(left);
    return away >= 0 && away < GRACE;
  }

  private async importSharedFile(): Promise<void> {
    const readable = await this.importFile.readFileDataToImport().then(
      () => true,
      () => false,
    );
    if (!readable || (await this.hasOpenTrips())) {
      await this.router.navigateByUrl('/import/doc');
      return;
    }
    await this.importFile.importFileToJustif();
    await this.router.navigateByUrl('/justifs');
    this.importFile.emitUpdateJustifsEvent();
  }

  private async hasOpenTrips(): Promise<boolean> {
    if (!this.context.userLogIsUserUsed()) return false;
    const { pagination } = await firstValueFrom(this.voyages.voyages(1, OPEN_TRIPS));
    return (pagination?.nbRecordsTotal ?? 0) > 0;
  }
}

/** Maintenance and an account used elsewhere open their page by themselves; the launch leaves it in place. */
const hasPageOfItsOwn = (status: number | undefined): boolean => status === 503 || status === 422;
