/*
 * Edits the legs of one day: their destinations, their start and end times, and how many there
 * are. The legs are read from the store that is passed in, the rule functions return a changed
 * list, and that list goes back into the store, from which the view follows. Times, additions and
 * removals replace this day's legs only, whereas a new destination passes through the whole list
 * of days.
 */
import { ChangeDetectionStrategy, Component, computed, inject, input } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { IonIcon } from '@ionic/angular/ion-icon';
import { ModalService } from '@app/core/overlays/modal.service';
import type { SousLigneJourPerdiem } from '@app/domain/per-diem/per-diem.records';
import { chooseDate } from '@app/ui-kit/controls/dates/choose-date';
import { ChoiceRowComponent } from '@app/ui-kit/forms/choice-row.component';
import { TranslatePipe } from '@app/ui-kit/pipes/translate.pipe';
import type { PerdiemStore } from '../perdiem.store';
import { type LegEnd, addLeg, canAddLeg, chooseZone, removeLeg, setTime, timeBounds } from '../rules/legs';
import { ZoneChoiceService } from '../zone-choice.service';

/** Where a day led, and when. */
@Component({
  selector: 'app-leg-editor',
  templateUrl: './leg-editor.component.html',
  styleUrl: './leg-editor.component.scss',
  imports: [ChoiceRowComponent, IonButton, IonIcon, TranslatePipe],
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class LegEditorComponent {
  private readonly modals = inject(ModalService);
  private readonly zones = inject(ZoneChoiceService);

  readonly store = input.required<PerdiemStore>();
  /** Of the day. */
  readonly index = input.required<number>();

  /**
   * Needs a loaded per diem and an index within its days; both are asserted, not checked.
   */
  protected readonly legs = computed(() => this.store().perdiem()!.lignesJourPerdiem[this.index()]!.subLinesDuJour);
  protected readonly canAdd = computed(() => canAddLeg(this.legs()));

  protected async onPickDestination(leg: number): Promise<void> {
    const store = this.store();
    const zone = await this.zones.choose(store.perdiem()?.typePerDiem);
    if (!zone) return;
    store.edit((perdiem) => ({
      ...perdiem,
      lignesJourPerdiem: chooseZone(perdiem.lignesJourPerdiem, { day: this.index(), leg }, zone, !store.isGerman()),
    }));
    store.updateAmounts();
  }

  protected async onChangeTime(leg: number, end: LegEnd): Promise<void> {
    const { heureDebutField, heureFinField } = this.legs()[leg]!;
    const { min, max } = timeBounds(this.legs(), leg, end);
    // Any day on which no hour is left out.
    const on = (time: string) => `2000-01-01T${time}`;
    // The picker takes full dates, so "08:30" goes in as "2000-01-01T08:30". A leg that has no
    // time yet starts at the lower bound.
    const { data, role } = await chooseDate(this.modals, {
      presentation: 'time',
      value: on((end === 'from' ? heureDebutField : heureFinField).value || min),
      min: on(min),
      max: on(max),
      doneText: 'ok',
    });
    // The time sits behind the eleven signs of "2000-01-01T": "2000-01-01T08:30:00" gives "08:30".
    // Without data it is undefined and the change is dropped.
    const time = data?.slice(11, 16);
    // At midnight a German leg would belong to another day.
    if (role !== 'select' || !time || (time === '00:00' && this.store().isGerman())) return;
    this.setLegs(setTime(this.legs(), leg, end, time));
  }

  protected onAddSubLineAfter(): void {
    this.setLegs(addLeg(this.legs()));
  }

  /**
   * No position is given; removeLeg decides from the list alone which leg goes.
   */
  protected onDelete(): void {
    this.setLegs(removeLeg(this.legs()));
    // Comes after setLegs, so that the amounts are worked out without the removed leg.
    if (this.store().isGerman()) this.store().updateAmounts();
  }

  private setLegs(subLinesDuJour: SousLigneJourPerdiem[]): void {
    this.store().editDay(this.index(), { subLinesDuJour });
  }
}
