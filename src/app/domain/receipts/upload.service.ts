import { HttpErrorResponse } from '@angular/common/http';
import { Injectable, inject } from '@angular/core';
import { type Observable, catchError, of, throwError } from 'rxjs';
import { ApiService } from '@app/core/http/api.service';
import { Refusal } from '@app/core/http/refusal';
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

const REFUSALS: Readonly<Record<string, TextKey>> = {
  crc_existant: 'errorCrcGedDocument',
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
    return this.api.post('ged/create', toForm(upload));
  }

  pdf(upload: Upload): Observable<ReponseDepot> {
    return this.api.post('ged/pdf/create', toForm(upload));
  }

  /** As image(), but a refusal that comes as an HTTP error is an answer like any other. */
  imageWithOutcome(upload: Upload): Observable<ReponseDepot> {
    return this.image(upload).pipe(catchError(toOutcome));
  }
}

export function toOutcome(error: unknown): Observable<ReponseDepot> {
  if (!(error instanceof HttpErrorResponse)) return throwError(() => error);
  const answer = error.error as ReponseDepot | null;
  if (error.status && answer?.status) return of(answer);
  return throwError(() => (error.status ? 'server_error' : 'network_error'));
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
