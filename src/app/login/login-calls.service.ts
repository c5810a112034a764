import { HttpErrorResponse } from '@angular/common/http';
import { Injectable, inject } from '@angular/core';
import { type ObservableInput, firstValueFrom, from } from 'rxjs';
import { ToastService } from '@app/core/overlays/toast.service';
import { TranslateService } from '@app/core/texts/translate.service';

/** Lost session, account used elsewhere, maintenance: a page opens for each of them. */
const STATUSES_WITH_A_PAGE = [417, 422, 503];

@Injectable({ providedIn: 'root' })
export class LoginCallsService {
  private readonly toast = inject(ToastService);
  private readonly translate = inject(TranslateService);

  /** The back-end's answer, or undefined once the user was told that there is none. */
  async answer<T>(call: ObservableInput<T>): Promise<T | undefined> {
    try {
      return await firstValueFrom(from(call));
    } catch (error) {
      console.error(error);
      if (!(error instanceof HttpErrorResponse && STATUSES_WITH_A_PAGE.includes(error.status))) {
        this.toast.error(this.translate.translate('errHappen'));
      }
      return undefined;
    }
  }
}
