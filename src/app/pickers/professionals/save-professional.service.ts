import { Injectable, inject } from '@angular/core';
import { firstValueFrom } from 'rxjs';
import type { Invite, RecherchePS } from '@app/domain/expense-form/invites.records';
import { InvitesService } from '@app/domain/expense-form/invites.service';
import { accepted } from '@app/core/http/refusal';
import { ActionService } from '@app/core/overlays/action.service';

/** Creates or corrects a professional whom the directory does not know. */
@Injectable({ providedIn: 'root' })
export class SaveProfessionalService {
  private readonly actions = inject(ActionService);
  private readonly invites = inject(InvitesService);

  /** When he was not saved, the user is told. */
  async save(criteria: RecherchePS, onSaved: (invite: Invite) => unknown): Promise<void> {
    await this.actions.run(async () => {
      const answer = await firstValueFrom(this.invites.createPSNonRef(criteria));
      accepted(answer);
      // Still under the veil: a second tap would save him again.
      await onSaved(answer.value);
    });
  }
}
