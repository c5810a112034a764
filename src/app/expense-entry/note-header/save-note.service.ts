import { Location } from '@angular/common';
import { Injectable, inject } from '@angular/core';
import { NavController } from '@ionic/angular/nav-controller';
import { firstValueFrom } from 'rxjs';
import { BackService } from '@app/core/navigation/back.service';
import { accepted } from '@app/core/http/refusal';
import { ActionService } from '@app/core/overlays/action.service';
import { PreloadSaisieFraisService } from '@app/domain/expense-form/preload-saisie-frais.service';
import { OrigineSaisieFrais } from '@app/domain/expense-form/saisie-frais.records';
import { ExpenseSaisieNotesService } from '@app/domain/notes/expense-saisie-notes.service';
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

@Injectable({ providedIn: 'root' })
export class SaveNoteService {
  private readonly backs = inject(BackService);
  private readonly actions = inject(ActionService);
  private readonly location = inject(Location);
  private readonly nav = inject(NavController);
  private readonly notes = inject(ExpenseSaisieNotesService);
  private readonly preload = inject(PreloadSaisieFraisService);

  /**
   * Resolves with the note once it is saved, or with nothing when it was refused, which the user is told. Calls back
   * before he can tap again.
   */
  save(form: FormData, onSaved: () => void): Promise<number | undefined> {
    return this.actions.run(async () => {
      const answer = await firstValueFrom(this.notes.save(form));
      accepted(answer);
      onSaved();
      return answer.id;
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
