/*
 * Shows that there is no network and starts the application online when the user asks for it. The
 * page can stand on its own route or lie as a window over another page, and onConnect tells the
 * two apart before it launches. Both entering and connecting clear the import service first. The
 * state of the network is only exposed to the template; nothing here connects by itself when it
 * returns.
 */
import { Component, inject, signal } from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import { IonButton } from '@ionic/angular/ion-button';
import { IonCard } from '@ionic/angular/ion-card';
import { IonContent } from '@ionic/angular/ion-content';
import { IonFooter } from '@ionic/angular/ion-footer';
import { IonHeader } from '@ionic/angular/ion-header';
import { IonIcon } from '@ionic/angular/ion-icon';
import { IonTitle } from '@ionic/angular/ion-title';
import { IonToolbar } from '@ionic/angular/ion-toolbar';
import { addIcons } from 'ionicons';
import { addCircle, cloudOfflineOutline, informationCircle, refresh } from 'ionicons/icons';
import { ImportFileService } from '@app/domain/receipts/import-file.service';
import { LaunchService } from '@app/login/launch/launch.service';
import { NetworkService } from '@app/core/network/network.service';
import { OwnWindow } from '@app/core/overlays/own-window';
import { StorageService } from '@app/core/storage/storage.service';
import { TranslatePipe } from '@app/ui-kit/pipes/translate.pipe';
import { AlertComponent } from '@app/ui-kit/widgets/alert.component';
import { LoginCallsService } from '../login-calls.service';

// Fetched with the page: without a network, icons cannot come by name.
addIcons({ addCircle, cloudOfflineOutline, informationCircle, refresh });

/** Waits with the user for a network, and leads back once he asks for it. */
@Component({
  selector: 'app-information-offline',
  templateUrl: './information-offline.page.html',
  styleUrl: './information-offline.page.scss',
  imports: [
    AlertComponent,
    IonButton,
    IonCard,
    IonContent,
    IonFooter,
    IonHeader,
    IonIcon,
    IonTitle,
    IonToolbar,
    TranslatePipe,
  ],
})
export class InformationOfflinePage {
  private readonly calls = inject(LoginCallsService);
  private readonly importFile = inject(ImportFileService);
  private readonly launch = inject(LaunchService);
  private readonly ownWindow = inject(OwnWindow);
  private readonly storage = inject(StorageService);

  /**
   * Undefined until the service has emitted its first value, so the template must cope with more
   * than true and false.
   */
  protected readonly isOnline = toSignal(inject(NetworkService).isOnline$);
  protected readonly isConnecting = signal(false);
  protected readonly accesHomologacion = signal<string | null>(null);

  /**
   * Runs each time the page is entered, so the stored value is read afresh; it stays null until
   * the storage has answered.
   */
  async ionViewWillEnter(): Promise<void> {
    this.importFile.clear();
    this.accesHomologacion.set(await this.storage.get('accesHomologacion'));
  }

  protected async onConnect(): Promise<void> {
    // A second tap while the first launch is still running is dropped.
    if (this.isConnecting()) return;
    this.isConnecting.set(true);
    this.importFile.clear();
    // As a window it covers the page to go on with, and the lock where that is up.
    const isWindow = !!this.ownWindow.overlay;
    await this.ownWindow.close();
    // On its own route the page passes true; as a window it passes false, because the page to go
    // on with is already underneath. The window is closed before the launch begins.
    await this.calls.answer(this.launch.launchOnline(!isWindow));
    this.isConnecting.set(false);
  }
}
