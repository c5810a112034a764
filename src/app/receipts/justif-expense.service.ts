import { Injectable, inject } from '@angular/core';
import { map } from 'rxjs';
import type { Justificatif } from '@app/domain/receipts/documents.records';
import { HubArchiverService } from '@app/domain/receipts/hub-archiver.service';
import { JustifToNoteService } from '@app/domain/notes/justif-to-note.service';
import { PreloadSaisieFraisService } from '@app/domain/expense-form/preload-saisie-frais.service';
import { ActionService } from '@app/core/overlays/action.service';
import { isInNote, isPdf } from './justif-reading';

/** The way from a receipt to its expense. The user is told when it ends early. */
@Injectable({ providedIn: 'root' })
export class JustifExpenseService {
  private readonly actions = inject(ActionService);
  private readonly hubArchiver = inject(HubArchiverService);
  private readonly preload = inject(PreloadSaisieFraisService);
  private readonly toNote = inject(JustifToNoteService);

  /** The company's archive may refuse a PDF. */
  async isAccepted(justif: Justificatif): Promise<boolean> {
    if (!isPdf(justif)) return true;
    const verdict = this.hubArchiver.validate([justif.gedDocId]).pipe(map((isAccepted) => isAccepted !== false));
    return (await this.actions.run(() => verdict)) ?? false;
  }

  async addToNote(justif: Justificatif): Promise<void> {
    if (isInNote(justif)) await this.preload.preloadFromGedJustif(justif.gedDocId, 0, justif, justif.idNote);
    else await this.toNote.addToNote(justif);
  }
}
