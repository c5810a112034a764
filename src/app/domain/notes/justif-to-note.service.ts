import { Injectable, inject } from '@angular/core';
import { NavController } from '@ionic/angular/nav-controller';
import { PreloadSaisieFraisService } from '@app/domain/expense-form/preload-saisie-frais.service';
import { OrigineSaisieFrais } from '@app/domain/expense-form/saisie-frais.records';
import type { Justificatif } from '@app/domain/receipts/documents.records';
import { NoteChoiceService } from './note-choice.service';

/** Makes an expense of a receipt, in the note in entry, in one that the user picks, or in a new one. */
@Injectable({ providedIn: 'root' })
export class JustifToNoteService {
  private readonly choice = inject(NoteChoiceService);
  private readonly nav = inject(NavController);
  private readonly preload = inject(PreloadSaisieFraisService);

  /** False when there is no note and the user wants none. */
  async addToNote(justif: Justificatif): Promise<boolean> {
    const note = await this.choice.choose({ takesOnly: true });
    const { gedDocId, idHacienda = 0 } = justif;
    if (note === 'nouvelle') {
      // The new note takes the receipt over once it is saved.
      await this.nav.navigateForward(`/expense-saisie/saisie-note/0/ged/${gedDocId}/hacienda/${idHacienda}`, {
        state: { justificatif: justif },
      });
    } else if (note && note !== 'aucune') {
      const origin = OrigineSaisieFrais.GedJustif;
      await this.preload.preloadFromGedJustif(gedDocId, idHacienda, justif, note.idNote, origin);
    }
    return note !== 'aucune';
  }
}
