import { Injectable, inject } from '@angular/core';
import { type Observable, catchError, of } from 'rxjs';
import { ApiService } from '@app/core/http/api.service';
import { type ApiResponse, type PagedResult, emptyPage } from '@app/core/http/envelopes';
import { url } from '@app/core/http/url';
import { whole } from '@app/core/http/whole';
import type { SaisieFrais } from '@app/domain/expense-form/saisie-frais.records';
import type { InsertionFraisRefuse } from './frais-refuse.records';
import type { NoteResume, Pastilles } from './notes.records';
import type { SaisieNote } from './saisie-note.records';

export enum TypeListeNotes {
  EnSaisie = 1,
  Controlees = 2,
  AuControle = 3,
}

/** Why a card expense could not be put into a note. */
export interface RefusFraisCarte {
  typeErreur: number;
  errorMessages?: string[] | null;
}

/** The notes, and the form of a note's header: its state is the back-end's, and each change answers it anew. */
@Injectable({ providedIn: 'root' })
export class ExpenseSaisieNotesService {
  private readonly api = inject(ApiService);

  /** An empty page when the call fails. */
  notes(type: TypeListeNotes, numPage: number, nombreLignes = 20): Observable<PagedResult<NoteResume>> {
    return this.api.post('expense-common-notes/notes', { type, numPage, nombreLignes }).pipe(
      whole<PagedResult<NoteResume>>({ data: [{ aff: '-' }] }),
      catchError((error: unknown) => {
        console.error('notes', error);
        return of(emptyPage<NoteResume>());
      }),
    );
  }

  delete(idNote: number): Observable<{ status: string }> {
    return this.api.get(url`expense-saisie-notes/delete/${idNote}`);
  }

  note(idNote: number): Observable<SaisieNote> {
    return this.api.get(url`expense-saisie-notes/${idNote || 'new'}`);
  }

  setTypeNote(id: number): Observable<SaisieNote> {
    return this.api.get(url`expense-saisie-notes/change-type-note/${id}`);
  }

  /** 0 takes the trip away. */
  setVoyage(id: number): Observable<SaisieNote> {
    return this.api.get(url`expense-saisie-notes/change-voyage/${id}`);
  }

  setDate(value: string): Observable<SaisieNote> {
    return this.api.post('expense-saisie-notes/change-date', { value });
  }

  save(note: FormData): Observable<{ success: boolean; id: number; errorMessages?: string[] | null }> {
    return this.api.post('expense-saisie-notes/save', note);
  }

  insertFraisRefuse(idNote: number, idsFraisRefuse: number[]): Observable<InsertionFraisRefuse[]> {
    return this.api.post(url`expense-saisie-notes/${idNote}/insert-frais-refuse`, idsFraisRefuse).pipe(whole([]));
  }

  /** The expense form filled from the rejected expense. */
  insertFraisRefuseById(idNote: number, idFraisRefuse: number): Observable<SaisieFrais> {
    return this.api.get(url`expense-saisie-frais/${idNote}/frais-refuse/${idFraisRefuse}`);
  }

  /** Puts a private purchase on a company's card into the note as it stands. */
  insertFraisCarte(idNote: number, idFraisCarte: number): Observable<ApiResponse<unknown, RefusFraisCarte>> {
    return this.api.post(url`expense-saisie-notes/${idNote}/insertfraiscarte`, { idFraisCarte });
  }

  /** The counts on the tabs of the lists of notes. */
  pastilles(): Observable<ApiResponse<Pastilles>> {
    return this.api.get('expense-saisie-notes/pastilles');
  }
}
