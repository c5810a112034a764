/*
 * Answers the approver's decisions: the state of a note or expense, approval, refusal of a whole
 * note or of some expenses, and marks. The handlers that change something first ask waitingNote
 * for the note and answer with a failure when there is none. Both kinds of refusal meet in
 * sendBack, which takes expenses out of the note and closes it through decide once it is empty.
 * Approval goes to decide directly. The changes are made on the objects of the world themselves,
 * so later requests see them.
 */
import { check, type Area } from '../http.ts';
import { EXPENSE_GONE } from '../expense-reports/notes.ts';
import { releaseAdvances } from '../submission/advance-deduction.ts';
import type { Expense } from '../world/expenses.ts';
import { rulesOf } from '../world/note-types.ts';
import { noteNumber, NoteState, type Note } from '../world/notes.ts';
import type { Session } from '../world/world.ts';
import { readableNote, waitingNote, type NoteParams } from './access.ts';

/** How the back-end says that a note lacks the further file that its type asks for. */
const MISSING_FILE = '7783';

export const decisions: Area = (app, world) => {
  // A decision that the rules forbid is an ordinary answer with a message, returned before the
  // note or its expenses are touched.
  const fail = (message: string) => ({ status: 'fail', fData: { message } });

  // decidedBy is filled only when the account's person is not the one whose rights are used. The
  // list of own decisions counts on it being undefined otherwise. The two are compared as objects,
  // not by id. An approval passes no cause, which also clears an earlier one.
  function decide({ account, used }: Session, note: Note, state: number, cause?: string) {
    const decidedBy = account.person === used ? undefined : account.person.id;
    Object.assign(note, { state, cause, decidedBy, decided: new Date().toISOString() });
    return { status: 'success' };
  }

  /** The owner gets them back one by one, to put them into another note. */
  function sendBack(session: Session, note: Note, expenses: Expense[], cause: string) {
    // One refusal object is shared by all the expenses of this call, so a change made inside it
    // would show on each of them.
    const refusal = { by: session.used.id, date: new Date().toISOString(), cause, noteId: note.id };
    // With noteId 0 an expense is out of the note but still knows it through refusal.noteId. Of
    // three expenses with one refused, two remain and the note keeps its state; with all three
    // refused, the note itself is refused with the same cause.
    for (const expense of expenses) Object.assign(expense, { refusal, noteId: 0 });
    // Comes after the loop, when the refused expenses no longer point to the note.
    releaseAdvances(world, note);
    // Nothing is left to approve.
    return world.expensesOf(note).length ? { status: 'success' } : decide(session, note, NoteState.refused, cause);
  }

  app.get<NoteParams>('/api/expense-controle-notes/verifier-etat-note/:idNote', (request) => {
    const note = readableNote(world, request);
    return { status: 'success', sData: { etatNote: note.state, numeroPiece: noteNumber(note) } };
  });

  app.get<NoteParams>('/api/expense-controle-notes/verifier-etat-frais/:idNote/:idFrais', (request) => {
    const note = readableNote(world, request);
    // An id that was never in the note gives the same answer as a refused one: fraisRefuse is 1.
    const isThere = world.expensesOf(note).some(({ id }) => id === Number(request.params.idFrais));
    return {
      status: 'success',
      sData: { etatNote: note.state, fraisRefuse: isThere ? 0 : 1, numeroPiece: noteNumber(note) },
    };
  });

  app.post<{ Body?: number }>('/api/expense-controle-notes/valider-note', ({ body, session }) => {
    const note = waitingNote(world, session, body);
    if (!note) return fail('LaNoteAPasEteValideNoteDejaControle');
    // This looks at the account's own person, so acting in another's place does not let him
    // approve a note of his own.
    if (note.owner === session.account.person.id) return fail('AutoControle non autorisé');
    if (rulesOf(note.typeId).extraFile === 'shown' && !note.extraFile) return fail(MISSING_FILE);
    return decide(session, note, NoteState.approved);
  });

  app.post<NoteParams & { Body?: string }>('/api/expense-controle-notes/refuser-note/:idNote', (request) => {
    const note = waitingNote(world, request.session, request.params.idNote);
    // The reason is checked before the missing note is answered, so an empty reason stops the
    // request in either case.
    check(typeof request.body === 'string' && request.body, 'a reason');
    if (!note) return fail('LaNoteAPasEteRefuseNoteDejaControle');
    return sendBack(request.session, note, world.expensesOf(note), request.body);
  });

  for (const path of [
    '/api/expense-controle-frais/refuser-frais/note/:idNote',
    '/api/expense/note/:idNote/frais/retour',
  ]) {
    app.post<NoteParams & { Body?: { idFrais?: number[]; messageRetour?: string } }>(path, (request) => {
      const { idFrais = [], messageRetour: cause } = request.body ?? {};
      check(cause, 'a reason');
      const note = waitingNote(world, request.session, request.params.idNote);
      if (!note) return fail('LeFraisAPasEteRefuseNotePlusDispo');
      // Ids that are not in the note are passed over: for idFrais 4 and 9 with only 4 in the note,
      // 4 is sent back and the call succeeds. It fails only when none is left.
      const refused = world.expensesOf(note).filter(({ id }) => idFrais.includes(id));
      if (!refused.length) return fail('LeFraisAPasEteRefuseFraisPlusDispo');
      return sendBack(request.session, note, refused, cause);
    });
  }

  app.post<NoteParams & { Body?: number }>(
    '/api/expense-controle-frais/:idNote/frais/:idFrais/updatemarqueur',
    (request) => {
      const note = waitingNote(world, request.session, request.params.idNote);
      // A note that no longer waits and an expense that is not in it both end in a falsy value,
      // and so in the same answer.
      const expense = note && world.expensesOf(note).find(({ id }) => id === Number(request.params.idFrais));
      if (!expense) return { success: false, message: EXPENSE_GONE };
      const { id, nom, prenom } = request.session.used;
      expense.mark = { statut: Number(request.body), personne: { id, nom, prenom } };
      return { success: true, data: expense.mark };
    },
  );
};
