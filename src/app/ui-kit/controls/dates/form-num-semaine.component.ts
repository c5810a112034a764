/*
 * A drop-down of week numbers that keeps no choice of its own: week and year come in as inputs,
 * and a pick goes out as a number. The hidden empty option stands for a missing week and can't be
 * picked, so the unary plus doesn't meet its empty text.
 */
import { Component, computed, input, output } from '@angular/core';
import type { FieldConfig } from '@app/core/forms/field-config';
import { RangePipe } from '@app/ui-kit/pipes/small.pipes';
import { TranslatePipe } from '@app/ui-kit/pipes/translate.pipe';
import { weeksInYear } from './weeks';

@Component({
  selector: 'qel-form-num-semaine',
  template: `
    <select
      #select
      class="value"
      [attr.aria-label]="'semaine' | translate"
      [disabled]="!config().isModifiable"
      (change)="weekChange.emit(+select.value)"
    >
      <option hidden value="" [selected]="week() === null"></option>
      @for (number of null | range: count(); track number) {
        <option [value]="number" [selected]="number === week()">{{ number }}</option>
      }
    </select>
  `,
  imports: [RangePipe, TranslatePipe],
})
export class FormNumSemaineComponent {
  readonly config = input.required<FieldConfig>();
  readonly week = input<number | null>(null);
  readonly year = input<number | null>(null);
  readonly weekChange = output<number>();

  /**
   * Without a year all 53 weeks are offered; 2021 gives 52, 2026 gives 53.
   */
  protected readonly count = computed(() => (this.year() === null ? 53 : weeksInYear(this.year()!)));
}
