/*
 * Asks for confirmation, sends the deletion of one expense and reduces the result to one of three
 * words. The deletion goes to orGone together with a look-up of the same expense in its note, and
 * ActionService runs the pair. The success toast is shown here, while the text for a failure is
 * handed to the action.
 */
import { Injectable, inject } from '@angular/core';
import { map } from 'rxjs';
import { orGone } from '@app/core/http/or-stored';
import { isAccepted } from '@app/core/http/refusal';
import { ActionService } from '@app/core/overlays/action.service';
import { DialogService } from '@app/core/overlays/dialog.service';
import { ToastService } from '@app/core/overlays/toast.service';
import type { TextKey } from '@app/core/texts/text-key';
import { TranslateService } from '@app/core/texts/translate.service';
import { ExpenseSaisieFraisService } from '@app/domain/expense-form/expense-saisie-frais.service';
import { ExpenseSaisieDetailsNoteService } from './expense-saisie-details-note.service';

/**
 * "cancelled" is returned before a deletion is even prepared, so the note is unchanged then.
 */
export type Deletion = 'deleted' | 'refused' | 'cancelled';

/** Deletes an expense of a note in entry, if the user is sure, and tells how that went. */
@Injectable({ providedIn: 'root' })
export class FraisDeletionService {
  private readonly actions = inject(ActionService);
  private readonly details = inject(ExpenseSaisieDetailsNoteService);
  private readonly dialogs = inject(DialogService);
  private readonly frais = inject(ExpenseSaisieFraisService);
  private readonly toast = inject(ToastService);
  private readonly translate = inject(TranslateService);

  /**
   * A caller may pass another text key for the failure; the question and the success text stay the
   * same.
   */
  async askAndDelete(idNote: number, idFrais: number, refusal: TextKey = 'errSupprFrais'): Promise<Deletion> {
    const header = this.translate.translate('confSuppr');
    const message = this.translate.translate('supprFrais');
    if (!(await this.dialogs.confirm({ header, message, destructive: true }, 'supprimer'))) return 'cancelled';
    const deletion = this.frais.delete(idNote, idFrais).pipe(map(isAccepted));
    // Gives undefined once the note no longer lists an expense with this id.
    const line = this.details.frais(idNote).pipe(map((frais) => frais.find(({ id }) => id === idFrais)));
    const isDeleted = await this.actions.run(() => orGone(deletion, line), refusal);
    if (isDeleted) this.toast.info(this.translate.translate('validationSupprFrais'));
    // Every falsy result of the action ends as "refused", not just an explicit false.
    return isDeleted ? 'deleted' : 'refused';
  }
}
