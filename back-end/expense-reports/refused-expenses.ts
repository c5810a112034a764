/*
 * Lets owners list, open, delete and reuse the expenses sent back to them. Every route takes
 * world.refusedExpenses(session.used) as its source, so ids outside that list are not found. Reuse
 * saves the expense under a note of the same person and answers with one code per id, in the order
 * received.
 */
import { found, paged, type Area, type Search } from '../http.ts';
import { refusedExpense } from './expense-records.ts';
import { ownNote } from './notes.ts';
import { inEuros, type Expense } from '../world/expenses.ts';
import { NoteState } from '../world/notes.ts';

const INSERTED = 0;
const REFUSED = 1;
/**
 * Tells the caller that nothing was saved and that the expense must be completed first.
 */
const TO_COMPLETE = 10;

/** By the sort keys of the list: date, date of the refusal, nature, amount. */
const KEYS: Record<number, (expense: Expense) => string | number> = {
  // Each key yields one kind of value for all rows, text or number, so that < compares like with
  // like. Missing dates and natures become empty text for the same reason.
  1: (expense) => expense.date,
  2: (expense) => expense.refusal?.date ?? '',
  3: (expense) => expense.nature?.libelle ?? '',
  4: (expense) => inEuros(expense),
};

/** Expenses that a controller sent back to their owner. */
export const refusedExpenses: Area = (app, world) => {
  app.post<{ Body?: Search & { tris?: { champ: number; sens: number }[] } }>(
    '/api/expense/fraisrefuse/filter-pagination',
    ({ body, session }) => {
      // Only the first sort entry counts; without one, the rows go by date with sens 1.
      const { champ = 1, sens = 1 } = body?.tris?.[0] ?? {};
      const key = KEYS[champ] ?? ((expense: Expense) => expense.id);
      // With sens 1 the larger key comes first: amounts 10 and 30 are listed as 30, 10. Any other
      // sens turns this round. An unknown champ sorts by id.
      const rows = world
        .refusedExpenses(session.used)
        .sort((a, b) => (key(a) < key(b) ? 1 : -1) * (sens === 1 ? 1 : -1));
      const { data, pagination } = paged(rows, body);
      return { data: data.map((expense) => refusedExpense(world, expense)), pagination };
    },
  );

  app.get('/api/expense/fraisrefuse/count', ({ session }) => world.refusedExpenses(session.used).length);

  for (const view of ['resume', 'detail']) {
    app.get<{ Params: { id: string } }>(`/api/expense/fraisrefuse/${view}/:id`, ({ params, session }) => {
      const expense = world.refusedExpenses(session.used).find(({ id }) => id === Number(params.id));
      return refusedExpense(world, found(expense, 'Expense'));
    });
  }

  app.delete<{ Params: { id: string } }>('/api/expense/fraisrefuse/:id', ({ params, session }) => {
    const expense = world.refusedExpenses(session.used).find(({ id }) => id === Number(params.id));
    if (expense) {
      world.removeExpense(expense);
      // Receipts are deleted with the expense only if the refusal says so; otherwise they stay in
      // world.receipts.
      if (expense.refusal?.losesReceipts) for (const id of expense.receipts) world.receipts.remove(id);
    }
    // 0 stands for deleted and 1 for not found, so the value must not be read as a boolean
    // success.
    return { status: expense ? 0 : 1 };
  });

  app.post<{ Params: { idNote: string }; Body?: number[] }>(
    '/api/expense-saisie-notes/:idNote/insert-frais-refuse',
    (request) => {
      const note = ownNote(world, request, request.params.idNote);
      // A missing body gives an empty answer. An id that is not among the refused expenses ends
      // the call with a 404, not with a code.
      return (request.body ?? []).map((id) => {
        const expense = found(
          world.refusedExpenses(request.session.used).find((each) => each.id === id),
          'Expense',
        );
        // A per diem is turned down here whatever the state of the note.
        if (note.state !== NoteState.entry || expense.perDiem) {
          return { typeErreur: REFUSED, depensePerso: false, idNewFrais: 0 };
        }
        // One that was sent back for want of a receipt first goes through the form.
        if (!expense.receipts.length) return { typeErreur: TO_COMPLETE, depensePerso: false, idNewFrais: 0 };
        // Saves a copy with the new noteId but the old id, which is why idNewFrais equals
        // expense.id. The refusal is copied too, so the line is still marked as refused within the
        // note.
        world.saveExpense({ ...expense, noteId: note.id });
        return { typeErreur: INSERTED, depensePerso: !!expense.personal, idNewFrais: expense.id };
      });
    },
  );
};
