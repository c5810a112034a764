import { Injectable, inject } from '@angular/core';
import { Router } from '@angular/router';
import { BehaviorSubject } from 'rxjs';
import { NetworkStatusService } from '@app/phone/network-status.service';

/** Whether the phone is connected. A connection that is lost opens the offline page from anywhere. */
@Injectable({ providedIn: 'root' })
export class NetworkService {
  private readonly status = inject(NetworkStatusService);
  private readonly router = inject(Router);

  readonly isOnline$ = new BehaviorSubject(false);

  constructor() {
    void this.status.isConnected().then((connected) => this.isOnline$.next(connected));
    this.status.onChange((connected) => {
      this.isOnline$.next(connected);
      if (!connected) void this.router.navigateByUrl('/offline/information-offline');
    });
  }
}
