import { Injectable, Injector, inject } from '@angular/core';
import { Router } from '@angular/router';
import { NavController } from '@ionic/angular/nav-controller';
import { BehaviorSubject, filter, firstValueFrom } from 'rxjs';
import { ModalService } from '@app/core/overlays/modal.service';
import { NetworkStatusService } from '@app/phone/network-status.service';
import { informationOffline } from './network.modals';

const OFFLINE = '/offline/information-offline';

/** Whether the phone is connected. A connection that is lost opens the offline page from anywhere. */
@Injectable({ providedIn: 'root' })
export class NetworkService {
  private readonly injector = inject(Injector);
  private readonly nav = inject(NavController);
  private readonly router = inject(Router);
  private readonly status = inject(NetworkStatusService);
  private isCovered = false;

  readonly isOnline$ = new BehaviorSubject(false);

  constructor() {
    void this.status.isConnected().then((connected) => this.isOnline$.next(connected));
    this.status.onChange((connected) => {
      this.isOnline$.next(connected);
      if (!connected) void this.openOfflinePage();
    });
  }

  /**
   * Lies over the page that is there, which keeps what the user has entered; at a start there is none yet. Without
   * an animation, which could not be fetched any more.
   */
  async openOfflinePage(): Promise<void> {
    if (!this.router.navigated) {
      await this.nav.navigateForward(OFFLINE, { animated: false });
    } else if (!this.isCovered && this.router.url !== OFFLINE) {
      this.isCovered = true;
      const look = { animated: false, backdropDismiss: false, cssClass: ['image-modif-modal', 'over-lock'] };
      const closed = this.injector.get(ModalService).open(informationOffline, {}, look);
      await closed.finally(() => (this.isCovered = false));
    }
  }

  /** Resolves as soon as something can be sent. */
  async connected(): Promise<void> {
    await firstValueFrom(this.isOnline$.pipe(filter(Boolean)));
  }
}
