import { Component } from '@angular/core';
import { ReactiveFormsModule } from '@angular/forms';
import { EntryDirective } from '@app/ui-kit/forms/entry.directive';
import { FormControlBase } from '@app/ui-kit/forms/form-control-base';
import { FormErrorDirective } from '@app/ui-kit/forms/form-error.directive';

/** A tax number: shown in capitals, kept as it was typed. */
@Component({
  selector: 'qel-form-nif',
  template: `
    <input
      qelEntry
      formError
      autocapitalize="characters"
      autocomplete="off"
      spellcheck="false"
      style="text-transform: uppercase"
      [id]="field.inputId"
      [formControl]="control()"
      (left)="report($event!)"
    />
  `,
  imports: [EntryDirective, FormErrorDirective, ReactiveFormsModule],
})
export class FormNifComponent extends FormControlBase<string> {}
