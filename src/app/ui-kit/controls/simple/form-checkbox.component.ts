/*
 * A checkbox bound to the form control, which commits its state on each change.
 */
import { Component, input } from '@angular/core';
import { ReactiveFormsModule } from '@angular/forms';
import { FormControlBase } from '@app/ui-kit/forms/form-control-base';
import { FormErrorDirective } from '@app/ui-kit/forms/form-error.directive';

/**
 * The handler reads the box itself, so what is committed is true or false even if the control held
 * null before.
 */
@Component({
  selector: 'qel-form-checkbox',
  template: `
    <input
      #box
      type="checkbox"
      formError
      [id]="field.inputId"
      [formControl]="control()"
      (change)="commit(box.checked)"
    />
  `,
  styleUrl: './form-checkbox.component.scss',
  imports: [FormErrorDirective, ReactiveFormsModule],
})
export class FormCheckboxComponent extends FormControlBase<boolean> {
  /** Screens say it of every control; the field's own description decides. */
  readonly isModifiable = input<boolean>();
}
