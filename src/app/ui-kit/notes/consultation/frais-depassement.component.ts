/*
 * Shows one line with an alert icon when depassementText finds something to say about the expense,
 * and nothing otherwise. The total excess, formatted in its own currency rather than in that of
 * the expense, is filled into that text.
 */
import { ChangeDetectionStrategy, Component, computed, input } from '@angular/core';
import { IonIcon } from '@ionic/angular/ion-icon';
import { TypeDepassement } from '@app/domain/approval/type-depassement';
import type { ConsultationFrais } from '@app/domain/notes/consultation-frais.records';
import { CurrencyFormatPipe } from '@app/ui-kit/pipes/format.pipes';
import { TranslatePipe } from '@app/ui-kit/pipes/translate.pipe';
import { depassementText } from './depassement';

/** Tells that an expense exceeds its own limit, and by how much. */
@Component({
  selector: 'qel-frais-depassement',
  template: `
    @if (text(); as text) {
      @let excess = model().fraisLight.mtDepasTotal;
      <ion-icon name="alert-circle" aria-hidden="true" [color]="isBlocking() ? 'danger' : 'caution'" />
      {{ text | translate: (excess.montant | qelCurrencyFormat: excess.devise.code) }}
    }
  `,
  styles: `
    :host {
      display: block;
    }
    ion-icon {
      font-size: 20px;
      vertical-align: -4px;
    }
  `,
  imports: [CurrencyFormatPipe, IonIcon, TranslatePipe],
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class FraisDepassementComponent {
  readonly model = input.required<ConsultationFrais>();

  /**
   * An empty text hides the whole line. The excess is read only inside that branch, so it has to
   * be there only when there is a text.
   */
  protected readonly text = computed(() => depassementText(this.model()));
  /**
   * Changes the colour of the icon alone, danger instead of caution; whether the line appears
   * depends on the text.
   */
  protected readonly isBlocking = computed(() => this.model().frais.typDepas === TypeDepassement.Bloquant);
}
