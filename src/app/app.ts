import { Location } from '@angular/common';
import { Component, computed, inject, signal } from '@angular/core';
import { Router } from '@angular/router';
import { IonApp } from '@ionic/angular/ion-app';
import { IonButton } from '@ionic/angular/ion-button';
import { IonRouterOutlet } from '@ionic/angular/ion-router-outlet';
import { firstValueFrom } from 'rxjs';
import { ContextService } from './core/context/context.service';
import { ImportFileService } from './domain/receipts/import-file.service';
import { JustifsService } from './domain/receipts/justifs.service';
import { TypePermission } from './core/documents/permissions.service';
import { settings } from './core/environment';
import { LaunchService } from './login/launch/launch.service';
import { BackService } from './core/navigation/back.service';
import { LockService } from './core/session/lock.service';
import { ThemeService } from './core/theme/theme.service';
import { NetworkService } from './core/network/network.service';
import { NotificationService } from './core/notifications/notification.service';
import { PageChangeService, isHeldPage } from './core/overlays/page-change.service';
import { OpenOverlaysService } from './core/overlays/open-overlays.service';
import { SecondTapsService } from './core/overlays/second-taps.service';
import { ToastService } from './core/overlays/toast.service';
import { StorageService } from './core/storage/storage.service';
import { TranslateService } from './core/texts/translate.service';
import { AppEventsService } from './phone/app-events.service';
import { DeviceService } from './phone/device.service';
import { NetworkStatusService } from './phone/network-status.service';
import { OneWindowService } from './phone/one-window.service';
import { PushService } from './phone/push.service';
import { ScreenService } from './phone/screen.service';
import { TranslatePipe } from './ui-kit/pipes/translate.pipe';
import { type PushNotificationData, pushTarget } from './push-target';

const LONG_TOAST = 15_000;
/** Where the company's own sign-in page ends: the only link that a page which holds the user lets through. */
const SIGNED_IN = '/login/login-soc/';
/** A receipt that this application itself put into its cache and handed to the phone's viewer. */
const isOwnPdf = (url: string) =>
  url.startsWith(`content://${settings.applicationId}.`) && url.includes('.provider/cache/qel_');

/** The frame around every page: starts the application and listens to what the phone reports. */
@Component({
  selector: 'app-root',
  templateUrl: './app.html',
  imports: [IonApp, IonButton, IonRouterOutlet, TranslatePipe],
})
export class RootComponent {
  private readonly back = inject(BackService);
  private readonly context = inject(ContextService);
  private readonly device = inject(DeviceService);
  private readonly events = inject(AppEventsService);
  private readonly importFile = inject(ImportFileService);
  /** Watches the connection from the first screen on. */
  private readonly isOnline$ = inject(NetworkService).isOnline$;
  private readonly justifs = inject(JustifsService);
  protected readonly launch = inject(LaunchService);
  private readonly location = inject(Location);
  private readonly lock = inject(LockService);
  private readonly network = inject(NetworkStatusService);
  private readonly notifications = inject(NotificationService);
  private readonly overlays = inject(OpenOverlaysService);
  private readonly push = inject(PushService);
  private readonly router = inject(Router);
  private readonly screen = inject(ScreenService);
  private readonly storage = inject(StorageService);
  private readonly theme = inject(ThemeService);
  private readonly toast = inject(ToastService);
  private readonly translate = inject(TranslateService);

  protected readonly windows = inject(OneWindowService);

  /** False until the launch has found the first page. */
  protected readonly loaded = signal(false);
  /** The page and what lies over it belong to the user, who has not shown yet that he is it. */
  protected readonly isLocked = computed(
    () => this.lock.isClosed() && !isHeldPage(String(this.router.lastSuccessfulNavigation()?.finalUrl ?? '')),
  );
  /** The page that has come last. The one before is still seen while the next one is on its way. */
  protected readonly inSight = signal('');
  protected readonly isCovered = computed(
    () => this.isLocked() || (this.lock.isClosed() && !isHeldPage(this.inSight())),
  );

  /** Taking in what the phone opened the application with: a launch looks for it. */
  private opening: Promise<void> | undefined;
  /** The page that a link or a notification asks for, until the user may see it. */
  private linked: string | null = null;
  private isActive = true;

  constructor() {
    inject(SecondTapsService);
    inject(PageChangeService);
    this.launch.ended$.subscribe(() => void this.followLink());
    this.importFile.clear();
    this.events.onUrlOpened((url) => this.takeIn(this.onUrlOpened(url)));
    this.events.onBackButton(() => this.onBackButton());
    this.events.onActiveChange((active) => void this.onActiveChange(active));
    this.push.onTapped((data) => this.takeIn(this.onPushTapped(data as PushNotificationData | undefined)));
    this.push.onToken((token) => void this.onPushToken(token));
    void this.initializeApp();
  }

  protected async initializeApp(): Promise<void> {
    void this.storage.migrate();
    // Whoever has a session lands on the home page as a rule: its code loads while the session is restored.
    void this.storage.get('token').then((token) => (token ? import('./home/home.routes') : undefined));
    await Promise.all([
      this.deviceLanguage().then((language) => this.translate.loadTranslates(language)),
      this.setTheme().catch((error: unknown) => this.fatal('SET THEME', error)),
    ]);
    try {
      await this.launch.init();
      await this.opening;
      await this.launch.launchFromInit().catch((error: unknown) => {
        this.fatal('LAUNCH FROM INIT', error);
        return this.launch.launchFromInit();
      });
    } catch (error) {
      // The second try failed too: the welcome page leads on, and the session is still there for the next start.
      this.fatal('LAUNCH FROM INIT', error);
      await this.router.navigateByUrl('/login/login-accueil');
    }
    // Where the launch opened no page, this opens the one in the address.
    this.router.initialNavigation();
    this.loaded.set(true);
    await this.followLink();
    await this.screen.hideSplash();
    await this.screen.showKeyboardBar();
  }

  protected setTheme(): Promise<void> {
    return this.theme.applyStored();
  }

  protected async gestionOpenUrlFile(url: string, fileName: string | null = null): Promise<void> {
    if (!url) return;
    this.importFile.clear();
    if (await this.justifs.checkPermissions(TypePermission.file)) this.importFile.addFile(url, fileName);
  }

  private async deviceLanguage(): Promise<string> {
    try {
      return (await this.device.languageCode()).slice(0, 2);
    } catch (error) {
      this.fatal('DEVICE LANGUAGE', error);
      return 'en';
    }
  }

  private fatal(step: string, error: unknown): void {
    this.toast.error(`[ERROR: ${step}] Fatal Error (${(error as Error | undefined)?.message ?? ''})`, LONG_TOAST);
  }

  private async onUrlOpened(url: string): Promise<void> {
    await this.screen.showSplash();
    try {
      if (url.startsWith(settings.universalLink)) {
        this.openLinked(url.slice(settings.universalLink.length) || '/');
      } else if (isOwnPdf(url)) {
        this.toast.confirm(this.translate.translate('errorVisuPDF'), 8000);
      } else if (await this.network.isConnected()) {
        await this.gestionOpenUrlFile(url);
      }
    } finally {
      await this.screen.hideSplash();
    }
  }

  private takeIn(opening: Promise<void>): void {
    this.opening = opening.catch((error: unknown) => console.error('open', error));
  }

  /** Nobody waits for it: the page in sight may first ask the user what becomes of his entries. */
  private openLinked(path: string): void {
    this.linked = path;
    void this.followLink();
  }

  /**
   * Once, as soon as nothing else has to come first: at a start the choice of the back-end, and on the way back into the
   * application the lock.
   */
  private async followLink(): Promise<void> {
    const { linked } = this;
    if (!linked || !this.loaded() || !this.isActive || this.launch.isRunning() || this.isLocked()) return;
    this.linked = null;
    if (linked.startsWith(SIGNED_IN) || !isHeldPage(this.router.url)) await this.router.navigateByUrl(linked);
  }

  private onBackButton(): void {
    if (this.isLocked()) return;
    if (this.overlays.hasAny) this.overlays.closeTop();
    else if (this.router.url === '/home') void this.events.exit();
    else this.back.keyPressed$.next();
  }

  private async onActiveChange(active: boolean): Promise<void> {
    if (this.windows.isReplaced()) return;
    this.isActive = active;
    if (active) {
      this.lock.comeBack();
      if (this.isInside()) await this.relaunch();
      await this.followLink();
    } else if (this.isInside() && !this.lock.isClosed() && this.isOnline$.value) {
      // Who leaves while the lock is up was not in: his leaving must not count as that of the user. Nothing is waited for:
      // the phone may let the application go on only once it is back.
      await this.lock.leave();
    }
  }

  /** Where it fails, the page stays as the user left it, and covered if a code is due. */
  protected async relaunch(): Promise<void> {
    await this.launch.launch(this.opening).catch((error: unknown) => console.error('launch', error));
  }

  private isInside(): boolean {
    return this.loaded() && !this.location.path().startsWith('/login/');
  }

  private async onPushTapped(data: PushNotificationData | undefined): Promise<void> {
    const [log, used] = await Promise.all([this.storage.get('idUserLog'), this.storage.get('idUserUsed')]);
    const target = log === used && data ? pushTarget(data) : null;
    if (target) this.openLinked(target);
  }

  private async onPushToken(token: string): Promise<void> {
    const idPersonne = this.context.getUser()?.userLog?.id ?? 0;
    await firstValueFrom(
      this.notifications.registerOrUpdateNotificationDevice(idPersonne, token, this.device.platform),
    );
  }
}
