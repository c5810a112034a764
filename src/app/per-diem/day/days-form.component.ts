/*
 * Edits a per diem as a list of calendar days, together with the type of journey, the destination
 * and the deductions of each day. The component keeps no copy of the data: signals derive the view
 * from the per-diem store, and the handlers pass each change back to it. A day's details open in a
 * modal that works on the same store, so what is changed there shows in this list as well.
 */
import { ChangeDetectionStrategy, Component, computed, inject } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { ModalService } from '@app/core/overlays/modal.service';
import { ToastService } from '@app/core/overlays/toast.service';
import type { TextKey } from '@app/core/texts/text-key';
import { TranslateService } from '@app/core/texts/translate.service';
import { type LigneJourPerdiem, TypeDeplacementPerdiem } from '@app/domain/per-diem/per-diem.records';
import { ChoiceRowComponent } from '@app/ui-kit/forms/choice-row.component';
import { RowWindowDirective } from '@app/ui-kit/lists/row-window.directive';
import { PerdiemTotalsComponent } from '@app/ui-kit/notes/perdiem-totals.component';
import { DayPipe } from '@app/ui-kit/pipes/format.pipes';
import { TranslatePipe } from '@app/ui-kit/pipes/translate.pipe';
import { CapInfoComponent } from '../parts/cap-info.component';
import { LineCardComponent } from '../parts/line-card.component';
import { MealTogglesComponent } from '../parts/meal-toggles.component';
import { RemarkComponent } from '../parts/remark.component';
import { PerdiemStore } from '../perdiem.store';
import { dateOf, isRoundTrip } from '../rules/change-lists';
import { legFault } from '../rules/legs';
import { ZoneChoiceService } from '../zone-choice.service';
import { SaisiePerdiemDetailJourComponent } from './saisie-perdiem-detail-jour.component';

/** A journey that is counted by calendar days: German ones, and Austrian ones by one of their rules. */
@Component({
  selector: 'app-days-form',
  templateUrl: './days-form.component.html',
  styleUrl: './days-form.component.scss',
  imports: [
    CapInfoComponent,
    ChoiceRowComponent,
    DayPipe,
    IonButton,
    LineCardComponent,
    MealTogglesComponent,
    PerdiemTotalsComponent,
    RemarkComponent,
    RowWindowDirective,
    TranslatePipe,
  ],
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class DaysFormComponent {
  private readonly modals = inject(ModalService);
  private readonly toast = inject(ToastService);
  private readonly translate = inject(TranslateService);
  private readonly zones = inject(ZoneChoiceService);
  protected readonly store = inject(PerdiemStore);

  /**
   * The assertion holds only while the store has a per diem. The signals below read from it
   * unchecked, so the form must not be shown without one.
   */
  protected readonly perdiem = computed(() => this.store.perdiem()!);
  protected readonly type = computed(() => this.perdiem().typeDeplacementField.value);
  protected readonly isRoundTrip = computed(() => isRoundTrip(this.perdiem()));
  /**
   * The index travels with each day because the store edits days by their position, while the id
   * comes from dateOf.
   */
  protected readonly rows = computed(() =>
    this.perdiem().lignesJourPerdiem.map((day, index) => ({ id: dateOf(this.perdiem(), day), day, index })),
  );
  protected readonly types: { value: TypeDeplacementPerdiem; text: TextKey }[] = [
    { value: TypeDeplacementPerdiem.RoundTrip, text: 'allerRetour' },
    { value: TypeDeplacementPerdiem.MultiTrip, text: 'multidestination' },
  ];

  protected async onSelectTypeDeplacement(type: TypeDeplacementPerdiem): Promise<void> {
    // Tapping the type that is already set does nothing, so setType runs only for a real change.
    if (type !== this.type()) await this.store.setType(type);
  }

  protected async onChangeDestination(): Promise<void> {
    const zone = await this.zones.choose(this.perdiem().typePerDiem);
    // Leaving the choice without a zone keeps the old destination.
    if (zone) await this.store.setDestination(zone);
  }

  protected onCheckDeduction(index: number, changes: Partial<LigneJourPerdiem>): void {
    // The edit has to come first: updateAmounts takes no argument and can see the new deduction
    // only once it is in the store.
    this.store.editDay(index, changes);
    this.store.updateAmounts();
  }

  /** Stays open, whichever way the user leaves, until every leg has its times and its destination. */
  protected async onOpenDay(index: number): Promise<void> {
    // Reads the day from the store at each attempt to leave, since the legs change while the modal
    // is open. A round trip, or a day that no longer exists, has no fault and may close. Otherwise
    // the fault found is shown as a toast, and the answer false holds the modal open.
    const canDismiss = () => {
      const day = this.store.perdiem()?.lignesJourPerdiem[index];
      const fault = day && !this.isRoundTrip() && legFault(day.subLinesDuJour);
      if (fault) this.toast.error(this.translate.translate(fault));
      return Promise.resolve(!fault);
    };
    // The modal receives the store itself, so its edits are already made when it closes and no
    // result has to be read from it.
    await this.modals.show(SaisiePerdiemDetailJourComponent, { store: this.store, index }, { canDismiss });
  }
}
