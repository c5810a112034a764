/*
 * Shows a yes-or-no value as a pair of toggle buttons. A click only emits the wish; the pressed
 * state moves when the parent passes the new value back in.
 */
import { Component, input, output } from '@angular/core';
import { TranslatePipe } from '@app/ui-kit/pipes/translate.pipe';
import { SWITCH_STYLE } from '../simple/switch-style';

/** One way or round trip. It shows what the screen says, and changes with the back-end's answer. */
@Component({
  selector: 'qel-form-ar',
  template: `
    <button type="button" [attr.aria-pressed]="!value()" [disabled]="!isModifiable()" (click)="choose(false)">
      {{ 'aller' | translate }}
    </button>
    <button type="button" [attr.aria-pressed]="!!value()" [disabled]="!isModifiable()" (click)="choose(true)">
      {{ 'allerRetour' | translate }}
    </button>
  `,
  styles: SWITCH_STYLE,
  imports: [TranslatePipe],
})
export class FormArComponent {
  readonly value = input<boolean | null>();
  /**
   * Left undefined, it disables both buttons, as the template negates it.
   */
  readonly isModifiable = input<boolean>();
  readonly qelChange = output<{ value: boolean }>();

  /**
   * The comparison is strict: with null the first button already looks pressed, yet a click on it
   * emits false and so makes the choice explicit.
   */
  protected choose(value: boolean): void {
    if (value !== this.value()) this.qelChange.emit({ value });
  }
}
