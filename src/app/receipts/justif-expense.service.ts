import { Injectable, inject } from '@angular/core';
import { firstValueFrom } from 'rxjs';
import type { Justificatif } from '@app/domain/receipts/documents.records';
import { HubArchiverService } from '@app/domain/receipts/hub-archiver.service';
import { OrigineSaisieFrais } from '@app/domain/expense-form/saisie-frais.records';
import { JustifToNoteService } from '@app/domain/notes/justif-to-note.service';
import { PreloadSaisieFraisService } from '@app/domain/expense-form/preload-saisie-frais.service';
import { DialogService } from '@app/core/overlays/dialog.service';
import { ToastService } from '@app/core/overlays/toast.service';
import { TranslateService } from '@app/core/texts/translate.service';
import { isInNote, isPdf } from './justif-reading';

/** The way from a receipt to its expense. The user is told when it ends early. */
@Injectable({ providedIn: 'root' })
export class JustifExpenseService {
  private readonly dialogs = inject(DialogService);
  private readonly hubArchiver = inject(HubArchiverService);
  private readonly preload = inject(PreloadSaisieFraisService);
  private readonly toast = inject(ToastService);
  private readonly toNote = inject(JustifToNoteService);
  private readonly translate = inject(TranslateService);

  /** The company's archive may refuse a PDF. */
  async isAccepted(justif: Justificatif): Promise<boolean> {
    if (!isPdf(justif)) return true;
    const verdict = await this.orTell(
      () => this.dialogs.during(() => firstValueFrom(this.hubArchiver.validate([justif.gedDocId]))),
      false,
    );
    return verdict !== false;
  }

  async addToNote(justif: Justificatif): Promise<void> {
    await this.orTell(async () => {
      if (!isInNote(justif)) return void (await this.toNote.addToNote(justif));
      await this.preload.preloadFromGedJustif(justif.gedDocId, 0, justif, justif.idNote, OrigineSaisieFrais.GedJustif);
    }, undefined);
  }

  private async orTell<T>(work: () => Promise<T>, otherwise: T): Promise<T> {
    try {
      return await work();
    } catch (error) {
      console.error('no expense from this receipt', error);
      this.toast.error(this.translate.translate('errHappen'));
      return otherwise;
    }
  }
}
