/*
 * Turns the reads and decisions about advances into back-end requests and hands each out as an
 * Observable. A single advance can be read by two paths, and the caller chooses the one that fits
 * the view.
 */
import { Injectable, inject } from '@angular/core';
import type { Observable } from 'rxjs';
import { ApiService } from '@app/core/http/api.service';
import { url } from '@app/core/http/url';
import { whole } from '@app/core/http/whole';
import type { Avance, EtapeAvance } from '@app/domain/advances/advances.records';

/** The advances that the user approves, and the details of any. */
@Injectable({ providedIn: 'root' })
export class ExpenseControleAvancesService {
  private readonly api = inject(ApiService);

  /** All that wait for the user. */
  getAvances(): Observable<Avance[]> {
    return this.api.get('expense-controle-avances/avances').pipe(whole([]));
  }

  getAvanceById(id: number): Observable<Avance> {
    return this.api.get(url`common/avance/details-avance/${id}`);
  }

  getControlledAvanceById(id: number): Observable<Avance> {
    return this.api.get(url`expense-controle-avances/${id}`);
  }

  /**
   * The flag is a segment of the path and not a query parameter.
   */
  getWorkflowAvanceById(id: number, isHistorique: boolean): Observable<EtapeAvance[]> {
    return this.api.get(url`common/avance/${id}/workflow/etapes/${isHistorique}`).pipe(whole([]));
  }

  validationAvance(id: number): Observable<unknown> {
    return this.api.post('expense/controle/avance/validation/signataire', id);
  }

  /**
   * The id goes into the path and the reason is the body, whereas an approval sends the id itself
   * as the body.
   */
  refusAvance(id: number, motif: string): Observable<unknown> {
    return this.api.post(url`expense/controle/avance/refus/${id}`, motif);
  }
}
