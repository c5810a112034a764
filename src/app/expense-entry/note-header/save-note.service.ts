import { Location } from '@angular/common';
import { Injectable, inject } from '@angular/core';
import { NavController } from '@ionic/angular/nav-controller';
import { type Observable, map, switchMap } from 'rxjs';
import { EnteredRecord } from '@app/core/http/entered-record';
import { accepted } from '@app/core/http/refusal';
import { BackService } from '@app/core/navigation/back.service';
import { ActionService } from '@app/core/overlays/action.service';
import { PreloadSaisieFraisService } from '@app/domain/expense-form/preload-saisie-frais.service';
import { OrigineSaisieFrais } from '@app/domain/expense-form/saisie-frais.records';
import { ExpenseSaisieNotesService, TypeListeNotes } from '@app/domain/notes/expense-saisie-notes.service';
import type { Justificatif } from '@app/domain/receipts/documents.records';

/** Where the header was opened from, and the expense for which a note is created, if any. */
export interface NoteOrigin {
  isControl: boolean;
  idFraisRefus: number;
  idDocGed: number;
  idHacienda: number;
  idCarte: number;
  justificatif: Justificatif | null;
}

const pathOf = (idNote: number, isControl: boolean) =>
  `/${isControl ? 'expense-controle' : 'expense-saisie'}/note/${idNote}`;

/** Saves the header that a page shows. Provide it there. */
@Injectable()
export class SaveNoteService {
  private readonly backs = inject(BackService);
  private readonly actions = inject(ActionService);
  private readonly location = inject(Location);
  private readonly nav = inject(NavController);
  private readonly notes = inject(ExpenseSaisieNotesService);
  private readonly preload = inject(PreloadSaisieFraisService);

  private readonly note = new EnteredRecord();

  /** For the header of that note, or with 0 of a new one. */
  begin(idNote: number): void {
    this.note.open(idNote, this.inEntry());
  }

  /**
   * Resolves with the note once it is saved, or with nothing when it was refused, which the user is told. Calls back
   * before he can tap again.
   */
  save(form: FormData, onSaved: () => void): Promise<number | undefined> {
    const save = this.notes.save(form).pipe(
      map((answer) => {
        accepted(answer);
        return answer.id;
      }),
    );
    // What was saved has to be opened again before it can be saved once more.
    const again = (idNote: number) => this.notes.note(idNote).pipe(switchMap(() => save));
    return this.actions.run(async () => {
      const idNote = await this.note.save(() => save, again);
      onSaved();
      return idNote;
    }, 'erreurLorsDeLaSauvegarde');
  }

  /** Goes on with the expense that the note is for. Without one, or when the user turns back, the note opens. */
  async goOn(idNote: number, origin: NoteOrigin): Promise<void> {
    const { idCarte, idDocGed, idFraisRefus, idHacienda, isControl } = origin;
    if (idCarte || idDocGed || idFraisRefus || idHacienda) {
      // Whoever turns back from the expense finds the note, not the header that he has saved.
      this.location.replaceState(pathOf(idNote, isControl), '', this.location.getState());
      if (await this.takeExpense(idNote, origin)) return;
    }
    await this.openNote(idNote, isControl);
  }

  async openNote(idNote: number, isControl: boolean): Promise<void> {
    this.backs.leaveOut();
    await this.nav.navigateRoot(pathOf(idNote, isControl));
  }

  private inEntry(): Observable<{ id: number }[]> {
    return this.notes.notes(TypeListeNotes.EnSaisie, 1, 1000).pipe(
      map(({ data, pagination }) => {
        if (!pagination) throw new Error('the notes in entry could not be had');
        return data.map(({ idNote }) => ({ id: idNote }));
      }),
    );
  }

  private async takeExpense(idNote: number, origin: NoteOrigin): Promise<boolean> {
    const { idFraisRefus, idDocGed, idHacienda, idCarte, justificatif } = origin;
    if (idFraisRefus) return this.preload.preloadFraisRefuse(idFraisRefus, idNote);
    if (idDocGed || idHacienda) {
      const from = OrigineSaisieFrais.GedJustif;
      return this.preload.preloadFromGedJustif(idDocGed, idHacienda, justificatif, idNote, from);
    }
    return !!idCarte && !origin.isControl && this.preload.preloadFromFraisCarte(null, idNote, idCarte);
  }
}
