import { Injectable, inject } from '@angular/core';
import { type Observable, map } from 'rxjs';
import { ApiService } from '@app/core/http/api.service';
import { whole } from '@app/core/http/whole';
import { ActionService } from '@app/core/overlays/action.service';
import { ToastService } from '@app/core/overlays/toast.service';
import type { TextKey } from '@app/core/texts/text-key';
import { TranslateService } from '@app/core/texts/translate.service';
import { Utils } from '@app/domain/format/utils';
import type { Justificatif } from './documents.records';

const REFUSALS: Readonly<Record<number, TextKey>> = { 16: 'errPDFIncompatible', 17: 'errConnHub' };

/** The company's archive, which must accept a PDF receipt before an expense is made from it. */
@Injectable({ providedIn: 'root' })
export class HubArchiverService {
  private readonly actions = inject(ActionService);
  private readonly api = inject(ApiService);
  private readonly toast = inject(ToastService);
  private readonly translate = inject(TranslateService);

  /** Only PDF receipts are the archive's business. The user is told of a refusal, and of a call that failed. */
  async accepts(justif: Pick<Justificatif, 'gedDocId' | 'mimeType'>): Promise<boolean> {
    if (!Utils.isPdf(justif)) return true;
    const verdict = this.validate([justif.gedDocId]).pipe(map((isAccepted) => isAccepted !== false));
    return (await this.actions.run(() => verdict)) ?? false;
  }

  /** False after a message when the archive refuses; undefined, which counts as accepted, when it has no opinion. */
  validate(idsDocGed: number[]): Observable<boolean | undefined> {
    return this.api.post('hub-archiver/validate', idsDocGed).pipe(
      whole<{ result: number }[]>([]),
      map(([first]) => {
        if (!first) return undefined;
        const refusal = REFUSALS[first.result];
        if (refusal) this.toast.error(this.translate.translate(refusal));
        return !refusal;
      }),
    );
  }
}
