/*
 * Two buttons for one yes-or-no question, each emitting its own fixed answer. The pressed look
 * follows the value input, so a click shows no change until the parent passes the new value in.
 */
import { Component, input, output } from '@angular/core';
import { TranslatePipe } from '@app/ui-kit/pipes/translate.pipe';
import { SWITCH_STYLE } from '../simple/switch-style';

/** With or without a receipt. */
@Component({
  selector: 'qel-form-no-justif',
  template: `
    <button
      type="button"
      [attr.aria-pressed]="!value()"
      [class.danger]="hasError()"
      [disabled]="!isModifiable()"
      (click)="qelChange.emit({ value: false })"
    >
      {{ 'avecJustif' | translate }}
    </button>
    <button
      type="button"
      [attr.aria-pressed]="!!value()"
      [disabled]="!isModifiable()"
      (click)="qelChange.emit({ value: true })"
    >
      {{ 'sansJustif' | translate }}
    </button>
  `,
  styles: SWITCH_STYLE,
  imports: [TranslatePipe],
})
export class FormNoJustifComponent {
  /**
   * Null and undefined read as false, so "with a receipt" is then the pressed one.
   */
  readonly value = input<boolean | null>();
  readonly hasError = input(false);
  readonly isModifiable = input(false);
  readonly qelChange = output<{ value: boolean }>();
}
