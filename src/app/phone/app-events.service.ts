import { Injectable } from '@angular/core';
import { App } from '@capacitor/app';
import { Capacitor } from '@capacitor/core';

/** What the phone tells the application as a whole. A browser only tells whether the page is in sight. */
@Injectable({ providedIn: 'root' })
export class AppEventsService {
  private readonly isPhone = Capacitor.isNativePlatform();

  onUrlOpened(handler: (url: string) => void): void {
    if (this.isPhone) void App.addListener('appUrlOpen', ({ url }) => handler(url));
  }

  onBackButton(handler: () => void): void {
    if (this.isPhone) void App.addListener('backButton', handler);
  }

  onActiveChange(handler: (active: boolean) => void): void {
    if (this.isPhone) void App.addListener('appStateChange', ({ isActive }) => handler(isActive));
    else document.addEventListener('visibilitychange', () => handler(!document.hidden));
  }

  exit(): Promise<void> {
    return App.exitApp();
  }
}
