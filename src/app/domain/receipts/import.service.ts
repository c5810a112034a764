import { Injectable, inject, signal } from '@angular/core';
import { ModalService } from '@app/core/overlays/modal.service';
import { ToastService } from '@app/core/overlays/toast.service';
import { TranslateService } from '@app/core/texts/translate.service';
import type { GalleryPhoto } from '@app/phone/photo-library.service';
import { CameraService } from './camera.service';
import type { ReponseDepot } from './documents.records';
import { type ErreurImport, importError } from './receipts.modals';

/** Photos chosen together, on their way into the document store one after the other. */
@Injectable({ providedIn: 'root' })
export class ImportService {
  private readonly camera = inject(CameraService);
  private readonly modals = inject(ModalService);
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

  cleanListImport(): void {
    this.listImport.set(null);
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

  /** Who interrupts wants the page back, not a window over it. */
  private report(errors: ErreurImport[]): void {
    if (this.stop()) this.toast.error(this.translate.translate('photosNonImportees', errors.length));
    else this.modalErrorPresent(errors);
  }

  private async send(photos: GalleryPhoto[], before?: Promise<unknown>): Promise<ReponseDepot[]> {
    await before;
    this.count.set(1);
    this.stop.set(false);
    const answers: ReponseDepot[] = [];
    const errors: ErreurImport[] = [];
    for (const photo of photos) {
      try {
        const answer = await this.camera.sendPhoto(photo.webPath, String(new Date()));
        answers.push(answer);
        this.count.update((count) => count + 1);
        if (answer.status !== 'success') errors.push({ photo, error: answer.fData });
      } catch (error) {
        errors.push({ photo, error });
      }
      if (this.stop()) break;
    }
    if (errors.length) this.report(errors);
    // The user may have chosen others meanwhile.
    if (this.listImport() === photos) this.cleanListImport();
    return answers;
  }
}
