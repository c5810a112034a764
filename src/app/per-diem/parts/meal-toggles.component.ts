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
    :host {
      display: flex;
      gap: var(--space-2);
    }

    ion-toggle {
      flex: 1;
      min-width: 0;
      text-align: center;
    }

    ion-icon {
      color: var(--color-text-muted);
    }

    span {
      display: block;
      font-size: var(--text-s);
    }
  `,
  imports: [IonIcon, IonToggle, TranslatePipe],
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class MealTogglesComponent {
  readonly day = input.required<LigneJourPerdiem>();
  readonly hasBreakfast = input.required<boolean>();
  readonly changed = output<Partial<LigneJourPerdiem>>();

  protected readonly meals = computed(() => mealsOf(this.hasBreakfast()));

  protected onChange({ flag }: Meal, isProvided: boolean): void {
    this.changed.emit({ [flag]: isProvided });
  }
}
