/*
 * Offers the two steps of deleting a note: a question to the user, then the deletion itself. They
 * are separate methods, and delete does not ask, so a caller that wants a confirmation has to
 * await ask first and go on only when it gives true.
 */
import { Injectable, inject } from '@angular/core';
import { map } from 'rxjs';
import { orGone } from '@app/core/http/or-stored';
import { isAccepted } from '@app/core/http/refusal';
import { ActionService } from '@app/core/overlays/action.service';
import { DialogService } from '@app/core/overlays/dialog.service';
import { ToastService } from '@app/core/overlays/toast.service';
import { TranslateService } from '@app/core/texts/translate.service';
import { ExpenseSaisieDetailsNoteService } from './expense-saisie-details-note.service';
import { ExpenseSaisieNotesService } from './expense-saisie-notes.service';

/** Deletes a note with its expenses, and tells how that went. */
@Injectable({ providedIn: 'root' })
export class NoteDeletionService {
  private readonly actions = inject(ActionService);
  private readonly details = inject(ExpenseSaisieDetailsNoteService);
  private readonly dialogs = inject(DialogService);
  private readonly notes = inject(ExpenseSaisieNotesService);
  private readonly toast = inject(ToastService);
  private readonly translate = inject(TranslateService);

  /**
   * The caller picks the wording, one of two text keys; header and button are the same for both.
   */
  ask(message: 'supprNote' | 'supNoteEtFraisAsso'): Promise<boolean> {
    const question = {
      header: this.translate.translate('confSuppr'),
      message: this.translate.translate(message),
      destructive: true,
    };
    return this.dialogs.confirm(question, 'supprimer');
  }

  /** True once the note is gone. */
  async delete(idNote: number): Promise<boolean> {
    const deletion = this.notes.delete(idNote).pipe(map(isAccepted));
    // The deletion is paired with a reading of the same note, and both go through the action,
    // which gets the text key for a failure.
    const isDeleted = await this.actions.run(() => orGone(deletion, this.details.note(idNote)), 'errSupprNote');
    if (isDeleted) this.toast.info(this.translate.translate('validationSupprNote'));
    // Turns an empty result of the action into a plain false, so that callers get a boolean.
    return !!isDeleted;
  }
}
