import { HttpErrorResponse } from '@angular/common/http';
import { Injectable, inject } from '@angular/core';
import { type Observable, catchError, defer, of, switchMap, throwError } from 'rxjs';
import { ContextService } from '@app/core/context/context.service';
import { HandoverService } from '@app/core/context/handover.service';
import { ApiService } from '@app/core/http/api.service';
import { Unanswered } from '@app/core/http/or-stored';
import { Refusal, isRefused } from '@app/core/http/refusal';
import { AuthService } from '@app/core/session/auth.service';
import type { TextKey } from '@app/core/texts/text-key';
import { TranslateService } from '@app/core/texts/translate.service';
import type { JustifRapproche, ReponseDepot } from './documents.records';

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
  private readonly auth = inject(AuthService);
  private readonly context = inject(ContextService);
  private readonly handover = inject(HandoverService);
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
    return this.send('ged/create', upload).pipe(catchError(toUnanswered));
  }

  pdf(upload: Upload): Observable<ReponseDepot> {
    return this.send('ged/pdf/create', upload).pipe(catchError(toUnanswered));
  }

  /** As image(), but a refusal that comes as an HTTP error is an answer like any other. */
  imageWithOutcome(upload: Upload): Observable<ReponseDepot> {
    return this.send('ged/create', upload).pipe(catchError(toOutcome));
  }

  /** Once: where the answer is lost, the user may try again without harm, as the store takes no document twice. */
  private send(path: string, upload: Upload): Observable<ReponseDepot> {
    // For a colleague it waits: a session that is being opened anew would take it for the user himself.
    const isKnown = this.context.userLogIsUserUsed() ? of(true) : defer(() => this.auth.restored);
    return this.handover.send(isKnown.pipe(switchMap(() => this.api.post<ReponseDepot>(path, toForm(upload)))));
  }
}

export function toOutcome(error: unknown): Observable<ReponseDepot> {
  const answer = answerIn(error);
  if (answer) return of(answer);
  if (!(error instanceof HttpErrorResponse)) return throwError(() => error);
  return throwError(() => (error.status ? 'server_error' : 'network_error'));
}

/** The store may have the document all the same: the user looks for himself. */
const toUnanswered = (error: unknown): Observable<never> =>
  throwError(() => (error instanceof HttpErrorResponse && !isRefused(error) ? new Unanswered() : error));

function answerIn(error: unknown): ReponseDepot | null {
  const answer = error instanceof HttpErrorResponse && error.status ? (error.error as ReponseDepot | null) : null;
  return answer?.status ? answer : null;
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
