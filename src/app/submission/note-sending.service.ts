/*
 * Sends a note into its workflow and, once that has worked, leaves the submission for the list of
 * notes. `soumettre` runs the request and the follow-up in `finish` as one action. The request
 * passes through `sending`, which is also given `submitted`, a check of the note's state on the
 * back end. A refusal is told in a dialog and returned to the caller.
 */
import { Injectable, inject } from '@angular/core';
import { NavController } from '@ionic/angular/nav-controller';
import { firstValueFrom } from 'rxjs';
import { AvisService } from '@app/core/help/avis.service';
import { Once } from '@app/core/http/or-stored';
import { BackService } from '@app/core/navigation/back.service';
import { ActionService } from '@app/core/overlays/action.service';
import { DialogService } from '@app/core/overlays/dialog.service';
import { ToastService } from '@app/core/overlays/toast.service';
import { TranslateService } from '@app/core/texts/translate.service';
import { ExpenseSaisieWorkflowService } from '@app/domain/approval/expense-saisie-workflow.service';
import { WkfContext } from '@app/domain/approval/wkf-context';
import type { ResultatSoumission, SaisieWorkflow } from '@app/domain/approval/workflow.records';
import { FormatService } from '@app/domain/format/format.service';
import { ExpenseSaisieDetailsNoteService } from '@app/domain/notes/expense-saisie-details-note.service';
import { EtatNote, type Note } from '@app/domain/notes/notes.records';

/** Hands a note over to its approvers, once. */
@Injectable({ providedIn: 'root' })
export class NoteSendingService {
  private readonly backs = inject(BackService);
  private readonly actions = inject(ActionService);
  private readonly avis = inject(AvisService);
  private readonly context = inject(WkfContext);
  private readonly dialogs = inject(DialogService);
  private readonly format = inject(FormatService);
  private readonly nav = inject(NavController);
  private readonly notes = inject(ExpenseSaisieDetailsNoteService);
  private readonly toast = inject(ToastService);
  private readonly translate = inject(TranslateService);
  private readonly workflows = inject(ExpenseSaisieWorkflowService);

  /**
   * Lives as long as this root service, so every page that submits shares it; the id of the note
   * is the key that keeps two notes apart.
   */
  private readonly sending = new Once<ResultatSoumission>();

  /** Leads to the notes under control, or resolves with the answer of a back-end that refused. */
  async soumettre(note: Note, model: SaisieWorkflow): Promise<ResultatSoumission | undefined> {
    // `finish` is awaited inside the action, so the action lasts until the navigation is over.
    const answer = await this.actions.run(async () => {
      const submission = this.workflows.soumettre(note.idNote, model);
      const result = await this.sending.make(note.idNote, submission, () => this.submitted(note.idNote));
      if (result.success) await this.finish(note);
      return result;
    });
    // Undefined covers two cases that a caller cannot tell apart: the note has gone, or the action
    // gave no answer. Only a refusal goes on to the dialog.
    if (!answer || answer.success) return undefined;
    // Not awaited, so the caller has the refusal while the dialog is still open.
    void this.dialogs.alert({
      header: this.translate.translate('attention'),
      message: this.translate.translate('errRemiseCtrl'),
    });
    return answer;
  }

  /**
   * Reads the note again to find out whether it has left. Still in `EnSaisie` there is nothing to
   * report; in another state a bare success stands in for the answer.
   */
  private async submitted(idNote: number): Promise<ResultatSoumission | undefined> {
    const { etatNote } = await firstValueFrom(this.notes.note(idNote));
    return etatNote === EtatNote.EnSaisie ? undefined : { success: true };
  }

  private async finish({ codeDevise, montant }: Note): Promise<void> {
    // By now the note has been handed over, so a failure to count it is only logged: let through,
    // it would skip the message and the navigation.
    await this.avis.incrementeRemiseWkf().catch((error: unknown) => console.warn('submission not counted', error));
    const amount = this.format.formatCurrency(montant, codeDevise);
    this.toast.success(this.translate.translate('noteRemiseAuControle', amount));
    this.backs.leaveOut();
    // Awaited before the context is cleared, because the pages of the steps read their note from
    // it while they are still on screen.
    await this.nav.navigateRoot('/expense-saisie/liste-notes/3');
    // The way back must not lead into the steps again.
    this.context.clear();
  }
}
