import { Component, input } from '@angular/core';
import { FormErrorDirective } from '@app/ui-kit/forms/form-error.directive';
import { DayPipe } from '@app/ui-kit/pipes/format.pipes';
import { DateButtonComponent } from './date-button.component';
import type { DateChoice } from './choose-date';
import { DateControlBase } from './date-control-base';

/** A day. The frame around it shows the value; this opens the calendar. */
@Component({
  selector: 'qel-form-date',
  template: `<qel-date-button formError [value]="$any(config().value) | qelDay" />`,
  imports: [DateButtonComponent, DayPipe, FormErrorDirective],
})
export class FormDateComponent extends DateControlBase {
  /** The id that the screen gave to the frame, whose taps open the calendar. */
  readonly idmodal = input<string>();
  readonly minDate = input('1970');
  readonly maxDate = input<string>();

  protected readonly choice = (): DateChoice => ({
    presentation: 'date',
    value: this.control().value as string | null,
    min: this.minDate(),
    max: this.maxDate(),
  });

  protected onChosen(value: string | null): void {
    this.commit(value);
  }
}
