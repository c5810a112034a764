import { ChangeDetectionStrategy, Component, computed, input, output, signal } from '@angular/core';
import { TextRowComponent } from '@app/ui-kit/forms/text-row.component';
import { readCount } from '../rules/stages';

/** A small number of meals or nights. It empties when it is entered, and whoever leaves it so means none. */
@Component({
  selector: 'app-count-row',
  template: `
    <qel-text-row
      keyboard="numeric"
      [field]="{ libelleField: label() }"
      [text]="text()"
      (textChange)="onType($event ?? '')"
      (focusin)="typed.set('')"
      (focusout)="onLeave()"
    />
  `,
  imports: [TextRowComponent],
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class CountRowComponent {
  readonly label = input.required<string>();
  readonly count = input.required<number>();
  readonly counted = output<number>();

  /** Absent while nobody is typing. */
  protected readonly typed = signal<string | null>(null);
  protected readonly text = computed(() => this.typed() ?? `${this.count()}`);

  protected onType(text: string): void {
    this.typed.set(text);
    this.counted.emit(readCount(text));
  }

  protected onLeave(): void {
    this.counted.emit(readCount(this.typed() ?? ''));
    this.typed.set(null);
  }
}
