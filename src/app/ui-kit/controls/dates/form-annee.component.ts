/*
 * Offers a select of four years around the given one and emits the choice as a number. The list
 * follows the year input, so it moves when the parent passes the new year back.
 */
import { Component, computed, input, output } from '@angular/core';
import type { FieldConfig } from '@app/core/forms/field-config';
import { TranslatePipe } from '@app/ui-kit/pipes/translate.pipe';

@Component({
  selector: 'qel-form-annee',
  template: `
    <select
      #select
      class="value"
      [attr.aria-label]="'annee' | translate"
      [disabled]="!config().isModifiable"
      (change)="yearChange.emit(+select.value)"
    >
      <option hidden value="" [selected]="year() === null"></option>
      @for (number of years(); track number) {
        <option [value]="number" [selected]="number === year()">{{ number }}</option>
      }
    </select>
  `,
  imports: [TranslatePipe],
})
export class FormAnneeComponent {
  readonly config = input.required<FieldConfig>();
  readonly year = input<number | null>(null);
  readonly yearChange = output<number>();

  /** From the year before to two years after. */
  protected readonly years = computed(() => {
    // For 2021 the list runs from 2020 to 2023. With a null year it is built around the present
    // one, while the hidden empty option stays selected.
    const year = this.year() ?? new Date().getFullYear();
    return [year - 1, year, year + 1, year + 2];
  });
}
