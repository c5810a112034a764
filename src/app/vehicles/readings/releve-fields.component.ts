/*
 * Takes the day, the time and the number of an odometer reading. Nothing is kept here: the fields
 * read and write the `ReleveFormStore` that a component above provides, so the form that saves
 * sees the same values. Day and time share one text, and choosing one of them rewrites only its
 * part of it. Each change also clears the mark of its field, which stays off until the form sets
 * it again.
 */
import { Component, computed, inject, input, output } from '@angular/core';
import { ContextService } from '@app/core/context/context.service';
import { ModalService } from '@app/core/overlays/modal.service';
import type { TextKey } from '@app/core/texts/text-key';
import { chooseDate } from '@app/ui-kit/controls/dates/choose-date';
import { ChoiceRowComponent } from '@app/ui-kit/forms/choice-row.component';
import { TextRowComponent } from '@app/ui-kit/forms/text-row.component';
import { DatePipe } from '@app/ui-kit/pipes/format.pipes';
import { TranslatePipe } from '@app/ui-kit/pipes/translate.pipe';
import { ReleveFormStore } from './releve-form.store';
import { atTime, onDay } from './releve-rules';

/** When an odometer was read, and what it showed. */
@Component({
  selector: 'app-releve-fields',
  template: `
    <qel-choice-row
      icon="calendar"
      [field]="{ libelleField: 'dateReleveCompteur' | translate, isObligatoire: true }"
      [text]="store.date() | qelDate"
      [error]="(store.isDateMissing() ? 'champDateReleveCompteurObligatoire' : null) | translate"
      (choose)="pickDate()"
    />
    <qel-choice-row
      icon="time-outline"
      [field]="{ libelleField: 'heureReleveCompteur' | translate }"
      [text]="store.date() | qelDate: 'LT'"
      (choose)="pickTime()"
    />
    <qel-text-row
      keyboard="decimal"
      [field]="{ libelleField: 'releveCompteur' | translate, isObligatoire: true }"
      [text]="store.releve()"
      [unit]="unit()"
      [error]="(store.isReleveMissing() ? problem() : null) | translate: ('releveCompteur' | translate)"
      (textChange)="onReleve($event)"
    />
  `,
  imports: [ChoiceRowComponent, DatePipe, TextRowComponent, TranslatePipe],
})
export class ReleveFieldsComponent {
  private readonly context = inject(ContextService);
  private readonly modals = inject(ModalService);
  protected readonly store = inject(ReleveFormStore);

  readonly unit = input.required<string>();
  /**
   * Tells the form only of a new day; a new time does not emit.
   */
  readonly dayChosen = output();

  /** What is no number stays in sight. */
  protected readonly problem = computed((): TextKey =>
    this.store.releve()?.trim() && Number.isNaN(this.store.nbReleve)
      ? 'invalidFieldFormat'
      : 'champReleveCompteurObligatoire',
  );

  protected async pickDate(): Promise<void> {
    const day = await this.choose('date');
    // The picker was left without a choice, so the reading stays as it was.
    if (!day) return;
    // With 5 March 14:30 in the store and 6 March chosen, the user's setting gives 6 March 14:30;
    // without the setting, or without a user, it is 6 March 00:00.
    this.store.date.update((date) => onDay(date, day, !!this.context.getUser()?.initHeureReleveCompteur));
    this.store.isDateMissing.set(false);
    // Comes after the store is updated, so a listener already reads the new day.
    this.dayChosen.emit();
  }

  protected async pickTime(): Promise<void> {
    const time = await this.choose('time');
    if (!time) return;
    // Without a day it is today's.
    this.store.date.update((date) => atTime(date, time));
    // A time alone also fills in the day, so the date can no longer be missing.
    this.store.isDateMissing.set(false);
  }

  protected onReleve(text: string | null | undefined): void {
    // The text is stored unread, so that a half-typed number is not rewritten under the user's
    // fingers.
    this.store.releve.set(text);
    this.store.isReleveMissing.set(false);
  }

  private async choose(presentation: 'date' | 'time'): Promise<string | null | undefined> {
    const { data, role } = await chooseDate(this.modals, { presentation, value: this.store.date(), doneText: 'ok' });
    // Any other role means that the window was closed without choosing; null tells the callers to
    // change nothing.
    return role === 'select' ? data : null;
  }
}
