import { ChangeDetectionStrategy, Component, booleanAttribute, computed, input } from '@angular/core';
import type { TextKey } from '@app/core/texts/text-key';
import { TranslatePipe } from '@app/ui-kit/pipes/translate.pipe';

/** A value under its small label. Without a value there is nothing to see. */
@Component({
  selector: 'qel-cell',
  template: `
    @if (isShown()) {
      <small>{{ text() ?? (label() | translate) }}</small>
      {{ value() }}
    }
  `,
  styles: `
    small {
      display: block;
      color: var(--color-text-muted);
      font-size: var(--text-xs);
    }
  `,
  imports: [TranslatePipe],
  host: { '[hidden]': '!isShown()' },
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class CellComponent {
  readonly label = input<TextKey>();
  /** A label that the back-end words itself. */
  readonly text = input<string | null>();
  readonly value = input.required<string | number | null | undefined>();
  /** Keeps its place without a value too. */
  readonly always = input(false, { transform: booleanAttribute });

  protected readonly isShown = computed(() => this.always() || !!this.value());
}
