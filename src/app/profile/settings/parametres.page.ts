/*
 * Shows the settings page, whose content depends on whether the back-end can be reached. On entry
 * it starts the user's settings loading when online and reads the version number from the phone's
 * storage in either case. UserSettingsStore is provided by this component, so the page, which
 * starts the load, and the components below it, which show the values, share one instance that
 * goes away with the page.
 */
import { Component, computed, inject, input, signal } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { IonContent } from '@ionic/angular/ion-content';
import { IonFooter } from '@ionic/angular/ion-footer';
import { IonHeader } from '@ionic/angular/ion-header';
import { IonIcon } from '@ionic/angular/ion-icon';
import { IonTitle } from '@ionic/angular/ion-title';
import { IonToolbar } from '@ionic/angular/ion-toolbar';
import { ToastService } from '@app/core/overlays/toast.service';
import { StorageService } from '@app/core/storage/storage.service';
import { TranslateService } from '@app/core/texts/translate.service';
import { PhoneSettingsService } from '@app/phone/phone-settings.service';
import { NavBarComponent } from '@app/ui-kit/navigation/nav-bar/nav-bar.component';
import { TranslatePipe } from '@app/ui-kit/pipes/translate.pipe';
import { OfflineTabsComponent } from './offline-tabs.component';
import { SupportPanelComponent } from './support-panel.component';
import { ThemeListComponent } from './theme-list.component';
import { UserSettingsComponent } from './user-settings.component';
import { UserSettingsStore } from './user-settings.store';

/** Opens the support panel. */
const TAPS = 3;

/** What the application keeps for the user and on his phone. */
@Component({
  selector: 'app-parametres',
  templateUrl: './parametres.page.html',
  styleUrl: './parametres.page.scss',
  providers: [UserSettingsStore],
  imports: [
    IonButton,
    IonContent,
    IonFooter,
    IonHeader,
    IonIcon,
    IonTitle,
    IonToolbar,
    NavBarComponent,
    OfflineTabsComponent,
    SupportPanelComponent,
    ThemeListComponent,
    TranslatePipe,
    UserSettingsComponent,
  ],
})
export class ParametresPage {
  private readonly phone = inject(PhoneSettingsService);
  private readonly storage = inject(StorageService);
  private readonly toast = inject(ToastService);
  private readonly translate = inject(TranslateService);
  private readonly userSettings = inject(UserSettingsStore);

  /** 1 where the back-end can be reached. */
  readonly source = input<string>();

  /**
   * The route gives a string: '1' is online, while '0' or a missing value, which becomes NaN, is
   * not.
   */
  protected readonly online = computed(() => Number(this.source()) === 1);
  protected readonly numVersion = signal('');
  private readonly showDebug = signal(0);
  /**
   * Two taps leave the panel hidden and the third shows it. The count is not set back, so the
   * panel stays for as long as this page instance lives.
   */
  protected readonly isSupportShown = computed(() => this.showDebug() >= TAPS);

  async ionViewWillEnter(): Promise<void> {
    // Not awaited, so the version appears without waiting for the back-end.
    if (this.online()) void this.userSettings.load();
    this.numVersion.set((await this.storage.get('numVersion')) ?? '');
  }

  protected openNativeAccessibility(): void {
    // Without the phone's own settings there is no screen to open, so a message is shown instead.
    if (this.phone.available) void this.phone.openTextSize();
    else this.toast.info(this.translate.translate('tailleDuTexteNavigateur'));
  }

  protected onVersion(): void {
    this.showDebug.update((taps) => taps + 1);
  }
}
