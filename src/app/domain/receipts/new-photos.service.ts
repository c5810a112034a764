import { Injectable, computed, inject, signal } from '@angular/core';
import { ContextService } from '@app/core/context/context.service';
import { HandoverService } from '@app/core/context/handover.service';
import { ToastService } from '@app/core/overlays/toast.service';
import type { TextKey } from '@app/core/texts/text-key';
import { TranslateService } from '@app/core/texts/translate.service';
import { CameraService } from './camera.service';
import type { ReponseDepot } from './documents.records';
import { KNOWN, refusalText } from './upload.service';

/** A photo that the store did not take; it is kept until the user sends it again or gives it up. */
export interface UnsentPhoto {
  /** An address that the page can show and read. */
  readonly image: string;
  readonly reason: TextKey;
  readonly owner: number | undefined;
}

/** Photos that exist nowhere else yet: whatever road they take, one that the store does not take waits here. */
@Injectable({ providedIn: 'root' })
export class NewPhotosService {
  private readonly camera = inject(CameraService);
  private readonly context = inject(ContextService);
  private readonly handover = inject(HandoverService);
  private readonly toast = inject(ToastService);
  private readonly translate = inject(TranslateService);

  private readonly kept = signal<UnsentPhoto[]>([]);
  /** Those of the person for whom the user works. */
  readonly unsent = computed(() => {
    const owner = this.context.user()?.userUsed?.id;
    return this.kept().filter((photo) => photo.owner === owner);
  });

  /** The store's answer, null when there was none. Of a failure the user has been told, and where he finds the photo. */
  async send(image: string, token: string, failure: TextKey = 'errHappen'): Promise<ReponseDepot | null> {
    const owner = this.handover.person;
    const sent = this.handover.workFor(owner, () => this.camera.sendPhoto(image, token));
    const answer = await sent.catch((error: unknown) => {
      console.warn('photo not sent', error);
      return null;
    });
    if (answer?.status === 'success') return answer;
    const reason = this.reasonOf(answer, failure);
    if (answer?.fData === KNOWN) {
      this.toast.error(reason);
    } else {
      this.keep({ image, reason: answer ? refusalText(answer.fData) : 'photoNonEnvoyee', owner });
      this.toast.error(this.translate.translate('photoGardee', reason, this.translate.translate('mesJustifs')));
    }
    return answer;
  }

  keep(photo: UnsentPhoto): void {
    this.kept.update((photos) => [...photos, photo]);
  }

  forget(photo: UnsentPhoto): void {
    this.kept.update((photos) => photos.filter((each) => each !== photo));
  }

  private reasonOf(answer: ReponseDepot | null, failure: TextKey): string {
    if (!answer || answer.status === 'fail') return this.translate.translate(refusalText(answer?.fData, failure));
    return answer.status === 'error' ? this.translate.translate('errJustifGED') : 'unkown_status_in_ApiResponse';
  }
}
