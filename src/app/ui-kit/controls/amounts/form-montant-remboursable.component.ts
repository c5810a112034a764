/*
 * Shows the refundable amount of an expense with its currency as an info line, and renders nothing
 * while the config marks the field as not visible.
 */
import { Component, input } from '@angular/core';
import { CurrencyFormatPipe } from '@app/ui-kit/pipes/format.pipes';
import { TranslatePipe } from '@app/ui-kit/pipes/translate.pipe';
import type { MontantConfig } from '@app/domain/expense-form/champs.records';
import { InfoLineComponent } from './info-line.component';

@Component({
  selector: 'qel-form-montant-remboursable',
  template: `
    @if (config().isVisible) {
      <qel-info-line [label]="'montantRemboursable' | translate">
        {{ config().value?.value | qelCurrencyFormat: config().value?.devise?.code }}
      </qel-info-line>
    }
  `,
  imports: [CurrencyFormatPipe, InfoLineComponent, TranslatePipe],
})
export class FormMontantRemboursableComponent {
  /**
   * A visible field may still hold null; the optional chaining in the template then passes
   * undefined to the pipe instead of throwing.
   */
  readonly config = input.required<MontantConfig>();
}
