import { Injectable } from '@angular/core';
import { Capacitor } from '@capacitor/core';
import { Device } from '@capacitor/device';

export type PhonePlatform = 'ios' | 'android' | 'web';

@Injectable({ providedIn: 'root' })
export class DeviceService {
  /** False in every browser, that of a phone included. */
  readonly isInstalledApp = Capacitor.isNativePlatform();

  get platform(): PhonePlatform {
    return Capacitor.getPlatform() as PhonePlatform;
  }

  async languageCode(): Promise<string> {
    return (await Device.getLanguageCode()).value;
  }

  /** The main number of the operating system's version: 13 for "13.1". */
  async osVersion(): Promise<number> {
    return Number.parseInt((await Device.getInfo()).osVersion, 10);
  }
}
