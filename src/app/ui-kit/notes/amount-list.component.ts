/*
 * Draws one line per row in the order given, label at the start and amount at the end, and adds a
 * notice below while amounts are still to be computed.
 */
import { ChangeDetectionStrategy, Component, input } from '@angular/core';
import { TranslatePipe } from '@app/ui-kit/pipes/translate.pipe';

/**
 * Display data alone: nothing is added up or formatted here.
 */
export interface AmountRow {
  /**
   * Also the key by which the list tracks its rows, so it has to be unique within one list.
   */
  readonly label: string;
  /**
   * Shown as it comes, so the caller adds currency and decimals.
   */
  readonly text: string;
  /** What the others lead to. */
  readonly isMain?: boolean;
}

/** Amounts in a frame, one below the other. */
@Component({
  selector: 'qel-amount-list',
  template: `
    @for (row of rows(); track row.label) {
      <p [class.main]="row.isMain">
        {{ row.label }} <span>{{ row.text }}</span>
      </p>
    }
    @if (isPending()) {
      <p class="muted">{{ 'enAttenteDeCalcul' | translate }}</p>
    }
  `,
  styles: `
    :host {
      display: block;
      margin-block: var(--space-3);
      padding: var(--space-3) var(--space-4);
      border: 1px solid var(--color-border);
      border-radius: var(--radius-m);
    }

    p {
      display: flex;
      justify-content: space-between;
      gap: var(--space-4);
      margin: 0;

      + p {
        margin-top: var(--space-1);
      }
    }

    span {
      font-variant-numeric: tabular-nums;
      text-align: end;
    }

    .main {
      margin-bottom: var(--space-2);
      font-size: var(--text-l);
      font-weight: 650;
    }
  `,
  imports: [TranslatePipe],
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class AmountListComponent {
  /**
   * An empty list is allowed and leaves the frame, with the notice if isPending is set.
   */
  readonly rows = input.required<readonly AmountRow[]>();
  /** The back-end still has to compute them. */
  readonly isPending = input(false);
}
