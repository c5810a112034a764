/*
 * Turns short calls into the expense lines, marks, splits and dates of demo notes. `driven` and
 * `allowed` work out an amount, from the distance or from the per diem's net total, and pass it to
 * `spent`, which makes each line. `allowance` goes one step further back and first has `journey`
 * build the per diem. Days are counted back from today unless a date is given as text.
 */
import { HOME, OFFICE, type Address } from './addresses.ts';
import { day } from './days.ts';
import { newExpense, vatWithin, type Expense, type Mark } from './expenses.ts';
import { allowanceFor, measure } from './mileage.ts';
import { nature } from './natures.ts';
import { NoteState, type Note, type Split } from './notes.ts';
import { people } from './people.ts';
import { journey } from './per-diem-samples.ts';
import { PER_DIEM, total, type PerDiem } from './per-diems.ts';
import type { CodeLabel } from './reference.ts';
import { VehicleKind } from './vehicles.ts';

/** What the notes of the demo company are written with. A day is a date, or so many days ago. */

export type Day = number | string;
export type Line = Expense & { papers?: string[] };
export type Extra = Partial<Line>;

export const dateOf = (on: Day) => (typeof on === 'string' ? on : day(-on).slice(0, 10));
export const monthOf = (on: Day) => `${dateOf(on).slice(0, 7)}-01`;

/** `papers` are the demo receipts that prove it; without any, its owner declares that he has none. */
export function spent(code: string, on: Day, amount: number, extra: Extra = {}): Line {
  const isTravel = ['REP', 'HOT', 'TRA'].includes(code);
  const idTaux = isTravel ? 3 : 4;
  // No VAT is worked out for a per diem, whose code is empty, for mileage, for an expense with a
  // currency of its own or for an amount that is not positive.
  const hasVat = !!code && !extra.currency && code !== 'IKM' && amount > 0;
  // `extra` can replace the nature, date and amount, but not the VAT or `noReceipt`, which are set
  // after it. An empty `papers` array still counts as proof.
  return {
    ...newExpense(0, 0, { nature: nature(code), date: dateOf(on), amount, ...extra }),
    vat: hasVat ? [{ idTaux, amount: vatWithin(amount, idTaux) }] : [],
    noReceipt: !extra.receipts && !extra.papers,
    papers: extra.papers,
  };
}

/** A journey there and back. */
export function driven(on: Day, from: Address, to: Address, vehicule: object): Line {
  const places = { home: { place: HOME }, work: { place: OFFICE } };
  // Only the distance beyond the commute is paid, while the line shows all of it: 50 km with a
  // commute of 36 pays for 14.
  const { km, commute } = measure({ from, to, roundTrip: true }, places);
  return spent('IKM', on, allowanceFor(km - commute), {
    from,
    to,
    roundTrip: true,
    values: { distance: km, vehicule },
  });
}

/** A saved per diem. */
export const allowed = (perDiem: PerDiem): Line =>
  spent('', perDiem.start.slice(0, 10), total(perDiem).net, {
    nature: PER_DIEM,
    perDiem,
    values: { remarque: perDiem.remark },
  });
/** The same for three days: to one zone and back, or through one zone a day. */
export const allowance = (ago: number, ...zones: string[]) => allowed(journey(ago, 2, zones));

export const mark = (statut: number, by: number): Mark => {
  // Ids start at 1 and the array at 0. An id without a person gives a mark with id 0 and empty
  // names.
  const { id, nom, prenom } = people()[by - 1] ?? { id: 0, nom: '', prenom: '' };
  return { statut, personne: { id, nom, prenom } };
};

export const share = (rows: readonly CodeLabel[], ...shares: [id: number, affectation: number][]): Split[] =>
  shares.flatMap(([id, affectation]) => {
    // An unknown id is left out without an error, so shares of 60 and 40 add up to 60 if the
    // second is not found.
    const row = rows.find((each) => each.id === id);
    return row ? [{ id, code: row.code, libelle: row.libelle, affectation }] : [];
  });

export const handedIn = (ago: number, time = '16:40') => ({ state: NoteState.control, submitted: day(-ago, time) });
/**
 * With `ago` 10 the note was handed in 13 days ago, decided 10 days ago and, if its state is paid,
 * paid 4 days ago. Below 6 the payment would lie in the future.
 */
export const decided = (state: number, ago: number) => ({
  state,
  submitted: day(-ago - 3, '17:20'),
  decided: day(-ago, '14:05'),
  ...(state === NoteState.paid && { paid: day(6 - ago, '06:00') }),
});

export interface Report {
  owner: number;
  note: Partial<Note>;
  lines: Line[];
  document?: string;
}

export const personalCar = (id: number, numPlaque: string) => ({ id, numPlaque, typeVehicule: VehicleKind.personal });
export const companyCar = (id: number, numPlaque: string) => ({ id, numPlaque, typeVehicule: VehicleKind.company });
