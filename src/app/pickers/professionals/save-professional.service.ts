import { Injectable, inject } from '@angular/core';
import { firstValueFrom } from 'rxjs';
import type { Invite, RecherchePS } from '@app/domain/expense-form/invites.records';
import { InvitesService } from '@app/domain/expense-form/invites.service';
import { Once } from '@app/core/http/or-stored';
import { accepted } from '@app/core/http/refusal';
import { ActionService } from '@app/core/overlays/action.service';
import { PS_NON_REF } from '@app/ui-kit/controls/invites/invite';

const isSame = (a: string | null, b: string): boolean =>
  !(a ?? '').localeCompare(b, undefined, { sensitivity: 'base' });

/** Creates or corrects a professional whom the directory does not know. */
@Injectable({ providedIn: 'root' })
export class SaveProfessionalService {
  private readonly actions = inject(ActionService);
  private readonly invites = inject(InvitesService);

  private readonly saving = new Once<{ success: boolean; value: Invite }>();

  /** When he was not saved, the user is told. */
  async save(criteria: RecherchePS, onSaved: (invite: Invite) => unknown): Promise<void> {
    const saving = this.invites.createPSNonRef(criteria);
    await this.actions.run(async () => {
      // A correction changes nothing when it is sent again.
      const answer = await this.saving.make(saving, () =>
        criteria.psId ? firstValueFrom(saving) : this.created(criteria),
      );
      accepted(answer);
      // Still under the veil: a second tap would save him again.
      await onSaved(answer.value);
    });
  }

  /** The search by all that was entered finds him. */
  private async created(criteria: RecherchePS): Promise<{ success: true; value: Invite } | undefined> {
    const { data } = await firstValueFrom(this.invites.getInvitesPS(criteria));
    const value = data?.items.find(
      ({ nom, prenom, typeInvite }) =>
        typeInvite === PS_NON_REF && isSame(nom, criteria.psSurname) && isSame(prenom, criteria.psFirstname),
    );
    return value && { success: true, value };
  }
}
