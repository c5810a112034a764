import { Injectable } from '@angular/core';
import { Capacitor, SystemBars, SystemBarsStyle } from '@capacitor/core';
import { Keyboard } from '@capacitor/keyboard';
import { SplashScreen } from '@capacitor/splash-screen';

/** Before this version Android's web view lies between the system's bars, which stay light; later it reaches below them. */
const BELOW_BARS = 140;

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
    const [, webView = BELOW_BARS] = /Chrome\/(\d+)/.exec(navigator.userAgent) ?? [];
    const isDark = style === 'dark' && Number(webView) >= BELOW_BARS;
    await SystemBars.setStyle({ style: isDark ? SystemBarsStyle.Dark : SystemBarsStyle.Light });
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
