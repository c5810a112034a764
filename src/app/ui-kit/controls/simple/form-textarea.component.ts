/*
 * A text box of two rows bound to the form control, without a limit on length.
 */
import { Component } from '@angular/core';
import { ReactiveFormsModule } from '@angular/forms';
import { EntryDirective } from '@app/ui-kit/forms/entry.directive';
import { FormControlBase } from '@app/ui-kit/forms/form-control-base';
import { FormErrorDirective } from '@app/ui-kit/forms/form-error.directive';

/**
 * What the entry directive emits is reported as it is, with no check or change here.
 */
@Component({
  selector: 'qel-form-textarea',
  template: `
    <textarea
      qelEntry
      formError
      rows="2"
      [id]="field.inputId"
      [formControl]="control()"
      (entered)="report($event)"
    ></textarea>
  `,
  imports: [EntryDirective, FormErrorDirective, ReactiveFormsModule],
})
export class FormTextareaComponent extends FormControlBase<string> {}
