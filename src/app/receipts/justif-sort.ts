import type { Justificatif } from '@app/domain/receipts/documents.records';
import type { DateJustifs } from '@app/domain/receipts/justifs.service';
import type { SortState } from '@app/core/sort-state';
import type { GroupeJustifs } from './justif-groups';
import { isPlaceholder } from './justif-reading';

export type SortJustifs = Required<SortState>;

export const DEFAULT_SORT: SortJustifs = { active: 'dateDePriseDePhoto', direction: 'asc' };

/** By which date the back-end groups the receipts for this order; null for the orders without groups. */
export function dateOfSort({ active }: SortJustifs): DateJustifs | null {
  if (active === 'dateDePriseDePhoto') return 0;
  return active === 'dateDuJustificatif' ? 1 : null;
}

type Order<T> = (a: T, b: T) => number;

const byText = (a: string, b: string): number => Number(a > b) - Number(a < b);

/** The orders of "asc", which begins with the latest, the largest and the highest, but for the types of expense. */
const ORDERS: Readonly<Record<string, Order<Justificatif>>> = {
  montant: (a, b) => b.ocrMontant - a.ocrMontant,
  depense: (a, b) =>
    Number(!a.ocrGroupeNature) - Number(!b.ocrGroupeNature) || byText(a.ocrGroupeNature ?? '', b.ocrGroupeNature ?? ''),
  type: (a, b) => byText(b.mimeType, a.mimeType),
};

const directed = <T>(order: Order<T>, { direction }: SortJustifs): Order<T> =>
  direction === 'desc' ? (a, b) => order(b, a) : order;

/** One list in the order of what was read. Photos on their way come first: nothing has been read on them. */
export function sortCalculation(justifs: Justificatif[], sort: SortJustifs): Justificatif[] {
  const order = directed(ORDERS[sort.active] ?? (() => 0), sort);
  return [...justifs].sort((a, b) => Number(isPlaceholder(b)) - Number(isPlaceholder(a)) || order(a, b));
}

export const sortCalculationByDate = (groups: GroupeJustifs[], sort: SortJustifs): GroupeJustifs[] =>
  [...groups].sort(directed((a, b) => byText(b.date, a.date), sort));
