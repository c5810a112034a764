import { Component, input } from '@angular/core';
import dayjs from 'dayjs';
import { FormErrorDirective } from '@app/ui-kit/forms/form-error.directive';
import { DateButtonComponent } from './date-button.component';
import type { DateChoice } from './choose-date';
import { DateControlBase } from './date-control-base';

/** A time of day, which can be emptied again. The frame around it has the icon of a clock. */
@Component({
  selector: 'qel-form-time-switch',
  template: `
    <span class="value">{{ config().value }}</span>
    <qel-date-button formError [value]="$any(config().value) ?? ''" />
  `,
  imports: [DateButtonComponent, FormErrorDirective],
})
export class FormTimeSwitchComponent extends DateControlBase {
  /** Screens say it of every control; the field's own description decides. */
  readonly isModifiable = input<boolean>();

  protected readonly choice = (): DateChoice => ({
    presentation: 'time',
    // Any day on which no hour is left out.
    value: this.config().value ? `2000-01-01T${this.config().value as string}` : null,
    canClear: true,
    doneText: 'ok',
  });

  protected onChosen(value: string | null): void {
    if (value === null) {
      this.report(null);
    } else if (dayjs(value).isValid()) {
      this.report(dayjs(value).format('HH:mm'));
    } else {
      console.log('date format error');
    }
  }
}
