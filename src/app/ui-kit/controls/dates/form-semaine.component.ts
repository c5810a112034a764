/*
 * Joins a week select and a year select into one value, the last day of the chosen week. The value
 * from the config is split into week and year, either select changes one half, and the date is
 * committed once both halves are there. The range below the selects is derived from the same pair.
 */
import { Component, computed, linkedSignal } from '@angular/core';
import { FormControlBase } from '@app/ui-kit/forms/form-control-base';
import { FormErrorDirective } from '@app/ui-kit/forms/form-error.directive';
import { DateUtcPipe } from '@app/ui-kit/pipes/format.pipes';
import { TranslatePipe } from '@app/ui-kit/pipes/translate.pipe';
import { FormAnneeComponent } from './form-annee.component';
import { FormNumSemaineComponent } from './form-num-semaine.component';
import { period, weekOf, weeksInYear } from './weeks';

/** A week by its number and its year; the value is its last day. */
@Component({
  selector: 'qel-form-semaine',
  template: `
    <div class="selects" formError>
      <qel-form-num-semaine
        [config]="config()"
        [week]="chosen().week"
        [year]="chosen().year"
        (weekChange)="choose($event, chosen().year)"
      />
      <qel-form-annee [config]="config()" [year]="chosen().year" (yearChange)="choose(chosen().week, $event)" />
    </div>
    @if (dates(); as dates) {
      <small class="muted">{{
        'duAu' | translate: (dates.dateDebut | qelDateUtc) : (dates.dateFin | qelDateUtc)
      }}</small>
    }
  `,
  styles: `
    .selects {
      display: flex;
      gap: var(--space-4);
    }
    .selects > * {
      flex: 1;
    }
  `,
  imports: [DateUtcPipe, FormAnneeComponent, FormErrorDirective, FormNumSemaineComponent, TranslatePipe],
})
export class FormSemaineComponent extends FormControlBase<string> {
  /**
   * Local choice that starts over from the config's value whenever that changes. It has to be
   * writable, since a half-made choice has no date to be stored as.
   */
  protected readonly chosen = linkedSignal(() => weekOf(this.config().value as string | null));
  protected readonly dates = computed(() => {
    const { week, year } = this.chosen();
    return week !== null && year !== null ? period(year, week) : null;
  });

  /**
   * With week 53 of 2020 chosen, a change to 2021 gives week 52.
   */
  protected choose(week: number | null, year: number | null): void {
    // Few years have a week 53.
    if (week !== null && year !== null) week = Math.min(week, Math.max(52, weeksInYear(year)));
    this.chosen.set({ week, year });
    // Computed from the pair set just above, so it is already the new period; null while a half is
    // missing.
    const dates = this.dates();
    if (dates) this.commit(dates.dateFin);
  }
}
