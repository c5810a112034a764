/*
 * Shows a day, month or week control for a typeFormat of 1, 2 or 3, and no field for another
 * value. All three sit under one field directive, which gets the name, config and group. Changes
 * of a day or a week are passed to the parent as they come; a month first goes through onMonth,
 * which converts it and writes it to the form as well.
 */
import { Component, input, output } from '@angular/core';
import type { FormGroup } from '@angular/forms';
import type { DateImputationConfig } from '@app/domain/notes/saisie-note.records';
import { FormFieldComponent } from '@app/ui-kit/forms/form-field.component';
import { FormFieldDirective } from '@app/ui-kit/forms/form-field.directive';
import { DateUtcPipe } from '@app/ui-kit/pipes/format.pipes';
import { FormDateComponent } from './form-date.component';
import { FormMoisComponent } from './form-mois.component';
import { FormSemaineComponent } from './form-semaine.component';
import { endOfMonth } from './weeks';

/** The date under which a note is filed, as exact as the company wants it. */
@Component({
  selector: 'qel-form-date-imputation',
  template: `
    <ng-container *qelFormField="fieldName(); config: config(); group: group()">
      @switch (config().typeFormat) {
        @case (1) {
          <qel-form-field id="open-date-input-imputation" icon="calendar">
            <span class="value">{{ config().value | qelDateUtc }}</span>
            <qel-form-date idmodal="open-date-input-imputation" (qelChange)="qelChange.emit($event)" />
          </qel-form-field>
        }
        @case (2) {
          <qel-form-field id="open-date-input-mois" icon="calendar">
            <span class="value">{{ config().value | qelDateUtc: 'MMMM YYYY' }}</span>
            <qel-form-mois (qelChange)="onMonth($event!)" />
          </qel-form-field>
        }
        @case (3) {
          <qel-form-field id="open-date-input-semaine" icon="calendar">
            <qel-form-semaine (qelChange)="qelChange.emit($event)" />
          </qel-form-field>
        }
      }
    </ng-container>
  `,
  imports: [
    DateUtcPipe,
    FormDateComponent,
    FormFieldComponent,
    FormFieldDirective,
    FormMoisComponent,
    FormSemaineComponent,
  ],
})
export class FormDateImputationComponent {
  readonly config = input.required<DateImputationConfig>();
  readonly fieldName = input.required<string>();
  readonly group = input.required<FormGroup>();
  readonly qelChange = output<string | null>();

  /**
   * Form and parent must end up with the same date, so the converted month is put in the form
   * before it is emitted; a parent that reads the form on qelChange finds it there.
   */
  protected onMonth(value: string): void {
    const month = endOfMonth(value);
    // get gives null if the group has no control of that name; nothing is then written, but the
    // change is still emitted.
    this.group().get(this.fieldName())?.setValue(month);
    this.qelChange.emit(month);
  }
}
