/*
 * Sends a receipt one of two ways by its idNote: one that is in a note opens a preloaded expense
 * form, any other goes through JustifToNoteService.
 */
import { Injectable, inject } from '@angular/core';
import type { Justificatif } from '@app/domain/receipts/documents.records';
import { JustifToNoteService } from '@app/domain/notes/justif-to-note.service';
import { PreloadSaisieFraisService } from '@app/domain/expense-form/preload-saisie-frais.service';
import { isInNote } from './justif-reading';

/** The way from a receipt to its expense. */
@Injectable({ providedIn: 'root' })
export class JustifExpenseService {
  private readonly preload = inject(PreloadSaisieFraisService);
  private readonly toNote = inject(JustifToNoteService);

  async addToNote(justif: Justificatif): Promise<void> {
    // An idNote of 0 counts as no note, so the preload gets a real note number.
    if (isInNote(justif)) await this.preload.preloadFromGedJustif(justif.gedDocId, 0, justif, justif.idNote);
    else await this.toNote.addToNote(justif);
  }
}
