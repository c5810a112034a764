import { Injectable, inject } from '@angular/core';
import type { Observable } from 'rxjs';
import { ApiService } from '@app/core/http/api.service';
import type { ApiResult } from '@app/core/http/envelopes';
import { url } from '@app/core/http/url';
import type { Invite } from '@app/domain/expense-form/invites.records';
import type { SaisieFrais } from '@app/domain/expense-form/saisie-frais.records';

/** The guests of the expense in the form; every answer is the form's new state. */
@Injectable({ providedIn: 'root' })
export class ExpenseSaisieFraisInvitesService {
  private readonly api = inject(ApiService);

  add(invite: Invite): Observable<SaisieFrais> {
    return this.api.post('expense-saisie-frais-invites/add', withFirstName(invite));
  }

  /** The index is the guest's place in the list of the expense. */
  delete(index: number): Observable<SaisieFrais> {
    return this.api.post(url`expense-saisie-frais-invites/delete/${index}`, {});
  }

  changeInvite(invite: Invite, index: number): Observable<SaisieFrais> {
    return this.api.post(url`expense-saisie-frais-invites/change-invite/${index}`, withFirstName(invite));
  }

  changeNombre(nombre: number): Observable<ApiResult<SaisieFrais>> {
    return this.api.post(url`expense-saisie-frais-invites/change-nombre/${nombre}`, {});
  }
}

/** The back-end refuses a guest without this member; the caller's record is completed too. */
function withFirstName(invite: Invite): Invite {
  invite.prenom ??= '';
  return invite;
}
