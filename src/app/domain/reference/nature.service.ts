/*
 * Asks the back-end which natures a note may use, and opens the picker for them. The requests
 * carry the note in their path and the date in their body, except isIndemKM(), which sends no
 * date. The results are not kept, so each subscription asks anew.
 */
import { Injectable, inject } from '@angular/core';
import type { Observable } from 'rxjs';
import { ApiService } from '@app/core/http/api.service';
import { url } from '@app/core/http/url';
import { whole } from '@app/core/http/whole';
import { ModalService, type ModalResult } from '@app/core/overlays/modal.service';
import { pickNature } from './reference.modals';
import type { GroupeNatureOcr, Nature } from './reference.records';

/** The natures that a note allows at a date. */
@Injectable({ providedIn: 'root' })
export class NatureService {
  private readonly api = inject(ApiService);
  private readonly modals = inject(ModalService);

  filter(
    dateCloture: string,
    filterByOCRCode: string | null,
    term: string,
    idNote: number,
  ): Observable<{ natures: Nature[] }> {
    // The same path as filterNature() of FilterDataService, but with the closing date, and with
    // the term untrimmed.
    return this.api
      .post(url`expense/nature/filter/${idNote}`, { dateCloture, filterByOCRCode, term })
      .pipe(whole({ natures: [] }));
  }

  isIndemKM(idNote: number): Observable<boolean> {
    return this.api.get(url`expense/frais/natures/isIndemKM/${idNote}`);
  }

  listNatureFiltreeIndemKM(
    dateCloture: string,
    filterByOCRCode: string | null,
    term: string,
    idNote: number,
  ): Observable<{ natures: Nature[] }> {
    // Takes the same body and gives the same shape as filter(), so a caller can switch between the
    // two after isIndemKM().
    return this.api
      .post(url`expense/frais/natures/indem-km/${idNote}`, { dateCloture, filterByOCRCode, term })
      .pipe(whole({ natures: [] }));
  }

  /** The back-end reads the date under the name of a search text. */
  listNatureByGroupOCR(date: string, idNote: number): Observable<{ data: GroupeNatureOcr[] }> {
    return this.api
      .post(url`expense/nature/list-ocr-group/${idNote}`, { term: date })
      .pipe(whole({ data: [{ natures: [] }] }));
  }

  /**
   * The default date is worked out at each call, as the present moment in UTC. Near midnight its
   * day can therefore differ from the user's local one.
   */
  pick(idNote = 0, date = new Date().toISOString()): Promise<ModalResult<Nature>> {
    return this.modals.open(pickNature, { idNote, date });
  }
}
