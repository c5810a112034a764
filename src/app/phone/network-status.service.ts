import { Injectable } from '@angular/core';
import { Capacitor } from '@capacitor/core';
import { Network } from '@capacitor/network';

/** A browser is asked itself: the start waits for the answer, and the plug-in would fetch a file first. */
@Injectable({ providedIn: 'root' })
export class NetworkStatusService {
  private readonly isPhone = Capacitor.isNativePlatform();

  async isConnected(): Promise<boolean> {
    return this.isPhone ? (await Network.getStatus()).connected : navigator.onLine;
  }

  onChange(handler: (connected: boolean) => void): void {
    if (this.isPhone) {
      void Network.addListener('networkStatusChange', ({ connected }) => handler(connected));
      return;
    }
    addEventListener('online', () => handler(true));
    addEventListener('offline', () => handler(false));
  }
}
