import { Injectable, inject } from '@angular/core';
import { DialogService } from '@app/core/overlays/dialog.service';
import { ToastService } from '@app/core/overlays/toast.service';
import type { TextKey } from '@app/core/texts/text-key';
import { TranslateService } from '@app/core/texts/translate.service';

/** Asks an approver why he refuses something. */
@Injectable({ providedIn: 'root' })
export class RefusalReasonService {
  private readonly dialogs = inject(DialogService);
  private readonly toast = inject(ToastService);
  private readonly translate = inject(TranslateService);

  /** Nothing when he turned back or gave none, of which `missing` tells him. The question comes translated. */
  async ask(
    question: { header?: string; message: string },
    missing: TextKey = 'wugAucunMotifRefus',
  ): Promise<string | undefined> {
    const motif = await this.dialogs.askText({ ...question, destructive: true }, 'motifRefus', 'rejeter');
    if (motif === '') this.toast.error(this.translate.translate(missing));
    return motif || undefined;
  }
}
