import { Component, inject, input } from '@angular/core';
import { FormFieldComponent } from '@app/ui-kit/forms/form-field.component';

/** Covers the field around it: the thumb hits it anywhere, and the keyboard finds it. */
@Component({
  selector: 'qel-date-button',
  template: `
    <button
      type="button"
      aria-haspopup="dialog"
      [id]="field.inputId"
      [attr.aria-describedby]="field.errorId()"
      [attr.aria-label]="field.config().libelleField + ' ' + value()"
      [disabled]="!field.config().isModifiable"
    ></button>
  `,
  styles: `
    button {
      position: absolute;
      inset: 0;
      width: 100%;
      border-radius: inherit;
      outline: none;
      background: none;
    }
  `,
})
export class DateButtonComponent {
  protected readonly field = inject(FormFieldComponent);

  /** The value as the field shows it. */
  readonly value = input.required<string>();
}
