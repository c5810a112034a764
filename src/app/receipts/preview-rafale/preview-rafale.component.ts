/*
 * Works on its own copy of a receipt, held in a signal from which the picture's address and the
 * fuel are derived. The copy is filled from the input at the start, and again when a photo that
 * was still a placeholder has been read. A memo is edited as a separate draft and reaches the copy
 * and the shared lists only after the server has answered. Leaving, deleting and adding to an
 * expense report all end in close, which tells the opener what happened.
 */
import { Component, type OnInit, computed, effect, inject, input, signal, untracked } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { IonContent } from '@ionic/angular/ion-content';
import { IonFooter } from '@ionic/angular/ion-footer';
import { IonHeader } from '@ionic/angular/ion-header';
import { IonIcon } from '@ionic/angular/ion-icon';
import { IonSpinner } from '@ionic/angular/ion-spinner';
import { IonTextarea } from '@ionic/angular/ion-textarea';
import { IonTitle } from '@ionic/angular/ion-title';
import { IonToolbar } from '@ionic/angular/ion-toolbar';
import { untilAnswered } from '@app/core/http/or-stored';
import { IconesService } from '@app/core/documents/icones.service';
import { HubArchiverService } from '@app/domain/receipts/hub-archiver.service';
import { JustifsService } from '@app/domain/receipts/justifs.service';
import { type Justificatif, TypeCarburantOCR } from '@app/domain/receipts/documents.records';
import { ActionService } from '@app/core/overlays/action.service';
import { OwnWindow } from '@app/core/overlays/own-window';
import { BackToolbarComponent } from '@app/ui-kit/widgets/back-toolbar.component';
import { BandeauTravaillerPourComponent } from '@app/ui-kit/navigation/bandeau/bandeau-travailler-pour.component';
import { CurrencyFormatPipe, DayPipe, TypeCarburantOCRFormatPipe } from '@app/ui-kit/pipes/format.pipes';
import { TranslatePipe } from '@app/ui-kit/pipes/translate.pipe';
import { ZoomPictureComponent } from '@app/ui-kit/widgets/zoom-picture/zoom-picture.component';
import { JustifDeletionService } from '../justif-deletion.service';
import { JustifListsService } from '../justif-lists.service';
import * as reading from '../justif-reading';
import { PictureComponent } from '../picture/picture.component';
import { type RetourPreviewRafale, RetourType } from '@app/domain/receipts/preview.records';

/** One receipt: its picture, what was read on it, and its memo. Closes with a RetourPreviewRafale. */
@Component({
  selector: 'app-preview-rafale',
  templateUrl: './preview-rafale.component.html',
  styleUrl: './preview-rafale.component.scss',
  imports: [
    BandeauTravaillerPourComponent,
    CurrencyFormatPipe,
    DayPipe,
    BackToolbarComponent,
    IonButton,
    IonContent,
    IonFooter,
    IonHeader,
    IonIcon,
    IonSpinner,
    IonTextarea,
    IonTitle,
    IonToolbar,
    PictureComponent,
    TranslatePipe,
    TypeCarburantOCRFormatPipe,
    ZoomPictureComponent,
  ],
})
export class PreviewRafaleComponent implements OnInit {
  /**
   * Read once, in ngOnInit; a later change of the input does not reach the copy on screen. Without
   * a receipt the copy stays null and the picture has no address.
   */
  readonly justif = input<Justificatif>();
  /** Opened from an expense form, whose report is known. */
  readonly saisie = input(false);

  private readonly actions = inject(ActionService);
  private readonly deletion = inject(JustifDeletionService);
  private readonly hubArchiver = inject(HubArchiverService);
  private readonly icones = inject(IconesService);
  private readonly justifs = inject(JustifsService);
  private readonly lists = inject(JustifListsService);
  private readonly ownWindow = inject(OwnWindow);

  protected readonly reading = reading;

  /** The opener's record stays as it is. */
  protected readonly copy = signal<Justificatif | null>(null);
  protected readonly zoomOn = signal(false);
  protected readonly encadrementOCR = signal(false);
  protected readonly memo = signal(false);
  /**
   * The draft of the memo. It is apart from the copy so that leaving the editor changes nothing.
   */
  protected readonly memoValue = signal('');

  /**
   * A placeholder has no document to ask for yet, so its crc field is taken as the address itself.
   * Otherwise a positive gedDocId decides: 7 asks getImageUrl for 7, while 0 with an idHacienda of
   * 12 asks getImageHomologacion for 12.
   */
  protected readonly urlJustif = computed(() => {
    const justif = this.copy();
    if (!justif) return '';
    if (reading.isPlaceholder(justif)) return justif.crc ?? '';
    return justif.gedDocId > 0
      ? this.justifs.getImageUrl(justif.gedDocId, justif.token, '2')
      : this.justifs.getImageHomologacion(justif.idHacienda ?? 0, justif.token, '2');
  });

  /** The fuel, unless none was recognised. */
  protected readonly fuel = computed(() => {
    const fuel = this.copy()?.data?.fuel;
    return fuel === TypeCarburantOCR.Inconnu || fuel === TypeCarburantOCR.Null ? null : fuel;
  });

  constructor() {
    // Who watches a photo being read sees the result as soon as it is there.
    effect(() => {
      // The only signal this effect follows. It runs again when another receipt comes in, not when
      // the user changes the memo.
      const received = this.lists.received();
      // Untracked because show writes this same signal: the effect would otherwise set itself off
      // again.
      const shown = untracked(this.copy);
      // Several photos may be on their way at once. The stamp has to equal the placeholder's
      // dateStockage, or the page would jump to somebody else's result among them.
      if (shown && reading.isPlaceholder(shown) && received?.stamp === shown.dateStockage) this.show(received.justif);
    });
  }

  /**
   * Inputs have no value yet in the constructor, so the first copy is made here.
   */
  ngOnInit(): void {
    const justif = this.justif();
    if (justif) this.show(justif);
  }

  protected getNatureIcone(code: string): string {
    return this.icones.getNatureIconeByCode(code);
  }

  /**
   * Goes back one level at a time: out of the zoom first, and out of the window only when no zoom
   * is open. The OCR frames go off too, since zoomJustif does not touch them and would show them
   * next time.
   */
  protected onBack(): void {
    if (this.zoomOn()) {
      this.encadrementOCR.set(false);
      this.zoomOn.set(false);
    } else {
      this.close(RetourType.Back);
    }
  }

  /**
   * Needs a copy, as do the other methods that assert one. A PDF is downloaded instead of zoomed.
   */
  protected zoomJustif(): void {
    if (reading.isPdf(this.copy()!)) this.onPDFDownload();
    else this.zoomOn.set(true);
  }

  protected zoomJustifAvecZonesOCR(): void {
    this.encadrementOCR.set(true);
    this.zoomOn.set(true);
  }

  protected onPDFDownload(): void {
    const { gedDocId, token } = this.copy()!;
    this.justifs.onPDFDownload(gedDocId, token);
  }

  /**
   * The draft starts from the saved memo each time, so text abandoned earlier does not come back.
   */
  protected onSelectMemo(): void {
    this.zoomOn.set(false);
    this.memoValue.set(this.copy()!.memo ?? '');
    this.memo.set(true);
  }

  protected onBackMemo(): void {
    this.memo.set(false);
  }

  protected async terminerMemo(): Promise<void> {
    // The id and the text are taken before the wait, so the request, the copy and the lists all
    // get the same values even if the user goes on typing.
    const { id } = this.copy()!;
    const memo = this.memoValue();
    await this.actions.run(async () => {
      // If this rejects, none of the steps below run: the editor stays open with the draft, and
      // the copy and the lists keep the former memo.
      await untilAnswered(this.justifs.updateMemo(id, memo));
      // A new object, because a signal does not notice a change made inside the old one. A null
      // copy stays null.
      this.copy.update((justif) => justif && { ...justif, memo });
      this.lists.updateMemo(id, memo);
      this.memo.set(false);
    });
  }

  /**
   * The window stays open unless the deletion reports success, so a refusal at the question leaves
   * the receipt on screen.
   */
  protected async alertConfirm(justif: Justificatif): Promise<void> {
    if (await this.deletion.askAndDelete(justif)) this.close(RetourType.Deleted);
  }

  /**
   * The receipt has to be accepted before the opener is told to add it; otherwise the window stays
   * as it is.
   */
  protected async saisieNote(justif: Justificatif): Promise<void> {
    if (await this.hubArchiver.accepts(justif)) this.close(RetourType.AddToNote);
  }

  /**
   * The spread copies only the top level. Nested records such as data are still shared with the
   * opener and must be replaced, not changed in place.
   */
  private show(justif: Justificatif): void {
    this.copy.set({ ...justif, time: reading.getJustificatifTime(justif.time) });
  }

  private close(type: RetourType): void {
    // Back carries null, so the opener gets nothing to act on. The other outcomes carry the copy
    // as it is now, with a memo saved here included.
    const retour: RetourPreviewRafale = { type, justif: type === RetourType.Back ? null : this.copy() };
    void this.ownWindow.close(retour);
  }
}
