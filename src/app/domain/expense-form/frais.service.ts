/*
 * Reads the natures that an expense may take, loads a single expense for its control and sends one
 * back to its owner. The nature lists pass through whole with an empty value, which has to keep
 * the shape of the declared answer: a bare array, or an object with its list inside.
 */
import { Injectable, inject } from '@angular/core';
import { type Observable, firstValueFrom } from 'rxjs';
import { ApiService } from '@app/core/http/api.service';
import type { NaturesOcrChoix } from '@app/domain/receipts/documents.records';
import type { PagedResult } from '@app/core/http/envelopes';
import { url } from '@app/core/http/url';
import { whole } from '@app/core/http/whole';
import type { ConsultationFrais } from '@app/domain/notes/consultation-frais.records';
import type { GroupeNatureOcr, Nature } from '@app/domain/reference/reference.records';

@Injectable({ providedIn: 'root' })
export class FraisService {
  private readonly api = inject(ApiService);

  /** The natures that fit the group in which the reading of a receipt put it. */
  getNaturesOcrByCode(idNote: number, group: string): Observable<NaturesOcrChoix> {
    return this.api.get(url`expense-common/natures-ocr/${idNote}/${group}`).pipe(whole({ natures: [] }));
  }

  /**
   * A promise, unlike its neighbours: the request leaves on the call, without a subscriber.
   */
  getControleFrais({ idNote, idFrais }: { idNote: number; idFrais: number }): Promise<ConsultationFrais> {
    return firstValueFrom(this.api.get<ConsultationFrais>(url`expense/controle/note/${idNote}/frais/${idFrais}`));
  }

  /**
   * Asks once, for page 1 with 80 rows and no search term; further pages are not requested here.
   */
  getNatures(idNote: number): Observable<PagedResult<Nature>> {
    return this.api
      .post(url`expense/frais/natures/${idNote}`, { term: '', numPage: 1, nombreLignes: 80 })
      .pipe(whole({ data: [] }));
  }

  getNaturesOcr(idNote: number, group: string): Observable<Nature[]> {
    return this.api.get(url`expense/frais/natures/${idNote}/ocr/${group}`).pipe(whole([]));
  }

  /** The approver sends one expense back to its owner. */
  controleurRefuseFrais(idNote: number, idFrais: number, messageRetour: string): Observable<unknown> {
    // The endpoint takes a list of expenses, hence the array around the single id.
    return this.api.post(url`expense/note/${idNote}/frais/retour`, { idFrais: [idFrais], messageRetour });
  }

  naturesOCR(): Observable<GroupeNatureOcr[]> {
    return this.api.get('expense/frais/natures-ocr').pipe(whole([]));
  }
}
