import { Injectable, inject } from '@angular/core';
import { type Observable, map } from 'rxjs';
import { ApiService } from '@app/core/http/api.service';
import { ToastService } from '@app/core/overlays/toast.service';
import type { TextKey } from '@app/core/texts/text-key';
import { TranslateService } from '@app/core/texts/translate.service';

const REFUSALS: Readonly<Record<number, TextKey>> = { 16: 'errPDFIncompatible', 17: 'errConnHub' };

/** The company's archive, which must accept a PDF receipt before an expense is made from it. */
@Injectable({ providedIn: 'root' })
export class HubArchiverService {
  private readonly api = inject(ApiService);
  private readonly toast = inject(ToastService);
  private readonly translate = inject(TranslateService);

  /** False after a message when the archive refuses; undefined, which counts as accepted, when it has no opinion. */
  validate(idsDocGed: number[]): Observable<boolean | undefined> {
    return this.api.post<{ result: number }[]>('hub-archiver/validate', idsDocGed).pipe(
      map(([first]) => {
        if (!first) return undefined;
        const refusal = REFUSALS[first.result];
        if (refusal) this.toast.error(this.translate.translate(refusal));
        return !refusal;
      }),
    );
  }
}
