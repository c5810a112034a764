import { ChangeDetectionStrategy, Component, ViewEncapsulation, booleanAttribute, input, output } from '@angular/core';
import { IonIcon } from '@ionic/angular/ion-icon';
import { IonSelect } from '@ionic/angular/ion-select';
import { IonSelectOption } from '@ionic/angular/ion-select-option';
import { TranslatePipe } from '@app/ui-kit/pipes/translate.pipe';
import { ControlErrorComponent } from './control-error.component';
import { FieldRowBase } from './field-row-base';

/** One of a few values, chosen in a window over the page. */
@Component({
  selector: 'qel-select-row',
  template: `
    <div
      class="qel-item"
      [class.is-mandatory]="field().isObligatoire"
      [class.is-not-modifiable]="isLocked()"
      [class.has-error]="!!error()"
    >
      <div class="body">
        <span class="label" [id]="labelId">{{ field().libelleField }}</span>
        <ion-select
          interface="alert"
          class="whole-row"
          [attr.aria-label]="field().libelleField"
          [disabled]="isLocked()"
          [placeholder]="hint() ?? ''"
          [cancelText]="'annuler' | translate"
          [okText]="'ok' | translate"
          [interfaceOptions]="{ header: field().libelleField }"
          [value]="value()"
          (ionChange)="picked.emit($event.detail.value)"
        >
          @for (choice of choices(); track choice.value) {
            <ion-select-option [value]="choice.value">{{ choice.text }}</ion-select-option>
          }
        </ion-select>
      </div>
      @if (!isLocked()) {
        <ion-icon name="chevron-forward" color="primary" aria-hidden="true" />
      }
      <qel-control-error [text]="error()" />
    </div>
  `,
  styleUrls: ['./field-box.scss', './select-row.component.scss'],
  encapsulation: ViewEncapsulation.None,
  imports: [ControlErrorComponent, IonIcon, IonSelect, IonSelectOption, TranslatePipe],
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class SelectRowComponent<T> extends FieldRowBase {
  readonly choices = input.required<readonly { value: T; text: string }[]>();
  readonly value = input<T | null>();
  /** Stands in the row while nothing is chosen. */
  readonly hint = input<string | null>();
  readonly isLocked = input(false, { transform: booleanAttribute });
  /** The user has chosen, be it the value of before. */
  readonly picked = output<T>();
}
