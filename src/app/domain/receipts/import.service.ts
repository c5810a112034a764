import { Injectable, inject, signal } from '@angular/core';
import { HandoverService } from '@app/core/context/handover.service';
import { ModalService } from '@app/core/overlays/modal.service';
import { ToastService } from '@app/core/overlays/toast.service';
import { TranslateService } from '@app/core/texts/translate.service';
import type { GalleryPhoto } from '@app/phone/photo-library.service';
import { CameraService } from './camera.service';
import type { ReponseDepot } from './documents.records';
import { NewPhotosService } from './new-photos.service';
import { type ErreurImport, importError } from './receipts.modals';

/** Photos chosen together, on their way into the document store one after the other. */
@Injectable({ providedIn: 'root' })
export class ImportService {
  private readonly camera = inject(CameraService);
  private readonly handover = inject(HandoverService);
  private readonly modals = inject(ModalService);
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

  /**
   * Who interrupts, or works for somebody else by now, wants no window over his page. The photos of the other one wait among
   * his receipts.
   */
  private report(errors: ErreurImport[], owner: number | undefined): void {
    const isLeft = owner !== this.handover.person;
    if (isLeft) {
      for (const { photo } of errors) this.newPhotos.keep({ image: photo.webPath, reason: 'photoNonEnvoyee', owner });
    }
    if (isLeft || this.stop()) this.toast.error(this.translate.translate('photosNonImportees', errors.length));
    else this.modalErrorPresent(errors);
  }

  private async send(photos: GalleryPhoto[], before?: Promise<unknown>): Promise<ReponseDepot[]> {
    const owner = this.handover.person;
    await before;
    this.count.set(1);
    this.stop.set(false);
    const answers: ReponseDepot[] = [];
    const errors: ErreurImport[] = [];
    for (const photo of photos) {
      try {
        const token = String(new Date());
        const answer = await this.handover.workFor(owner, () => this.camera.sendPhoto(photo.webPath, token));
        answers.push(answer);
        this.count.update((count) => count + 1);
        if (answer.status !== 'success') errors.push({ photo, error: answer.fData });
      } catch (error) {
        errors.push({ photo, error });
      }
      if (this.stop()) break;
    }
    if (errors.length) this.report(errors, owner);
    // The user may have chosen others meanwhile.
    if (this.listImport() === photos) this.listImport.set(null);
    return answers;
  }
}
