/*
 * Takes one deletion from the question to the confirming toast. The boolean it returns is the
 * caller's leave to drop the row: true only when the deletion went through, false when the user
 * declined or it did not succeed.
 */
import { Injectable, inject } from '@angular/core';
import { map } from 'rxjs';
import { orGone } from '@app/core/http/or-stored';
import { isAccepted } from '@app/core/http/refusal';
import { ActionService } from '@app/core/overlays/action.service';
import { DialogService } from '@app/core/overlays/dialog.service';
import { ToastService } from '@app/core/overlays/toast.service';
import { TranslateService } from '@app/core/texts/translate.service';
import { ExpenseSaisieFraisRefuseService } from '@app/domain/notes/expense-saisie-frais-refuse.service';
import type { FraisRefuse } from '@app/domain/notes/frais-refuse.records';

/** Deletes a rejected expense, and asks before receipts go with it. */
@Injectable({ providedIn: 'root' })
export class RefusDeletionService {
  private readonly actions = inject(ActionService);
  private readonly dialogs = inject(DialogService);
  private readonly frais = inject(ExpenseSaisieFraisRefuseService);
  private readonly toast = inject(ToastService);
  private readonly translate = inject(TranslateService);

  async delete(frais: FraisRefuse): Promise<boolean> {
    // Asks only if all three hold. Two receipts with both flags false lead to the question; no
    // receipts, or one of the flags set, lead straight to the deletion.
    const losesJustifs = frais.justificatifs.length && !frais.canDeleteJustificatifs && !frais.fromFraisCarteSociete;
    if (losesJustifs && !(await this.isSure())) return false;
    const deletion = this.frais.delete(frais.id).pipe(map(isAccepted));
    const isDeleted = await this.actions.run(() => orGone(deletion, this.frais.resume(frais.id)));
    if (isDeleted) this.toast.info(this.translate.translate('validationSupprFrais'));
    // An outcome without a value becomes a plain false; the toast above is skipped for it as well.
    return !!isDeleted;
  }

  private isSure(): Promise<boolean> {
    const header = this.translate.translate('confSuppr');
    const message = this.translate.translate('warningDeleteOneFraisRefuseJustif');
    return this.dialogs.confirm({ header, message, destructive: true }, 'supprimer');
  }
}
