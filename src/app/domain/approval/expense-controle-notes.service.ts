/*
 * Fetches the notes that wait for an approver, their expenses and the approver's rights, and sends
 * the decisions on whole notes. Filter and sort become a request body in one place, the function
 * asked, and isWaiting shares it by going through notes. Notes and expenses are piped through
 * whole with a model record, while the answers to checks and decisions are handed on as they are
 * for the caller to interpret.
 */
import { Injectable, inject } from '@angular/core';
import { type Observable, map } from 'rxjs';
import { ApiService } from '@app/core/http/api.service';
import type { PagedResult } from '@app/core/http/envelopes';
import { url } from '@app/core/http/url';
import { whole } from '@app/core/http/whole';
import type { SortState } from '@app/core/sort-state';
import { type Frais, type FraisControle, FRAIS } from '@app/domain/notes/frais.records';
import { NOTE, type Note } from '@app/domain/notes/notes.records';
import {
  ALERTES_FILTREES,
  type DroitsSignataire,
  type EtatNoteControle,
  type FiltreNotesControle,
  NO_FILTER,
  NOTE_A_CONTROLER,
  type NoteAControler,
  type ReponseControle,
} from './control.records';
import { PAGE_SIZE, tris } from './returning-list';

/** The notes that wait for the approver. */
@Injectable({ providedIn: 'root' })
export class ExpenseControleNotesService {
  private readonly api = inject(ApiService);

  /**
   * Goes into each request of notes as nombreLignes, so a caller that counts pages has to use the
   * same number.
   */
  readonly pageSize = PAGE_SIZE;

  notes(page: number, sort: SortState | null, filtres: FiltreNotesControle): Observable<PagedResult<NoteAControler>> {
    const request = { numPage: page, nombreLignes: this.pageSize, ...asked(sort, filtres) };
    return this.api.post('expense-controle-notes', request).pipe(whole({ data: [NOTE_A_CONTROLER] }));
  }

  /** Whether the approver still has to decide on the note, which stays under control until the last one has. */
  isWaiting(idNote: number, numeroNote: number): Observable<boolean> {
    // Only page 1 is asked for, which relies on the notes with this number fitting on it. The
    // number merely narrows the search and idNote decides, so another note with the same number
    // does not count, and an empty page gives false.
    return this.notes(1, null, { ...NO_FILTER, numeroNote }).pipe(
      map(({ data }) => data.some((note) => note.idNote === idNote)),
    );
  }

  note(idNote: number): Observable<Note> {
    return this.api.get(url`expense-controle-notes/${idNote}`).pipe(whole(NOTE));
  }

  frais(idNote: number): Observable<Frais[]> {
    return this.api.get(url`expense-controle-notes/frais/${idNote}`).pipe(whole([FRAIS]));
  }

  /** Those of a note that was decided, with the rejected ones. */
  fraisFilter(idNote: number): Observable<FraisControle[]> {
    // Both lists are empty, so the request itself neither narrows nor orders the expenses.
    const all = { filtres: [], nbLiensPagesParTab: 15, tris: [] };
    return this.api.post(url`expense-controle-frais/${idNote}/frais/filter`, all).pipe(whole([FRAIS]));
  }

  valider(idNote: number): Observable<ReponseControle> {
    return this.api.post('expense-controle-notes/valider-note', idNote);
  }

  verifierEtatNote(idNote: number): Observable<ReponseControle<EtatNoteControle>> {
    return this.api.get(url`expense-controle-notes/verifier-etat-note/${idNote}`);
  }

  refuser(idNote: number, motif: string): Observable<ReponseControle> {
    // The reason is the whole body, a bare string, whereas the rejection of a single expense wraps
    // it in an object as messageRetour.
    return this.api.post(url`expense-controle-notes/refuser-note/${idNote}`, motif);
  }

  /** What the approver may do. */
  signataire(): Observable<DroitsSignataire> {
    return this.api.get('expense-controle-notes/signataire');
  }

  /** Has the back-end prepare the expenses for a review one after the other. */
  getListeFraisConsultationControle(idNote: number, numPage: number): Observable<unknown> {
    // With one line to a page, a page is a single expense, and numPage picks which one is
    // prepared.
    return this.api.post(url`expense-common-frais/consultation-liste-frais-controle/${idNote}`, {
      numPage,
      nombreLignes: 1,
    });
  }
}

/** No choice travels as a list of null. */
function asked(sort: SortState | null, filtres: FiltreNotesControle) {
  // Single choices become lists of one id, or [null] without a choice, but societes gives an empty
  // list when none is selected: 1 and 3 selected out of 1, 2, 3 travel as [1, 3]. avecAlertes is
  // worked out from the alert flags, so doublonFrais alone makes it true; activeFilter is not
  // consulted.
  const { societes, typeNote, personne, dossier, service } = filtres;
  return {
    tris: tris(sort),
    typeNote: [typeNote?.id ?? null],
    societe: societes.filter(({ selected }) => selected).map(({ id }) => id),
    numeroNote: filtres.numeroNote,
    personne: [personne?.id ?? null],
    dossier: [dossier?.id ?? null],
    service: [service?.id ?? null],
    avecAlertes: ALERTES_FILTREES.some((alerte) => filtres[alerte]),
    sansAlertes: filtres.sansAlertes,
    doublonJustif: filtres.doublonJustif,
    doublonFrais: filtres.doublonFrais,
    incoherenceFraisJustif: filtres.incoherenceFraisJustif,
    limiteEnCumul: filtres.limiteEnCumul,
    limiteUnitaire: filtres.limiteUnitaire,
    sansJustificatif: filtres.sansJustificatif,
  };
}
