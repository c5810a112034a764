/*
 * Translates the limit type of an entered amount into messages: the limit's own text for 2, a
 * blocking notice for 4, and the refundable amount for 4 and 8. Computed signals derive the
 * ticket, the refund and the limit from the one input, so a new expense object refreshes all
 * three.
 */
import { Component, computed, input } from '@angular/core';
import { IonIcon } from '@ionic/angular/ion-icon';
import { CurrencyFormatPipe } from '@app/ui-kit/pipes/format.pipes';
import { TranslatePipe } from '@app/ui-kit/pipes/translate.pipe';
import type { SaisieFrais } from '@app/domain/expense-form/saisie-frais.records';
import { InfoLineComponent } from './info-line.component';
import { LIMIT_STYLE } from './limit-style';

/** Which limit the amount exceeds, and what is left of it. */
@Component({
  selector: 'qel-form-montant-info',
  template: `
    @switch (limit()) {
      @case (2) {
        <p><ion-icon name="alert-circle" color="warning" aria-hidden="true" />{{ ticket()?.limite?.l1 }}</p>
      }
      @case (4) {
        <p>
          <ion-icon name="alert-circle" color="danger" aria-hidden="true" />{{ 'alerteDepassementLimBloq' | translate }}
        </p>
      }
    }
    @if (limit() === 4 || limit() === 8) {
      <qel-info-line class="danger" [label]="'montantRemboursable' | translate">
        {{ refund()?.value | qelCurrencyFormat: refund()?.devise?.code }}
      </qel-info-line>
    }
  `,
  styles: LIMIT_STYLE,
  imports: [CurrencyFormatPipe, InfoLineComponent, IonIcon, TranslatePipe],
})
export class FormMontantInfoComponent {
  readonly frais = input.required<Pick<SaisieFrais, 'montantDeviseTicketField' | 'montantRemboursableField'>>();

  protected readonly ticket = computed(() => this.frais().montantDeviseTicketField);
  /**
   * The field's value is itself an amount with a currency, hence refund()?.value for the figure in
   * the template.
   */
  protected readonly refund = computed(() => this.frais().montantRemboursableField?.value);
  /** A blocking limit that takes nothing off the amount is not worth a word. */
  protected readonly limit = computed(() => {
    // Without a limit this is NaN, which equals no case, so nothing is shown.
    const type = Number(this.ticket()?.limite?.typeLim);
    // With type 4, a ticket of 100 and a refund of 100 give 0 and no message; a refund of 80 keeps
    // the 4 and shows both the notice and the 80.
    return type === 4 && Number(this.refund()?.value) === Number(this.ticket()?.value?.value) ? 0 : type;
  });
}
