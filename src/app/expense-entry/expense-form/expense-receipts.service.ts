/*
 * Takes a receipt from one of four sources (PDF, camera, gallery, or those already stored) and
 * attaches it to the expense in the form. Adding runs in two stages: a tap on the sheet picks a
 * way and may start its picker, and the rest runs when the sheet is done. Every way ends in a
 * change sent through the form store, except that a stored receipt chosen for a still empty form
 * opens a new expense instead. The last photographed or stored receipt is remembered, to compare
 * what was read on it with the amount entered.
 */
import { DestroyRef, Injectable, computed, inject, signal } from '@angular/core';
import { firstValueFrom } from 'rxjs';
import { ContextService } from '@app/core/context/context.service';
import { MAX_KO } from '@app/core/documents/image-limit';
import { TypePermission } from '@app/core/documents/permissions.service';
import { ActionService } from '@app/core/overlays/action.service';
import { DialogService } from '@app/core/overlays/dialog.service';
import { ToastService } from '@app/core/overlays/toast.service';
import type { TextKey } from '@app/core/texts/text-key';
import { TranslateService } from '@app/core/texts/translate.service';
import { ExpenseSaisieFraisService } from '@app/domain/expense-form/expense-saisie-frais.service';
import { PreloadSaisieFraisService } from '@app/domain/expense-form/preload-saisie-frais.service';
import { ChampFrais } from '@app/domain/expense-form/saisie-frais.records';
import { PickerService } from '@app/domain/picking/picker.service';
import { CameraService } from '@app/domain/receipts/camera.service';
import type { Justificatif } from '@app/domain/receipts/documents.records';
import { HubArchiverService } from '@app/domain/receipts/hub-archiver.service';
import { ImportService } from '@app/domain/receipts/import.service';
import { JustifsService } from '@app/domain/receipts/justifs.service';
import { RafaleService } from '@app/domain/receipts/rafale.service';
import { UploadService } from '@app/domain/receipts/upload.service';
import { FilesService } from '@app/phone/files.service';
import type { GalleryPhoto } from '@app/phone/photo-library.service';
import { ExpenseFormStore } from './expense-form.store';
import { isSameAsRead } from './rules/same-as-read';

const MOST_PHOTOS = 5;
const UNTIL_CLOSED = 0;

/** What remains to be done once the sheet with the ways has gone. */
type Rest = () => Promise<void>;

/** Receipts find their way to the expense: each goes into the document store first, then the form names it. */
@Injectable()
export class ExpenseReceiptsService {
  private readonly actions = inject(ActionService);
  private readonly camera = inject(CameraService);
  private readonly context = inject(ContextService);
  private readonly destroyRef = inject(DestroyRef);
  private readonly dialogs = inject(DialogService);
  private readonly files = inject(FilesService);
  private readonly hub = inject(HubArchiverService);
  private readonly imports = inject(ImportService);
  private readonly justifs = inject(JustifsService);
  private readonly pickers = inject(PickerService);
  private readonly preload = inject(PreloadSaisieFraisService);
  private readonly rafale = inject(RafaleService);
  private readonly service = inject(ExpenseSaisieFraisService);
  private readonly store = inject(ExpenseFormStore);
  private readonly toast = inject(ToastService);
  private readonly translate = inject(TranslateService);
  private readonly uploads = inject(UploadService);

  /** Photos of the library are on their way. */
  readonly isImport = signal(false);
  /** The form was refused for want of a receipt. */
  readonly hasError = signal(false);
  /** The last receipt that the user photographed or chose: what was read on it is held against his entries. */
  private readonly read = signal<Justificatif | null>(null);

  /**
   * True also where there is nothing to compare: no receipt read in this visit, or none left on
   * the expense. A receipt that is removed thus takes its mismatch with it.
   */
  readonly hasSameMontantOcr = computed(() => {
    const [frais, read] = [this.store.frais(), this.read()];
    if (!read || !frais?.justificatifField?.value?.length) return true;
    return isSameAsRead(frais.montantDeviseTicketField, read);
  });

  reset(): void {
    this.read.set(null);
    this.hasError.set(false);
  }

  /**
   * Both stages run inside one try, so a failure in the sheet or in the chosen way is told to the
   * user here, and callers need not catch anything.
   */
  async add(): Promise<void> {
    try {
      const rest = await this.chooseWay();
      await rest?.();
    } catch (error) {
      this.actions.tell(error);
    }
  }

  async remove(id: string): Promise<void> {
    const header = this.translate.translate('supJustifFrais');
    const message = this.translate.translate('vousAllezSupJustifFrais');
    if (await this.dialogs.confirm({ header, message, destructive: true }, 'enlever')) {
      await this.store.change(ChampFrais.JustifRemove, id);
    }
  }

  onSwitch(value: boolean): void {
    this.hasError.set(false);
    void this.store.change(ChampFrais.NoJustificatif, value);
  }

  /**
   * Only raises a flag for the import service; isImport stays true until importList() itself has
   * ended.
   */
  interrupt(): void {
    this.imports.stop.set(true);
  }

  /**
   * Resolves to the work that is left for the tapped way, or to undefined when the user cancels or
   * the offer could not be had.
   */
  private async chooseWay(): Promise<Rest | undefined> {
    const user = this.context.getUser();
    const isCertified = !!user?.utilisateur?.accesHomologacion;
    // Each question has its own fallback, so one failed answer does not keep the sheet from
    // opening: without the first there is no PDF button, without the second the count shows 0.
    const offer = await this.actions.run(() =>
      Promise.all([
        firstValueFrom(this.justifs.activationPdfLigne()).catch(() => false),
        firstValueFrom(this.justifs.getJustifsNumber(this.store.idNote())).catch(() => 0),
      ]),
    );
    if (!offer) return undefined;
    const [isPdfActive, count] = offer;
    let rest: Rest | undefined;
    const cssClass = 'qel-action-sheet-item';
    const way = (begin: () => Rest, text: TextKey, ...args: unknown[]) => ({
      text: this.translate.translate(text, ...args),
      // begin() runs during the tap, and the function it returns is kept for add() to call later.
      // What must start with the tap belongs in begin(), the remainder in its result.
      handler: () => void (rest = begin()),
      cssClass,
    });
    // A file window opens only for the tap itself.
    const pdf = () => {
      // The pick is started but not awaited: addPdf() receives the promise and waits for the file
      // there.
      const file = this.files.pick(['application/pdf']);
      return () => this.addPdf(file);
    };
    const gallery = () => {
      const photos = this.choosePhotos();
      return () => this.addPhotos(photos);
    };
    // Nothing happens at the tap here, hence the doubled arrow: the outer function is begin(), and
    // the camera starts only with the inner one.
    const photo = () => () => this.addPhoto();
    const stored = () => () => this.addStored();
    // Which buttons appear depends on the user and the form. PDF needs both the answer of the
    // back-end and the user's own setting, certified users get neither camera nor gallery, and a
    // form opened for control does not offer stored receipts.
    await this.dialogs.choose({
      header: this.translate.translate('ajouterUnJustif'),
      buttons: [
        ...(isPdfActive && user?.appSettings?.activatePdf ? [way(pdf, 'ajouterUnPDF')] : []),
        { text: this.translate.translate('annuler'), role: 'cancel', cssClass },
        ...(isCertified ? [] : [way(photo, 'prendreUnePhoto'), way(gallery, 'photoFromGallery')]),
        ...(this.store.isControl() ? [] : [way(stored, 'justifExistantsNbr', count)]),
      ],
    });
    return rest;
  }

  /**
   * Ends quietly when permission is refused, no photo is taken or nothing comes back from the
   * upload; the expense is then unchanged.
   */
  private async addPhoto(): Promise<void> {
    if (!(await this.justifs.checkPermissions(TypePermission.camera))) return;
    const photo = await this.camera.takePhoto();
    const justif = photo && (await this.rafale.justifCroppedToGed(photo));
    if (!justif) return;
    this.read.set(justif);
    await this.attachNew(justif.gedDocId, justif.idHacienda);
  }

  private async choosePhotos(): Promise<GalleryPhoto[] | null> {
    if (!(await this.justifs.checkPermissions(TypePermission.photos))) return null;
    return this.camera.getCameraMultiplePhotoGallery(MOST_PHOTOS);
  }

  /**
   * The choice began with the tap, so it comes in as a promise. Null means that permission was
   * refused or nothing was chosen.
   */
  private async addPhotos(chosen: Promise<GalleryPhoto[] | null>): Promise<void> {
    const photos = await chosen;
    if (!photos) return;
    this.imports.setListImport(photos);
    this.isImport.set(true);
    // The finally lowers the flag even when the import fails, otherwise the form would go on
    // showing an import under way.
    const answers = await this.imports.importList().finally(() => this.isImport.set(false));
    // Entries that failed or carry no receipt are dropped one by one: of five photos with two
    // failures, the other three are still attached.
    const stored = answers.flatMap(({ status, sData }) =>
      status === 'success' && sData?.justif ? [sData.justif] : [],
    );
    // An import can outlast the form. Once this service is destroyed, the store must not be told
    // of receipts for a form that is gone.
    if (!stored.length || this.destroyRef.destroyed) return;
    await this.dialogs.during(() =>
      Promise.all(stored.map(({ gedDocId }) => this.store.change(ChampFrais.GedJustifExist, gedDocId))),
    );
  }

  private async addPdf(chosen: Promise<File | null>): Promise<void> {
    const file = await chosen;
    if (!file) return;
    // MAX_KO counts kilobytes and file.size bytes, hence the factor; the message divides to name
    // megabytes. A limit of 2048 would allow 2,097,152 bytes and be told as 2. A file of exactly
    // the limit passes.
    if (file.size > MAX_KO * 1024) {
      this.toast.error(this.translate.translate('erreurUploadFichierTropGrosGed', MAX_KO / 1024), UNTIL_CLOSED);
      return;
    }
    await this.actions.run(async () => {
      const justif = this.uploads.taken(await this.service.PDFtoGED(file, String(Date.now())));
      await this.attachNew(justif.gedDocId, justif.haciendaId);
    }, 'errServer');
  }

  /** A certified receipt counts as one, although the document store has it too. */
  private attachNew(gedDocId: number, idHacienda = 0): Promise<boolean> {
    // The form is told one id, never both: (12, 0) goes out as document 12, while (12, 7) goes out
    // as certified receipt 7. Resolves to false when the change was not taken.
    return gedDocId && !idHacienda
      ? this.store.change(ChampFrais.GedJustifExist, gedDocId)
      : this.store.change(ChampFrais.justifHomologacion, idHacienda);
  }

  /** One of the receipts that wait for their expense. */
  private async addStored(): Promise<void> {
    const idNote = this.store.idNote();
    const { data } = await this.pickers.pickSaisieJustifGed(idNote);
    const justif = data?.justif;
    if (!justif) return;
    const { gedDocId, idHacienda = 0 } = justif;
    // Only a receipt with a document id is put to the hub; one without it goes straight on.
    if (gedDocId > 0 && !(await this.hub.accepts(justif))) return;
    // The nature decides whether the form counts as empty. The order inside matters: store.load()
    // opens whatever the preload service holds, so it may run only after the preload has
    // succeeded.
    if (!this.store.frais()?.natureField?.nature) {
      // Nothing was entered yet: the expense is made from the receipt, as if it had begun with it.
      if (await this.preload.preloadFromGedJustif(gedDocId, idHacienda, justif, idNote)) await this.store.load();
    } else if (gedDocId) {
      await this.dialogs.during(() => this.store.change(ChampFrais.GedJustifExist, gedDocId));
    } else {
      await this.dialogs.during(() => this.store.change(ChampFrais.justifHomologacion, idHacienda));
    }
    this.read.set(justif);
  }
}
