import type { Expense } from './expenses.ts';
import { NO_DATE, type Receipt } from './receipts.ts';
import type { World } from './world.ts';

/** Kinds of a finding on an expense. */
export const Finding = { discrepancy: 2, duplicate: 3 } as const;

/** Kinds of a disagreement between an expense and its receipt. */
const Disagreement = { date: 0, currency: 1, amount: 2 } as const;

/** Where an expense says something else than the receipt attached to it. */
export function discrepancies(world: World, expense: Expense) {
  const receipts = expense.receipts.flatMap((id) => world.receipts.get(id) ?? []);
  return receipts.flatMap((receipt: Receipt) => {
    if (!receipt.ocrMontant || receipt.ocrDateFrais === NO_DATE) return [];
    const compared: [type: number, value: string | number, valueOcr: string | number][] = [
      [Disagreement.date, expense.date, receipt.ocrDateFrais.slice(0, 10)],
      [Disagreement.currency, expense.currency, receipt.ocrDevise],
      [Disagreement.amount, expense.amount, receipt.ocrMontant],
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

/** All findings on one expense, as notes and expense views list them. */
export function findings(world: World, expense: Expense) {
  const common = { idFrais: expense.id, idNote: expense.noteId };
  const [first] = discrepancies(world, expense);
  return [
    ...(first ? [{ ...common, type: Finding.discrepancy, idJustif: first.receipt.id, linkedGuid: '' }] : []),
    ...(duplicates(world, expense).length
      ? [{ ...common, type: Finding.duplicate, idJustif: 0, linkedGuid: `expense-${expense.id}` }]
      : []),
  ];
}
