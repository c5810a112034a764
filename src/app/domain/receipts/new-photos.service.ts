import { Injectable, computed, inject, signal } from '@angular/core';
import { HandoverService } from '@app/core/context/handover.service';
import { ToastService } from '@app/core/overlays/toast.service';
import type { TextKey } from '@app/core/texts/text-key';
import { TranslateService } from '@app/core/texts/translate.service';
import { PhotoStoreService, type StoredPhoto } from '@app/phone/photo-store.service';
import { CameraService } from './camera.service';
import type { ReponseDepot } from './documents.records';
import { KNOWN, refusalText } from './upload.service';

/** A photo that the store did not take; it is kept until the user sends it again or gives it up. */
export interface UnsentPhoto {
  readonly id: number;
  /** An address that the page can show and read. */
  readonly image: string;
  readonly reason: TextKey;
  readonly owner: string | undefined;
}

type Kept = Omit<UnsentPhoto, 'image'> & StoredPhoto;

/** Photos that exist nowhere else yet: whatever road they take, the phone keeps them until the store has them. */
@Injectable({ providedIn: 'root' })
export class NewPhotosService {
  private readonly camera = inject(CameraService);
  private readonly handover = inject(HandoverService);
  private readonly store = inject(PhotoStoreService);
  private readonly toast = inject(ToastService);
  private readonly translate = inject(TranslateService);

  private readonly kept = signal<UnsentPhoto[]>([]);
  /** Those of the person for whom the user works. */
  readonly unsent = computed(() => this.kept().filter(({ owner }) => owner === this.handover.owner()));

  /** The phone keeps those on their way as well. */
  private readonly known = new Set<number>();
  private stored: Promise<unknown> = Promise.resolve();

  /** Shows what an earlier run has left, or another window. */
  load(): Promise<unknown> {
    return this.inStore(async () => {
      for (const { content, ...photo } of await this.store.all<Kept>()) {
        if (!this.known.has(photo.id)) this.show({ ...photo, image: URL.createObjectURL(content) });
      }
    });
  }

  /**
   * The store's answer to a photo that is held, null when there was none. Of a failure the user has been told, and where he
   * finds the photo. The phone keeps it meanwhile: a web view may not read it any longer than that.
   */
  async send(photo: UnsentPhoto, token: string, failure: TextKey = 'errHappen'): Promise<ReponseDepot | null> {
    this.hide(photo);
    const answer = await this.camera.sendPhoto(photo.image, token).catch((error: unknown) => {
      console.warn('photo not sent', error);
      return null;
    });
    if (answer?.status === 'success') {
      void this.forget(photo);
      return answer;
    }
    const reason = this.reasonOf(answer, failure);
    if (answer?.fData === KNOWN) {
      // An earlier try has arrived, though its answer has not.
      void this.forget(photo);
      this.toast.success(reason);
    } else {
      this.show({ ...photo, reason: answer ? refusalText(answer.fData) : 'photoNonEnvoyee' });
      this.toast.error(this.translate.translate('photoGardee', reason, this.translate.translate('mesJustifs')));
    }
    return answer;
  }

  /** On the phone from now on: the application may end before the store has answered. */
  hold(image: string): UnsentPhoto {
    const photo = { id: Date.now() + Math.random(), reason: 'photoNonEnvoyee', owner: this.handover.owner() } as const;
    this.known.add(photo.id);
    void this.inStore(() => this.store.keep(photo, image));
    return { ...photo, image };
  }

  /** Leaves it to the user to send it again. */
  show(photo: UnsentPhoto): void {
    this.known.add(photo.id);
    this.kept.update((photos) => [...photos, photo]);
  }

  async forget(photo: UnsentPhoto): Promise<void> {
    this.hide(photo);
    await this.inStore(() => this.store.delete(photo.id));
  }

  private hide({ id }: UnsentPhoto): void {
    this.kept.update((photos) => photos.filter((photo) => photo.id !== id));
  }

  /** One after the other: a photo may be forgotten before it has been written. */
  private inStore(work: () => Promise<unknown>): Promise<unknown> {
    return (this.stored = this.stored.then(work).catch((error: unknown) => console.warn('photos on the phone', error)));
  }

  private reasonOf(answer: ReponseDepot | null, failure: TextKey): string {
    // The store may have it all the same.
    if (!answer) return this.translate.translate('errHappen');
    if (answer.status === 'fail') return this.translate.translate(refusalText(answer.fData, failure));
    return answer.status === 'error' ? this.translate.translate('errJustifGED') : 'unkown_status_in_ApiResponse';
  }
}
