import { Injectable, inject } from '@angular/core';
import { firstValueFrom } from 'rxjs';
import type { Invite, RecherchePS } from '@app/domain/expense-form/invites.records';
import { InvitesService } from '@app/domain/expense-form/invites.service';
import { DialogService } from '@app/core/overlays/dialog.service';
import { ToastService } from '@app/core/overlays/toast.service';
import { TranslateService } from '@app/core/texts/translate.service';

/** Creates or corrects a professional whom the directory does not know. */
@Injectable({ providedIn: 'root' })
export class SaveProfessionalService {
  private readonly dialogs = inject(DialogService);
  private readonly invites = inject(InvitesService);
  private readonly toast = inject(ToastService);
  private readonly translate = inject(TranslateService);

  private isSaving = false;

  /** Null when nothing was saved, which the user has then been told. */
  async save(criteria: RecherchePS): Promise<Invite | null> {
    // A second tap must not create a second professional.
    if (this.isSaving) return null;
    this.isSaving = true;
    try {
      const answer = await this.dialogs.during(() => firstValueFrom(this.invites.createPSNonRef(criteria)));
      if (answer.success) return answer.value;
    } catch (error) {
      console.error('professional not saved', error);
    } finally {
      this.isSaving = false;
    }
    this.toast.error(this.translate.translate('errHappen'));
    return null;
  }
}
