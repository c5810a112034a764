import { Injectable, inject } from '@angular/core';
import type { Observable } from 'rxjs';
import { ApiService } from '@app/core/http/api.service';
import type { ApiResult } from '@app/core/http/envelopes';
import { url } from '@app/core/http/url';

/** How an attempt to take a traveller's record went. */
export enum ResultSwitchUser {
  SwitchOK = 1,
  PasChSaisieOuDeleg = 2,
  UserConnecte = 3,
  Error = 4,
}

/** Who has the record. */
export enum TypeVerrou {
  Aucun = 0,
  Personne = 1,
  ChargeDeSaisie = 2,
  Signataire = 3,
  UserModuleMetier = 4,
}

export interface PriseDossier {
  typeVerrou: TypeVerrou;
  resultSwitchUser: ResultSwitchUser;
  nomPrenomUserLock?: string | null;
}

/** The record of a traveller, which one user at a time works on. */
@Injectable({ providedIn: 'root' })
export class PortalService {
  private readonly api = inject(ApiService);

  /** Takes the record. */
  switchToModuleMetier(idPersonne: number): Observable<ApiResult<PriseDossier>> {
    return this.api.get(url`app/switchtomodulemetier/${idPersonne}`);
  }

  /** Releases what was taken, whoever's it is. */
  clearUserModuleMetier(): Observable<unknown> {
    return this.api.get('app/clearusermodulemetier');
  }
}
