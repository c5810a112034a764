/*
 * Sums up in one row what could be read on a receipt: icon, day and amount. The template falls
 * back in two stages. If the day is not valid but the amount is, say, 42, a notice replaces the
 * day and the amount stays; if the day is not valid and the amount is 0 or missing, a single
 * notice replaces the whole row.
 */
import { ChangeDetectionStrategy, Component, computed, inject, input } from '@angular/core';
import type { Justificatif } from '@app/domain/receipts/documents.records';
import { JustifsService } from '@app/domain/receipts/justifs.service';
import { DayPipe } from '@app/ui-kit/pipes/format.pipes';
import { TranslatePipe } from '@app/ui-kit/pipes/translate.pipe';
import { ReadAmountPipe } from './read-amount.pipe';

/** What was read on a receipt. */
@Component({
  selector: 'app-receipt-summary',
  template: `
    @if (hasDate() || justif().ocrMontant) {
      <i [class]="icone()" aria-hidden="true"></i>
      @if (hasDate()) {
        <span>{{ justif().ocrDateFrais | qelDay }}</span>
      } @else {
        <span class="muted">{{ 'errDateOCR' | translate }}</span>
      }
      <span class="amount">{{ justif().ocrMontant | appReadAmount: justif().ocrDevise }}</span>
    } @else {
      <span class="muted">{{ 'errLectureOCR' | translate }}</span>
    }
  `,
  styles: `
    :host {
      display: flex;
      flex: 1;
      align-items: center;
      gap: var(--space-3);
    }
    i {
      color: var(--color-primary-text);
      font-size: 20px;
    }
    .amount {
      margin-inline-start: auto;
    }
  `,
  imports: [DayPipe, ReadAmountPipe, TranslatePipe],
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class ReceiptSummaryComponent {
  private readonly justifs = inject(JustifsService);

  readonly justif = input.required<Justificatif>();
  /** Classes of the icon of its group of natures. */
  readonly icone = input.required<string>();

  /**
   * The service judges the day, not a mere test for presence, so a text that was read but is no
   * valid date counts as missing.
   */
  protected readonly hasDate = computed(() => this.justifs.isOCRDateValid(this.justif().ocrDateFrais));
}
