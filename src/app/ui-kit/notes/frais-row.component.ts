/*
 * Derives what one row of expenses shows from the expense itself: its day, its number of receipts,
 * its alert colour and its converted amount. These are computed signals, so they follow the frais
 * input. The row changes nothing itself; taps and swipes go out as events without a payload, and
 * the parent has to know which expense the row stands for.
 */
import { ChangeDetectionStrategy, Component, computed, input, output } from '@angular/core';
import { IonIcon } from '@ionic/angular/ion-icon';
import { TypeDepassement } from '@app/domain/approval/type-depassement';
import { dayOf } from '@app/domain/format/local-date';
import type { Frais } from '@app/domain/notes/frais.records';
import { BadgeAbsenceComponent } from '@app/ui-kit/badges/badge-absence.component';
import { BadgeComponent } from '@app/ui-kit/badges/badge.component';
import { type SwipeOption, SwipeRowComponent } from '@app/ui-kit/lists/swipe-row.component';
import { CurrencyFormatPipe, DatePipe, NatureFormatPipe, TranslateOneOrManyPipe } from '@app/ui-kit/pipes/format.pipes';
import { TranslatePipe } from '@app/ui-kit/pipes/translate.pipe';
import { BadgeColor } from '@app/domain/format/state-texts';

const NO_RECEIPT = 2;

/** One expense in the lists of a note, for its owner and for its approvers. */
@Component({
  selector: 'qel-frais-row',
  templateUrl: './frais-row.component.html',
  styleUrl: './frais-row.component.scss',
  imports: [
    BadgeAbsenceComponent,
    BadgeComponent,
    CurrencyFormatPipe,
    DatePipe,
    IonIcon,
    NatureFormatPipe,
    SwipeRowComponent,
    TranslateOneOrManyPipe,
    TranslatePipe,
  ],
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class FraisRowComponent {
  readonly frais = input.required<Frais>();
  /** The back-end's checks found something that this list marks. */
  readonly hasAnomaly = input(false);
  /** What a swipe to the right and one to the left offer. */
  readonly start = input<SwipeOption | null>(null);
  readonly end = input<SwipeOption | null>(null);

  readonly tap = output();
  readonly onStart = output();
  readonly onEnd = output();

  protected readonly BadgeColor = BadgeColor;
  protected readonly NO_RECEIPT = NO_RECEIPT;

  protected readonly day = computed(() => dayOf(this.frais().dateFrais));
  /**
   * The light list wins whenever it is there, even if empty: [] beside two full receipts gives 0.
   * With neither list the count is 0 too.
   */
  protected readonly receipts = computed(() => {
    const { justificatifs, justificatifsLight } = this.frais();
    return (justificatifsLight ?? justificatifs)?.length ?? 0;
  });
  /**
   * Both kinds of overrun are searched for a blocking one before any warning counts, so a warning
   * in typDepas and a block in typeDepassementLimiteCumul give danger. An anomaly alone gives
   * caution.
   */
  protected readonly alert = computed(() => {
    const { typDepas, typeDepassementLimiteCumul } = this.frais();
    const overruns = [typDepas, typeDepassementLimiteCumul];
    if (overruns.includes(TypeDepassement.Bloquant)) return 'danger';
    return overruns.includes(TypeDepassement.Avertissant) || this.hasAnomaly() ? 'caution' : null;
  });
  /** The amount in the company's currency, where another one was paid. */
  protected readonly converted = computed(() => {
    // The codes are compared, not the amounts: EUR against EUR gives null, USD against EUR gives
    // the amount in EUR.
    const { montantRemboursableDevSaisie: paid, montantRemboursableDevSociete: own } = this.frais();
    return paid.devise.code === own.devise.code ? null : own;
  });
}
