import { Injectable, inject } from '@angular/core';
import { NavController } from '@ionic/angular/nav-controller';
import { type Observable, map, switchMap } from 'rxjs';
import { differs } from '@app/core/http/differs';
import { orStored } from '@app/core/http/or-stored';
import { BackService } from '@app/core/navigation/back.service';
import { ActionService } from '@app/core/overlays/action.service';
import type { SauvegardeDelegation } from '@app/domain/people/delegation.records';
import { ProfilService } from '@app/domain/people/profil.service';

export const MES_DELEGATIONS = '/delegations-travailler-pour/mes-delegations';

/** No delegation ends later. */
export const LAST_DAY = '2100-12-31';

/** Saves a delegation, new or changed, and goes back to the list. */
@Injectable({ providedIn: 'root' })
export class SaveDelegationService {
  private readonly backs = inject(BackService);
  private readonly actions = inject(ActionService);
  private readonly nav = inject(NavController);
  private readonly profil = inject(ProfilService);

  async save(delegation: Observable<SauvegardeDelegation>): Promise<void> {
    const given = this.profil.getDelegations(true).pipe(map((all) => all.map(({ id, dateFin }) => [id, dateFin])));
    await this.actions.run(async () => {
      const saved = delegation.pipe(
        switchMap((each) => this.profil.saveDelegation(each)),
        map(() => true as const),
      );
      await orStored(saved, await differs(given));
      // Still under the veil: a second tap would give it twice.
      this.backs.leaveOut();
      await this.nav.navigateBack(MES_DELEGATIONS);
    });
  }
}
