import { ChangeDetectionStrategy, Component, booleanAttribute, computed, input } from '@angular/core';
import { TranslatePipe } from '@app/ui-kit/pipes/translate.pipe';
import type { TextKey } from '@app/core/texts/text-key';

/** Covers a page that waits for a long operation. Up to three messages follow one another, then the counter stays. */
@Component({
  selector: 'qel-loader',
  templateUrl: './loader.component.html',
  styleUrl: './loader.component.scss',
  imports: [TranslatePipe],
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class LoaderComponent {
  /** Text keys, joined by "|". */
  readonly value = input.required<TextKey>();
  readonly count = input<string | number>();
  /** For one message that does not go. */
  readonly stays = input(false, { transform: booleanAttribute });

  protected readonly messages = computed<TextKey[]>(() => this.value().split('|').slice(0, 3));
}
