import type { Address } from './addresses.ts';
import { rateOf, round } from './currencies.ts';
import { day } from './days.ts';
import { colleague, type Guest } from './guests.ts';
import { nature, type Nature } from './natures.ts';
import type { PerDiem } from './per-diems.ts';
import { people } from './people.ts';
import { VAT_RATES } from './reference.ts';

export interface VatLine {
  idTaux: number;
  amount: number;
}

/** A controller's mark: seen 1, on hold 2, verified 3. */
export interface Mark {
  statut: number;
  personne: { id: number; nom: string; prenom: string };
}

export interface Refusal {
  by: number;
  date: string;
  cause: string;
  /** The note from which it was taken. */
  noteId: number;
}

export interface Expense {
  id: number;
  owner: number;
  /** 0 while the expense waits, refused, to be put back into a note. */
  noteId: number;
  nature?: Nature;
  date: string;
  /** As on the receipt. */
  amount: number;
  currency: string;
  /** So many euros cost so much of the receipt's currency. */
  units: number;
  rate: number;
  vat: VatLine[];
  receipts: number[];
  /** The user declares that he has no receipt. */
  noReceipt: boolean;
  guests: Guest[];
  from?: Address;
  to?: Address;
  roundTrip: boolean;
  /** The other fields of the form by their names there: texts, numbers, chosen records. */
  values: Record<string, unknown>;
  /** The company's own fields by number. */
  zones: Record<number, unknown>;
  card?: 'own' | 'company';
  personal?: boolean;
  mark?: Mark;
  refusal?: Refusal;
  perDiem?: PerDiem;
}

export const KILOMETRE_RATE = 0.5;

/** Amounts from which an expense is remarked on, and at which its reimbursement ends. */
const LIMITS: Record<string, { warning?: number; cap?: number } | undefined> = {
  HOT: { warning: 150 },
  DIV: { cap: 20 },
};

export const limitOf = (expense: Expense) => LIMITS[expense.nature?.code ?? ''] ?? {};

/** What the user gets back, in the receipt's currency. */
export function reimbursable(expense: Expense): number {
  const { cap } = limitOf(expense);
  return cap ? Math.min(expense.amount, round((cap * expense.rate) / expense.units)) : expense.amount;
}

export const inEuros = (expense: Expense, amount = reimbursable(expense)) =>
  round((amount / expense.rate) * expense.units);

/** How far the expense goes over its limit: 0 not, 1 remarked on, 2 cut. */
export function overrun(expense: Expense): 0 | 1 | 2 {
  const { warning, cap } = limitOf(expense);
  const amount = inEuros(expense, expense.amount);
  return cap && amount > cap ? 2 : warning && amount > warning ? 1 : 0;
}

export const vatWithin = (amount: number, idTaux: number) => {
  const rate = VAT_RATES.find(({ id }) => id === idTaux)?.valeur ?? 0;
  return round((amount * rate) / (100 + rate));
};

export function newExpense(owner: number, noteId: number, members: Partial<Expense> = {}): Expense {
  const currency = members.currency ?? 'EUR';
  return {
    id: 0,
    owner,
    noteId,
    date: day(0).slice(0, 10),
    amount: 0,
    currency,
    units: 1,
    rate: rateOf(currency),
    vat: [],
    receipts: [],
    noReceipt: false,
    guests: [],
    roundTrip: false,
    values: {},
    zones: {},
    ...members,
  };
}

const HIGH_RATE = 4;
const MIDDLE_RATE = 3;

interface Seed extends Partial<Expense> {
  code: string;
  ago: number;
  amount: number;
}

/** The expenses of the demo notes; `notes.ts` has the notes. */
export function expenses(): Expense[] {
  const seeds: [owner: number, noteId: number, seed: Seed][] = [
    [1, 1, { code: 'CAR', ago: 9, amount: 71.35, receipts: [101], values: { nombreLitres: 41.2 } }],
    [1, 1, { code: 'PEA', ago: 9, amount: 9.7, noReceipt: true }],
    [1, 2, { code: 'REP', ago: 20, amount: 64.5, guests: people().slice(1, 3).map(colleague), noReceipt: true }],
    [
      1,
      2,
      { code: 'HOT', ago: 19, amount: 182, noReceipt: true, values: { hotelRestaurant: 'Hôtel du Parc', nombre: 1 } },
    ],
    [1, 3, { code: 'TRA', ago: 48, amount: 74, values: { villeDepart: 'Paris', villeArrivee: 'Lyon' } }],
    [1, 4, { code: 'DIV', ago: 60, amount: 35, noReceipt: true }],
    [3, 5, { code: 'REP', ago: 12, amount: 31.2, noReceipt: true }],
    [3, 5, { code: 'REP', ago: 11, amount: 42, currency: 'GBP', noReceipt: true }],
    [
      1,
      0,
      {
        code: 'PAR',
        ago: 46,
        amount: 54,
        noReceipt: true,
        refusal: {
          by: 2,
          noteId: 3,
          date: day(-37, '14:02'),
          cause: 'Please add the ticket: two days of parking need one.',
        },
      },
    ],
  ];
  return seeds.map(([owner, noteId, { code, ago, ...members }], i) => {
    const rate = ['REP', 'HOT', 'TRA'].includes(code) ? MIDDLE_RATE : HIGH_RATE;
    return newExpense(owner, noteId, {
      id: i + 1,
      nature: nature(code),
      date: day(-ago).slice(0, 10),
      vat: members.currency ? [] : [{ idTaux: rate, amount: vatWithin(members.amount, rate) }],
      ...members,
    });
  });
}
