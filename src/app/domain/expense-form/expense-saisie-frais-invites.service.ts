import { Injectable, inject } from '@angular/core';
import type { Observable } from 'rxjs';
import { ApiService } from '@app/core/http/api.service';
import type { ApiResult } from '@app/core/http/envelopes';
import { url } from '@app/core/http/url';
import type { Invite } from './invites.records';

/** The guests of the expense in the form; every answer is the form's new state, T. */
@Injectable({ providedIn: 'root' })
export class ExpenseSaisieFraisInvitesService {
  private readonly api = inject(ApiService);

  add<T>(invite: Invite): Observable<T> {
    return this.api.post('expense-saisie-frais-invites/add', withFirstName(invite));
  }

  /** The index is the guest's place in the list of the expense. */
  delete<T>(index: number): Observable<T> {
    return this.api.post(url`expense-saisie-frais-invites/delete/${index}`, {});
  }

  changeInvite<T>(invite: Invite, index: number): Observable<T> {
    return this.api.post(url`expense-saisie-frais-invites/change-invite/${index}`, withFirstName(invite));
  }

  changeNombre<T>(nombre: number): Observable<ApiResult<T>> {
    return this.api.post(url`expense-saisie-frais-invites/change-nombre/${nombre}`, {});
  }
}

/** The back-end refuses a guest without this member; the caller's record is completed too. */
function withFirstName(invite: Invite): Invite {
  invite.prenom ??= '';
  return invite;
}
