import { Injectable, inject } from '@angular/core';
import { type Observable, firstValueFrom, isObservable } from 'rxjs';
import { Unanswered } from '@app/core/http/or-stored';
import { Refusal, reasonOf } from '@app/core/http/refusal';
import type { TextKey } from '@app/core/texts/text-key';
import { TranslateService } from '@app/core/texts/translate.service';
import { DialogService } from './dialog.service';
import { ToastService } from './toast.service';

/** What a tap sets going: saving, deleting, deciding, opening what has to be loaded first. */
@Injectable({ providedIn: 'root' })
export class ActionService {
  private readonly dialogs = inject(DialogService);
  private readonly toast = inject(ToastService);
  private readonly translate = inject(TranslateService);
  private running = false;

  /**
   * Covers the page until the work is done, and resolves with its result. Resolves with nothing when it failed, which
   * the user is told in the back-end's words or else in the given ones, and when another action is still under way: that
   * was a second tap. So ask questions before, and let the work itself call no second action.
   */
  async run<T>(work: () => Promise<T> | Observable<T>, failure?: TextKey, duration?: number): Promise<T | undefined> {
    if (this.running) return undefined;
    this.running = true;
    this.toast.clearErrors();
    try {
      return await this.dialogs.during(async () => {
        try {
          const result = work();
          return await (isObservable(result) ? firstValueFrom(result) : result);
        } finally {
          // Before the veil goes: the next tap may come as soon as it can.
          this.running = false;
        }
      });
    } catch (error) {
      this.tell(error, failure, duration);
      return undefined;
    }
  }

  /** Says why something failed that was set going without a veil. */
  tell(error: unknown, failure: TextKey = 'errHappen', duration?: number): void {
    if (!(error instanceof Refusal)) console.error('action failed', error);
    const text = error instanceof Unanswered ? 'sansReponse' : failure;
    this.toast.error(reasonOf(error) || this.translate.translate(text), duration);
  }
}
