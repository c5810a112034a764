import type { FastifyRequest } from 'fastify';
import { change, Field, setAmount, takeReceipt, toNumber } from './expense-changes.ts';
import { formState } from './expense-fields.ts';
import { problemsOf, type Problem } from './expense-rules.ts';
import { check, found, type Area } from '../http.ts';
import { ownNote } from '../expense-reports/notes.ts';
import { releaseAdvances } from '../submission/advance-deduction.ts';
import { Debit } from '../world/cards.ts';
import { round } from '../world/currencies.ts';
import { newExpense, vatWithin, type Expense } from '../world/expenses.ts';
import { guest, GuestKind, type Guest } from '../world/guests.ts';
import { NoteState, type Note } from '../world/notes.ts';
import * as reference from '../world/reference.ts';
import type { Session } from '../world/world.ts';

interface OpenForm {
  note: Note;
  expense: Expense;
  /** The statement line from which it was made; gone once the expense is saved. */
  cardLineId: number;
}

/** What the new expense is made from; a member is 0 when there is none. */
type Preload = Partial<Record<'idNote' | 'idFrais' | 'idDocGed' | 'idHacienda' | 'idFraisCarte' | 'idNature', number>>;

/** The expense being edited. Each answer is the whole form, since one change may touch any other field. */
export const expenseForm: Area = (app, world) => {
  const forms = new WeakMap<Session, OpenForm>();

  const form = (session: Session) => {
    const open = forms.get(session);
    check(open, 'no expense is being edited');
    return open;
  };

  function start(session: Session, note: Note, expense: Expense, cardLineId = 0) {
    forms.set(session, { note, expense, cardLineId });
    return formState(world, expense);
  }

  const existing = (note: Note, id: unknown) =>
    structuredClone(
      found(
        world.expensesOf(note).find((expense) => expense.id === Number(id)),
        'Expense',
      ),
    );

  app.get<{ Params: { idNote: string } }>('/api/expense/saisie-frais/:idNote', (request) => {
    const note = ownNote(world, request, request.params.idNote);
    return { frais: start(request.session, note, newExpense(note.owner, note.id)) };
  });

  /** The form for what the application prepared. */
  function prepare(request: FastifyRequest, preload: Preload) {
    const { idNote, idFrais, idDocGed, idHacienda, idFraisCarte, idNature } = preload;
    const note = world.notes.find(({ id }) => id === idNote);
    if (idFrais) {
      const controlled = note && world.notesToControl(request.session.used).includes(note);
      const from = controlled ? note : ownNote(world, request, idNote);
      return start(request.session, from, existing(from, idFrais));
    }
    const own = ownNote(world, request, idNote);
    const expense = newExpense(own.owner, own.id);
    if (idNature) change(world, expense, Field.nature, idNature);
    const line = world.linesOf(request.session.used).find(({ id }) => id === idFraisCarte);
    if (line) {
      expense.card = world.cards.find(({ id }) => id === line.cardId)?.typeDebit === Debit.company ? 'company' : 'own';
      if (expense.card === 'company' && line.lieu) expense.values.remarque = expense.bankText = line.lieu;
      expense.date = line.dateAchat.slice(0, 10);
      setAmount(expense, line.montantDevise || line.montantTTC, line.codeDevise);
    }
    const receipt = world.receipts.get(idDocGed || idHacienda);
    if (receipt?.owner === own.owner) takeReceipt(expense, receipt);
    return start(request.session, own, expense, line?.id);
  }

  app.post<{ Body?: Preload }>('/api/expense/saisie-frais', (request) => prepare(request, request.body ?? {}));

  // The same by address.
  const fromReceipt = '/api/expense/saisie-frais/:idNote/ged/:idDocGed/nature/:idNature';
  for (const path of [
    '/api/expense/saisie-frais/:idNote/:idFrais',
    fromReceipt,
    `${fromReceipt}/frais-carte/:idFraisCarte`,
  ]) {
    app.get<{ Params: Record<string, string> }>(path, (request) =>
      prepare(request, Object.fromEntries(Object.entries(request.params).map(([name, id]) => [name, Number(id)]))),
    );
  }

  app.get<{ Params: { idNote: string; idFrais: string } }>(
    '/api/expense/saisie-frais/dupliquer/:idNote/:idFrais',
    (request) => {
      const note = ownNote(world, request, request.params.idNote);
      const original = existing(note, request.params.idFrais);
      return start(request.session, note, { ...original, id: 0, receipts: [], mark: undefined });
    },
  );

  app.get<{ Params: { idNote: string; id: string } }>(
    '/api/expense-saisie-frais/:idNote/frais-refuse/:id',
    (request) => {
      const note = ownNote(world, request, request.params.idNote);
      const refused = world.refusedExpenses(request.session.used).find(({ id }) => id === Number(request.params.id));
      return start(request.session, note, { ...structuredClone(found(refused, 'Expense')), noteId: note.id });
    },
  );

  app.post<{ Body?: { field?: number | null; newValue?: unknown } }>(
    '/api/expense/saisie-frais/change',
    ({ body, session }) => {
      const { expense } = form(session);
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
    const open = forms.get(session);
    if (!open) return { success: false, errorMessages: [], debugMessages: [], cacheMissing: true };
    const { note, expense } = open;
    const isOpen = note.state === NoteState.entry || world.notesToControl(session.used).includes(note);
    const closed: Problem = { field: 'Note', message: 'This note can no longer be changed.' };
    const problems = isOpen ? problemsOf(world, expense) : [closed];
    if (problems.length) {
      return {
        success: false,
        errorMessages: problems.map(({ message }) => message),
        debugMessages: problems.map(({ field, code = '' }) => ({ champ: field, description: code })),
        cacheMissing: false,
      };
    }
    const guests = open.expense.guests.filter((each) => each.typeInvite !== GuestKind.none);
    world.saveExpense({ ...open.expense, guests, bankText: undefined });
    if (note.state === NoteState.control) releaseAdvances(world, note);
    world.cardLines = world.cardLines.filter((line) => line.id !== open.cardLineId);
    forms.delete(session);
    return { success: true, errorMessages: [], debugMessages: [], cacheMissing: false };
  });

  app.post('/api/expense-saisie-frais/back-edit-frais', ({ session }) => {
    forms.delete(session);
    return { success: true };
  });

  app.post<{ Body?: { value?: string } }>('/api/expense-saisie-frais/nif/validator', ({ body }) => ({
    success: /^[A-Z]{0,2}[0-9A-Z]{8,12}$/.test(body?.value ?? ''),
  }));

  // VAT lines

  const rate = (id: unknown) => reference.VAT_RATES.find((each) => each.id === Number(id) && each.valeur > 0);

  app.get('/api/expense-saisie-frais-tva/add-taux/:idNote', ({ session }) => {
    const { expense } = form(session);
    const free = reference.VAT_RATES.find(({ id }) => rate(id) && !expense.vat.some((line) => line.idTaux === id));
    if (free)
      expense.vat.push({ idTaux: free.id, amount: expense.vat.length ? 0 : vatWithin(expense.amount, free.id) });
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
      const idTaux = found(rate(params.newId), 'VAT rate').id;
      const isUsed = expense.vat.some((each) => each !== line && each.idTaux === idTaux);
      if (!isUsed)
        Object.assign(line, {
          idTaux,
          amount: expense.vat.length > 1 ? line.amount : vatWithin(expense.amount, idTaux),
        });
      return formState(world, expense);
    },
  );

  app.post<{ Body?: { value?: number; idLigneMontant?: number } }>(
    '/api/expense-saisie-frais-tva/change-montant',
    ({ body, session }) => {
      const { expense } = form(session);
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
      if (!(count >= 0 && count <= 20)) return { success: false };
      expense.guests = Array.from({ length: count }, (_, i) => expense.guests[i] ?? guest({}));
      return { success: true, data: formState(world, expense) };
    },
  );

  app.post<{ Body?: { invite?: { id: number; nom: string }; value?: string; index?: number } }>(
    '/api/expense/invite/change-num-convention',
    ({ body, session }) => {
      found(form(session).expense.guests[body?.index ?? -1], 'Guest').numConvention = body?.value ?? '';
      return { success: true };
    },
  );
};
