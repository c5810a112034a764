import { Injectable, inject } from '@angular/core';
import { type Observable, map } from 'rxjs';
import { ApiService } from '@app/core/http/api.service';
import { ContextService } from '@app/core/context/context.service';
import type { ApiResult } from '@app/core/http/envelopes';
import { url } from '@app/core/http/url';
import { type FraisTriable, type SortState, sortFrais } from './sort-frais';

/** A note and its expenses. */
@Injectable({ providedIn: 'root' })
export class ExpenseSaisieDetailsNoteService {
  private readonly api = inject(ApiService);
  private readonly context = inject(ContextService);

  note<T>(idNote: number): Observable<T> {
    return this.api.get(url`expense-saisie-details-note/${idNote}`);
  }

  frais<T>(idNote: number): Observable<T[]> {
    return this.api.get(url`expense-saisie-details-note/${idNote}/frais`);
  }

  noteEtFrais<N, F>(idNote: number): Observable<{ note: N; frais: F[] }> {
    return this.api.get(url`expense-saisie-details-note/noteEtFrais/${idNote}`);
  }

  fraisDetails<T>(idNote: number, idFrais: number): Observable<T> {
    return this.api.get(url`expense-saisie-details-note/details-frais/${idNote}/${idFrais}`);
  }

  /** Whether the note has mileage allowances. */
  hasIdemKm(idNote: number): Observable<boolean> {
    return this.api
      .get<ApiResult<boolean>>(url`expense-saisie-details-note/${idNote}/hasIndemKm`)
      .pipe(map(({ success, data }) => success === true && !!data));
  }

  sort<T extends FraisTriable>(frais: T[], sort: SortState): T[] {
    return sortFrais(frais, sort, this.context.getUser()?.trisSettings.natureTris);
  }
}
