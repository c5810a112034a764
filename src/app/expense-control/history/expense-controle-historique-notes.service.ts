/*
 * Fetches pages of decided notes from two endpoints that take the same request. Both public
 * methods go through ask, which reduces the chosen filters to ids, posts them with the page number
 * and the sort, and pipes the answer through whole. The approver's own list sends the same fields
 * with nothing chosen in them.
 */
import { Injectable, inject } from '@angular/core';
import type { Observable } from 'rxjs';
import { ApiService } from '@app/core/http/api.service';
import type { PagedResult } from '@app/core/http/envelopes';
import { whole } from '@app/core/http/whole';
import type { SortState } from '@app/core/sort-state';
import {
  type FiltreHistoriqueNotes,
  NOTE_A_CONTROLER,
  type NoteAControler,
} from '@app/domain/approval/control.records';
import { PAGE_SIZE, tris } from '@app/domain/approval/returning-list';

/**
 * One shared object serves as the starting search, the reset value and the empty filter, so a
 * change has to be made on a copy.
 */
export const NO_SEARCH: FiltreHistoriqueNotes = {
  societes: null,
  etablissements: null,
  services: null,
  personnes: null,
  typesNote: null,
  numeroPieces: null,
  dossiers: null,
};

/** The notes that were decided: by the approver himself, or by the groups of signatories that he belongs to. */
@Injectable({ providedIn: 'root' })
export class ExpenseControleHistoriqueNotesService {
  private readonly api = inject(ApiService);

  readonly pageSize = PAGE_SIZE;

  getDernieresNotesControlees(page: number, sort: SortState | null): Observable<PagedResult<NoteAControler>> {
    return this.ask('controleesBy', page, sort, NO_SEARCH, []);
  }

  getNoteControleesParGroupeSign(
    page: number,
    sort: SortState | null,
    filtres: FiltreHistoriqueNotes,
  ): Observable<PagedResult<NoteAControler>> {
    // Without a company this sends [null], whereas getDernieresNotesControlees sends an empty
    // array.
    return this.ask('controleesByGrpSign', page, sort, filtres, [filtres.societes?.id ?? null]);
  }

  /** The site is chosen and shown, but no search of the back-end takes it. */
  private ask(
    path: string,
    page: number,
    sort: SortState | null,
    { dossiers, numeroPieces, personnes, services, typesNote }: FiltreHistoriqueNotes,
    societe: (number | null)[],
  ): Observable<PagedResult<NoteAControler>> {
    // Picked records become arrays of one id, and an array holding null where nothing was picked.
    // With service 12 and no person, service is [12] and personne is [null]. The note number alone
    // goes as it was entered.
    const request = {
      numPage: page,
      nombreLignes: this.pageSize,
      tris: tris(sort),
      typeNote: [typesNote?.id ?? null],
      societe,
      numeroNote: numeroPieces,
      personne: [personnes?.id ?? null],
      dossier: [dossiers?.id ?? null],
      service: [services?.id ?? null],
    };
    return this.api.post(`expense-controle-notes/${path}`, request).pipe(whole({ data: [NOTE_A_CONTROLER] }));
  }
}
