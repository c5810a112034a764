/*
 * A one-line text input bound to the form control, which reports its text whenever the entry
 * directive emits it.
 */
import { Component, input } from '@angular/core';
import { ReactiveFormsModule } from '@angular/forms';
import { EntryDirective } from '@app/ui-kit/forms/entry.directive';
import { FormControlBase } from '@app/ui-kit/forms/form-control-base';
import { FormErrorDirective } from '@app/ui-kit/forms/form-error.directive';

@Component({
  selector: 'qel-form-text',
  template: `
    <input
      qelEntry
      formError
      [id]="field.inputId"
      [maxlength]="maxLength() || null"
      [formControl]="control()"
      (entered)="report($event)"
    />
  `,
  imports: [EntryDirective, FormErrorDirective, ReactiveFormsModule],
})
export class FormTextComponent extends FormControlBase<string> {
  /**
   * Unset or 0 becomes null in the template, which means no limit.
   */
  readonly maxLength = input<number>();
}
