/*
 * Shows the amount of a card expense and the receipts proposed for it, and emits the receipt that
 * the user taps. The receipts come ready in the entry's value; this component compares no amounts
 * and lists them as they are. The tap goes through `onSelect` of the base class, which emits
 * `choice`.
 */
import { Component, computed, inject } from '@angular/core';
import type { JustifRapproche } from '@app/domain/receipts/documents.records';
import { IconesService } from '@app/core/documents/icones.service';
import { JustifsService } from '@app/domain/receipts/justifs.service';
import { LabelledPipe, TranslatePipe } from '@app/ui-kit/pipes/translate.pipe';
import { PickEntryBase } from './pick-entry-base';
import { ReadAmountPipe } from './read-amount.pipe';
import { ReceiptSummaryComponent } from './receipt-summary.component';
import { ReceiptThumbnailComponent } from './receipt-thumbnail.component';

/** The receipts whose amount is that of a card expense. */
@Component({
  selector: 'qel-pick-correspondance-carte-justif',
  template: `
    <div class="intro">
      <strong>{{ 'rapprochementFrais' | translate }}</strong>
      <p>
        {{ 'vousAvezSelectionneUnFraisCarteDUnMontantDe' | labelled }}
        <span class="amount">{{ value().montant | appReadAmount: value().devise }}</span>
      </p>
      <p>{{ 'selectionnezJustificatifCorrespondDepense' | translate }}</p>
    </div>
    <ul class="pick-list">
      @for (justif of value().justifs; track $index) {
        <li>
          <button type="button" class="pick-row" (click)="onSelect(justif)">
            <app-receipt-thumbnail [src]="getUrl(justif)" [isCertified]="(justif.haciendaId ?? 0) > 0" />
            <app-receipt-summary [justif]="justif" [icone]="icones.getNatureIconeByCode(justif.ocrGroupeNature)" />
          </button>
        </li>
      }
    </ul>
  `,
  styleUrls: ['../parts/pick-list.scss', './intro.scss'],
  imports: [LabelledPipe, ReadAmountPipe, ReceiptSummaryComponent, ReceiptThumbnailComponent, TranslatePipe],
})
export class PickCorrespondanceCarteJustifComponent extends PickEntryBase<JustifRapproche> {
  private readonly justifs = inject(JustifsService);
  protected readonly icones = inject(IconesService);

  /**
   * The cast is not checked at run time, so whoever builds the entry has to supply this shape;
   * without `justifs` there would be no rows.
   */
  protected readonly value = computed(
    () => this.entry().value as { montant: number; devise: string; justifs: JustifRapproche[] },
  );

  /**
   * A receipt with id 0 and a `haciendaId` is fetched by that number, others by their document id.
   * Id 0 with `haciendaId` 57 thus takes the first way, while id 12 with 57 takes the second,
   * although the template marks both as certified. Id 0 without a `haciendaId` also takes the
   * second.
   */
  protected getUrl({ id, haciendaId, gedDocId, mimeType, token }: JustifRapproche): string {
    return id === 0 && haciendaId
      ? this.justifs.getImageHomologacion(haciendaId, token, '2')
      : this.justifs.getUrl(gedDocId, mimeType, token);
  }
}
