import type { Invite } from './invites.records';

/** A row of the guests. Its place changes as others come and go; whom it is about does not. */
export interface GuestRow {
  invite: Invite;
  who: string;
  /** Among those who are told alike, as are all rows that wait for their guest. */
  turn: number;
}

export function rowsOf(invites: readonly Invite[]): GuestRow[] {
  const turns = new Map<string, number>();
  return invites.map((invite) => {
    const { code, id, nom, prenom, typeInvite } = invite;
    const who = JSON.stringify([typeInvite, id, code, nom, prenom]);
    const turn = turns.get(who) ?? 0;
    turns.set(who, turn + 1);
    return { invite, who, turn };
  });
}

/** Where the row is by now; -1 once it is gone. */
export function placeOf({ who, turn }: GuestRow, invites: readonly Invite[]): number {
  const places = rowsOf(invites).flatMap((row, place) => (row.who === who ? [place] : []));
  return places[turn] ?? places.at(-1) ?? -1;
}
