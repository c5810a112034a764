/*
 * Checks a note's expenses before handing the note to the approval workflow. An empty note gets an
 * alert, a forbidden negative amount gets an error toast, and in both cases submit() ends normally
 * without submitting, so the caller is not told which way it went.
 */
import { Injectable, inject } from '@angular/core';
import { ContextService } from '@app/core/context/context.service';
import { ActionService } from '@app/core/overlays/action.service';
import { DialogService } from '@app/core/overlays/dialog.service';
import { ToastService } from '@app/core/overlays/toast.service';
import { TranslateService } from '@app/core/texts/translate.service';
import { WkfContext } from '@app/domain/approval/wkf-context';
import type { Frais } from '@app/domain/notes/frais.records';

/** Starts the submission of a note, unless its expenses already forbid it. */
@Injectable({ providedIn: 'root' })
export class NoteSubmissionService {
  private readonly actions = inject(ActionService);
  private readonly context = inject(ContextService);
  private readonly dialogs = inject(DialogService);
  private readonly toast = inject(ToastService);
  private readonly translate = inject(TranslateService);
  private readonly wkfContext = inject(WkfContext);

  async submit(idNote: number, frais: readonly Frais[]): Promise<void> {
    // Without a user this is undefined, and negative amounts are then let through.
    const forbidsNegative = this.context.getUser()?.isFraisNegatifsForbidden;
    // Has to be tested by itself: some() is false on an empty array, so an empty note would
    // otherwise reach the submission.
    if (!frais.length) {
      await this.dialogs.alert({
        header: this.translate.translate('attention'),
        message: this.translate.translate('remiseAuCtrlImpSansFrais'),
      });
    } else if (forbidsNegative && frais.some((each) => each.montantRemboursableDevSaisie.montant < 0)) {
      // One negative amount is enough, whatever the total: 20 and -10 add up to 10 and are still
      // refused.
      this.toast.error(this.translate.translate('montantNegatifRemiseWkfNote'));
    } else {
      // The call is passed as a function, so that the action service decides when it starts.
      await this.actions.run(() => this.wkfContext.soumettreFromNote(idNote));
    }
  }
}
