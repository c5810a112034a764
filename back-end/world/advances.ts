/*
 * Models advances on travel money and supplies the ones the world starts with. A new record waits
 * for a decision with nothing available, and the members handed to the factory replace whatever
 * differs from that. The requested sum and currency stay as they were asked for, while the payout
 * is worked out through euros into the granted currency. The samples combine hand-written cases
 * for owner 1, requests of colleagues that still wait, and a generated run of decided ones.
 */
import { inEurosAt, rateOf, round } from './currencies.ts';
import { day } from './days.ts';
import type { Signature } from './signatures.ts';

/** States of an advance. */
export const AdvanceState = {
  waiting: 0,
  /** Approved; the advance desk has still to pay it out. */
  atDesk: 1,
  approved: 2,
  refused: 3,
} as const;

/** How an advance came about. */
export const AdvanceOrigin = { request: 1, companyCard: 3 } as const;

/**
 * The samples pick their means of payment by position, so the order matters as well as the ids:
 * the first entry is the default in newAdvance. The objects are shared between advances, not
 * copied.
 */
export const PAYMENTS = [
  { id: 1, libelle: 'Bank transfer', libelleBase: 'Bank transfer' },
  { id: 2, libelle: 'Cash', libelleBase: 'Cash' },
];

export interface Advance {
  id: number;
  owner: number;
  state: number;
  /**
   * Empty in the samples that are waiting or refused; those approved or at the desk have one.
   */
  number: string;
  purpose: string;
  amount: number;
  currency: string;
  /** Once it is approved: its currency, and what is left of it. */
  grantedIn: string;
  /**
   * Counted in grantedIn, not in currency. It is stored rather than derived from amount, so
   * whatever spends from an advance has to lower it here.
   */
  available: number;
  payment: (typeof PAYMENTS)[0] | null;
  /**
   * 0 when the advance belongs to no trip.
   */
  tripId: number;
  remark: string;
  origin: number;
  requested: string;
  /** Who is left to sign, as it was settled when it was handed in. */
  signatories?: Signature[];
  /**
   * Missing as long as the advance waits, like comment, which the samples set on refusals alone.
   */
  decided?: string;
  comment?: string;
  /** By whom, and for whom if that was somebody else. */
  closed?: { at: string; by: number; inNameOf?: number };
}

/** What the company pays out, in the currency of the advance. */
export const grantedAmount = ({ amount, currency, grantedIn }: Advance) =>
  round(inEurosAt(amount, currency) * rateOf(grantedIn));

/**
 * Members are spread last, so they win over every default, even a member that is present but
 * undefined. The id stays 0 unless the caller gives one, and requested defaults to the moment of
 * the call.
 */
export const newAdvance = (owner: number, members: Partial<Advance> = {}): Advance => ({
  id: 0,
  owner,
  state: AdvanceState.waiting,
  number: '',
  purpose: 'Travel advance',
  amount: 0,
  currency: 'EUR',
  grantedIn: 'EUR',
  available: 0,
  payment: PAYMENTS[0] ?? null,
  tripId: 0,
  remark: '',
  origin: AdvanceOrigin.request,
  requested: new Date().toISOString(),
  ...members,
});

/**
 * Call this only after the module has loaded: it reads WAITING, PEOPLE and PURPOSES, constants
 * declared further down. Ids must stay unique across the three groups: 1 to 8 by hand, from 9 for
 * WAITING, from 20 for the generated ones. WAITING has room for ten rows, as the row index is the
 * second digit of the hour in its request time.
 */
export const advances = (): Advance[] => [
  newAdvance(1, {
    id: 1,
    amount: 200,
    tripId: 2,
    remark: 'Two dinners with the customer',
    requested: day(-2, '09:40'),
  }),
  newAdvance(1, {
    id: 2,
    state: AdvanceState.approved,
    number: 'A1042',
    amount: 300,
    available: 120,
    tripId: 3,
    requested: day(-30, '14:00'),
    decided: day(-28, '10:15'),
  }),
  newAdvance(1, {
    id: 4,
    state: AdvanceState.approved,
    number: 'A1044',
    purpose: 'Cash for New York',
    amount: 250,
    currency: 'USD',
    grantedIn: 'USD',
    available: 250,
    requested: day(-21, '08:35'),
    decided: day(-20, '09:00'),
  }),
  newAdvance(1, {
    id: 3,
    state: AdvanceState.refused,
    amount: 900,
    remark: 'New suitcase',
    requested: day(-70, '11:30'),
    decided: day(-69, '08:20'),
    comment: 'Luggage is not a travel expense.',
  }),
  newAdvance(1, {
    id: 5,
    state: AdvanceState.atDesk,
    number: 'A1051',
    purpose: 'Deposit for the test bench',
    amount: 450,
    tripId: 16,
    payment: PAYMENTS[1],
    requested: day(-4, '13:20'),
    decided: day(-2, '16:45'),
  }),
  newAdvance(1, {
    id: 6,
    state: AdvanceState.approved,
    number: 'A1038',
    purpose: 'Sales training',
    amount: 150,
    tripId: 4,
    requested: day(-52, '10:05'),
    decided: day(-51, '09:30'),
  }),
  newAdvance(1, {
    id: 7,
    state: AdvanceState.approved,
    number: 'A1031',
    purpose: 'Trade fair in Milan',
    amount: 400,
    available: 35.5,
    tripId: 23,
    requested: day(-140, '15:10'),
    decided: day(-138, '11:00'),
    closed: { at: day(-100, '08:00'), by: 27, inNameOf: 14 },
  }),
  newAdvance(1, {
    id: 8,
    state: AdvanceState.approved,
    number: 'A1047',
    purpose: 'Cash from the company card',
    amount: 180,
    available: 180,
    origin: AdvanceOrigin.companyCard,
    requested: day(-12, '12:00'),
    decided: day(-12, '12:00'),
  }),
  ...WAITING.map(([owner, ago, purpose, amount, currency, tripId], i) =>
    newAdvance(owner, {
      id: 9 + i,
      purpose,
      amount,
      currency,
      tripId,
      payment: PAYMENTS[i % 2],
      remark: i % 3 ? '' : 'I shall need it the day before.',
      requested: day(-ago, `1${i}:25`),
    }),
  ),
  ...Array.from({ length: 30 }, (_, i) => {
    // Requests lie four days apart, from 9 days ago back to 125. The index wraps within PEOPLE, so
    // the default owner merely satisfies the type.
    const [owner = 12, ago] = [PEOPLE[i % PEOPLE.length], 9 + 4 * i];
    // True for rows 3, 8, 13, 18, 23 and 28. A refused row gets no number, nothing available and
    // no closing.
    const isRefused = i % 5 === 3;
    // Varies the sums in tens from 80 to 680 without chance, so each run gives the same ones: row
    // 8 has 80 + 560 = 640, row 9 wraps to 80 + 20 = 100.
    const amount = 80 + ((i * 70) % 610);
    // Numbers run down from A1030 to A1001, below those written by hand. A decision follows one to
    // three days after the request: row 2 asks 17 days ago and is decided 14 days ago. Closing
    // leaves the balance alone, so row 21 is closed with its 330 still available.
    return newAdvance(owner, {
      id: 20 + i,
      state: isRefused ? AdvanceState.refused : AdvanceState.approved,
      number: isRefused ? '' : `A${1030 - i}`,
      purpose: PURPOSES[i % PURPOSES.length],
      amount,
      available: isRefused || i % 3 ? 0 : amount,
      currency: i % 6 === 2 ? 'GBP' : 'EUR',
      grantedIn: i % 6 === 2 ? 'GBP' : 'EUR',
      requested: day(-ago, '09:15'),
      decided: day(-ago + 1 + (i % 3), '14:40'),
      ...(isRefused && { comment: 'Please pay with the company card.' }),
      ...(i > 20 && !isRefused && { closed: { at: day(-ago + 40), by: 27 } }),
    });
  }),
];

/** What colleagues ask for; some have a trip ahead. */
const WAITING: [owner: number, ago: number, purpose: string, amount: number, currency: string, tripId: number][] = [
  [12, 1, 'Tools and taxis in Toulouse', 250, 'EUR', 40],
  [33, 2, 'Two days in London', 300, 'GBP', 43],
  [12, 5, 'Deposit for the rental car', 600, 'EUR', 0],
  [58, 3, 'Flat in Munich', 850, 'EUR', 46],
  [33, 8, 'Notary fees', 420, 'EUR', 0],
  [58, 6, 'Conference dinner', 180, 'GBP', 0],
];

/**
 * Owner 1 is left out, as his advances are written by hand above. Seven people against four
 * purposes means that a pairing recurs only after 28 rows.
 */
const PEOPLE = [12, 19, 33, 48, 58, 84, 92];
const PURPOSES = ['Trade fair', 'Customer visit', 'Installation', 'Training abroad'];
