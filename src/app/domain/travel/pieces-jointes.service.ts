/*
 * Lists, adds and removes the files of a trip, and puts the refusals of the document store into
 * words. Adding answers with a `gedResult`, the code that `toastErrorResult` takes to choose its
 * message. A file that the store already knows is a refusal on the first sending, but a success on
 * a repeated one.
 */
import { Injectable, inject } from '@angular/core';
import { type Observable, defer, firstValueFrom } from 'rxjs';
import { ApiService } from '@app/core/http/api.service';
import { orStored } from '@app/core/http/or-stored';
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

interface AjoutPieceJointe {
  success: boolean;
  gedResult: number;
}

/**
 * Several codes share a text. `KNOWN` and `PDF_INCOMPATIBLE` are absent because `messageOf`
 * handles them itself, and a code found nowhere gets the general upload error.
 */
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

  delete(idPieceJointe: number): Observable<{ value: unknown }> {
    // The body is the bare number of the file on the trip, `idPieceJointe`, not its `id` in the
    // document store.
    return this.api.post('travel/piecesjointes/delete', idPieceJointe);
  }

  /** A file whose answer was lost is sent again: the trip takes it now, or has it already. */
  createPJToVoyage(idVoyage: number | string, form: FormData): Observable<AjoutPieceJointe> {
    const call = this.api.post<AjoutPieceJointe>(url`travel/piecesjointes/createPJToVoyage/${idVoyage}`, form);
    return defer(() =>
      orStored(call, async () => {
        const answer = await firstValueFrom(call);
        // On this second sending, code 10 shows that the first one did arrive, so it becomes
        // success with code 0. Other codes pass unchanged and can still be refusals.
        return answer.gedResult === KNOWN ? { success: true, gedResult: 0 } : answer;
      }),
    );
  }

  /** Tells why the store refused a file. */
  toastErrorResult(gedResult: number, fileName?: string | null): void {
    this.toast.error(this.messageOf(gedResult, fileName));
  }

  private messageOf(gedResult: number, fileName?: string | null): string {
    if (gedResult === PDF_INCOMPATIBLE) return this.translate.labelled('pdf_incompatible', fileName ?? '');
    // Needs a name to put into the text; without one, the same code falls through to the text
    // `4546` below.
    if (gedResult === KNOWN && fileName) return this.translate.translate('errorImportGedDocument', fileName);
    return this.translate.translate(gedResult === KNOWN ? '4546' : (REFUSALS[gedResult] ?? 'defaultUploadError'));
  }
}
