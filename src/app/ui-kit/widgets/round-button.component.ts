/*
 * Draws a button from up to four optional parts: an Ionic icon, an icon made by CSS classes, a
 * label and a badge. It has no output, because the native click bubbles up to the host element.
 */
import { ChangeDetectionStrategy, Component, input } from '@angular/core';
import { IonIcon } from '@ionic/angular/ion-icon';

/** An entry of the floating "add" menus. The screen listens for taps on the element itself. */
@Component({
  selector: 'qel-round-button',
  template: `
    <button type="button" class="button-icon-left">
      @if (icon(); as name) {
        <ion-icon [name]="name" aria-hidden="true" />
      }
      @if (qelIcon(); as classes) {
        <i [class]="classes" aria-hidden="true"></i>
      }
      {{ label() }}
      @if (pastille() || pastille() === 0) {
        <span class="pastille">{{ pastille() }}</span>
      }
    </button>
  `,
  styleUrl: './round-button.component.scss',
  imports: [IonIcon],
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class RoundButtonComponent {
  readonly label = input<string>();
  readonly icon = input<string>();
  /**
   * Class names for an i element, not an icon name. If both icons are given, both appear.
   */
  readonly qelIcon = input<string>();
  /**
   * The template tests for 0 separately, so a count of 0 is shown and an absent one is not.
   */
  readonly pastille = input<number>();
}
