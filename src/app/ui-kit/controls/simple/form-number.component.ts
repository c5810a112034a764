/*
 * Takes a number as text and, when the user leaves the input, either reports it or marks it as
 * unsent, depending on the control's validity.
 */
import { Component, input } from '@angular/core';
import { ReactiveFormsModule } from '@angular/forms';
import { EntryDirective } from '@app/ui-kit/forms/entry.directive';
import { FigureDirective } from '@app/ui-kit/forms/figure.directive';
import { FormControlBase } from '@app/ui-kit/forms/form-control-base';
import { FormErrorDirective } from '@app/ui-kit/forms/form-error.directive';
import { markUnsent } from '@app/ui-kit/forms/unsent-entries';

/** A text input with the keyboard of numbers: the browser's own number input swallows the comma. */
@Component({
  selector: 'qel-form-number',
  template: `
    <input
      qelEntry
      qelFigure
      autocomplete="off"
      [formError]="errorContainer()"
      [id]="field.inputId"
      [attr.inputmode]="inputType() ?? 'decimal'"
      [formControl]="control()"
      (left)="onLeft($event)"
    />
  `,
  imports: [EntryDirective, FigureDirective, FormErrorDirective, ReactiveFormsModule],
})
export class FormNumberComponent extends FormControlBase<string> {
  /** The keyboard that the phone shows. */
  readonly inputType = input<string>();

  /**
   * An invalid entry is noted as unsent and stays in the input; a valid one clears that mark and
   * is reported.
   */
  protected onLeft(text: string | null): void {
    const control = this.control();
    markUnsent(control, control.invalid);
    // Not simply the opposite of invalid: a disabled or pending control is neither, and reports
    // nothing. "12.5" goes out as "12,5".
    if (control.valid) this.report(text!.replace('.', ','));
  }
}
