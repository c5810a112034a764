import { Injectable, inject } from '@angular/core';
import { type Observable, firstValueFrom } from 'rxjs';
import { ApiService } from '@app/core/http/api.service';
import type { ReponseDepot } from '@app/domain/receipts/documents.records';
import { UploadService } from '@app/domain/receipts/upload.service';
import type { ChampFrais } from './saisie-frais.records';
import { url } from '@app/core/http/url';
import { PreloadSaisieFraisService } from './preload-saisie-frais.service';

/** A field of the company's own on the expense form, with its new value. */
export interface ChangementZu {
  zu: { numero: number };
  value: unknown;
}

/** The receipts of an expense when its form was opened and when it is left. */
export interface EditContext {
  isEdit: boolean;
  idNote: number;
  idFrais: number;
  inputJustificatifs: number[];
  outputJustificatifs: number[];
}

export interface SaveFrais {
  success: boolean;
  errorMessages?: string[] | null;
  debugMessages?: { champ: string; description: string }[] | null;
  cacheMissing?: boolean;
}

/**
 * The expense form. Its state is the back-end's: each change is sent alone and answered with the whole new state, T.
 */
@Injectable({ providedIn: 'root' })
export class ExpenseSaisieFraisService {
  private readonly api = inject(ApiService);
  private readonly preload = inject(PreloadSaisieFraisService);
  private readonly uploads = inject(UploadService);

  newFrais<T>(idNote: number): Observable<{ frais: T }> {
    return this.api.get(url`expense/saisie-frais/${idNote}`);
  }

  dupliquer<T>(idNote: number, idFrais: number): Observable<T> {
    return this.api.get(url`expense/saisie-frais/dupliquer/${idNote}/${idFrais}`);
  }

  /** The form for what was prepared last. */
  getSaisieFrais<T>(): Observable<T> {
    const { idNote, idFrais, idDocGed, idHacienda, idFraisCarte, idNature } = this.preload;
    return this.api.post('expense/saisie-frais', { idNote, idFrais, idDocGed, idHacienda, idFraisCarte, idNature });
  }

  onChangeValue<T>(field: ChampFrais, newValue: unknown): Observable<T> {
    return this.api.post('expense/saisie-frais/change', { field, newValue });
  }

  onChangeZu<T>(idNote: number, { zu, value }: ChangementZu): Observable<T> {
    return this.api.post('expense/saisie-frais/change-zu', { idNote, numero: zu.numero, value });
  }

  onRazZu<T>(idNote: number, numero: number): Observable<T> {
    return this.api.post('expense/saisie-frais/change-zu', { idNote, numero, value: null });
  }

  save(): Observable<SaveFrais> {
    const nothingElse = { fromValidateThenAddAction: false, invites: null, justificatifs: null };
    return this.api.post('expense/saisie-frais/save', nothingElse);
  }

  delete(idNote: number, idFrais: number): Observable<{ status: string }> {
    return this.api.get(url`expense-saisie-frais/delete/note/${idNote}/frais/${idFrais}`);
  }

  backEditFrais(context: EditContext): Observable<unknown> {
    return this.api.post('expense-saisie-frais/back-edit-frais', context);
  }

  PDFtoGED(file: Blob | string, token: string, origin = '', memo = '', offline = ''): Promise<ReponseDepot> {
    return firstValueFrom(this.uploads.pdf({ file, token, origin, memo, offline }));
  }

  ImgToGED(file: Blob | string, token: string, origin = '', memo = '', offline = ''): Promise<ReponseDepot> {
    return firstValueFrom(this.uploads.image({ file, token, origin, memo, offline }));
  }

  getSaisieFraisNew<T>(idNote: number): Observable<{ frais: T }> {
    return this.newFrais(idNote);
  }

  getSaisieFraisEdit<T>(idNote: number, idFrais: number): Observable<T> {
    return this.api.get(url`expense/saisie-frais/${idNote}/${idFrais}`);
  }

  getSaisieFraisFromGedJustif<T>(idNote: number, idDocGed: number, idNature: number): Observable<T> {
    return this.api.get(url`expense/saisie-frais/${idNote}/ged/${idDocGed}/nature/${idNature}`);
  }

  getSaisieFraisFromFraisCarte<T>(
    idNote: number,
    idDocGed: number,
    idNature: number,
    idFraisCarte: number,
  ): Observable<T> {
    return this.api.get(
      url`expense/saisie-frais/${idNote}/ged/${idDocGed}/nature/${idNature}/frais-carte/${idFraisCarte}`,
    );
  }
}
