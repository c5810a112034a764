/*
 * Lists stored receipts in two segments, those free and those already in a note, and closes the
 * window with the one chosen. The list starts from the entry's value and is replaced by the
 * answers of the service, after a search by amount and date or after a reset. The segments are
 * filtered from that one list. Unlike the lists built on `PickEntryBase`, this one closes the
 * window itself instead of emitting the choice.
 */
import { Component, computed, inject, input, linkedSignal, output, signal } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { IonIcon } from '@ionic/angular/ion-icon';
import { IonInput } from '@ionic/angular/ion-input';
import { IonLabel } from '@ionic/angular/ion-label';
import { IonPopover } from '@ionic/angular/ion-popover';
import { IonSegment } from '@ionic/angular/ion-segment';
import { IonSegmentButton } from '@ionic/angular/ion-segment-button';
import type { Observable } from 'rxjs';
import type { FiltreJustifs, JustifStocke } from '@app/domain/receipts/documents.records';
import { JustifsService } from '@app/domain/receipts/justifs.service';
import { today } from '@app/domain/format/local-date';
import { Utils } from '@app/domain/format/utils';
import { ActionService } from '@app/core/overlays/action.service';
import { ModalService } from '@app/core/overlays/modal.service';
import { OwnWindow } from '@app/core/overlays/own-window';
import type { PickerEntry } from '@app/domain/picking/picker-entry';
import { chooseDate } from '@app/ui-kit/controls/dates/choose-date';
import { readDecimal } from '@app/ui-kit/forms/decimal';
import { DayPipe } from '@app/ui-kit/pipes/format.pipes';
import { TranslatePipe } from '@app/ui-kit/pipes/translate.pipe';
import { EmptyStateComponent } from '@app/ui-kit/widgets/empty-state.component';
import { ReceiptSummaryComponent } from './receipt-summary.component';
import { ReceiptThumbnailComponent } from './receipt-thumbnail.component';
import { receiptUrl } from './receipt-url';

/** How the picker tells its openers that the receipt is to go into the note. */
const ADD_TO_NOTE = 2;

/** The receipts of the document store that a note can take, or has taken already. */
@Component({
  selector: 'qel-pick-saisie-justif-ged',
  templateUrl: './pick-saisie-justif-ged.component.html',
  styleUrls: ['../parts/pick-list.scss', './pick-saisie-justif-ged.component.scss'],
  imports: [
    DayPipe,
    EmptyStateComponent,
    IonButton,
    IonIcon,
    IonInput,
    IonLabel,
    IonPopover,
    IonSegment,
    IonSegmentButton,
    ReceiptSummaryComponent,
    ReceiptThumbnailComponent,
    TranslatePipe,
  ],
})
export class PickSaisieJustifGedComponent {
  private readonly actions = inject(ActionService);
  private readonly justifs = inject(JustifsService);
  private readonly modals = inject(ModalService);
  private readonly ownWindow = inject(OwnWindow);

  readonly entry = input.required<PickerEntry>();
  readonly preview = output<JustifStocke>();

  protected readonly receiptUrl = receiptUrl;
  protected readonly used = signal(false);
  protected readonly searchEvent = signal<Event | null>(null);
  /** As typed. */
  protected readonly montant = signal('');
  protected readonly date = signal<string | null>(null);
  /**
   * Text that `readDecimal` answers with NaN counts as no amount, so it neither reaches the
   * service nor makes `hasFiltre` true.
   */
  protected readonly filtre = computed((): FiltreJustifs => {
    const montant = readDecimal(this.montant());
    return { date: this.date(), montant: Number.isNaN(montant) ? null : montant, idNote: this.entry().idNote ?? 0 };
  });
  /**
   * Compared with null and not by truthiness, so that an amount of 0 still counts as a criterion.
   */
  protected readonly hasFiltre = computed(() => this.filtre().montant !== null || this.filtre().date !== null);
  /**
   * Reads as `(idNote > 0) === used`: a receipt with `idNote` 0 appears in the free segment, one
   * with 7 in the used segment.
   */
  protected readonly shown = computed(() => this.all().filter(({ idNote }) => idNote > 0 === this.used()));
  /**
   * Writable, so that `load` can replace the list, yet it goes back to the entry's value when the
   * parent passes another entry.
   */
  private readonly all = linkedSignal(() => (this.entry().value as JustifStocke[] | null) ?? []);

  /**
   * Changing the segment also discards the criteria and fetches the list anew, so a search does
   * not carry over.
   */
  protected onSegment(used: boolean): void {
    this.used.set(used);
    void this.resetSearch();
  }

  protected async onDate(): Promise<void> {
    // Today is just the proposal of the dialog: leaving it without a choice keeps the date as it
    // was. Choosing a date does not start the search.
    const value = this.date() ?? today();
    const { data, role } = await chooseDate(this.modals, { presentation: 'date', value });
    if (role === 'select' && data) this.date.set(data);
  }

  protected async onSearchJustif(): Promise<void> {
    // Without a list the search stays open with its criteria, ready for another try.
    if (await this.load(this.justifs.searchJustif(this.filtre()))) this.dismissSearch();
  }

  /**
   * The criteria are emptied before the request and stay empty even if no list comes. Reading
   * `filtre` afterwards does no harm, because `idNote` comes from the entry.
   */
  protected async resetSearch(): Promise<void> {
    this.montant.set('');
    this.date.set(null);
    await this.load(this.justifs.getJustifByDateDescAndNote(this.filtre().idNote));
  }

  protected dismissSearch(): void {
    this.searchEvent.set(null);
  }

  /**
   * A PDF goes to the service for download; other receipts are handed to the parent, which has to
   * show the preview.
   */
  protected onThumbnail(justif: JustifStocke): void {
    if (Utils.isPdf(justif)) this.justifs.onPDFDownload(justif.gedDocId, justif.token);
    else this.preview.emit(justif);
  }

  protected onSelectJustif(justif: JustifStocke): void {
    void this.ownWindow.close({ type: ADD_TO_NOTE, justif: this.justifs.mapToGedJustif(justif) }, 'select');
  }

  /** A list that cannot be had leaves the one that is there. */
  private async load(list: Observable<JustifStocke[]>): Promise<boolean> {
    const justifs = await this.actions.run(() => list, 'listeNonChargee');
    // An empty array is truthy, so a search without matches empties the list and counts as
    // success; without an array the old list stays and the result is false.
    if (justifs) this.all.set(justifs);
    return !!justifs;
  }
}
