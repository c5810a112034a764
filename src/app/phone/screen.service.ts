import { Injectable } from '@angular/core';
import { Capacitor } from '@capacitor/core';
import { Keyboard } from '@capacitor/keyboard';
import { SplashScreen } from '@capacitor/splash-screen';
import { StatusBar, Style } from '@capacitor/status-bar';

/** Android paints the status bar by itself, in the colour of the page below it; on iOS the page reaches up to the edge. */
const BAR_COLORS = { light: '#f6f8fe', dark: '#000000' };

/** The phone's own pieces around the page: splash screen, status bar and keyboard. A browser has none of them. */
@Injectable({ providedIn: 'root' })
export class ScreenService {
  async showSplash(): Promise<void> {
    if (Capacitor.isNativePlatform()) await SplashScreen.show({ autoHide: false });
  }

  async hideSplash(): Promise<void> {
    if (Capacitor.isNativePlatform()) await SplashScreen.hide();
  }

  /** "dark" puts light signs on a dark bar. */
  async setStatusBar(style: 'light' | 'dark'): Promise<void> {
    if (!Capacitor.isNativePlatform()) return;
    if (Capacitor.getPlatform() === 'android') {
      await StatusBar.setOverlaysWebView({ overlay: false });
      await StatusBar.setBackgroundColor({ color: BAR_COLORS[style] });
    }
    await StatusBar.setStyle({ style: style === 'dark' ? Style.Dark : Style.Light });
  }

  async hideKeyboard(): Promise<void> {
    if (Capacitor.isNativePlatform()) await Keyboard.hide();
    else (document.activeElement as HTMLElement | null)?.blur();
  }

  /** Returns what ends the listening. In a browser nobody tells. */
  onKeyboardHidden(handler: () => void): () => void {
    if (!Capacitor.isNativePlatform()) return () => undefined;
    const listening = Keyboard.addListener('keyboardDidHide', handler);
    return () => void listening.then((listener) => listener.remove());
  }

  async showKeyboardBar(): Promise<void> {
    if (Capacitor.getPlatform() === 'ios') await Keyboard.setAccessoryBarVisible({ isVisible: true });
  }
}
