/*
 * Turns each action on the expense form into one request, keeping no copy of the form and catching
 * no error. Most methods hand back a cold observable, while the two uploads are promises and start
 * on the call. The ids of the expense come from the caller, except in getSaisieFrais, which reads
 * them from the preload service and so needs that service filled beforehand.
 */
import { Injectable, inject } from '@angular/core';
import { type Observable, firstValueFrom } from 'rxjs';
import { ApiService } from '@app/core/http/api.service';
import type { ReponseDepot } from '@app/domain/receipts/documents.records';
import { UploadService } from '@app/domain/receipts/upload.service';
import { url } from '@app/core/http/url';
import type { ChampFrais, EditContext, SaisieFrais, SaveFrais } from './saisie-frais.records';
import { PreloadSaisieFraisService } from './preload-saisie-frais.service';

/** A field of the company's own on the expense form, with its new value. */
export interface ChangementZu {
  zu: { numero: number };
  value: unknown;
}

/**
 * The expense form. Its state is the back-end's: each change is sent alone and answered with the whole new state.
 */
@Injectable({ providedIn: 'root' })
export class ExpenseSaisieFraisService {
  private readonly api = inject(ApiService);
  private readonly preload = inject(PreloadSaisieFraisService);
  private readonly uploads = inject(UploadService);

  newFrais(idNote: number): Observable<{ frais: SaisieFrais }> {
    return this.api.get(url`expense/saisie-frais/${idNote}`);
  }

  dupliquer(idNote: number, idFrais: number): Observable<SaisieFrais> {
    return this.api.get(url`expense/saisie-frais/dupliquer/${idNote}/${idFrais}`);
  }

  /** The form for what was prepared last. */
  getSaisieFrais(): Observable<SaisieFrais> {
    // Copied into the body when the method is called, not when the result is subscribed to, so
    // preparing another expense in between does not alter a request already built.
    const { idNote, idFrais, idDocGed, idHacienda, idFraisCarte, idNature } = this.preload;
    return this.api.post('expense/saisie-frais', { idNote, idFrais, idDocGed, idHacienda, idFraisCarte, idNature });
  }

  /** Without a field it is the flat rate. */
  onChangeValue(field: ChampFrais | null, newValue: unknown): Observable<SaisieFrais> {
    return this.api.post('expense/saisie-frais/change', { field, newValue });
  }

  /**
   * Only the number of the field goes out, beside the new value; anything else that the caller's
   * record holds stays here.
   */
  onChangeZu(idNote: number, { zu, value }: ChangementZu): Observable<SaisieFrais> {
    return this.api.post('expense/saisie-frais/change-zu', { idNote, numero: zu.numero, value });
  }

  /**
   * Emptying a field is a change to null on the endpoint of onChangeZu, so the answer is the whole
   * form here as well.
   */
  onRazZu(idNote: number, numero: number): Observable<SaisieFrais> {
    return this.api.post('expense/saisie-frais/change-zu', { idNote, numero, value: null });
  }

  save(): Observable<SaveFrais> {
    // The values went out one by one with each change, which is why the body carries none of them.
    const nothingElse = { fromValidateThenAddAction: false, invites: null, justificatifs: null };
    return this.api.post('expense/saisie-frais/save', nothingElse);
  }

  delete(idNote: number, idFrais: number): Observable<{ status: string }> {
    return this.api.get(url`expense-saisie-frais/delete/note/${idNote}/frais/${idFrais}`);
  }

  backEditFrais(context: EditContext): Observable<unknown> {
    return this.api.post('expense-saisie-frais/back-edit-frais', context);
  }

  /**
   * firstValueFrom subscribes at once and rejects if the upload ends without an answer. Texts that
   * the caller leaves out are sent as empty strings.
   */
  PDFtoGED(file: Blob | string, token: string, origin = '', memo = '', offline = ''): Promise<ReponseDepot> {
    return firstValueFrom(this.uploads.pdf({ file, token, origin, memo, offline }));
  }

  ImgToGED(file: Blob | string, token: string, origin = '', memo = '', offline = ''): Promise<ReponseDepot> {
    return firstValueFrom(this.uploads.image({ file, token, origin, memo, offline }));
  }

  /**
   * Answers the form wrapped in a frais member, as newFrais does, whereas getSaisieFraisEdit
   * answers the form itself.
   */
  getSaisieFraisNew(idNote: number): Observable<{ frais: SaisieFrais }> {
    return this.newFrais(idNote);
  }

  getSaisieFraisEdit(idNote: number, idFrais: number): Observable<SaisieFrais> {
    return this.api.get(url`expense/saisie-frais/${idNote}/${idFrais}`);
  }

  getSaisieFraisFromGedJustif(idNote: number, idDocGed: number, idNature: number): Observable<SaisieFrais> {
    return this.api.get(url`expense/saisie-frais/${idNote}/ged/${idDocGed}/nature/${idNature}`);
  }

  /**
   * All four ids are plain numbers, so the compiler does not notice two that are swapped; their
   * order is that of the path.
   */
  getSaisieFraisFromFraisCarte(
    idNote: number,
    idDocGed: number,
    idNature: number,
    idFraisCarte: number,
  ): Observable<SaisieFrais> {
    return this.api.get(
      url`expense/saisie-frais/${idNote}/ged/${idDocGed}/nature/${idNature}/frais-carte/${idFraisCarte}`,
    );
  }
}
