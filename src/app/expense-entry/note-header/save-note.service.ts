import { Location } from '@angular/common';
import { Injectable, inject } from '@angular/core';
import { NavController } from '@ionic/angular/nav-controller';
import { type Observable, firstValueFrom, map } from 'rxjs';
import { Once, Unanswered } from '@app/core/http/or-stored';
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

/** The back-end holds one header at a time, whatever note it becomes. */
const FORM = 0;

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

  private idNote = 0;
  private saving = new Once<number>();
  /** The notes in entry when this one was begun: one more is the one that was saved. */
  private before?: Promise<number[] | undefined>;

  /** For the header of that note, or with 0 of a new one. */
  begin(idNote: number): void {
    this.idNote = idNote;
    this.saving = new Once();
    this.before = idNote ? undefined : this.inEntry();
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
    return this.actions.run(async () => {
      await this.before;
      // What the last try may have made lacks what he entered since.
      if (this.saving.isDoubtful(FORM)) this.idNote ||= (await this.created()) ?? 0;
      const idNote = await this.saving.make(FORM, save, () => this.stored(save));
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

  private async stored(save: Observable<number>): Promise<number | undefined> {
    if (!this.idNote) return this.created();
    // To save the same once more changes nothing; but what was saved has to be opened again before.
    await firstValueFrom(this.notes.note(this.idNote));
    return firstValueFrom(save);
  }

  private async created(): Promise<number | undefined> {
    const [before, after] = [await this.before, await this.inEntry()];
    if (!before || !after) throw new Unanswered();
    return after.find((idNote) => !before.includes(idNote));
  }

  /** Nothing when they could not be had. */
  private async inEntry(): Promise<number[] | undefined> {
    const { data, pagination } = await firstValueFrom(this.notes.notes(TypeListeNotes.EnSaisie, 1, 1000));
    return pagination ? data.map(({ idNote }) => idNote) : undefined;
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
