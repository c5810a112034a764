/*
 * Draws a row of dots from two numbers that the parent supplies, and widens the one whose position
 * equals the index. It keeps no state of its own and is hidden from screen readers.
 */
import { ChangeDetectionStrategy, Component, computed, input } from '@angular/core';

/** Tells how many things lie side by side, and which of them is in view. */
@Component({
  selector: 'qel-dots',
  template: `
    @for (dot of dots(); track dot) {
      <i [class.on]="dot === index()"></i>
    }
  `,
  styles: `
    :host {
      display: flex;
      justify-content: center;
      gap: var(--space-2);
    }
    i {
      width: 8px;
      height: 8px;
      border-radius: var(--radius-full);
      background: var(--color-border);
      transition: width 0.2s;
    }
    .on {
      width: 24px;
      background: var(--color-primary-text);
    }
  `,
  host: { 'aria-hidden': 'true' },
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class DotsComponent {
  readonly count = input.required<number>();
  readonly index = input.required<number>();

  /**
   * The positions themselves serve as items and as track keys: a count of 3 gives 0, 1, 2. An
   * index outside them lights no dot.
   */
  protected readonly dots = computed(() => Array.from({ length: this.count() }, (_, index) => index));
}
