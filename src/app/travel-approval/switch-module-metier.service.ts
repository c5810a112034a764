import { Injectable, inject } from '@angular/core';
import { type Observable, map } from 'rxjs';
import type { ApiResult } from '@app/core/http/envelopes';
import { PortalService, type PriseDossier, ResultSwitchUser, type TypeVerrou } from './portal.service';

export interface SwitchUserResult {
  /** The record was taken. */
  result: boolean;
  typeVerrou?: TypeVerrou;
  /** Who has it otherwise; not always known. */
  nomPrenom: string | null;
}

@Injectable({ providedIn: 'root' })
export class SwitchModuleMetier {
  private readonly portal = inject(PortalService);

  /** Takes a traveller's record. Nothing when the answer does not tell what became of it. */
  switchUserModuleMetier(idPersonne: number): Observable<SwitchUserResult | undefined> {
    return this.portal.switchToModuleMetier(idPersonne).pipe(map(resultOf));
  }
}

function resultOf({ data, success }: ApiResult<PriseDossier>): SwitchUserResult | undefined {
  const typeVerrou = data?.typeVerrou;
  if (success) return { result: true, typeVerrou, nomPrenom: null };
  switch (data?.resultSwitchUser) {
    case ResultSwitchUser.PasChSaisieOuDeleg:
      return { result: false, typeVerrou, nomPrenom: null };
    case ResultSwitchUser.UserConnecte:
      return { result: false, typeVerrou, nomPrenom: data.nomPrenomUserLock ?? null };
    default:
      return undefined;
  }
}
