/*
 * Reads the advances that a note can pay back, posts the deductions made from them and asks for
 * running ones to be cancelled, keeping nothing between calls.
 */
import { Injectable, inject } from '@angular/core';
import type { Observable } from 'rxjs';
import { ApiService } from '@app/core/http/api.service';
import { url } from '@app/core/http/url';
import { whole } from '@app/core/http/whole';
import type { ImputationAvance, ImputationAvancesContext } from './imputation.records';

/** Advances that a note pays back. */
@Injectable({ providedIn: 'root' })
export class ExpenseSaisieNoteAvanceService {
  private readonly api = inject(ApiService);

  imputationAvancesContext(idNote: number): Observable<ImputationAvancesContext> {
    // Only the list has a default here; the amounts and the currency code are given none.
    return this.api.get(url`expense-saisie-note-avance/${idNote}`).pipe(whole({ avances: [] }));
  }

  /**
   * The body is the bare array, so the note is named by the address alone.
   */
  imputationAvances(idNote: number, avances: ImputationAvance[]): Observable<unknown> {
    return this.api.post(url`expense-saisie-workflow/imputation-avances/${idNote}`, avances);
  }

  annulerAvancesGlobalesEnCours(idNote: number): Observable<unknown> {
    return this.api.get(url`expense-saisie-note-avance/annuler-avances-globales-en-cours/${idNote}`);
  }
}
