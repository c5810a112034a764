import { Injectable } from '@angular/core';
import { App } from '@capacitor/app';

/** What the phone tells the application as a whole. */
@Injectable({ providedIn: 'root' })
export class AppEventsService {
  onUrlOpened(handler: (url: string) => void): void {
    void App.addListener('appUrlOpen', ({ url }) => handler(url));
  }

  onBackButton(handler: () => void): void {
    void App.addListener('backButton', handler);
  }

  onActiveChange(handler: (active: boolean) => void): void {
    void App.addListener('appStateChange', ({ isActive }) => handler(isActive));
  }

  exit(): Promise<void> {
    return App.exitApp();
  }
}
