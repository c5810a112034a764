/*
 * Asks for confirmation, deletes a receipt and takes it out of the shared lists. Receipts that are
 * only certified have their own id, request and list, so the deletion splits into two branches.
 * The work runs inside an action, whose missing result stands for a failure.
 */
import { Injectable, inject } from '@angular/core';
import { defer } from 'rxjs';
import { orGone } from '@app/core/http/or-stored';
import type { Justificatif } from '@app/domain/receipts/documents.records';
import { JustifsService } from '@app/domain/receipts/justifs.service';
import { ActionService } from '@app/core/overlays/action.service';
import { DialogService } from '@app/core/overlays/dialog.service';
import { ToastService } from '@app/core/overlays/toast.service';
import { TranslateService } from '@app/core/texts/translate.service';
import { JustifListsService } from './justif-lists.service';
import { isCertifiedOnly } from './justif-reading';

@Injectable({ providedIn: 'root' })
export class JustifDeletionService {
  private readonly actions = inject(ActionService);
  private readonly dialogs = inject(DialogService);
  private readonly justifs = inject(JustifsService);
  private readonly lists = inject(JustifListsService);
  private readonly toast = inject(ToastService);
  private readonly translate = inject(TranslateService);

  ask(): Promise<boolean> {
    const header = this.translate.translate('confSuppr');
    const message = this.translate.translate('supprJustif');
    return this.dialogs.confirm({ header, message, destructive: true }, 'supprimer');
  }

  /** True once the receipt is gone, from the lists too; the user has been told of a failure. */
  async askAndDelete(justif: Justificatif): Promise<boolean> {
    if (!(await this.ask())) return false;
    // The inner method can only return true or throw, so undefined from the action means that it
    // failed and becomes false.
    return (await this.actions.run(() => this.delete(justif))) ?? false;
  }

  private async delete(justif: Justificatif): Promise<true> {
    if (isCertifiedOnly(justif)) {
      // The assertion relies on a receipt that is only certified having this id.
      const id = justif.idHacienda!;
      await orGone(this.justifs.deleteJustifHomologacion([id]), this.justifs.getJustifHomologacion(id));
      // Reached only when the deletion has not thrown; after a failure the receipt stays in the
      // list.
      this.lists.updateJustifsHacienda(id);
    } else {
      const id = justif.gedDocId;
      // With defer, deleteJustif is not called until the observable is subscribed to, and is
      // called anew for each subscription. The second argument reads the same receipt.
      await orGone(
        defer(() => this.justifs.deleteJustif(id)),
        this.justifs.getJustif(id),
      );
      this.lists.updateJustifs(id);
      this.toast.info(this.translate.translate('validationSupprJustif'));
    }
    return true;
  }
}
