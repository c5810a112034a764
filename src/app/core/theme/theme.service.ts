import { DOCUMENT, Injectable, inject } from '@angular/core';
import { StorageService } from '@app/core/storage/storage.service';
import { ScreenService } from '@app/phone/screen.service';

/** Stored name of each display theme, and the class that selects its colours. */
export const THEME_CLASSES = {
  clair: 'kyv-theme',
  sombre: 'dark-theme',
  monochrome: 'monochrome-theme',
  electrique: 'electrique-theme',
  foret: 'foret-theme',
  sauvage: 'sauvage-theme',
  feu: 'feu-theme',
  moderne: 'moderne-theme',
} as const;

export type ThemeAffichage = keyof typeof THEME_CLASSES;

const isTheme = (value: string | null): value is ThemeAffichage => !!value && Object.hasOwn(THEME_CLASSES, value);

@Injectable({ providedIn: 'root' })
export class ThemeService {
  private readonly body = inject(DOCUMENT).body;
  private readonly screen = inject(ScreenService);
  private readonly storage = inject(StorageService);

  /** Without a stored theme the page keeps the one that it was delivered with. */
  async applyStored(): Promise<void> {
    const theme = await this.stored();
    if (theme) await this.apply(theme);
    else await this.screen.setStatusBar('light');
  }

  async stored(): Promise<ThemeAffichage | null> {
    const theme = await this.storage.get('theme');
    return isTheme(theme) ? theme : null;
  }

  /** Shows the theme at once, and at every start from now on. */
  changeTheme(theme: ThemeAffichage): void {
    void this.apply(theme);
    void this.storage.set('theme', theme);
  }

  async apply(theme: ThemeAffichage): Promise<void> {
    this.body.classList.remove(...Object.values(THEME_CLASSES));
    this.body.classList.add(THEME_CLASSES[theme]);
    await this.screen.setStatusBar(theme === 'sombre' ? 'dark' : 'light');
  }
}
