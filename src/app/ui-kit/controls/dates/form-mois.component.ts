/*
 * Shows the field's value as month and year on a button, while the choice itself is described by a
 * month and year presentation that starts from the form control's value.
 */
import { Component } from '@angular/core';
import { FormErrorDirective } from '@app/ui-kit/forms/form-error.directive';
import { DateUtcPipe } from '@app/ui-kit/pipes/format.pipes';
import { DateButtonComponent } from './date-button.component';
import type { DateChoice } from './choose-date';
import { DateControlBase } from './date-control-base';

/** A month: hands over some day of it. */
@Component({
  selector: 'qel-form-mois',
  template: `<qel-date-button formError [value]="$any(config().value) | qelDateUtc: 'MMMM YYYY'" />`,
  imports: [DateButtonComponent, DateUtcPipe, FormErrorDirective],
})
export class FormMoisComponent extends DateControlBase {
  /**
   * A function, so the control's value is read anew at each call.
   */
  protected readonly choice = (): DateChoice => ({
    presentation: 'month-year',
    value: this.control().value as string | null,
    min: '1970',
  });

  /**
   * Hands on the value unchanged, null included.
   */
  protected onChosen(value: string | null): void {
    this.commit(value);
  }
}
