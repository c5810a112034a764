/*
 * Searches for guests, keeps the favourites and serves the entry of health professionals. Adding
 * and deleting a favourite each come with a second way to an answer, which reads the favourites
 * again through favori to see what the back-end has stored. The other methods are single requests.
 */
import { Injectable, inject } from '@angular/core';
import { type Observable, defer, firstValueFrom, forkJoin, map } from 'rxjs';
import { ApiService } from '@app/core/http/api.service';
import { type Contact, ContactService } from '@app/domain/people/contact.service';
import type { ApiResult } from '@app/core/http/envelopes';
import { Once, isGone, orStored } from '@app/core/http/or-stored';
import { url } from '@app/core/http/url';
import { whole } from '@app/core/http/whole';
import { type ConfigPS, type Invite, type RecherchePS, TypeInvite } from './invites.records';

export interface RechercheInvites {
  typeInvitation: TypeInvite;
  term: string;
  numPage: number;
  nombreLignes?: number;
}

/**
 * Rows per page when the request names no number of its own.
 */
const PAGE = 20;

/** Whom the user may invite, and whom he invites often. */
@Injectable({ providedIn: 'root' })
export class InvitesService {
  private readonly api = inject(ApiService);
  private readonly contacts = inject(ContactService);

  /**
   * One instance for the whole service, so all additions go through the same Once.
   */
  private readonly adding = new Once<ApiResult<{ id: number }>>();

  getInvites(request: RechercheInvites): Observable<ApiResult<Invite[]>> {
    // The request is spread last so that its own nombreLignes wins over the default.
    return this.api.post('expense/invite/filter', { nombreLignes: PAGE, ...request }).pipe(whole({ data: [] }));
  }

  getFavoris(type: TypeInvite): Observable<ApiResult<Invite[]>> {
    return this.api.get(url`expense/invite/get-favoris/${type}`).pipe(whole({ data: [] }));
  }

  addFavori(invite: Invite): Observable<ApiResult<{ id: number }>> {
    const addition = this.api.post<ApiResult<{ id: number }>>('expense/invite/add-favori', invite);
    // The idFavoris is not known before the addition, so the stored guest is recognised by id and
    // both names. The id alone would not do, since guests typed by hand all have 0. A null first
    // name and an empty one count as different.
    const isSame = ({ id, nom, prenom }: Invite) => id === invite.id && nom === invite.nom && prenom === invite.prenom;
    // Nothing is sent before someone subscribes, and each subscription calls make again.
    return defer(() =>
      this.adding.make(addition, async () => {
        // No match, or one whose idFavoris is missing or 0, gives undefined instead of a made-up
        // success.
        const id = (await firstValueFrom(this.favori(isSame)))?.idFavoris;
        return id ? { success: true, data: { id } } : undefined;
      }),
    );
  }

  deleteFavori(idFavoris: number): Observable<ApiResult> {
    const deletion = this.api.get<ApiResult>(url`expense/invite/delete-favori/${idFavoris}`);
    // Here the idFavoris is known, so it alone identifies the entry.
    const isDeleted = isGone(this.favori((invite) => invite.idFavoris === idFavoris));
    return defer(() => orStored(deletion, async () => (await isDeleted()) && { success: true }));
  }

  /**
   * forkJoin waits for all three lists and fails if one of them fails, so a partial reading is
   * never mistaken for a missing favourite. With several matches the first wins, in the order of
   * kinds.
   */
  private favori(isIt: (invite: Invite) => boolean): Observable<Invite | undefined> {
    const kinds = [TypeInvite.Interne, TypeInvite.Externe, TypeInvite.PS];
    return forkJoin(kinds.map((type) => this.getFavoris(type))).pipe(
      map((lists) => lists.flatMap(({ data = [] }) => data).find(isIt)),
    );
  }

  /** By surname alone, or by the whole refined search. */
  getInvitesPS(
    recherche: Pick<RecherchePS, 'psSurname'> | RecherchePS,
  ): Observable<ApiResult<{ items: Invite[]; moreThan20: boolean }>> {
    return this.api.post('expense/invite/filter-ps', recherche);
  }

  getLast20PS(): Observable<ApiResult<{ items: Invite[] }>> {
    return this.api.get('expense/invite/last-20-ps');
  }

  getConfigPS(): Observable<ConfigPS> {
    return this.api.get('expense/invite/filter-ps-config').pipe(whole({ jobs: [], specialities: [] }));
  }

  /** The index is the guest's place in the list of the expense. */
  changeNumConvention(invite: Invite, value: string, index: number): Observable<unknown> {
    return this.api.post('expense/invite/change-num-convention', { invite, value, index });
  }

  createPSNonRef(personne: RecherchePS): Observable<{ success: boolean; value: Invite }> {
    return this.api.post('expense/invite/create-ps-non-ref', personne);
  }

  contact(id: number): Observable<Contact | null> {
    return this.contacts.getInfoContact(id);
  }
}
