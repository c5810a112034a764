/*
 * Turns the totals of a per diem into formatted rows for the amount list. Nothing is added up
 * here: the net amount is shown as it comes in, not worked out from the others.
 */
import { ChangeDetectionStrategy, Component, computed, inject, input } from '@angular/core';
import type { TextKey } from '@app/core/texts/text-key';
import { TranslateService } from '@app/core/texts/translate.service';
import { FormatService } from '@app/domain/format/format.service';
import { AmountListComponent } from './amount-list.component';
import { negative } from './consultation/perdiem-days';

/** What a per diem brings in, and how it comes about. */
@Component({
  selector: 'qel-perdiem-totals',
  template: `<qel-amount-list [rows]="rows()" [isPending]="isPending()" />`,
  imports: [AmountListComponent],
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class PerdiemTotalsComponent {
  private readonly format = inject(FormatService);
  private readonly translate = inject(TranslateService);

  readonly totals = input.required<{
    totalPerdiem: number;
    totalAllowance: number;
    totalDeduction: number;
    indemniteHebergement: number;
  }>();
  readonly currency = input.required<string>();
  readonly isPending = input(false);

  /**
   * Deductions arrive as positive amounts and are shown negative: 90 gross, 30 deducted and 60 net
   * give the rows 60, 90 and -30. A zero deduction stays 0, without a minus. The lodging row is
   * left out when its amount is 0.
   */
  protected readonly rows = computed(() => {
    const { indemniteHebergement, totalAllowance, totalDeduction, totalPerdiem } = this.totals();
    const row = (key: TextKey, amount: number, isMain = false) => ({
      label: this.translate.translate(key),
      text: this.format.formatCurrency(amount, this.currency()),
      isMain,
    });
    return [
      row('perDiemNet', totalPerdiem, true),
      row('perDiemBrut', totalAllowance),
      row('totalDeductions', negative(totalDeduction)),
      ...(indemniteHebergement ? [row('dontIndemniteLogement', indemniteHebergement)] : []),
    ];
  });
}
