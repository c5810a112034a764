import { Injectable, computed, inject, signal } from '@angular/core';
import { ContextService } from '@app/core/context/context.service';
import type { ReponseDepot } from '@app/domain/receipts/documents.records';
import { RafaleService } from '@app/domain/receipts/rafale.service';
import { refusalText } from '@app/domain/receipts/upload.service';
import { ToastService } from '@app/core/overlays/toast.service';
import type { TextKey } from '@app/core/texts/text-key';
import { TranslateService } from '@app/core/texts/translate.service';
import { JustifListsService } from './justif-lists.service';

/** A photo that the store did not take; it is kept until the user sends it again or gives it up. */
export interface UnsentPhoto {
  readonly image: string;
  readonly reason: TextKey;
  readonly owner: number | undefined;
}

const KNOWN = 'crc_existant';

/** Sends photos to the document store. Each shows as a placeholder among the receipts until it has been read. */
@Injectable({ providedIn: 'root' })
export class PhotoUploadsService {
  private readonly context = inject(ContextService);
  private readonly lists = inject(JustifListsService);
  private readonly rafale = inject(RafaleService);
  private readonly toast = inject(ToastService);
  private readonly translate = inject(TranslateService);

  private readonly kept = signal<UnsentPhoto[]>([]);
  readonly unsent = computed(() => {
    const owner = this.context.user()?.userUsed?.id;
    return this.kept().filter((photo) => photo.owner === owner);
  });

  private lastStamp = 0;

  async send(image: string, isRepeated = false): Promise<void> {
    const owner = this.owner();
    const stamp = this.newStamp();
    this.lists.addPlaceholder(stamp, image);
    const answer = await this.rafale.sendCroppedImageToGed(image, stamp).catch((error: unknown) => String(error));
    const isShown = owner === this.owner();

    const { fData, sData, status } = typeof answer === 'string' ? {} : answer;
    if (status === 'success' && sData?.justif) {
      if (isShown) this.lists.addJustif(this.rafale.mapOCRToJustif(sData.justif), stamp);
      return;
    }
    if (isShown) this.lists.removeJustif(stamp);
    // It is among the receipts, though this answer does not have it. Or the first try had arrived after all.
    if (status === 'success' || (isRepeated && fData === KNOWN)) {
      if (isShown) await this.lists.load().catch((error: unknown) => console.warn('receipts not renewed', error));
      return;
    }
    this.toast.error(this.messageOf(answer));
    const reason: TextKey = typeof answer === 'string' ? 'photoNonEnvoyee' : refusalText(answer.fData);
    this.kept.update((photos) => [...photos, { image, reason, owner }]);
  }

  sendAgain(photo: UnsentPhoto): Promise<void> {
    this.forget(photo);
    return this.send(photo.image, true);
  }

  forget(photo: UnsentPhoto): void {
    this.kept.update((photos) => photos.filter((each) => each !== photo));
  }

  private messageOf(answer: ReponseDepot | string): string {
    if (typeof answer === 'string' || answer.status === 'fail') return this.translate.translate('errHappen');
    return answer.status === 'error' ? this.translate.translate('errJustifGED') : 'unkown_status_in_ApiResponse';
  }

  private owner(): number | undefined {
    return this.context.getUser()?.userUsed?.id;
  }

  /** The time in UTC, and never the same twice: it tells one upload from another. */
  private newStamp(): string {
    this.lastStamp = Math.max(Date.now(), this.lastStamp + 1);
    return new Date(this.lastStamp).toISOString();
  }
}
