import { Injectable, inject } from '@angular/core';
import { NavController } from '@ionic/angular/nav-controller';
import { firstValueFrom } from 'rxjs';
import type { Justificatif } from '@app/domain/receipts/documents.records';
import { OrigineSaisieFrais } from '@app/domain/expense-form/saisie-frais.records';
import { DialogService } from '@app/core/overlays/dialog.service';
import { ModalService } from '@app/core/overlays/modal.service';
import { TranslateService } from '@app/core/texts/translate.service';
import { pickNote } from '@app/domain/picking/picking.modals';
import type { NoteResume } from './notes.records';
import { ExpenseSaisieNotesService, TypeListeNotes } from './expense-saisie-notes.service';
import { PreloadSaisieFraisService } from '@app/domain/expense-form/preload-saisie-frais.service';

/** Makes an expense of a receipt, in the note in entry, in one that the user picks, or in a new one. */
@Injectable({ providedIn: 'root' })
export class JustifToNoteService {
  private readonly dialogs = inject(DialogService);
  private readonly modals = inject(ModalService);
  private readonly nav = inject(NavController);
  private readonly notes = inject(ExpenseSaisieNotesService);
  private readonly preload = inject(PreloadSaisieFraisService);
  private readonly translate = inject(TranslateService);

  /** False when there is no note and the user wants none. */
  async addToNote(justif: Justificatif): Promise<boolean> {
    const { data: notes } = await this.dialogs.during(() =>
      firstValueFrom(this.notes.notes(TypeListeNotes.EnSaisie, 1, 1000)),
    );
    const [only, ...others] = notes;
    if (!only) return this.alertNoNoteEnSaisie(justif);
    if (others.length) await this.pickNote(notes, justif);
    else await this.open(justif, only.idNote);
    return true;
  }

  private async alertNoNoteEnSaisie(justif: Justificatif): Promise<boolean> {
    const wanted = await this.dialogs.confirm(
      {
        header: this.translate.translate('noNotActive'),
        message: this.translate.translate('noNotConfirmCreation'),
      },
      'oui',
      'non',
    );
    if (wanted) await this.openNewNote(justif);
    return wanted;
  }

  private async pickNote(notes: NoteResume[], justif: Justificatif): Promise<void> {
    const { data } = await this.modals.open(pickNote, { notes });
    if (data?.note) await this.open(justif, data.note.idNote);
    else if (data?.note === 0) await this.openNewNote(justif);
  }

  private open(justif: Justificatif, idNote: number): Promise<void> {
    const { gedDocId, idHacienda = 0 } = justif;
    return this.preload.preloadFromGedJustif(gedDocId, idHacienda, justif, idNote, OrigineSaisieFrais.GedJustif);
  }

  /** The new note takes the receipt over once it is saved. */
  private async openNewNote(justif: Justificatif): Promise<void> {
    const { gedDocId, idHacienda = 0 } = justif;
    await this.nav.navigateForward(`/expense-saisie/saisie-note/0/ged/${gedDocId}/hacienda/${idHacienda}`, {
      state: { justificatif: justif },
    });
  }
}
