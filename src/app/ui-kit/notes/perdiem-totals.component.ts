import { ChangeDetectionStrategy, Component, input } from '@angular/core';
import { CurrencyFormatPipe } from '@app/ui-kit/pipes/format.pipes';
import { TranslatePipe } from '@app/ui-kit/pipes/translate.pipe';
import { negative } from './consultation/perdiem-days';

/** What a per diem brings in, and how it comes about. */
@Component({
  selector: 'qel-perdiem-totals',
  template: `
    @let total = totals();
    <p class="net">
      {{ 'perDiemNet' | translate }}
      <span class="amount">{{ total.totalPerdiem | qelCurrencyFormat: currency() }}</span>
    </p>
    <p>
      {{ 'perDiemBrut' | translate }} <span>{{ total.totalAllowance | qelCurrencyFormat: currency() }}</span>
    </p>
    <p>
      {{ 'totalDeductions' | translate }}
      <span>{{ negative(total.totalDeduction) | qelCurrencyFormat: currency() }}</span>
    </p>
    @if (total.indemniteHebergement) {
      <p>
        {{ 'dontIndemniteLogement' | translate }}
        <span>{{ total.indemniteHebergement | qelCurrencyFormat: currency() }}</span>
      </p>
    }
    <ng-content />
  `,
  styles: `
    :host {
      display: block;
      padding: var(--space-3) var(--space-4);
      border: 1px solid var(--color-border);
      border-radius: var(--radius-m);
    }

    p {
      display: flex;
      justify-content: space-between;
      gap: var(--space-4);
      margin: var(--space-1) 0 0;
    }

    span {
      white-space: nowrap;
      font-variant-numeric: tabular-nums;
    }

    .net {
      margin: 0 0 var(--space-2);
      font-size: var(--text-l);
      font-weight: 600;
    }
  `,
  imports: [CurrencyFormatPipe, TranslatePipe],
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class PerdiemTotalsComponent {
  readonly totals = input.required<{
    totalPerdiem: number;
    totalAllowance: number;
    totalDeduction: number;
    indemniteHebergement: number;
  }>();
  readonly currency = input.required<string>();

  protected readonly negative = negative;
}
