/*
 * Serves a person's notes: the lists, a note with its expenses, the view of one expense, the
 * counters and the deletions. Nearly all routes on a single note begin with ownNote, which ties
 * the id to session.used and throws a 404 otherwise. What passes is then shaped by the record
 * builders for notes and expenses. Deletions go through only while the note is in the entry state.
 */
import type { FastifyRequest } from 'fastify';
import { found, paged, type Area, type Search } from '../http.ts';
import { expenseLine, expenseView } from './expense-records.ts';
import { noteRecord, noteSummary } from './note-records.ts';
import { NoteState } from '../world/notes.ts';
import type { World } from '../world/world.ts';

/** Which notes each list of the application shows. */
const LISTS: Record<number, number[]> = {
  1: [NoteState.entry],
  2: [
    NoteState.approvedAtOnce,
    NoteState.approved,
    NoteState.refused,
    NoteState.booked,
    NoteState.inPayment,
    NoteState.paid,
  ],
  3: [NoteState.control],
};

/**
 * Shared by routes with and without an expense in their path; where the path has no idFrais, it is
 * undefined at run time despite its type.
 */
interface NoteParams {
  Params: { idNote: string; idFrais: string };
}

// What is told of a form whose note or expense was handed in, deleted or sent back since it was opened.
export const NOTE_CLOSED = 'This note can no longer be changed.';
export const EXPENSE_GONE = 'This expense is no longer there.';

/** The note, for the person to whom it belongs. */
export function ownNote(world: World, { session }: FastifyRequest, id: unknown) {
  // Id and owner are tested together, so a note of somebody else gives the same 404 as one that
  // does not exist. Number() lets callers pass the text of a path as well as a numeric id.
  return found(
    world.notes.find((note) => note.id === Number(id) && note.owner === session.used.id),
    'Note',
  );
}

/** The user's notes and the expenses in them. */
export const notes: Area = (app, world) => {
  // Goes through ownNote itself, so a route can call it directly with the id from its path.
  const lines = (request: FastifyRequest, id: unknown) =>
    world.expensesOf(ownNote(world, request, id)).map((expense) => expenseLine(world, expense));

  app.post<{ Body?: Search & { type?: number } }>('/api/expense-common-notes/notes', ({ body, session }) => {
    // Without a type the list is number 1, the notes in entry. An unknown type gives no states,
    // hence an empty page and not an error.
    const states = LISTS[body?.type ?? 1] ?? [];
    // filter() makes a new array, so sorting does not reorder world.notes. The latest date comes
    // first; on the same date the higher id wins, so 15 stands before 12.
    const rows = world.notes
      .filter((note) => note.owner === session.used.id && states.includes(note.state))
      .sort((a, b) => b.date.localeCompare(a.date) || b.id - a.id);
    // Cut to a page before the summaries are made, because noteSummary works out amounts, limits
    // and findings for every note it is given.
    const { data, pagination } = paged(rows, body);
    return { data: data.map((note) => noteSummary(world, note)), pagination };
  });

  app.get<NoteParams>('/api/expense-saisie-details-note/:idNote', (request) =>
    noteRecord(world, ownNote(world, request, request.params.idNote)),
  );

  app.get<NoteParams>('/api/expense-saisie-details-note/:idNote/frais', (request) =>
    lines(request, request.params.idNote),
  );

  app.get<NoteParams>('/api/expense-saisie-details-note/noteEtFrais/:idNote', (request) => {
    const note = ownNote(world, request, request.params.idNote);
    // Keeps the opened note in the session. The line follows ownNote, so a 404 leaves the earlier
    // value untouched.
    request.session.noteId = note.id;
    return { note: noteRecord(world, note), frais: lines(request, note.id) };
  });

  app.get<NoteParams>('/api/expense-saisie-details-note/:idNote/hasIndemKm', ({ params }) => ({
    success: true,
    data: world.expenses.some(({ noteId, nature }) => noteId === Number(params.idNote) && nature?.kind === 'mileage'),
  }));

  for (const path of [
    '/api/expense-common-frais/consultation-saisie/:idNote/:idFrais',
    '/api/expense-saisie-details-note/details-frais/:idNote/:idFrais',
  ]) {
    app.get<NoteParams>(path, (request) => {
      // The expense is then searched within this note only, so the id of an expense in another
      // note ends in a 404.
      const note = ownNote(world, request, request.params.idNote);
      const expense = world.expensesOf(note).find(({ id }) => id === Number(request.params.idFrais));
      return expenseView(world, found(expense, 'Expense'), note);
    });
  }

  app.get('/api/expense-saisie-notes/pastilles', ({ session: { used } }) => ({
    status: 'success',
    sData: {
      nbJustificatifs: world.receipts.waitingOf(used.id).length,
      nbFraisCarte: world.linesOf(used).length,
      nbFraisRefuse: world.refusedExpenses(used).length,
    },
  }));

  app.get<NoteParams>('/api/expense-saisie-notes/delete/:idNote', (request) => {
    const note = ownNote(world, request, request.params.idNote);
    if (note.state !== NoteState.entry) return { status: 'fail' };
    // The expenses go before the note, so that none is left pointing to a note that no longer
    // exists.
    for (const expense of world.expensesOf(note)) world.removeExpense(expense);
    world.notes = world.notes.filter((each) => each !== note);
    return { status: 'success' };
  });

  app.get<NoteParams>('/api/expense-saisie-frais/delete/note/:idNote/frais/:idFrais', (request) => {
    const note = ownNote(world, request, request.params.idNote);
    const expense = world.expensesOf(note).find(({ id }) => id === Number(request.params.idFrais));
    // An expense that is already gone answers fail here rather than 404; a note that is not the
    // person's still ends in the 404 of ownNote.
    if (!expense || note.state !== NoteState.entry) return { status: 'fail' };
    world.removeExpense(expense);
    return { status: 'success' };
  });
};
