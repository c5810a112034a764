import { Injectable, inject } from '@angular/core';
import { Capacitor } from '@capacitor/core';
import { Device } from '@capacitor/device';
import { Platform } from '@ionic/angular/platform';

export type PhonePlatform = 'ios' | 'android' | 'web';

/** False in every browser, that of a phone included. */
export const isInstalledApp = Capacitor.isNativePlatform();

@Injectable({ providedIn: 'root' })
export class DeviceService {
  private readonly toolkit = inject(Platform);

  readonly isInstalledApp = isInstalledApp;

  get platform(): PhonePlatform {
    return Capacitor.getPlatform() as PhonePlatform;
  }

  /** That of the phone itself, also when the application runs in its browser. */
  get phoneSystem(): 'ios' | 'android' | null {
    if (this.toolkit.is('android')) return 'android';
    return this.toolkit.is('ios') ? 'ios' : null;
  }

  async languageCode(): Promise<string> {
    // In a browser the plug-in knows no more, and would fetch a file first.
    return this.isInstalledApp ? (await Device.getLanguageCode()).value : navigator.language;
  }

  /** The main number of the operating system's version: 13 for "13.1". */
  async osVersion(): Promise<number> {
    return Number.parseInt((await Device.getInfo()).osVersion, 10);
  }
}
