/*
 * Shows a switch for each meal that mealsOf yields and hands each flip to the parent as a partial
 * day. The switches read their state from the day input, where a flag that is missing counts as
 * off, and nothing is written back to that day here.
 */
import { ChangeDetectionStrategy, Component, computed, input, output } from '@angular/core';
import { IonIcon } from '@ionic/angular/ion-icon';
import { IonToggle } from '@ionic/angular/ion-toggle';
import type { LigneJourPerdiem } from '@app/domain/per-diem/per-diem.records';
import { TranslatePipe } from '@app/ui-kit/pipes/translate.pipe';
import { type Meal, mealsOf } from './meals';

/** The meals of a day that the traveller did not have to pay. */
@Component({
  selector: 'app-meal-toggles',
  template: `
    <p>{{ 'repasFournis' | translate }}</p>
    @for (meal of meals(); track meal.flag) {
      <ion-toggle
        labelPlacement="stacked"
        alignment="center"
        [checked]="!!day()[meal.flag]"
        (ionChange)="onChange(meal, $event.detail.checked)"
      >
        @for (icon of meal.icons; track icon) {
          <ion-icon [name]="icon" aria-hidden="true" />
        }
        <span>{{ meal.text | translate }}</span>
      </ion-toggle>
    }
  `,
  styles: `
    ion-toggle {
      flex: 1;
      min-width: 0;
      text-align: center;

      // The toolkit writes the text over a switch very small.
      &::part(label) {
        max-width: none;
        margin-bottom: var(--space-1);
        transform: none;
      }
    }

    ion-icon {
      color: var(--color-text-muted);
      font-size: 18px;
    }

    span {
      display: block;
      line-height: 1.4;
      font-size: var(--text-s);
      white-space: normal;
    }
  `,
  styleUrl: './meals.scss',
  imports: [IonIcon, IonToggle, TranslatePipe],
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class MealTogglesComponent {
  readonly day = input.required<LigneJourPerdiem>();
  readonly hasBreakfast = input.required<boolean>();
  readonly changed = output<Partial<LigneJourPerdiem>>();

  /**
   * Without breakfast its switch is not drawn, and a deductionMatin that is set on the day stays
   * untouched.
   */
  protected readonly meals = computed(() => mealsOf(this.hasBreakfast()));

  /**
   * The flag of a day is a bare boolean, not a field object as in a stage, so nothing has to be
   * copied: lunch switched on gives { deductionMidi: true }, which editDay can merge as it is.
   */
  protected onChange({ flag }: Meal, isProvided: boolean): void {
    this.changed.emit({ [flag]: isProvided });
  }
}
