/*
 * Shows one journey of a store that the opener passes in, picked by its index. Times go to the
 * store as soon as they are chosen, whereas the remark is typed into a signal that belongs to the
 * opener and so outlives this screen. Deleting closes the window with the role `DELETED`, by which
 * the opener can tell it from a plain return.
 */
import { Component, computed, inject, input, type WritableSignal } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { IonButtons } from '@ionic/angular/ion-buttons';
import { IonContent } from '@ionic/angular/ion-content';
import { IonHeader } from '@ionic/angular/ion-header';
import { IonIcon } from '@ionic/angular/ion-icon';
import dayjs from 'dayjs';
import { ModalService } from '@app/core/overlays/modal.service';
import { OwnWindow } from '@app/core/overlays/own-window';
import { ChampFrais } from '@app/domain/expense-form/saisie-frais.records';
import { chooseDate } from '@app/ui-kit/controls/dates/choose-date';
import { ChoiceRowComponent } from '@app/ui-kit/forms/choice-row.component';
import { TextareaRowComponent } from '@app/ui-kit/forms/textarea-row.component';
import { BandeauTravaillerPourComponent } from '@app/ui-kit/navigation/bandeau/bandeau-travailler-pour.component';
import { DayPipe } from '@app/ui-kit/pipes/format.pipes';
import { TranslatePipe } from '@app/ui-kit/pipes/translate.pipe';
import { BackToolbarComponent } from '@app/ui-kit/widgets/back-toolbar.component';
import type { JourneysStore } from './journeys.store';

/** How the screen closes once the journey is gone. */
export const DELETED = 'delete';

/** The times and the remark of one journey. Its opener sends the remark, whichever way the user leaves. */
@Component({
  selector: 'app-details-trajet',
  templateUrl: './details-trajet.component.html',
  imports: [
    BackToolbarComponent,
    BandeauTravaillerPourComponent,
    ChoiceRowComponent,
    DayPipe,
    IonButton,
    IonButtons,
    IonContent,
    IonHeader,
    IonIcon,
    TextareaRowComponent,
    TranslatePipe,
  ],
})
export class DetailsTrajetComponent {
  private readonly modals = inject(ModalService);
  private readonly ownWindow = inject(OwnWindow);

  readonly store = input.required<JourneysStore>();
  readonly index = input.required<number>();
  /** What is being typed. */
  readonly remark = input.required<WritableSignal<string>>();

  /**
   * Undefined without a model or once the index is past the end, as after deleting the last in the
   * list. `times` and `isFull` assume a journey, so read them only while there is one.
   */
  protected readonly trajet = computed(() => this.store().model()?.trajets[this.index()]);
  /**
   * The only journey left cannot be deleted: one gives false, two give true, and no model gives
   * false.
   */
  protected readonly canDelete = computed(() => (this.store().model()?.trajets.length ?? 0) > 1);
  protected readonly times = computed(() => {
    const { heureArriveeField, heureDepartField } = this.trajet()!;
    return [
      { champ: ChampFrais.HeureDepart as const, field: heureDepartField },
      { champ: ChampFrais.HeureArrivee as const, field: heureArriveeField },
    ].filter(({ field }) => field.isVisible);
  });
  /** Follows the remark that was sent. */
  protected readonly isFull = computed(() => {
    // With a `maxLength` of 200, 199 characters give false and 200 give true. A limit that is
    // absent or 0 is never reached.
    const { maxLength, value } = this.trajet()!.remarqueField;
    return !!maxLength && (value?.length ?? 0) >= maxLength;
  });

  protected onBack(): void {
    void this.ownWindow.close();
  }

  protected async onDeleteTrajet(): Promise<void> {
    // If the store's delete does not succeed, the screen stays open on the same journey.
    if (await this.store().delete(this.index())) await this.ownWindow.close(null, DELETED);
  }

  protected async onTime({ champ, field }: ReturnType<typeof this.times>[number]): Promise<void> {
    // The picker needs a full date, so a stored `08:05` becomes `2000-01-01T08:05`; only the time
    // is used afterwards. An empty value is passed on as it is.
    const { data, role } = await chooseDate(this.modals, {
      presentation: 'time',
      // Any day on which no hour is left out.
      value: field.value && `2000-01-01T${field.value}`,
      canClear: true,
      doneText: 'ok',
    });
    // Leaving the picker without a choice must not be taken for clearing the time, which also
    // comes without data.
    if (role !== 'select') return;
    const time = data ? dayjs(data).format('HH:mm') : '';
    // Choosing `08:05` again sends nothing. An empty time is always sent, even if the field was
    // empty before.
    if (!time || time !== field.value) await this.store().setTime(this.index(), champ, time);
  }
}
