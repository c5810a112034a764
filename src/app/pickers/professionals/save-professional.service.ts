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

  /** Nothing when he was not saved, which the user has then been told. */
  save(criteria: RecherchePS): Promise<Invite | undefined> {
    return this.actions.run(async () => {
      const answer = await firstValueFrom(this.invites.createPSNonRef(criteria));
      accepted(answer);
      return answer.value;
    });
  }
}
