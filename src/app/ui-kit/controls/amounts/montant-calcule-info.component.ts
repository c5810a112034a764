/*
 * Shows a computed amount under the field's own label, and renders nothing when the field is
 * missing, hidden, without a value or not above zero.
 */
import { Component, input } from '@angular/core';
import { CurrencyFormatPipe } from '@app/ui-kit/pipes/format.pipes';
import type { MontantConfig } from '@app/domain/expense-form/champs.records';
import { InfoLineComponent } from './info-line.component';

/** The mileage allowance that the back-end computed. */
@Component({
  selector: 'qel-montant-calcule-info',
  template: `
    @if (field(); as field) {
      @if (field.isVisible && field.value && field.value.value > 0) {
        <qel-info-line [class.is-not-modifiable]="!field.isModifiable" [label]="field.libelleField">
          {{ field.value.value | qelCurrencyFormat: field.value.devise.code }}
        </qel-info-line>
      }
    }
  `,
  imports: [CurrencyFormatPipe, InfoLineComponent],
})
export class MontantCalculeInfoComponent {
  readonly field = input<MontantConfig | null>();
}
