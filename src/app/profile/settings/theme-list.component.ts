/*
 * Shows the display themes as a group of radio buttons and applies the one chosen. The constructor
 * asks ThemeService for the stored theme to mark it in the list; a choice then goes both to the
 * local signal, which moves the mark, and to the service, which changes the theme.
 */
import { Component, inject, signal } from '@angular/core';
import { IonIcon } from '@ionic/angular/ion-icon';
import type { TextKey } from '@app/core/texts/text-key';
import { THEME_CLASSES, type ThemeAffichage, ThemeService } from '@app/core/theme/theme.service';
import { TranslatePipe } from '@app/ui-kit/pipes/translate.pipe';

interface Entry {
  value: ThemeAffichage;
  text: TextKey;
  /** A name of the toolkit's icons, or the classes of an icon font. */
  icon: string;
}

/**
 * A space in icon decides how it is drawn: 'zmdi zmdi-nature' becomes the classes of an i element,
 * 'moon' the name of an ion-icon. An icon font entry with a single class would be taken for an
 * ion-icon.
 */
const THEMES: readonly Entry[] = [
  { value: 'clair', text: 'themeDefaut', icon: 'color-palette' },
  { value: 'sombre', text: 'themeSombre', icon: 'moon' },
  { value: 'monochrome', text: 'themeMonochrome', icon: 'contrast' },
  { value: 'electrique', text: 'themeElectrique', icon: 'flash' },
  { value: 'foret', text: 'themeForets', icon: 'zmdi zmdi-nature' },
  { value: 'sauvage', text: 'themeSauvage', icon: 'paw' },
  { value: 'feu', text: 'themeFeu', icon: 'flame' },
  { value: 'moderne', text: 'themeModerne', icon: 'sparkles' },
];

/** The display themes, each in its own colours. A choice shows at once on every screen. */
@Component({
  selector: 'app-theme-list',
  template: `
    <fieldset class="card">
      <legend>{{ 'themes' | translate }}</legend>
      @for (entry of themes; track entry.value) {
        <label [class]="classes[entry.value]">
          <span class="emblem" aria-hidden="true">
            @if (entry.icon.includes(' ')) {
              <i [class]="entry.icon"></i>
            } @else {
              <ion-icon [name]="entry.icon" />
            }
          </span>
          {{ entry.text | translate }}
          <input
            type="radio"
            name="theme"
            [value]="entry.value"
            [checked]="entry.value === theme()"
            (change)="onChange(entry.value)"
          />
        </label>
      }
    </fieldset>
  `,
  styleUrls: ['./card.scss', './theme-list.component.scss'],
  imports: [IonIcon, TranslatePipe],
})
export class ThemeListComponent {
  private readonly themeService = inject(ThemeService);

  protected readonly themes = THEMES;
  /**
   * Gives each label the class of its own theme, so a row can differ from the theme in force.
   */
  protected readonly classes = THEME_CLASSES;
  /**
   * Marked until the stored theme is known, and kept when there is none.
   */
  protected readonly theme = signal<ThemeAffichage>('clair');

  constructor() {
    // Nothing stored leaves the signal as it is; setting an empty value would mark no row.
    void this.themeService.stored().then((theme) => theme && this.theme.set(theme));
  }

  protected onChange(theme: ThemeAffichage): void {
    this.theme.set(theme);
    this.themeService.changeTheme(theme);
  }
}
