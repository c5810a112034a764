import { Injectable } from '@angular/core';
import { Capacitor } from '@capacitor/core';

/** The application's own page in the phone's settings, where permissions are changed. */
@Injectable({ providedIn: 'root' })
export class PhoneSettingsService {
  /** A browser keeps its permissions where no page can lead. */
  readonly available = Capacitor.isNativePlatform();

  async openApplicationPage(): Promise<void> {
    if (!this.available) return;
    const { AndroidSettings, IOSSettings, NativeSettings } = await import('capacitor-native-settings');
    await NativeSettings.open({ optionAndroid: AndroidSettings.ApplicationDetails, optionIOS: IOSSettings.App });
  }
}
