/*
 * Answers three questions about an expense: where it disagrees with its receipt, which others
 * share that receipt, and which look like the same expense. Each route first fetches the expense
 * through `checked`, which admits its owner and approvers, and then shapes the findings of the
 * anomaly functions.
 */
import { found, type Area } from '../http.ts';
import { receiptsOf } from '../expense-reports/expense-records.ts';
import { discrepancies, duplicates, sameReceipt } from '../world/anomalies.ts';
import { inEuros, type Expense } from '../world/expenses.ts';
import { noteNumber } from '../world/notes.ts';
import { GROUPS } from '../world/natures.ts';
import { localDay, receiptRecord } from '../world/receipts.ts';
import type { Session } from '../world/world.ts';

/** What the checks of receipts and expenses found. */
export const checks: Area = (app, world) => {
  const checked = (session: Session, id: unknown) =>
    found(
      world.expenses.find(
        (expense) => expense.id === id && (expense.owner === session.used.id || session.account.rights.approver),
      ),
      'Expense',
    );

  // An expense outside any note gets an empty number and state 0. The group counts from 1, so an
  // unknown one gives -1 + 1 = 0.
  function duplicate(expense: Expense) {
    const note = world.notes.find(({ id }) => id === expense.noteId);
    const [receipt] = receiptsOf(world, expense);
    return {
      idNote: expense.noteId,
      idFrais: expense.id,
      numeroPieceNote: note ? String(noteNumber(note)) : '',
      typeEtatNote: note?.state ?? 0,
      dateFrais: localDay(expense.date),
      montantRemboursableFraisDevSoc: { montant: inEuros(expense), devise: { code: 'EUR' } },
      natureFrais: {
        ...expense.nature,
        affectationOcr: GROUPS.findIndex(({ code }) => code === expense.nature?.group) + 1,
      },
      justificatif: receipt ?? { id: 0, mimeType: '', token: '' },
    };
  }

  app.post<{ Body?: { idFrais?: number } }>('/api/saf/incoherence', ({ body, session }) => {
    // `checked` compares strictly, so the identifier must arrive as a number.
    const disagreements = discrepancies(world, checked(session, body?.idFrais));
    const [first] = disagreements;
    // Shows the receipt of the first disagreement only; with none, the call ends in `found`.
    return { justif: receiptRecord(found(first, 'Receipt').receipt), liste: disagreements.map(({ entry }) => entry) };
  });

  app.post<{ Params: { idFrais: string } }>('/api/saf/doublon-justificatif/frais/:idFrais', ({ params, session }) => {
    // Path parameters are texts and would match no identifier unconverted.
    const expense = checked(session, Number(params.idFrais));
    return {
      doublonJustifDuFrais: duplicate(expense),
      doublonsJustifSurAutreFrais: sameReceipt(world, expense).map(duplicate),
    };
  });

  app.post<{ Body?: { idFrais?: number } }>('/api/saf/doublonfrais', ({ body, session }) => {
    const expense = checked(session, body?.idFrais);
    return {
      montantFrais: { montant: expense.amount, devise: { code: expense.currency } },
      dateFrais: localDay(expense.date),
      natureFrais: expense.nature?.libelle ?? '',
      doublonFrais: duplicate(expense),
      doublonsAutreFrais: duplicates(world, expense).map(duplicate),
    };
  });
};
