import { day, isPast } from './days.ts';
import type { Person } from './people.ts';

/** The rights that a delegation can give, grouped as its form shows them. */
export const RIGHT_GROUPS: { libelle: string; rights: Record<string, string> }[] = [
  {
    libelle: 'Enter on your behalf',
    rights: { droitTravelSaisie: 'Trips', droitExpenseSaisie: 'Expense notes', droitAvanceDemande: 'Advances' },
  },
  {
    libelle: 'Decide on your behalf',
    rights: { droitTravelControle: 'Trips to approve', droitExpenseControle: 'Expense notes to approve' },
  },
  {
    libelle: 'Manage on your behalf',
    rights: { droitTravelServiceVoyage: 'The travel desk', droitAvanceControle: 'Advances of others' },
  },
];

export const ProfileAccess = { none: 0, withoutCards: 1, withCards: 2 } as const;
export const Consent = { given: 1, refused: 2 } as const;

export interface Delegation {
  id: number;
  from: Person;
  to: Person;
  start: string;
  end: string;
  created: string;
  rights: string[];
  profileAccess: number;
  consent: number;
  consentDate: string;
}

export const isCurrent = ({ start, end }: Delegation) => isPast(start) && !isPast(`${end.slice(0, 10)}T23:59:59Z`);

const delegation = (id: number, from: Person, to: Person, members: Partial<Delegation>): Delegation => ({
  id,
  from,
  to,
  start: day(-10),
  end: day(80),
  created: day(-12),
  rights: ['droitTravelSaisie', 'droitExpenseSaisie'],
  profileAccess: ProfileAccess.none,
  consent: Consent.given,
  consentDate: day(-12),
  ...members,
});

export const delegations = (alice: Person, chloe: Person) => [
  delegation(1, alice, chloe, { profileAccess: ProfileAccess.withoutCards }),
  delegation(2, chloe, alice, {}),
];
