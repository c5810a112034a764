import { day } from './days.ts';

/** States of an advance. */
export const AdvanceState = { waiting: 0, approved: 2, refused: 3 } as const;

export const PAYMENTS = [
  { id: 1, libelle: 'Bank transfer', libelleBase: 'Bank transfer' },
  { id: 2, libelle: 'Cash', libelleBase: 'Cash' },
];

export interface Advance {
  id: number;
  owner: number;
  state: number;
  number: string;
  purpose: string;
  amount: number;
  currency: string;
  /** Once it is approved: its currency, and what is left of it. */
  grantedIn: string;
  available: number;
  payment: (typeof PAYMENTS)[0] | null;
  tripId: number;
  remark: string;
  requested: string;
  decided?: string;
  comment?: string;
}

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
  requested: new Date().toISOString(),
  ...members,
});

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
];
