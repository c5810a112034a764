/*
 * Shows the card expenses proposed for a receipt and emits the one that the user taps through
 * `onSelect` of the base class. The entry's value brings both the amount and the expenses; no
 * amounts are compared here, but expenses of another type than `Pro` are left out. An amount of
 * null or 0 hides the introduction, while the list stays.
 */
import { Component, computed } from '@angular/core';
import { IonIcon } from '@ionic/angular/ion-icon';
import { type FraisCarte, TypeFraisCarte } from '@app/domain/cards/cartes.records';
import { DayPipe } from '@app/ui-kit/pipes/format.pipes';
import { LabelledPipe, TranslatePipe } from '@app/ui-kit/pipes/translate.pipe';
import { PickEntryBase } from './pick-entry-base';
import { ReadAmountPipe } from './read-amount.pipe';

/** The card expenses whose amount is that of a receipt. */
@Component({
  selector: 'qel-pick-correspondance-justif-carte',
  template: `
    @if (value().montant; as montant) {
      <div class="intro">
        <strong>{{ 'rapprochementFrais' | translate }}</strong>
        <p>
          {{ 'vousAvezSelectionneUnJustifDUnMontantDe' | labelled }}
          <span class="amount">{{ montant | appReadAmount: value().devise }}</span>
        </p>
        <p>{{ 'selectFraisCarte' | translate }}</p>
      </div>
    }
    <ul class="pick-list">
      @for (frais of professional(); track frais.id) {
        <li>
          <button type="button" class="pick-row" (click)="onSelect(frais)">
            <ion-icon name="card" aria-hidden="true" />
            <span class="texts">
              {{ frais.dateAchat | qelDay }}
              <span class="muted">
                {{ formatService.formatNature(frais.nature) || ('natureADefinir' | translate) }}
              </span>
            </span>
            <span class="amount">{{ frais.montantTTC | appReadAmount: frais.codeDevise }}</span>
          </button>
        </li>
      }
    </ul>
  `,
  styleUrls: ['../parts/pick-list.scss', './intro.scss'],
  styles: `
    .texts {
      display: flex;
      flex: 1;
      flex-direction: column;
    }
  `,
  imports: [DayPipe, IonIcon, LabelledPipe, ReadAmountPipe, TranslatePipe],
})
export class PickCorrespondanceJustifCarteComponent extends PickEntryBase<FraisCarte> {
  /**
   * The cast is unchecked, and its nullable members tell what the rest has to cope with: a receipt
   * may come without amount, currency or expenses.
   */
  protected readonly value = computed(
    () => this.entry().value as { montant: number | null; devise: string | null; frais?: FraisCarte[] | null },
  );
  /** What the user paid for himself has no place in a note. */
  protected readonly professional = computed(
    () => this.value().frais?.filter(({ type }) => type === TypeFraisCarte.Pro) ?? [],
  );
}
