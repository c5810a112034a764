/*
 * Holds the vocabulary of delegations and builds the demo ones between Alice and her colleagues.
 * The form's groups name the rights by the same keys that a delegation lists in its rights. The
 * builder fills in a usual delegation, of which each entry changes only what sets it apart, and
 * isCurrent then judges the period alone.
 */
import { day, isPast } from './days.ts';
import type { Person } from './people.ts';

/** The rights that a delegation can give, grouped as its form shows them. */
export const RIGHT_GROUPS: { libelle: string; rights: Record<string, string> }[] = [
  {
    libelle: 'Enter on your behalf',
    rights: { droitTravelSaisie: 'Trips', droitExpenseSaisie: 'Expense reports', droitAvanceDemande: 'Advances' },
  },
  {
    libelle: 'Decide on your behalf',
    rights: { droitTravelControle: 'Trips to approve', droitExpenseControle: 'Expense reports to approve' },
  },
  {
    libelle: 'Manage on your behalf',
    rights: {
      droitTravelServiceVoyage: 'The travel desk',
      droitAvanceControle: 'Advances of others',
      droitParam: 'The settings of the company',
    },
  },
];

/** Options that some rights carry, for the form to show. */
export const OPTIONS: Record<string, string | undefined> = { droitTravelSaisie: 'Group trips too' };

export const ProfileAccess = { none: 0, withoutCards: 1, withCards: 2, global: 3 } as const;
export const Consent = { pending: 0, given: 1, refused: 2 } as const;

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

/**
 * The last day counts in full, whatever time end carries. Consent plays no part: delegation 3 is
 * refused and yet current, while 4 has not begun and 6 is over.
 */
export const isCurrent = ({ start, end }: Delegation) => isPast(start) && !isPast(`${end.slice(0, 10)}T23:59:59Z`);

/**
 * The members come last and replace the defaults, which describe a consented delegation from ten
 * days ago to eighty days ahead.
 */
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

/** Colleagues who let Alice work for them, beside Chloé. */
const DELEGATORS = [12, 14, 19, 26, 27, 33, 41, 48, 58, 61, 77, 84, 92, 105];

/**
 * The lookup is handed in, so the delegations hold the caller's own person records. Adding 100 to
 * the delegator's number, as in 112 for person 12, keeps those identifiers clear of 1 to 7.
 */
export function delegations(person: (id: number) => Person): Delegation[] {
  const [alice, chloe] = [person(1), person(3)];
  const { none, withoutCards, withCards, global } = ProfileAccess;
  return [
    delegation(1, alice, chloe, { profileAccess: withoutCards }),
    delegation(2, chloe, alice, {}),
    delegation(3, alice, person(12), {
      rights: ['droitTravelControle', 'droitExpenseControle'],
      profileAccess: withCards,
      consent: Consent.refused,
    }),
    delegation(4, alice, person(14), { start: day(14), profileAccess: withoutCards, consent: Consent.pending }),
    delegation(5, alice, person(27), { rights: ['droitAvanceControle', 'droitParam'], profileAccess: global }),
    delegation(6, alice, person(41), { start: day(-95), end: day(-60), created: day(-97) }),
    delegation(7, alice, person(58), { rights: [], profileAccess: none }),
    ...DELEGATORS.map((id) => delegation(100 + id, person(id), alice, {})),
  ];
}
