import { Injectable } from '@angular/core';
import { Capacitor } from '@capacitor/core';
import { PushNotifications } from '@capacitor/push-notifications';

@Injectable({ providedIn: 'root' })
export class PushService {
  /** A browser has no push service here: the application is then simply not notified. */
  readonly available = Capacitor.isPluginAvailable('PushNotifications');

  /** Asks the user where it has to, and registers once he agrees; the token arrives through onToken. */
  async register(): Promise<void> {
    if (!this.available) return;
    let { receive } = await PushNotifications.checkPermissions();
    if (receive === 'prompt') {
      ({ receive } = await PushNotifications.requestPermissions());
    }
    if (receive === 'granted') {
      await PushNotifications.register();
    }
  }

  /** Whether the phone shows notifications of this application; it asks the user nothing. */
  async isAllowed(): Promise<boolean> {
    switch (Capacitor.getPlatform()) {
      case 'ios':
        return (await PushNotifications.checkPermissions()).receive === 'granted';
      case 'android': {
        const { LocalNotifications } = await import('@capacitor/local-notifications');
        return (await LocalNotifications.checkPermissions()).display === 'granted';
      }
      default:
        return true;
    }
  }

  onToken(handler: (token: string) => void): void {
    if (this.available) void PushNotifications.addListener('registration', ({ value }) => handler(value));
  }

  onTapped(handler: (data: unknown) => void): void {
    if (!this.available) return;
    void PushNotifications.addListener('pushNotificationActionPerformed', ({ notification }) =>
      handler(notification.data),
    );
  }
}
