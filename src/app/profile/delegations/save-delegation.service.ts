import { Injectable, inject } from '@angular/core';
import { NavController } from '@ionic/angular/nav-controller';
import { type Observable, map, switchMap } from 'rxjs';
import { EnteredRecord } from '@app/core/http/entered-record';
import { BackService } from '@app/core/navigation/back.service';
import { ActionService } from '@app/core/overlays/action.service';
import type { SauvegardeDelegation } from '@app/domain/people/delegation.records';
import { ProfilService } from '@app/domain/people/profil.service';

export const MES_DELEGATIONS = '/delegations-travailler-pour/mes-delegations';

/** No delegation ends later. */
export const LAST_DAY = '2100-12-31';

/** Saves a delegation, new or changed, and goes back to the list. Provide it with the form. */
@Injectable()
export class SaveDelegationService {
  private readonly backs = inject(BackService);
  private readonly actions = inject(ActionService);
  private readonly nav = inject(NavController);
  private readonly profil = inject(ProfilService);

  private readonly entered = new EnteredRecord();

  /** 0 for a new delegation. */
  begin(idDelegation: number): void {
    this.entered.open(idDelegation, this.profil.getDelegations(true));
  }

  async save(delegation: Observable<SauvegardeDelegation>): Promise<void> {
    const save = (id: number) =>
      delegation.pipe(
        switchMap((each) => this.profil.saveDelegation({ ...each, idDelegation: each.idDelegation || id })),
        map(() => id),
      );
    await this.actions.run(async () => {
      await this.entered.save(save);
      // Still under the veil: a second tap would give it twice.
      this.backs.leaveOut();
      await this.nav.navigateBack(MES_DELEGATIONS);
    });
  }
}
