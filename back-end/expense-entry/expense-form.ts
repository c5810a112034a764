/*
 * Serves the routes that open, edit and save an expense, one at a time for each session. The
 * opening routes take a new, stored, copied or refused expense and hand it to `start`, which keeps
 * it under the session. The editing routes fetch that same object through `form`, alter it, and
 * mostly answer with the state of the whole form. `save` checks the note and the sources again,
 * then the rules of `problemsOf`, and only then stores the expense and forgets the form. An
 * opening route must therefore come before any edit.
 */
import type { FastifyRequest } from 'fastify';
import { change, Field, setAmount, takeReceipt, toNumber } from './expense-changes.ts';
import { formState } from './expense-fields.ts';
import { problemsOf, type Problem } from './expense-rules.ts';
import { check, found, type Area } from '../http.ts';
import { EXPENSE_GONE, NOTE_CLOSED, ownNote } from '../expense-reports/notes.ts';
import { releaseAdvances } from '../submission/advance-deduction.ts';
import { Debit } from '../world/cards.ts';
import { round } from '../world/currencies.ts';
import { newExpense, vatWithin, type Expense } from '../world/expenses.ts';
import { guest, GuestKind, type Guest } from '../world/guests.ts';
import { NoteState, type Note } from '../world/notes.ts';
import * as reference from '../world/reference.ts';
import type { Session } from '../world/world.ts';

/**
 * The two ids are noted on opening so that `whatIsGone` can compare them with the world on saving.
 */
interface OpenForm {
  expense: Expense;
  /** Where it was before: 0 for a new one, and for one that was sent back to its owner. */
  formerNoteId: number;
  /** The statement line from which it was made; gone once the expense is saved. */
  cardLineId: number;
}

/** What the new expense is made from; a member is 0 when there is none. */
type Preload = Partial<Record<'idNote' | 'idFrais' | 'idDocGed' | 'idHacienda' | 'idFraisCarte' | 'idNature', number>>;

/** The expense being edited. Each answer is the whole form, since one change may touch any other field. */
export const expenseForm: Area = (app, world) => {
  // Keyed by the session object: a second expense opened in the same session replaces the first,
  // and a form doesn't outlive its session.
  const forms = new WeakMap<Session, OpenForm>();

  const form = (session: Session) => {
    const open = forms.get(session);
    check(open, 'no expense is being edited');
    return open;
  };

  // The former note is read from the stored expense, not from the one passed in: a refused expense
  // arrives with its `noteId` already set to the new note, and comparing with that would make it
  // look moved.
  function start(session: Session, expense: Expense, cardLineId = 0) {
    const formerNoteId = former(expense)?.noteId ?? 0;
    forms.set(session, { expense, formerNoteId, cardLineId });
    return formState(world, expense);
  }

  const former = ({ id }: Expense) => world.expenses.find((each) => each.id === id);

  /** What it was made from may have been deleted, or saved from elsewhere, since the form was opened. */
  function whatIsGone({ expense, formerNoteId, cardLineId }: OpenForm): Problem | undefined {
    // An id of 0 has nothing stored to compare with. Otherwise, an expense opened from note 7 and
    // since moved to note 9 fails as 9 against 7, and a deleted one gives undefined, which equals
    // no number, not even 0.
    if (expense.id && former(expense)?.noteId !== formerNoteId) return { field: 'Frais', message: EXPENSE_GONE };
    // Two forms may start from the same card line. The first to be saved removes it, and the
    // second stops here instead of turning one payment into two expenses.
    if (cardLineId && !world.cardLines.some(({ id }) => id === cardLineId))
      return { field: 'FraisCarte', message: 'This card expense is no longer there.' };
    return undefined;
  }

  // The clone keeps edits away from the stored expense, so that leaving the form without saving
  // changes nothing there. `Number(id)` accepts the text of an address as well as a number from a
  // body.
  const existing = (note: Note, id: unknown) =>
    structuredClone(
      found(
        world.expensesOf(note).find((expense) => expense.id === Number(id)),
        'Expense',
      ),
    );

  app.get<{ Params: { idNote: string } }>('/api/expense/saisie-frais/:idNote', (request) => {
    const note = ownNote(world, request, request.params.idNote);
    return { frais: start(request.session, newExpense(note.owner, note.id)) };
  });

  /** The form for what the application prepared. */
  function prepare(request: FastifyRequest, preload: Preload) {
    // With `idFrais` a stored expense is opened and the nature, card line and receipt are ignored.
    // Without it a new expense is made on the user's own note and filled from whichever of them
    // are given.
    const { idNote, idFrais, idDocGed, idHacienda, idFraisCarte, idNature } = preload;
    const note = world.notes.find(({ id }) => id === idNote);
    if (idFrais) {
      // Besides the owner, someone who has the note to control may open its expenses. Everybody
      // else has to pass `ownNote`, which also deals with an id for which no note was found.
      const controlled = note && world.notesToControl(request.session.used).includes(note);
      const from = controlled ? note : ownNote(world, request, idNote);
      return start(request.session, existing(from, idFrais));
    }
    const own = ownNote(world, request, idNote);
    const expense = newExpense(own.owner, own.id);
    if (idNature) change(world, expense, Field.nature, idNature);
    if (idFraisCarte) {
      const line = found(
        world.linesOf(request.session.used).find(({ id }) => id === idFraisCarte),
        'Card line',
      );
      // If the card of the line is not found, the expense counts as paid with the user's own card.
      expense.card = world.cards.find(({ id }) => id === line.cardId)?.typeDebit === Debit.company ? 'company' : 'own';
      // The same text goes into the remark and into `bankText`, so that `problemsOf` can tell an
      // untouched remark from one the user has written, and refuses the first.
      if (expense.card === 'company' && line.lieu) expense.values.remarque = expense.bankText = line.lieu;
      expense.date = line.dateAchat.slice(0, 10);
      // An amount in foreign currency that is 0 or absent gives way to `montantTTC`.
      setAmount(expense, line.montantDevise || line.montantTTC, line.codeDevise);
    }
    const receipt = world.receipts.get(idDocGed || idHacienda);
    // A receipt that is not found, or belongs to someone other than the owner of the note, is
    // passed over, and the form opens without it.
    if (receipt?.owner === own.owner) takeReceipt(expense, receipt);
    return start(request.session, expense, idFraisCarte);
  }

  app.post<{ Body?: Preload }>('/api/expense/saisie-frais', (request) => prepare(request, request.body ?? {}));

  // The same by address.
  const fromReceipt = '/api/expense/saisie-frais/:idNote/ged/:idDocGed/nature/:idNature';
  // The names of the parameters must equal the members of `Preload`, because `prepare` picks them
  // by name.
  for (const path of [
    '/api/expense/saisie-frais/:idNote/:idFrais',
    fromReceipt,
    `${fromReceipt}/frais-carte/:idFraisCarte`,
  ]) {
    // Parameters arrive as text, and the text "0" is truthy. As the number 0 it means "none",
    // which the tests in `prepare` rely on.
    app.get<{ Params: Record<string, string> }>(path, (request) =>
      prepare(request, Object.fromEntries(Object.entries(request.params).map(([name, id]) => [name, Number(id)]))),
    );
  }

  app.get<{ Params: { idNote: string; idFrais: string } }>(
    '/api/expense/saisie-frais/dupliquer/:idNote/:idFrais',
    (request) => {
      const note = ownNote(world, request, request.params.idNote);
      const original = existing(note, request.params.idFrais);
      // The id of 0 makes the copy a new expense, so `whatIsGone` looks for no stored one.
      // Receipts stay with the original: the copy needs its own, unless `noReceipt` is set or its
      // nature needs none.
      return start(request.session, { ...original, id: 0, receipts: [], mark: undefined });
    },
  );

  app.get<{ Params: { idNote: string; id: string } }>(
    '/api/expense-saisie-frais/:idNote/frais-refuse/:id',
    (request) => {
      const note = ownNote(world, request, request.params.idNote);
      const refused = world.refusedExpenses(request.session.used).find(({ id }) => id === Number(request.params.id));
      // The new note is set on a clone, so the refused expense keeps its stored `noteId` until
      // saving.
      return start(request.session, { ...structuredClone(found(refused, 'Expense')), noteId: note.id });
    },
  );

  app.post<{ Body?: { field?: number | null; newValue?: unknown } }>(
    '/api/expense/saisie-frais/change',
    ({ body, session }) => {
      const { expense } = form(session);
      // These errors only go into this answer. Saving doesn't consult them but judges the expense
      // afresh.
      const errors = change(world, expense, body?.field, body?.newValue);
      return formState(world, expense, errors);
    },
  );

  app.post<{ Body?: { numero?: number; value?: unknown } }>(
    '/api/expense/saisie-frais/change-zu',
    ({ body, session }) => {
      const { expense } = form(session);
      check(body?.numero, 'the number of the field');
      expense.zones[body.numero] = body.value;
      return formState(world, expense);
    },
  );

  app.post('/api/expense/saisie-frais/save', ({ session }) => {
    // Read directly rather than through `form`, so that a lost form is reported as `cacheMissing`
    // and doesn't fail the request.
    const open = forms.get(session);
    if (!open) return { success: false, errorMessages: [], debugMessages: [], cacheMissing: true };
    const { expense, cardLineId } = open;
    const note = world.openNote(session.used, expense.noteId);
    // A closed note or a vanished source is reported alone, since correcting the fields would not
    // help.
    const gone = note ? whatIsGone(open) : { field: 'Note', message: NOTE_CLOSED };
    const problems = gone ? [gone] : problemsOf(world, expense);
    if (problems.length) {
      return {
        success: false,
        errorMessages: problems.map(({ message }) => message),
        debugMessages: problems.map(({ field, code = '' }) => ({ champ: field, description: code })),
        cacheMissing: false,
      };
    }
    const guests = expense.guests.filter((each) => each.typeInvite !== GuestKind.none);
    // `bankText` is not stored, so the rule about the remark doesn't come back when the expense is
    // opened again.
    world.saveExpense({ ...expense, guests, bankText: undefined });
    if (note?.state === NoteState.control) releaseAdvances(world, note);
    // The line has become an expense and must not be offered again. This waits until the expense
    // is stored, so a refused save keeps the line.
    world.cardLines = world.cardLines.filter(({ id }) => id !== cardLineId);
    forms.delete(session);
    return { success: true, errorMessages: [], debugMessages: [], cacheMissing: false };
  });

  // Leaves without saving. It succeeds even when no form is open.
  app.post('/api/expense-saisie-frais/back-edit-frais', ({ session }) => {
    forms.delete(session);
    return { success: true };
  });

  // The optional two letters overlap with what follows, so 8 to 14 capitals or digits pass:
  // "B1234567" does, "1234567" doesn't. Lower case, spaces and a missing value fail. Only the
  // shape is tested.
  app.post<{ Body?: { value?: string } }>('/api/expense-saisie-frais/nif/validator', ({ body }) => ({
    success: /^[A-Z]{0,2}[0-9A-Z]{8,12}$/.test(body?.value ?? ''),
  }));

  // VAT lines

  const rate = (id: unknown) => reference.VAT_RATES.find((each) => each.id === Number(id));

  /** "0 %" says that there is no VAT at all: it gives way to any other rate. */
  const taxed = ({ vat }: Expense) => vat.filter(({ idTaux }) => rate(idTaux)?.valeur);

  app.get('/api/expense-saisie-frais-tva/add-taux/:idNote', ({ session }) => {
    const { expense } = form(session);
    const lines = taxed(expense);
    const free = reference.VAT_RATES.find(({ id, valeur }) => valeur && !lines.some((line) => line.idTaux === id));
    // The first taxed line gets the whole VAT contained in the amount, further ones start at 0 for
    // the user to divide. When every rate is in use the lines stay as they are.
    if (free)
      expense.vat = [...lines, { idTaux: free.id, amount: lines.length ? 0 : vatWithin(expense.amount, free.id) }];
    return formState(world, expense);
  });

  app.get<{ Params: { newId: string; oldId: string } }>(
    '/api/expense-saisie-frais-tva/change-taux/:idNote/:newId/:oldId',
    ({ params, session }) => {
      const { expense } = form(session);
      const line = found(
        expense.vat.find(({ idTaux }) => idTaux === Number(params.oldId)),
        'VAT line',
      );
      const { id: idTaux, valeur } = found(rate(params.newId), 'VAT rate');
      const others = expense.vat.filter((each) => each !== line);
      // Turning a line to 0 % beside others removes it, and a rate that another line has already
      // changes nothing, so no rate occurs twice. Otherwise the line takes the new rate: its
      // amount is computed anew if it stands alone, and kept if it shares the VAT with others.
      if (!valeur && others.length) expense.vat = others;
      else if (!others.some((each) => each.idTaux === idTaux))
        Object.assign(line, { idTaux, amount: others.length ? line.amount : vatWithin(expense.amount, idTaux) });
      return formState(world, expense);
    },
  );

  app.post<{ Body?: { value?: number; idLigneMontant?: number } }>(
    '/api/expense-saisie-frais-tva/change-montant',
    ({ body, session }) => {
      const { expense } = form(session);
      // The id of the rate serves as the id of the line.
      const line = expense.vat.find(({ idTaux }) => idTaux === body?.idLigneMontant);
      found(line, 'VAT line').amount = round(toNumber(body?.value));
      return formState(world, expense);
    },
  );

  app.get<{ Params: { id: string } }>('/api/expense-saisie-frais-tva/delete-taux/:id', ({ params, session }) => {
    const { expense } = form(session);
    expense.vat = expense.vat.filter(({ idTaux }) => idTaux !== Number(params.id));
    return formState(world, expense);
  });

  // Guests

  app.post<{ Body?: Guest }>('/api/expense-saisie-frais-invites/add', ({ body, session }) => {
    const { expense } = form(session);
    check(body?.nom, 'a guest with a name');
    expense.guests.push(guest(body));
    return formState(world, expense);
  });

  app.post<{ Params: { index: string }; Body?: Guest }>(
    '/api/expense-saisie-frais-invites/change-invite/:index',
    ({ params, body, session }) => {
      const { expense } = form(session);
      // Tested before the assignment, since writing past the end would lengthen the list instead
      // of failing.
      found(expense.guests[Number(params.index)], 'Guest');
      check(body?.nom, 'a guest with a name');
      expense.guests[Number(params.index)] = guest(body);
      return formState(world, expense);
    },
  );

  app.post<{ Params: { index: string } }>('/api/expense-saisie-frais-invites/delete/:index', ({ params, session }) => {
    const { expense } = form(session);
    expense.guests.splice(Number(params.index), 1);
    return formState(world, expense);
  });

  app.post<{ Params: { count: string } }>(
    '/api/expense-saisie-frais-invites/change-nombre/:count',
    ({ params, session }) => {
      const { expense } = form(session);
      const count = Number(params.count);
      // Written as a negation so that NaN, for which both comparisons are false, is refused too.
      if (!(count >= 0 && count <= 20)) return { success: false };
      // Guests already entered keep their places: of three guests, a count of 5 keeps all and adds
      // two blank ones, a count of 2 drops the third.
      expense.guests = Array.from({ length: count }, (_, i) => expense.guests[i] ?? guest({}));
      return { success: true, data: formState(world, expense) };
    },
  );

  app.post<{ Body?: { invite?: { id: number; nom: string }; value?: string; index?: number } }>(
    '/api/expense/invite/change-num-convention',
    ({ body, session }) => {
      // Without an index, -1 finds no guest, so the request fails instead of changing the first
      // one.
      found(form(session).expense.guests[body?.index ?? -1], 'Guest').numConvention = body?.value ?? '';
      return { success: true };
    },
  );
};
