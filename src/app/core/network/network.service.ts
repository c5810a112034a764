import { Injectable, inject } from '@angular/core';
import { NavController } from '@ionic/angular/nav-controller';
import { BehaviorSubject } from 'rxjs';
import { NetworkStatusService } from '@app/phone/network-status.service';

/** Whether the phone is connected. A connection that is lost opens the offline page from anywhere. */
@Injectable({ providedIn: 'root' })
export class NetworkService {
  private readonly status = inject(NetworkStatusService);
  private readonly nav = inject(NavController);

  readonly isOnline$ = new BehaviorSubject(false);

  constructor() {
    void this.status.isConnected().then((connected) => this.isOnline$.next(connected));
    this.status.onChange((connected) => {
      this.isOnline$.next(connected);
      if (!connected) void this.openOfflinePage();
    });
  }

  /** Without its animation, which could not be fetched any more. */
  async openOfflinePage(): Promise<void> {
    await this.nav.navigateForward('/offline/information-offline', { animated: false });
  }
}
