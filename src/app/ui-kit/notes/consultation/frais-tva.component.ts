/*
 * Lists the VAT of an expense, one line for each chosen rate above 0 with its amount in the
 * currency of the expense, or says that the receipt has none. Both views are drawn from the same
 * list of chosen rates. An expense without a tva object hides the whole card.
 */
import { ChangeDetectionStrategy, Component, computed, input } from '@angular/core';
import { IonIcon } from '@ionic/angular/ion-icon';
import type { FraisSaisi } from '@app/domain/notes/frais-saisi.records';
import { CurrencyFormatPipe } from '@app/ui-kit/pipes/format.pipes';
import { TranslatePipe } from '@app/ui-kit/pipes/translate.pipe';

/** The VAT of an expense, by rate. */
@Component({
  selector: 'qel-frais-tva',
  template: `
    <h3>{{ 'tva' | translate }}</h3>
    @if (hasNone()) {
      <p>{{ 'pasDeTvaSurLeTicket' | translate }}</p>
    }
    @for (taux of taux(); track $index) {
      <p>
        {{ taux.valeur }} %
        <ion-icon name="chevron-forward" aria-hidden="true" />
        <span class="amount">{{ taux.mntTVATicket | qelCurrencyFormat: frais().devFrais.code }}</span>
      </p>
    }
  `,
  styles: `
    h3 {
      margin: 0 0 var(--space-1);
      font-size: var(--text-m);
    }
    p {
      display: flex;
      align-items: center;
      gap: var(--space-2);
      margin: 0;
    }
    ion-icon {
      color: var(--color-text-muted);
    }
  `,
  imports: [CurrencyFormatPipe, IonIcon, TranslatePipe],
  host: { class: 'page-card', '[hidden]': '!frais().tva' },
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class FraisTvaComponent {
  readonly frais = input.required<Pick<FraisSaisi, 'devFrais' | 'tva'>>();

  /**
   * A missing tva or a missing list becomes an empty one, so the two signals below need no test of
   * their own.
   */
  private readonly chosen = computed(() => this.frais().tva?.tauxChoisis ?? []);
  /**
   * Only a single rate of 0 counts as no VAT. With 0 and 20 chosen this is false, and the filter
   * below leaves just the line for 20.
   */
  protected readonly hasNone = computed(() => this.chosen().length === 1 && this.chosen()[0]!.valeur === 0);
  protected readonly taux = computed(() => this.chosen().filter(({ valeur }) => valeur > 0));
}
