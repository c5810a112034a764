import { Injectable, inject } from '@angular/core';
import { type Observable, map } from 'rxjs';
import { ApiService } from '@app/core/http/api.service';
import { ContextService } from '@app/core/context/context.service';
import type { ApiResult } from '@app/core/http/envelopes';
import { url } from '@app/core/http/url';
import { whole } from '@app/core/http/whole';
import type { SortState } from '@app/core/sort-state';
import type { ConsultationFrais } from './consultation-frais.records';
import { type Frais, FRAIS } from './frais.records';
import { NOTE, type Note } from './notes.records';
import { sortFrais } from './sort-frais';

/** A note and its expenses. */
@Injectable({ providedIn: 'root' })
export class ExpenseSaisieDetailsNoteService {
  private readonly api = inject(ApiService);
  private readonly context = inject(ContextService);

  note(idNote: number): Observable<Note> {
    return this.api.get(url`expense-saisie-details-note/${idNote}`).pipe(whole(NOTE));
  }

  frais(idNote: number): Observable<Frais[]> {
    return this.api.get(url`expense-saisie-details-note/${idNote}/frais`).pipe(whole([FRAIS]));
  }

  noteEtFrais(idNote: number): Observable<{ note: Note; frais: Frais[] }> {
    return this.api
      .get(url`expense-saisie-details-note/noteEtFrais/${idNote}`)
      .pipe(whole({ note: NOTE, frais: [FRAIS] }));
  }

  fraisDetails(idNote: number, idFrais: number): Observable<ConsultationFrais> {
    return this.api.get(url`expense-saisie-details-note/details-frais/${idNote}/${idFrais}`);
  }

  /** Whether the note has mileage allowances. */
  hasIdemKm(idNote: number): Observable<boolean> {
    return this.api
      .get<ApiResult<boolean>>(url`expense-saisie-details-note/${idNote}/hasIndemKm`)
      .pipe(map(({ success, data }) => success === true && !!data));
  }

  sort<T extends Frais>(frais: readonly T[], sort: SortState): T[] {
    return sortFrais(frais, sort, this.context.getUser()?.trisSettings.natureTris);
  }
}
