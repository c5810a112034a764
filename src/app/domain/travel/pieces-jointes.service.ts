import { Injectable, inject } from '@angular/core';
import { type Observable, defer, firstValueFrom, map } from 'rxjs';
import { ApiService } from '@app/core/http/api.service';
import { differs, orStored } from '@app/core/http/or-stored';
import { url } from '@app/core/http/url';
import { whole } from '@app/core/http/whole';
import { ToastService } from '@app/core/overlays/toast.service';
import type { TextKey } from '@app/core/texts/text-key';
import { TranslateService } from '@app/core/texts/translate.service';

export interface PieceJointe {
  /** On the trip. */
  idPieceJointe: number;
  /** In the document store. */
  id: number;
  token: string;
  fileName: string;
}

const REFUSALS: Readonly<Record<number, TextKey>> = {
  1: '4269',
  2: '4268',
  3: '4270',
  4: '4269',
  5: '4268',
  6: '4267',
  7: '4241',
  8: '4271',
  17: 'errConnHub',
};
const KNOWN = 10;
const PDF_INCOMPATIBLE = 16;

/** The files that go with a trip. */
@Injectable({ providedIn: 'root' })
export class PiecesJointesService {
  private readonly api = inject(ApiService);
  private readonly toast = inject(ToastService);
  private readonly translate = inject(TranslateService);

  piecesJointes(idVoyage: number | string): Observable<{ value: PieceJointe[] }> {
    return this.api.get(url`travel/piecesjointes/${idVoyage}`).pipe(whole({ value: [] }));
  }

  delete(idVoyage: number | string, idPieceJointe: number): Observable<{ value: unknown }> {
    const deletion = this.api.post<{ value: unknown }>('travel/piecesjointes/delete', idPieceJointe);
    const isGone = async () => !(await firstValueFrom(this.ids(idVoyage))).includes(idPieceJointe);
    return defer(() => orStored(deletion, async () => ((await isGone()) ? { value: true } : undefined)));
  }

  createPJToVoyage(idVoyage: number | string, form: FormData): Observable<{ success: boolean; gedResult: number }> {
    const path = url`travel/piecesjointes/createPJToVoyage/${idVoyage}`;
    return defer(async () => {
      const isThere = await differs(this.ids(idVoyage));
      return orStored(this.api.post<{ success: boolean; gedResult: number }>(path, form), async () =>
        (await isThere()) ? { success: true, gedResult: 0 } : undefined,
      );
    });
  }

  /** Tells why the store refused a file. */
  toastErrorResult(gedResult: number, fileName?: string | null): void {
    this.toast.error(this.messageOf(gedResult, fileName));
  }

  private ids(idVoyage: number | string): Observable<number[]> {
    return this.piecesJointes(idVoyage).pipe(map(({ value }) => value.map(({ idPieceJointe }) => idPieceJointe)));
  }

  private messageOf(gedResult: number, fileName?: string | null): string {
    if (gedResult === PDF_INCOMPATIBLE) return this.translate.labelled('pdf_incompatible', fileName ?? '');
    if (gedResult === KNOWN && fileName) return this.translate.translate('errorImportGedDocument', fileName);
    return this.translate.translate(gedResult === KNOWN ? '4546' : (REFUSALS[gedResult] ?? 'defaultUploadError'));
  }
}
