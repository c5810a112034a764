import { Injectable, inject } from '@angular/core';
import { type Observable, map, of } from 'rxjs';
import { accepted } from '@app/core/http/refusal';
import { type GuestRow, placeOf } from '@app/domain/expense-form/guest-rows';
import type { Invite } from '@app/domain/expense-form/invites.records';
import { InvitesService } from '@app/domain/expense-form/invites.service';
import type { SaisieFrais } from '@app/domain/expense-form/saisie-frais.records';
import { ExpenseFormStore } from './expense-form.store';
import { ExpenseSaisieFraisInvitesService } from './expense-saisie-frais-invites.service';

const MOST_GUESTS = 20;

const guestsOf = ({ invitationsField }: SaisieFrais): Invite[] => invitationsField?.value?.invites ?? [];

/** The guests of the expense. The back-end tells them apart by their places, which the answers on their way may change. */
@Injectable()
export class GuestsService {
  private readonly invites = inject(InvitesService);
  private readonly service = inject(ExpenseSaisieFraisInvitesService);
  private readonly store = inject(ExpenseFormStore);

  add(guest: Invite): Promise<boolean> {
    return this.store.take(() => this.service.add(guest));
  }

  change(row: GuestRow, guest: Invite): Promise<boolean> {
    // Whoever was chosen for a row that was filled meanwhile comes as well.
    const isChosen = !row.invite.nom;
    return this.takeAt(row, (place) => this.service.changeInvite(guest, place), isChosen && this.service.add(guest));
  }

  delete(row: GuestRow): Promise<boolean> {
    return this.takeAt(row, (place) => this.service.delete(place));
  }

  /** Of the agreement with a health professional. Its answer does not tell the form. */
  setNumber(row: GuestRow, numConvention: string): Promise<boolean> {
    return this.takeAt(row, (place, known) =>
      this.invites
        .changeNumConvention(guestsOf(known)[place]!, numConvention, place)
        .pipe(map(() => withNumber(known, place, numConvention))),
    );
  }

  /** So many, named or not. */
  setCount(typed: number): Promise<boolean> {
    const count = typed < 0 || typed > MOST_GUESTS ? 0 : typed;
    const shown = guestsOf(this.store.frais()!).length;
    return this.store.take((known) =>
      // Nothing to send; the box takes back its number.
      count === shown || count === guestsOf(known).length
        ? of(structuredClone(known))
        : this.service.changeNombre(count).pipe(map((answer) => accepted(answer)!)),
    );
  }

  /** Where the row is by the time of the call; without one, it is gone. */
  private takeAt(
    row: GuestRow,
    call: (place: number, known: SaisieFrais) => Observable<SaisieFrais>,
    otherwise?: Observable<SaisieFrais> | false,
  ): Promise<boolean> {
    return this.store.take((known) => {
      const place = placeOf(row, guestsOf(known));
      return place < 0 ? otherwise || of(known) : call(place, known);
    });
  }
}

function withNumber(frais: SaisieFrais, place: number, numConvention: string): SaisieFrais {
  const invites = guestsOf(frais).map((guest, i) => (i === place ? { ...guest, numConvention } : guest));
  return { ...frais, invitationsField: frais.invitationsField && { ...frais.invitationsField, value: { invites } } };
}
