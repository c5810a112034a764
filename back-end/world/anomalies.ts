import { round } from './currencies.ts';
import type { Expense } from './expenses.ts';
import { NO_DATE, type Receipt } from './receipts.ts';
import type { World } from './world.ts';

/** Kinds of a finding on an expense. */
const Finding = { sameReceipt: 1, discrepancy: 2, sameExpense: 3 } as const;

/** Kinds of a disagreement between an expense and its receipt. */
const Disagreement = { date: 0, currency: 1, amount: 2 } as const;

const receiptsOf = (world: World, expense: Expense) => expense.receipts.flatMap((id) => world.receipts.get(id) ?? []);

/** Where an expense says something else than the receipts attached to it, which together make its amount. */
export function discrepancies(world: World, expense: Expense) {
  const receipts = receiptsOf(world, expense).filter((each) => each.ocrMontant && each.ocrDateFrais !== NO_DATE);
  const sum = round(receipts.reduce((all, { ocrMontant }) => all + ocrMontant, 0));
  return receipts.flatMap((receipt) => {
    const compared: [type: number, value: string | number, valueOcr: string | number][] = [
      [Disagreement.date, expense.date, receipt.ocrDateFrais.slice(0, 10)],
      [Disagreement.currency, expense.currency, receipt.ocrDevise],
      [Disagreement.amount, Math.abs(expense.amount), sum],
    ];
    return compared
      .filter(([, value, valueOcr]) => value !== valueOcr)
      .map(([incoherenceType, value, valueOcr]) => ({ receipt, entry: { incoherenceType, value, valueOcr } }));
  });
}

/** Other expenses of the same person with the same day, amount and nature. */
export const duplicates = (world: World, expense: Expense) =>
  world.expenses.filter(
    (other) =>
      other !== expense &&
      other.owner === expense.owner &&
      other.date === expense.date &&
      other.amount === expense.amount &&
      other.currency === expense.currency &&
      other.nature === expense.nature,
  );

/** The same bill: what was read on it is the same, whoever photographed it. */
const isSame = (a: Receipt, b: Receipt) =>
  a.ocrMontant > 0 &&
  a.ocrMontant === b.ocrMontant &&
  a.ocrDateFrais === b.ocrDateFrais &&
  a.ocrSeller.tif === b.ocrSeller.tif;

/** Other expenses, also of colleagues, that claim one of its receipts again. */
export function sameReceipt(world: World, expense: Expense): Expense[] {
  const own = receiptsOf(world, expense);
  if (!own.length) return [];
  return world.expenses.filter(
    (other) =>
      other !== expense && receiptsOf(world, other).some((each) => own.some((receipt) => isSame(receipt, each))),
  );
}

/** All findings on one expense, as notes and expense views list them. */
export function findings(world: World, expense: Expense) {
  const common = { idFrais: expense.id, idNote: expense.noteId };
  const [first] = discrepancies(world, expense);
  const [again] = sameReceipt(world, expense);
  const [twin] = duplicates(world, expense);
  return [
    ...(again
      ? [{ ...common, type: Finding.sameReceipt, idJustif: expense.receipts[0], linkedGuid: guid(again) }]
      : []),
    ...(first ? [{ ...common, type: Finding.discrepancy, idJustif: first.receipt.id, linkedGuid: '' }] : []),
    ...(twin ? [{ ...common, type: Finding.sameExpense, idJustif: 0, linkedGuid: guid(twin) }] : []),
  ];
}

export const guid = (expense: Expense) => `expense-${expense.id}`;
