import { ChangeDetectionStrategy, Component, computed, input, output } from '@angular/core';
import { IonIcon } from '@ionic/angular/ion-icon';
import { type FraisCarte, TypeDebitCarte, TypeFraisCarte } from '@app/domain/cards/cartes.records';
import { BadgeAbsenceComponent } from '@app/ui-kit/badges/badge-absence.component';
import { DELETE_OPTION, SwipeRowComponent } from '@app/ui-kit/lists/swipe-row.component';
import { CurrencyFormatPipe, DayPipe, NatureFormatPipe } from '@app/ui-kit/pipes/format.pipes';
import { TranslatePipe } from '@app/ui-kit/pipes/translate.pipe';

/** A line of a card's statement; the button beside it says whether it was a private purchase. */
@Component({
  selector: 'app-card-line',
  templateUrl: './card-line.component.html',
  styleUrls: ['../../ui-kit/lists/rows.scss', './card-line.component.scss'],
  imports: [
    BadgeAbsenceComponent,
    CurrencyFormatPipe,
    DayPipe,
    IonIcon,
    NatureFormatPipe,
    SwipeRowComponent,
    TranslatePipe,
  ],
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class CardLineComponent {
  readonly frais = input.required<FraisCarte>();
  readonly typeDebit = input.required<TypeDebitCarte>();

  readonly switch = output();
  readonly tap = output();
  readonly delete = output();

  protected readonly remove = DELETE_OPTION;
  protected readonly isPerso = computed(() => this.frais().type === TypeFraisCarte.Perso);
  /** What the employee bought for himself with a card of his own is nobody else's business. */
  protected readonly isClosed = computed(() => this.isPerso() && this.typeDebit() === TypeDebitCarte.DebitPerso);
}
