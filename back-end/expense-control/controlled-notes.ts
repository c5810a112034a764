/*
 * Registers the routes through which an approver reads one note and its expenses. Each handler
 * that works on a note gets it from readableNote first, and then leaves the shape of the rows to
 * the expense-report helpers. An expense that was sent back no longer belongs to the note; its
 * refusal alone still names it, so the history and the detail routes look at both links.
 */
import { found, type Area } from '../http.ts';
import { expenseLine, expenseView, refusedExpense } from '../expense-reports/expense-records.ts';
import { noteRecord } from '../expense-reports/note-records.ts';
import type { Expense } from '../world/expenses.ts';
import { readableNote, type NoteParams } from './access.ts';

/** A note as its approver reads it. */
export const controlledNotes: Area = (app, world) => {
  app.get<NoteParams>('/api/expense-controle-notes/:idNote', (request) =>
    noteRecord(world, readableNote(world, request)),
  );

  app.get<NoteParams>('/api/expense-controle-notes/frais/:idNote', (request) =>
    world.expensesOf(readableNote(world, request)).map((expense) => expenseLine(world, expense)),
  );

  // The history also shows the expenses that were taken out of the note.
  app.post<NoteParams>('/api/expense-controle-frais/:idNote/frais/filter', (request) => {
    const note = readableNote(world, request);
    // While its own noteId is 0 or that of another note, a refused expense counts as removed. Put
    // back into this note it has both ids equal, and counts as kept although the refusal is still
    // on it.
    const isRemoved = ({ refusal, noteId }: Expense) => refusal?.noteId === note.id && noteId !== note.id;
    const removed = world.expenses.filter(isRemoved);
    const kept = world.expensesOf(note).filter((expense) => !isRemoved(expense));
    // Where refusedExpense and expenseLine give the same key, the later expenseLine wins.
    return [
      ...kept.map((expense) => expenseLine(world, expense)),
      ...removed.map((expense) => ({
        ...refusedExpense(world, expense),
        ...expenseLine(world, expense),
        isRefuse: true,
      })),
    ];
  });

  for (const path of [
    '/api/expense-common-frais/consultation-controle/:idNote/:idFrais',
    '/api/expense-controle-frais/note/:idNote/frais/:idFrais',
    '/api/expense/controle/note/:idNote/frais/:idFrais',
  ]) {
    app.get<NoteParams>(path, (request) => {
      const note = readableNote(world, request);
      // A path text that is no number becomes NaN, which equals no id, so nothing is found.
      const expense = world.expenses.find(
        ({ id, noteId, refusal }) =>
          id === Number(request.params.idFrais) && (noteId === note.id || refusal?.noteId === note.id),
      );
      return expenseView(world, found(expense, 'Expense'), note);
    });
  }

  app.post('/api/expense-common-frais/consultation-liste-frais-controle/:idNote', () => ({ success: true }));
};
