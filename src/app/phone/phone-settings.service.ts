import { Injectable } from '@angular/core';
import { Capacitor } from '@capacitor/core';
import { openPageOutside } from './outside-windows';

/** Pages of the phone's settings. */
@Injectable({ providedIn: 'root' })
export class PhoneSettingsService {
  /** A browser keeps its permissions where no page can lead. */
  readonly available = Capacitor.isNativePlatform();

  /** The application's own page, where permissions are changed. */
  openApplicationPage(): Promise<void> {
    return this.open('ApplicationDetails');
  }

  /** On iOS they stand on the application's own page. */
  openNotifications(): Promise<void> {
    return this.open('AppNotification');
  }

  async openTextSize(): Promise<void> {
    if (Capacitor.getPlatform() === 'ios') {
      openPageOutside('App-prefs:ACCESSIBILITY&path=DISPLAY_AND_TEXT');
    } else {
      await this.open('Accessibility');
    }
  }

  private async open(page: 'Accessibility' | 'AppNotification' | 'ApplicationDetails'): Promise<void> {
    if (!this.available) return;
    const { AndroidSettings, IOSSettings, NativeSettings } = await import('capacitor-native-settings');
    await NativeSettings.open({ optionAndroid: AndroidSettings[page], optionIOS: IOSSettings.App });
  }
}
