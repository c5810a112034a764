import { Injectable, inject } from '@angular/core';
import { NewPhotosService, type UnsentPhoto } from '@app/domain/receipts/new-photos.service';
import { RafaleService } from '@app/domain/receipts/rafale.service';
import { KNOWN } from '@app/domain/receipts/upload.service';
import { JustifListsService } from './justif-lists.service';

/** Sends photos to the document store. Each shows as a placeholder among the receipts until it has been read. */
@Injectable({ providedIn: 'root' })
export class PhotoUploadsService {
  private readonly lists = inject(JustifListsService);
  private readonly photos = inject(NewPhotosService);
  private readonly rafale = inject(RafaleService);

  private lastStamp = 0;

  send(image: string): Promise<void> {
    return this.upload(this.photos.hold(image));
  }

  /** Once, however hastily the user taps. */
  async sendAgain(photo: UnsentPhoto): Promise<void> {
    if (this.photos.unsent().includes(photo)) await this.upload(photo);
  }

  private async upload(photo: UnsentPhoto): Promise<void> {
    const stamp = this.newStamp();
    this.lists.addPlaceholder(stamp, photo.image);
    const answer = await this.photos.send(photo, stamp);
    const justif = answer?.sData?.justif;
    if (justif) {
      this.lists.addJustif(this.rafale.mapOCRToJustif(justif), stamp);
      return;
    }
    this.lists.removeJustif(stamp);
    // It is among the receipts, though this answer does not have it.
    if (answer?.status === 'success' || answer?.fData === KNOWN) {
      await this.lists.load().catch((error: unknown) => console.warn('receipts not renewed', error));
    }
  }

  /** The time in UTC, and never the same twice: it tells one upload from another. */
  private newStamp(): string {
    this.lastStamp = Math.max(Date.now(), this.lastStamp + 1);
    return new Date(this.lastStamp).toISOString();
  }
}
