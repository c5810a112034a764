import { Injectable, inject, signal } from '@angular/core';
import { HandoverService, TakenBack } from '@app/core/context/handover.service';
import { NetworkService } from '@app/core/network/network.service';
import { ModalService } from '@app/core/overlays/modal.service';
import { ToastService } from '@app/core/overlays/toast.service';
import { TranslateService } from '@app/core/texts/translate.service';
import type { GalleryPhoto } from '@app/phone/photo-library.service';
import { CameraService } from './camera.service';
import type { ReponseDepot } from './documents.records';
import { NewPhotosService } from './new-photos.service';
import { type ErreurImport, importError } from './receipts.modals';
import { KNOWN } from './upload.service';

/** Photos chosen together, on their way into the document store one after the other. */
@Injectable({ providedIn: 'root' })
export class ImportService {
  private readonly camera = inject(CameraService);
  private readonly handover = inject(HandoverService);
  private readonly modals = inject(ModalService);
  private readonly network = inject(NetworkService);
  private readonly newPhotos = inject(NewPhotosService);
  private readonly toast = inject(ToastService);
  private readonly translate = inject(TranslateService);

  readonly listImport = signal<GalleryPhoto[] | null>(null);
  /** Place in the list of the photo that is being sent; one that gets no answer does not count. */
  readonly count = signal(1);
  /** Ends the run after the photo that is being sent. */
  readonly stop = signal(false);

  private running: { photos: GalleryPhoto[]; answers: Promise<ReponseDepot[]> } | null = null;

  setListImport(photos: GalleryPhoto[]): void {
    this.listImport.set(photos);
  }

  /** Photos that are being sent stay in sight. */
  cleanListImport(): void {
    if (!this.running) this.listImport.set(null);
  }

  /**
   * Sends the photos held and gives the store's answers. While they are being sent, another call waits for the same
   * answers; photos chosen meanwhile have their turn afterwards.
   */
  async importList(): Promise<ReponseDepot[]> {
    const photos = this.listImport();
    if (this.running && (!photos || photos === this.running.photos)) return this.running.answers;
    if (!photos?.length) return [];
    const answers = this.send(photos, this.running?.answers);
    const run = (this.running = { photos, answers });
    try {
      return await answers;
    } finally {
      if (this.running === run) this.running = null;
    }
  }

  modalErrorPresent(errList: ErreurImport[]): void {
    void this.modals.open(importError, { errList }, { cssClass: 'image-modif-modal' });
  }

  private async send(photos: GalleryPhoto[], before?: Promise<unknown>): Promise<ReponseDepot[]> {
    const { turn } = this.handover;
    const held = new Map(photos.map((photo) => [photo, this.newPhotos.hold(photo.webPath)]));
    await before;
    this.count.set(1);
    this.stop.set(false);
    const answers: ReponseDepot[] = [];
    const errors: ErreurImport[] = [];
    for (const photo of photos) {
      try {
        // Those that are left would all fail within a moment.
        await this.network.connected();
        if (turn.isOver) throw new TakenBack();
        const answer = await this.camera.sendPhoto(photo.webPath, String(new Date()));
        answers.push(answer);
        this.count.update((count) => count + 1);
        if (answer.status !== 'success') errors.push({ photo, error: answer.fData });
        else void this.newPhotos.forget(held.get(photo)!);
      } catch (error) {
        errors.push({ photo, error });
      }
      if (this.stop()) break;
    }
    // Those of somebody who has left wait among his receipts; anybody else is told, and still has them in his library.
    const waiting = turn.isOver ? errors.filter(({ error }) => error !== KNOWN).map(({ photo }) => photo) : [];
    for (const [photo, unsent] of held) {
      if (waiting.includes(photo)) this.newPhotos.show(unsent);
      else void this.newPhotos.forget(unsent);
    }
    if (errors.length) this.report(errors, turn.isOver);
    // The user may have chosen others meanwhile.
    if (this.listImport() === photos) this.listImport.set(null);
    return answers;
  }

  /** Who interrupts, or has left the person for whom the import was begun, wants no window over his page. */
  private report(errors: ErreurImport[], isLeft: boolean): void {
    if (isLeft || this.stop()) this.toast.error(this.translate.translate('photosNonImportees', errors.length));
    else this.modalErrorPresent(errors);
  }
}
