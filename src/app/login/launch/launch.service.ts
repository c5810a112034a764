import { Location } from '@angular/common';
import { Injectable, computed, inject, signal } from '@angular/core';
import { Router } from '@angular/router';
import { NavController } from '@ionic/angular/nav-controller';
import { Subject, firstValueFrom, map } from 'rxjs';
import { PushInfoService } from '@app/core/announcements/push-info.service';
import { ContextService } from '@app/core/context/context.service';
import { ImportFileService } from '@app/domain/receipts/import-file.service';
import { OPEN_TRIPS } from '@app/domain/travel/travel.records';
import { settings } from '@app/core/environment';
import { SOON } from '@app/core/http/api.service';
import { NetworkService } from '@app/core/network/network.service';
import { ModalService } from '@app/core/overlays/modal.service';
import { isHeldPage } from '@app/core/overlays/page-change.service';
import { ProfilService } from '@app/domain/people/profil.service';
import { AuthService } from '@app/core/session/auth.service';
import { LockService } from '@app/core/session/lock.service';
import { STATUS_CHANGE_PASSWORD } from '@app/core/session/login.records';
import { StorageService } from '@app/core/storage/storage.service';
import { TravelSaisieVoyagesService } from '@app/domain/travel/travel-saisie-voyages.service';
import { NetworkStatusService } from '@app/phone/network-status.service';
import { PushService } from '@app/phone/push.service';

/** Decides which page the user sees when the application starts, comes back or has just signed him in. */
@Injectable({ providedIn: 'root' })
export class LaunchService {
  private readonly auth = inject(AuthService);
  private readonly context = inject(ContextService);
  private readonly importFile = inject(ImportFileService);
  private readonly location = inject(Location);
  private readonly lock = inject(LockService);
  private readonly modals = inject(ModalService);
  private readonly nav = inject(NavController);
  private readonly network = inject(NetworkStatusService);
  private readonly networkPage = inject(NetworkService);
  private readonly profil = inject(ProfilService);
  private readonly push = inject(PushService);
  private readonly pushInfo = inject(PushInfoService);
  private readonly router = inject(Router);
  private readonly storage = inject(StorageService);
  private readonly voyages = inject(TravelSaisieVoyagesService);

  private asking?: Promise<boolean>;
  private connected = false;
  private readonly running = signal(0);

  readonly ended$ = new Subject<void>();

  /** True as long as a launch is under way, the lock included. */
  readonly isRunning = computed(() => this.running() > 0);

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

  /**
   * The user is back; what the phone opened the application with is still being taken in. Another launch under way does as
   * well, as a permission question alone makes the phone report a return; unless it had passed the lock before.
   */
  async launch(opening?: Promise<void>): Promise<void> {
    if (this.isRunning()) {
      await firstValueFrom(this.ended$);
      if (this.isRunning() || !this.lock.isClosed() || isHeldPage(this.router.url)) return;
    }
    await this.run(async () => {
      await opening;
      await this.init();
      await this.start();
    });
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
    if (this.context.getUser()?.activeCodeSecu) {
      const codeSecu = (await firstValueFrom(this.profil.getCodeSecu())) ?? '';
      if (!codeSecu || !(await this.lock.isWithinGrace())) {
        // Who typed it may have left, and somebody come back, while the window closed.
        return (await this.askCode(codeSecu)) && (!this.lock.isClosed() || this.codeSecuProcess());
      }
    }
    this.lock.open();
    return true;
  }

  /** True when the user has not been away for long, or has shown again who he is. Who gives up is signed out. */
  async isStillIn(): Promise<boolean> {
    return !this.lock.isClosed() || this.passLock();
  }

  /** One window serves all the launches that wait for the code. */
  private askCode(codeSecu: string): Promise<boolean> {
    this.asking ??= this.showLock(codeSecu).finally(() => (this.asking = undefined));
    return this.asking;
  }

  private async showLock(codeSecu: string): Promise<boolean> {
    const { CodeSecuComponent } = await import('../code-secu/code-secu.component');
    const { role } = await this.modals.show(
      CodeSecuComponent,
      { init: codeSecu === '', codeSecu },
      { cssClass: ['image-modif-modal', 'over-lock'], backdropDismiss: false, keyboardClose: false },
    );
    return role === 'set' || role === 'ok';
  }

  private async run(launch: () => Promise<void>): Promise<void> {
    this.running.update((running) => running + 1);
    try {
      await launch();
    } finally {
      this.running.update((running) => running - 1);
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
    } else if (await this.auth.checkVersion()) {
      const { created, isOther } = session;
      await this.finalize(openHome || created || isOther || this.isOnWaitingPage(), isOther);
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
    await this.auth.goOnWithoutSession(status);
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
    if (!(await this.auth.checkVersion())) return;
    if (loginStatus === STATUS_CHANGE_PASSWORD) {
      await this.nav.navigateRoot('/login/login-reinit-mdp');
    } else {
      await this.finalize(true);
    }
  }

  private async finalize(openHome: boolean, isOther = false): Promise<void> {
    // An empty answer accepts nothing.
    const areAccepted = !!(await this.auth.checkCGU())?.success;

    const accesHomologacion = !!this.context.getUser()?.utilisateur?.accesHomologacion;
    void this.storage.set('accesHomologacion', String(accesHomologacion));
    await this.push.register().catch((error: unknown) => console.warn('no push notifications', error));

    if (!(await this.passLock())) return;
    if (areAccepted) {
      if (await this.importFile.isImportingFile()) {
        await this.importSharedFile();
        return;
      }
      if (openHome) await this.auth.leaveLostRecord(isOther);
    } else {
      await this.router.navigateByUrl('/login/login-cgu');
    }
    void this.pushInfo.checkPushInfo();
  }

  /** Who gives up is signed out. */
  private async passLock(): Promise<boolean> {
    if (await this.codeSecuProcess()) return true;
    // The page under the lock must not come back, whatever the back-end says to the log-out.
    await firstValueFrom(this.auth.logout()).catch(() => this.auth.cleanupSession());
    await this.nav.navigateRoot('/login/login-accueil');
    return false;
  }

  private async importSharedFile(): Promise<void> {
    const readable = await this.importFile.readFileDataToImport().then(
      () => true,
      () => false,
    );
    const isReceipt = readable && !(await this.hasOpenTrips());
    // Whoever left and came back meanwhile has to show again who he is.
    if (!(await this.isStillIn())) return;
    await this.router.navigateByUrl(isReceipt ? '/justifs' : '/import/doc');
    // A start does not wait for what may take long.
    if (isReceipt) void this.importFile.importFileToJustif().then(() => this.importFile.emitUpdateJustifsEvent());
  }

  private async hasOpenTrips(): Promise<boolean> {
    if (!this.context.userLogIsUserUsed()) return false;
    const trips = this.voyages
      .voyages(1, OPEN_TRIPS, SOON)
      .pipe(map(({ pagination }) => (pagination?.nbRecordsTotal ?? 0) > 0));
    // Without an answer the user decides.
    return firstValueFrom(trips).catch(() => true);
  }
}

/** Maintenance and an account used elsewhere open their page by themselves; the launch leaves it in place. */
const hasPageOfItsOwn = (status: number | undefined): boolean => status === 503 || status === 422;
