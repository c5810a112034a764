import { ChangeDetectionStrategy, Component, computed, input } from '@angular/core';
import { TranslatePipe } from '@app/ui-kit/pipes/translate.pipe';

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
  readonly value = input.required<string>();
  readonly count = input<string | number>();

  protected readonly messages = computed(() => this.value().split('|').slice(0, 3));
}
