import { Component, input } from '@angular/core';
import { IonIcon } from '@ionic/angular/ion-icon';
import dayjs from 'dayjs';
import { FormErrorDirective } from '@app/ui-kit/forms/form-error.directive';
import { DateButtonComponent } from './date-button.component';
import type { DateChoice } from './choose-date';
import { DateControlBase } from './date-control-base';

/** A time of day, which can be emptied again. */
@Component({
  selector: 'qel-form-time-switch',
  template: `
    <div class="time" [id]="'open-heure-input-' + fieldName()" [class.is-not-modifiable]="isModifiable() === false">
      <span class="value">{{ config().value }}</span>
      <ion-icon name="time" color="primary" aria-hidden="true" />
    </div>
    <qel-date-button formError [value]="$any(config().value) ?? ''" />
  `,
  styles: `
    .time {
      display: flex;
      align-items: center;
    }
    ion-icon {
      flex: none;
      font-size: 20px;
    }
    .is-not-modifiable ion-icon {
      display: none;
    }
  `,
  imports: [DateButtonComponent, FormErrorDirective, IonIcon],
})
export class FormTimeSwitchComponent extends DateControlBase {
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
