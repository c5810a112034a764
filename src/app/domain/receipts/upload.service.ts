import { HttpErrorResponse } from '@angular/common/http';
import { Injectable, inject } from '@angular/core';
import { type Observable, catchError, firstValueFrom, of, throwError } from 'rxjs';
import { ApiService } from '@app/core/http/api.service';
import { orStored } from '@app/core/http/or-stored';
import { Refusal } from '@app/core/http/refusal';
import type { TextKey } from '@app/core/texts/text-key';
import { TranslateService } from '@app/core/texts/translate.service';
import type { JustifRapproche, ReponseDepot } from './documents.records';
import { JustifsService } from './justifs.service';

/** What accompanies an uploaded file. The store gives the token back, so that the sender knows his upload again. */
export interface Upload {
  file: Blob | string;
  token: string;
  origin?: string;
  memo?: string;
  offline?: string;
}

/** The store has this document already. */
export const KNOWN = 'crc_existant';

/** A large document over a slow network takes minutes, but the page may be covered for so long. */
const LIMIT = { timeout: 300_000 };

/** A receipt that has just arrived is one of so many. */
const LATEST = 3;

const REFUSALS: Readonly<Record<string, TextKey>> = {
  [KNOWN]: 'errorCrcGedDocument',
  erreur_ged: 'errJustifGED',
  err_pdf_incompatible: 'errPDFIncompatible',
  err_conn_hub: 'errConnHub',
  pdf_invalid: 'errPDFInvalid',
  erreur_hub: 'errHub',
};

/** The text that tells the user why the store refused his document. */
export const refusalText = (code: string | null | undefined, otherwise: TextKey = 'errServer'): TextKey =>
  REFUSALS[code ?? ''] ?? otherwise;

/** Puts receipts into the document store. */
@Injectable({ providedIn: 'root' })
export class UploadService {
  private readonly api = inject(ApiService);
  private readonly justifs = inject(JustifsService);
  private readonly translate = inject(TranslateService);

  /** Why the store refused a document is thrown, in the user's language. */
  isTaken({ status, fData }: ReponseDepot, otherwise?: TextKey): true {
    if (status === 'success') return true;
    throw new Refusal(this.translate.translate(refusalText(fData, otherwise)));
  }

  /** The receipt that the store has taken, for whoever cannot do without its record. */
  taken(answer: ReponseDepot, otherwise?: TextKey): JustifRapproche {
    const justif = this.isTaken(answer, otherwise) && answer.sData?.justif;
    if (justif) return justif;
    throw new Refusal(this.translate.translate(refusalText(null, otherwise)));
  }

  image(upload: Upload): Observable<ReponseDepot> {
    return this.orAgain(this.api.post('ged/create', toForm(upload), LIMIT), upload);
  }

  pdf(upload: Upload): Observable<ReponseDepot> {
    return this.orAgain(this.api.post('ged/pdf/create', toForm(upload), LIMIT), upload);
  }

  /** As image(), but a refusal that comes as an HTTP error is an answer like any other. */
  imageWithOutcome(upload: Upload): Observable<ReponseDepot> {
    const call = this.api.post<ReponseDepot>('ged/create', toForm(upload), LIMIT);
    const orAnswer = (error: unknown) => {
      const answer = answerIn(error);
      return answer ? of(answer) : throwError(() => error);
    };
    return this.orAgain(call.pipe(catchError(orAnswer)), upload).pipe(catchError(toOutcome));
  }

  /**
   * A document whose answer was lost is sent again: the store takes it now, or knows it, and then it is one of the user's
   * latest receipts.
   */
  private orAgain(call: Observable<ReponseDepot>, { file, token }: Upload): Observable<ReponseDepot> {
    const again = async (): Promise<ReponseDepot> => {
      const answer = await firstValueFrom(call);
      const justif = answer.fData === KNOWN && (await this.latestLike(file));
      return justif ? { status: 'success', sData: { justif, token } } : answer;
    };
    const lostFor = (lost: unknown) =>
      orStored(
        throwError(() => lost),
        again,
      ).catch(() => {
        // The user may try once more without harm, and need not look for it before.
        throw lost;
      });
    return call.pipe(catchError(lostFor));
  }

  private async latestLike(file: Blob | string): Promise<JustifRapproche | undefined> {
    const sent = typeof file === 'string' ? await (await fetch(`data:;base64,${file}`)).blob() : file;
    const { justifsByDate } = await firstValueFrom(this.justifs.getJustifsUnused());
    const latest = justifsByDate
      .flatMap(({ justifs }) => justifs)
      .filter(({ gedDocId }) => gedDocId)
      .sort((a, b) => b.dateStockage.localeCompare(a.dateStockage))
      .slice(0, LATEST);
    for (const justif of latest) {
      if (await isSame(sent, await this.justifs.download(justif.gedDocId, justif.token))) return justif;
    }
    return undefined;
  }
}

export function toOutcome(error: unknown): Observable<ReponseDepot> {
  const answer = answerIn(error);
  if (answer) return of(answer);
  if (!(error instanceof HttpErrorResponse)) return throwError(() => error);
  return throwError(() => (error.status ? 'server_error' : 'network_error'));
}

function answerIn(error: unknown): ReponseDepot | null {
  const answer = error instanceof HttpErrorResponse && error.status ? (error.error as ReponseDepot | null) : null;
  return answer?.status ? answer : null;
}

async function isSame(one: Blob, other: Blob): Promise<boolean> {
  if (one.size !== other.size) return false;
  const [bytes, others] = await Promise.all([one.arrayBuffer(), other.arrayBuffer()]);
  const same = new Uint8Array(others);
  return new Uint8Array(bytes).every((byte, i) => byte === same[i]);
}

function toForm({ file, token, origin = '', memo = '', offline = '' }: Upload): FormData {
  const form = new FormData();
  form.append('FILE', file);
  form.append('TOKEN', token);
  form.append('ORIGIN', origin);
  form.append('MEMO', memo);
  form.append('OFFLINE', offline);
  return form;
}
