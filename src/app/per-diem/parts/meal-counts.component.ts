/*
 * Shows a counter for each meal that mealsOf yields and hands a new count to the parent as a
 * partial stage. It keeps no copy of the stage: the input changes only when the parent passes in
 * another one.
 */
import { ChangeDetectionStrategy, Component, computed, input, output } from '@angular/core';
import type { LigneEtapePerdiem } from '@app/domain/per-diem/per-diem.records';
import { TranslatePipe } from '@app/ui-kit/pipes/translate.pipe';
import { CountRowComponent } from './count-row.component';
import { type Meal, mealsOf } from './meals';

/** How many meals of a stage the traveller did not have to pay. */
@Component({
  selector: 'app-meal-counts',
  template: `
    <p>{{ 'repasFournis' | translate }}</p>
    @for (meal of meals(); track meal.count) {
      <app-count-row
        [label]="meal.text | translate"
        [count]="stage()[meal.count].value"
        (counted)="onChange(meal, $event)"
      />
    }
  `,
  styles: `
    app-count-row {
      flex: 1;
      min-width: 0;

      // Three of them have to fit side by side.
      --space-4: 10px;
    }
  `,
  styleUrl: './meals.scss',
  imports: [CountRowComponent, TranslatePipe],
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class MealCountsComponent {
  readonly stage = input.required<LigneEtapePerdiem>();
  readonly hasBreakfast = input.required<boolean>();
  readonly changed = output<Partial<LigneEtapePerdiem>>();

  protected readonly meals = computed(() => mealsOf(this.hasBreakfast()));

  /**
   * Copies the whole field and replaces its value alone, because a shallow merge such as editStage
   * would otherwise drop the field's other properties. Two lunches give { nbRepasMidiField: {
   * ...field, value: 2 } }.
   */
  protected onChange({ count }: Meal, value: number): void {
    this.changed.emit({ [count]: { ...this.stage()[count], value } });
  }
}
