import type { Address } from './addresses.ts';
import { currency, rateOf, round } from './currencies.ts';
import { day } from './days.ts';
import type { Guest } from './guests.ts';
import { countingOf, familyOf, type Nature } from './natures.ts';
import type { PerDiem } from './per-diems.ts';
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
  /** The approver for whom he did it, when it was not himself. */
  inNameOf?: number;
  /** Who deletes the expense deletes its receipts too, instead of getting them back. */
  losesReceipts?: boolean;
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
  /** What the bank wrote on the statement: no remark in itself. */
  bankText?: string;
  mark?: Mark;
  refusal?: Refusal;
  perDiem?: PerDiem;
}

interface Limit {
  /** The amount from which the expense is remarked on. */
  warning?: number;
  /** The amount at which its reimbursement ends. */
  cap?: number;
  /** The part of it that is paid back. */
  share?: number;
}

const LIMITS: Record<string, Limit | undefined> = {
  Hotel: { warning: 150 },
  Tips: { cap: 20 },
  'Phone calls': { share: 0.5 },
};

/** For several nights, as many times the amount of one. */
export function limitOf({ nature, values }: Expense): Limit {
  const { warning, cap, share } = LIMITS[familyOf(nature)] ?? {};
  const times = countingOf(nature) ? Math.max(1, Number(values.nombre ?? 1)) : 1;
  return { warning: warning && warning * times, cap: cap && cap * times, share };
}

/** Above this amount an expense without its receipt holds up the whole note. */
const RECEIPT_NEEDED_ABOVE = 200;

export const lacksReceipt = (expense: Expense) =>
  !expense.receipts.length &&
  !expense.perDiem &&
  expense.nature?.kind !== 'mileage' &&
  inEuros(expense) > RECEIPT_NEEDED_ABOVE;

/** Driven with a company vehicle, whose odometer has to agree. */
export const isTracked = ({ nature }: Expense) => nature?.kind === 'companyCar';

/** What the user gets back, in the receipt's currency. */
export function reimbursable(expense: Expense): number {
  const { cap, share = 1 } = limitOf(expense);
  const { nbDecimales } = currency(expense.currency);
  if (share < 1) return round(expense.amount * share, nbDecimales);
  return cap ? Math.min(expense.amount, round((cap * expense.rate) / expense.units, nbDecimales)) : expense.amount;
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
