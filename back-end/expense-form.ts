/*
 * Serves the editing of a single expense, from opening it through changes of fields, VAT lines and
 * guests to saving. Each session has at most one open form, held in memory and altered in place,
 * and opening another replaces it. Field changes go through change, which applies the rule of the
 * field and, for mileage, works out distance and amount again by way of measure and setAmount;
 * formState then builds the answer from the result. The expense may stay incomplete meanwhile:
 * problemsOf is asked on saving, and the world receives the expense only when no problem is left.
 */
import type { FastifyRequest } from 'fastify';
import { field, type FieldOptions } from './fields.ts';
import { check, found, type Area } from './http.ts';
import { ownNote } from './notes.ts';
import { receiptsOf } from './note-records.ts';
import { distance, type Address } from './world/addresses.ts';
import { Debit } from './world/cards.ts';
import { currency, currencyById, rateOf, round } from './world/currencies.ts';
import {
  KILOMETRE_RATE,
  limitOf,
  newExpense,
  overrun,
  reimbursable,
  vatWithin,
  type Expense,
} from './world/expenses.ts';
import { guest, GuestKind, type Guest } from './world/guests.ts';
import { nature, type NatureKind } from './world/natures.ts';
import { NoteState, type Note } from './world/notes.ts';
import { localDay, NO_DATE, type Receipt } from './world/receipts.ts';
import * as reference from './world/reference.ts';
import type { Session, World } from './world/world.ts';
import { zonesOf } from './world/zones.ts';

/** Identifiers of the fields that have rules of their own. */
const Field = {
  nature: 14,
  date: 22,
  units: 24,
  rate: 25,
  from: 27,
  to: 28,
  roundTrip: 29,
  noReceipt: 30,
  currency: 32,
  amount: 35,
  addReceipt: 37,
  removeReceipt: 38,
} as const;

/**
 * An array stands for a list to choose from by id; parse then stores the chosen row itself, not
 * its id.
 */
type Kind = 'text' | 'number' | 'switch' | readonly { id: number }[];

/** The plain fields: their identifier, their name, their label and what they hold. */
const PLAIN: [id: number, name: string, label: string, kind: Kind | 'country' | 'vehicle'][] = [
  [1, 'nonPaye', 'Not to be paid', 'switch'],
  [2, 'nonComptabilise', 'Not to be booked', 'switch'],
  [3, 'exceptionnel', 'Exceptional', 'switch'],
  [4, 'service', 'Service', reference.SERVICES],
  [5, 'dossier', 'Project', reference.FILES],
  [6, 'hotelRestaurant', 'Hotel or restaurant', 'text'],
  [7, 'motif', 'Reason', 'text'],
  [8, 'destination', 'Destination', 'text'],
  [9, 'nomPrestataire', 'Supplier', 'text'],
  [11, 'pays', 'Country', 'country'],
  [12, 'nombre', 'Number of nights', 'number'],
  [13, 'lieu', 'Place', reference.PLACES],
  [15, 'numFacture', 'Invoice number', 'text'],
  [16, 'villeDepart', 'From', 'text'],
  [17, 'villeArrivee', 'To', 'text'],
  [18, 'heureDepart', 'Departure time', 'text'],
  [19, 'heureArrivee', 'Arrival time', 'text'],
  [20, 'distance', 'Distance', 'number'],
  [21, 'vehicule', 'Vehicle', 'vehicle'],
  [23, 'remarque', 'Remark', 'text'],
  [33, 'nombreLitres', 'Litres', 'number'],
  [39, 'dossier2', 'Phase', reference.FILES],
  [40, 'dossier3', 'Task', reference.FILES],
  [41, 'trajetType', 'Usual journey', reference.JOURNEYS],
  [42, 'trajetTypeReturn', 'Return', 'switch'],
  [43, 'nif', 'Tax number', 'text'],
  [45, 'city', 'Town', 'text'],
  [46, 'time', 'Time', 'text'],
];

/** What each kind of nature asks for; "!" marks what it cannot do without. */
const ASKED: Record<NatureKind, string[]> = {
  meal: ['invitations', 'hotelRestaurant'],
  hotel: ['pays', 'lieu', 'hotelRestaurant!', 'nombre!'],
  transport: ['villeDepart!', 'villeArrivee!', 'heureDepart', 'heureArrivee'],
  fuel: ['vehicule', 'nombreLitres!'],
  mileage: ['distancier', 'trajetType', 'trajetTypeReturn', 'vehicule!', 'distance'],
  plain: ['nomPrestataire'],
};
/**
 * Asked whatever the nature is, but only once there is one: before that formState asks for
 * nothing.
 */
const ALWAYS = ['dossier', 'remarque'];

/**
 * The expense is a working copy, but the note must be the object held by the world, because save
 * looks for it by identity among the notes to control.
 */
interface OpenForm {
  note: Note;
  expense: Expense;
  /** The statement line from which it was made; gone once the expense is saved. */
  cardLineId: number;
}

/** A number as the application sends it: a number, or a text with a comma. */
const toNumber = (value: unknown) => Number(typeof value === 'string' ? value.replace(',', '.') : value) || 0;

/** What the new expense is made from; a member is 0 when there is none. */
type Preload = Partial<Record<'idNote' | 'idFrais' | 'idDocGed' | 'idHacienda' | 'idFraisCarte' | 'idNature', number>>;

/**
 * False while no nature is chosen.
 */
const isMileage = (expense: Expense) => expense.nature?.kind === 'mileage';

/** The expense being edited. Each answer is the whole form, since one change may touch any other field. */
export const expenseForm: Area = (app, world) => {
  // Unsaved work lives here alone, so it is lost when the session goes.
  const forms = new WeakMap<Session, OpenForm>();

  // For handlers that cannot go on without an open form; save looks in the map itself because it
  // has its own answer for that case.
  const form = (session: Session) => {
    const open = forms.get(session);
    check(open, 'no expense is being edited');
    return open;
  };

  // Stores the expense as given and later changes write into it, so callers must pass a new object
  // or a clone. A cardLineId of 0 means that no statement line is involved.
  function start(session: Session, note: Note, expense: Expense, cardLineId = 0) {
    forms.set(session, { note, expense, cardLineId });
    return formState(world, expense);
  }

  // The clone lets the user leave the form without touching the stored expense. The id may be a
  // number or the text from a path.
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
    // With an idFrais an expense that exists is opened, and the receipt, card line and nature of
    // the preload are ignored.
    if (idFrais) {
      // A note the user has to control is taken as it is; anything else must pass ownNote.
      const controlled = note && world.notesToControl(request.session.used).includes(note);
      const from = controlled ? note : ownNote(world, request, idNote);
      return start(request.session, from, existing(from, idFrais));
    }
    // New expenses are made on the user's own note only; the exception for notes to control does
    // not reach this far.
    const own = ownNote(world, request, idNote);
    const expense = newExpense(own.owner, own.id, { nature: nature(idNature) });
    // The search is limited to the lines of the session's user; an id not among them leaves the
    // expense without card data.
    const line = world.linesOf(request.session.used).find(({ id }) => id === idFraisCarte);
    if (line) {
      expense.card = world.cards.find(({ id }) => id === line.cardId)?.typeDebit === Debit.company ? 'company' : 'own';
      expense.date = line.dateAchat.slice(0, 10);
      // Must come before the receipt is attached: takeReceipt keeps an amount that is not 0, so
      // the card line prevails over what was read on the receipt. montantTTC serves when
      // montantDevise is 0 or absent.
      setAmount(expense, line.montantDevise || line.montantTTC, line.codeDevise);
    }
    const receipt = world.receipts.get(idDocGed || idHacienda);
    // A receipt of another owner is passed over in silence, and the form opens without it.
    if (receipt?.owner === own.owner) takeReceipt(expense, receipt);
    // Without a line the id is undefined, which lets the default of 0 in start apply.
    return start(request.session, own, expense, line?.id);
  }

  app.post<{ Body?: Preload }>('/api/expense/saisie-frais', (request) => prepare(request, request.body ?? {}));

  // The same by address.
  const fromReceipt = '/api/expense/saisie-frais/:idNote/ged/:idDocGed/nature/:idNature';
  // The first path opens an expense that exists, as it carries an idFrais; the other two prepare a
  // new one.
  for (const path of [
    '/api/expense/saisie-frais/:idNote/:idFrais',
    fromReceipt,
    `${fromReceipt}/frais-carte/:idFraisCarte`,
  ]) {
    // The names of the path parameters are the member names of Preload, so they can be handed on
    // once turned into numbers. A parameter renamed here would no longer be seen by prepare.
    app.get<{ Params: Record<string, string> }>(path, (request) =>
      prepare(request, Object.fromEntries(Object.entries(request.params).map(([name, id]) => [name, Number(id)]))),
    );
  }

  app.get<{ Params: { idNote: string; idFrais: string } }>(
    '/api/expense/saisie-frais/dupliquer/:idNote/:idFrais',
    (request) => {
      const note = ownNote(world, request, request.params.idNote);
      const original = existing(note, request.params.idFrais);
      // The duplicate loses its id, receipts and mark, while the date, amount, VAT lines and
      // guests carry over.
      return start(request.session, note, { ...original, id: 0, receipts: [], mark: undefined });
    },
  );

  app.get<{ Params: { idNote: string; id: string } }>(
    '/api/expense-saisie-frais/:idNote/frais-refuse/:id',
    (request) => {
      const note = ownNote(world, request, request.params.idNote);
      const refused = world.refusedExpenses(request.session.used).find(({ id }) => id === Number(request.params.id));
      // The clone is attached to the note of the path but keeps its id; the refused expense itself
      // stays as it is while the form is open.
      return start(request.session, note, { ...structuredClone(found(refused, 'Expense')), noteId: note.id });
    },
  );

  app.post<{ Body?: { field?: number | null; newValue?: unknown } }>(
    '/api/expense/saisie-frais/change',
    ({ body, session }) => {
      const { expense } = form(session);
      // Messages do not replace the form: the answer still holds the full state, with the errors
      // beside it.
      const errors = change(world, expense, body?.field, body?.newValue);
      return formState(world, expense, errors);
    },
  );

  app.post<{ Body?: { numero?: number; value?: unknown } }>(
    '/api/expense/saisie-frais/change-zu',
    ({ body, session }) => {
      const { expense } = form(session);
      check(body?.numero, 'the number of the field');
      // The value is kept as sent, under the number of its field. Choosing another nature empties
      // these zones.
      expense.zones[body.numero] = body.value;
      return formState(world, expense);
    },
  );

  app.post('/api/expense/saisie-frais/save', ({ session }) => {
    const open = forms.get(session);
    // Tells the client that there is nothing left to save, instead of failing as the other
    // handlers do.
    if (!open) return { success: false, errorMessages: [], debugMessages: [], cacheMissing: true };
    const { note, expense } = open;
    // Judged again at this moment, because the note may have changed state since the form was
    // opened.
    const isOpen = note.state === NoteState.entry || world.notesToControl(session.used).includes(note);
    // On a closed note this is the one message given; the expense itself is not examined.
    const problems = isOpen ? problemsOf(expense) : [['Note', 'This note can no longer be changed.']];
    if (problems.length) {
      return {
        success: false,
        errorMessages: problems.map(([, message]) => message),
        debugMessages: problems.map(([champ]) => ({ champ, description: '' })),
        cacheMissing: false,
      };
    }
    // Guests of kind none are left out of what is stored, but remain in the form if the save was
    // refused earlier.
    const guests = open.expense.guests.filter((each) => each.typeInvite !== GuestKind.none);
    world.saveExpense({ ...open.expense, guests });
    // The statement line goes only after the expense has been stored, so a refused save leaves it
    // available.
    world.cardLines = world.cardLines.filter((line) => line.id !== open.cardLineId);
    forms.delete(session);
    return { success: true, errorMessages: [], debugMessages: [], cacheMissing: false };
  });

  app.post('/api/expense-saisie-frais/back-edit-frais', ({ session }) => {
    // Succeeds as well when no form is open, since deleting an absent key does nothing.
    forms.delete(session);
    return { success: true };
  });

  // Tests the form of the number only: at most two capitals, then 8 to 12 digits or capitals.
  // "AB12345678" passes; lower case, spaces and an empty value do not.
  app.post<{ Body?: { value?: string } }>('/api/expense-saisie-frais/nif/validator', ({ body }) => ({
    success: /^[A-Z]{0,2}[0-9A-Z]{8,12}$/.test(body?.value ?? ''),
  }));

  // VAT lines

  const rate = (id: unknown) => reference.VAT_RATES.find((each) => each.id === Number(id) && each.valeur > 0);

  app.get('/api/expense-saisie-frais-tva/add-taux/:idNote', ({ session }) => {
    const { expense } = form(session);
    // Takes the first rate above zero that no line uses yet. When none is left, the form comes
    // back unchanged.
    const free = reference.VAT_RATES.find(({ id }) => rate(id) && !expense.vat.some((line) => line.idTaux === id));
    // The first line receives the VAT contained in the whole amount; further lines start at 0, as
    // their shares are for the user to enter.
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
      // A rate may stand on one line only, because the rate's id is the key by which lines are
      // found, changed and deleted. If another line has it, nothing changes.
      const isUsed = expense.vat.some((each) => each !== line && each.idTaux === idTaux);
      // A sole line is worked out again from the amount; among several lines the amount already
      // entered is kept.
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
      // idLigneMontant is the id of the line's rate, not a position. The comparison is strict, so
      // it must arrive as a number.
      const line = expense.vat.find(({ idTaux }) => idTaux === body?.idLigneMontant);
      found(line, 'VAT line').amount = round(toNumber(body?.value));
      return formState(world, expense);
    },
  );

  app.get<{ Params: { id: string } }>('/api/expense-saisie-frais-tva/delete-taux/:id', ({ params, session }) => {
    const { expense } = form(session);
    // An id that is on no line leaves the VAT as it was.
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
      // The place must already hold a guest; assigning beyond the end would lengthen the list.
      found(expense.guests[Number(params.index)], 'Guest');
      check(body?.nom, 'a guest with a name');
      expense.guests[Number(params.index)] = guest(body);
      return formState(world, expense);
    },
  );

  app.post<{ Params: { index: string } }>('/api/expense-saisie-frais-invites/delete/:index', ({ params, session }) => {
    const { expense } = form(session);
    // The guests behind it move up one place, so the client must take its next index from the new
    // answer.
    expense.guests.splice(Number(params.index), 1);
    return formState(world, expense);
  });

  app.post<{ Params: { count: string } }>(
    '/api/expense-saisie-frais-invites/change-nombre/:count',
    ({ params, session }) => {
      const { expense } = form(session);
      const count = Number(params.count);
      // Written as a negation so that NaN, from a text that is no number, is refused too.
      if (!(count >= 0 && count <= 20)) return { success: false };
      // Keeps the first guests and fills up with blank ones: from two guests, 4 gives those two
      // and two blanks, while 1 drops the second.
      expense.guests = Array.from({ length: count }, (_, i) => expense.guests[i] ?? guest({}));
      return { success: true, data: formState(world, expense) };
    },
  );

  app.post<{ Body?: { invite?: { id: number; nom: string }; value?: string; index?: number } }>(
    '/api/expense/invite/change-num-convention',
    ({ body, session }) => {
      // A missing index becomes -1, where an array holds nothing, so found refuses it.
      found(form(session).expense.guests[body?.index ?? -1], 'Guest').numConvention = body?.value ?? '';
      return { success: true };
    },
  );
};

/**
 * Changes amount and currency together and keeps the VAT in step with them; it is also used to
 * refresh the VAT when the amount stays the same.
 */
function setAmount(expense: Expense, amount: number, code = expense.currency) {
  // Units and rate are reset only when the currency really changes, so an exchange rate typed by
  // the user survives a new amount.
  if (code !== expense.currency) Object.assign(expense, { currency: code, units: 1, rate: rateOf(code) });
  expense.amount = round(amount);
  const [line] = expense.vat;
  // VAT lines exist for euros only, and going back to euros does not bring them back. A single
  // line follows the amount; several are left alone, since their division cannot be derived from
  // the total.
  if (code !== 'EUR') expense.vat = [];
  else if (line && expense.vat.length === 1) line.amount = vatWithin(expense.amount, line.idTaux);
}

/**
 * Decides whether VAT lines may be filled in at all: mileage and foreign currencies have none.
 */
const hasVat = (expense: Expense) => expense.currency === 'EUR' && !isMileage(expense);

/** Ten per cent for travel and meals, twenty for the rest. */
const usualRate = ({ nature }: Expense) => (['meal', 'hotel', 'transport'].includes(nature?.kind ?? '') ? 3 : 4);

/** Attaches a receipt, and takes over what was read on it while nothing was typed yet. */
function takeReceipt(expense: Expense, receipt: Receipt) {
  // Callers must have checked the owner, and that the receipt is not attached already where that
  // can happen.
  expense.receipts.push(receipt.id);
  expense.noReceipt = false;
  if (!expense.amount) {
    if (receipt.ocrDateFrais !== NO_DATE) expense.date = receipt.ocrDateFrais.slice(0, 10);
    // A receipt on which no currency was read counts as euros.
    setAmount(expense, receipt.ocrMontant, receipt.ocrDevise || 'EUR');
  } else if (expense.amount !== receipt.ocrMontant) return;
  // Reached when the amount was just taken from the receipt or equals it. With 50 typed and 48
  // read, the receipt is attached but its VAT is not used, as it belongs to another total.
  if (hasVat(expense) && receipt.ocrTVA.length) {
    // Replaces the present lines, including one that setAmount has just worked out. A rate read on
    // the receipt but absent from VAT_RATES is dropped.
    expense.vat = receipt.ocrTVA.flatMap(({ rate, value }) => {
      const idTaux = reference.VAT_RATES.find(({ valeur }) => valeur === rate)?.id;
      return idTaux ? [{ idTaux, amount: value }] : [];
    });
  }
  if (receipt.data.volume) expense.values.nombreLitres = receipt.data.volume;
}

/** The kilometres between the two addresses, or of the usual journey, and what they are worth. */
function measure(expense: Expense) {
  const { from, to, values } = expense;
  const journey = values.trajetType as { km: number } | null | undefined;
  // A usual journey takes precedence over the addresses, and each has its own switch for the way
  // back: a journey of 12 km with Return on gives 24. With neither source the distance stands as
  // it is.
  if (journey) values.distance = journey.km * (values.trajetTypeReturn ? 2 : 1);
  else if (from && to) values.distance = distance(from, to) * (expense.roundTrip ? 2 : 1);
  // An absent distance counts as 0 and gives an amount of 0, for which problemsOf then asks for
  // the addresses.
  setAmount(expense, toNumber(values.distance) * KILOMETRE_RATE);
}

/**
 * Applies one change and returns the messages to show, an empty list meaning none. A case that
 * returns early skips the mileage step at the end.
 */
function change(world: World, expense: Expense, field: number | null | undefined, value: unknown): string[] {
  switch (field) {
    case Field.nature:
      // Zones and guests are cleared with the former nature; the plain values stay, and formState
      // shows those the new nature asks for.
      Object.assign(expense, { nature: nature(value), zones: {}, guests: [] });
      // The line starts at 0 because the setAmount that follows fills it in; with the order
      // reversed it would remain 0.
      expense.vat = hasVat(expense) ? [{ idTaux: usualRate(expense), amount: 0 }] : [];
      setAmount(expense, expense.amount);
      break;
    case Field.date: {
      check(typeof value === 'string' && /^\d{4}-\d\d-\d\d/.test(value), 'a date');
      expense.date = value.slice(0, 10);
      // The date is stored even when it is in the future; the message only warns here, and
      // problemsOf refuses it on saving.
      return isInFuture(expense) ? ['The date lies in the future.'] : [];
    }
    case Field.amount:
      setAmount(expense, toNumber(value));
      break;
    case Field.currency:
      // The figure is not converted: 100 in euros becomes 100 in the new currency. An unknown
      // currency falls back to euros.
      setAmount(expense, expense.amount, currencyById(value)?.code ?? 'EUR');
      break;
    case Field.units:
      // Whole and at least 1: 2.6 becomes 3, while 0 or an unreadable text becomes 1.
      expense.units = Math.max(1, Math.round(toNumber(value)));
      break;
    case Field.rate:
      // Text that is no number reads as 0 and is refused too; the former rate is kept.
      if (toNumber(value) <= 0) return ['The rate must be above zero.'];
      expense.rate = toNumber(value);
      break;
    case Field.from:
      expense.from = (value as Address | null) ?? undefined;
      break;
    case Field.to:
      expense.to = (value as Address | null) ?? undefined;
      break;
    case Field.roundTrip:
      expense.roundTrip = value === true;
      break;
    case Field.noReceipt:
      expense.noReceipt = value === true;
      break;
    case Field.addReceipt: {
      const receipt = world.receipts.get(value);
      // An unknown receipt and one of another owner get the same message.
      if (receipt?.owner !== expense.owner) return ['This receipt is no longer there.'];
      // Adding the same receipt twice changes nothing, so the amount and VAT are not taken from it
      // again.
      if (!expense.receipts.includes(receipt.id)) takeReceipt(expense, receipt);
      break;
    }
    case Field.removeReceipt:
      // Only the link goes: date, amount and VAT taken over from the receipt stay.
      expense.receipts = expense.receipts.filter((id) => id !== Number(value));
      break;
    default: {
      const plain = PLAIN.find(([id]) => id === field);
      check(plain, 'no such field');
      const [, name, , kind] = plain;
      expense.values[name] = parse(world, expense, kind, value);
      // The phase belongs to the project and the task to the phase, so a new choice clears the
      // levels below it: a project clears both, a phase only the task.
      if (name === 'dossier') delete expense.values.dossier2;
      if (name === 'dossier' || name === 'dossier2') delete expense.values.dossier3;
    }
  }
  // Runs after any accepted change, so a new nature, address or journey shows in the amount at
  // once, and an amount sent for mileage is overwritten.
  if (isMileage(expense)) measure(expense);
  return [];
}

function parse(world: World, expense: Expense, kind: (typeof PLAIN)[0][3], value: unknown): unknown {
  // An emptied field is stored as null, whatever its kind.
  if (value === null || value === '') return null;
  // An id outside the list gives null, so a stored choice is one of the rows offered.
  const chosen = (rows: readonly { id: number }[]) => rows.find(({ id }) => id === Number(value)) ?? null;
  switch (kind) {
    case 'text':
      check(typeof value === 'string', 'a text');
      return value.slice(0, 500);
    case 'number':
      return toNumber(value);
    case 'switch':
      return value === true;
    case 'country':
      return chosen(reference.countries('en'));
    case 'vehicle':
      // The vehicles are those of the expense's owner, who need not be the session's user when a
      // note is being controlled.
      return chosen(world.vehiclesOf(world.person(expense.owner)));
    default:
      return chosen(kind);
  }
}

/**
 * Both sides are year-month-day texts, so comparing them as text compares the dates; today is
 * taken in UTC.
 */
const isInFuture = (expense: Expense) => expense.date > new Date().toISOString().slice(0, 10);

/** Why the expense cannot be saved: the field and a sentence. */
function problemsOf(expense: Expense): [champ: string, message: string][] {
  const vat = expense.vat.reduce((sum, line) => sum + line.amount, 0);
  // The rules are tested together so that one refusal names all the problems, in this order. The
  // VAT is held against the absolute amount, so on -20 a VAT of 4 is accepted.
  const rules: [broken: boolean, champ: string, message: string][] = [
    [!expense.nature, 'Nature', 'Choose a nature.'],
    [isInFuture(expense), 'Date', 'The date lies in the future.'],
    [!expense.receipts.length && !expense.noReceipt && !isMileage(expense), 'Justificatif', 'Add the receipt.'],
    [!expense.amount, 'Montant', isMileage(expense) ? 'Choose the two addresses.' : 'Enter an amount.'],
    [vat > Math.abs(expense.amount), 'TVA', 'The VAT is higher than the amount.'],
  ];
  // Looks for the names marked "!" under the nature. Any falsy value counts as missing, so 0
  // nights is refused like none; without a nature nothing is looked for.
  const missing = PLAIN.filter(
    ([, name]) => expense.nature && ASKED[expense.nature.kind].includes(`${name}!`) && !expense.values[name],
  ).map(([, name, label]): (typeof rules)[0] => [true, name, `${label} is missing.`]);
  return [...rules, ...missing].flatMap(([broken, champ, message]) => (broken ? [[champ, message]] : []));
}

function formState(world: World, expense: Expense, errorMessages: string[] = []) {
  const { nature: chosen, values } = expense;
  const asked = chosen ? [...ASKED[chosen.kind], ...ALWAYS] : [];
  // Fields the nature does not ask for are still sent, only marked as not visible.
  const asks = (name: string): FieldOptions => ({
    isVisible: asked.includes(name) || asked.includes(`${name}!`),
    isObligatoire: asked.includes(`${name}!`),
  });
  const mileage = isMileage(expense);
  const foreign = expense.currency !== 'EUR';
  const back = { value: reimbursable(expense), devise: currency(expense.currency) };
  // Serves as an index below: 0, 1 and 2 select the typeLim values 0, 2 and 4, and only 1 adds a
  // sentence with the usual limit.
  const level = overrun(expense);
  const files = ['dossier', 'dossier2', 'dossier3'].map((name) => values[name] as reference.File | undefined);
  // Lets the phase appear only for a project that has entries below it, and the task only for such
  // a phase.
  const hasChildren = (file?: reference.File) => !!file && reference.FILES.some(({ parentId }) => parentId === file.id);

  // The generic fields made from PLAIN must stay ahead of the special ones: phase, task, vehicle,
  // distance and remark reuse the same keys and override them.
  return {
    idFrais: expense.id,
    isValidDate: !isInFuture(expense),
    errorMessages,
    isFraisCarte: !!expense.card,
    isFraisCarteSociete: expense.card === 'company',
    absences: [],
    zuFields: zonesOf(expense),

    ...Object.fromEntries(
      PLAIN.map(([, name, label]) => [`${name}Field`, field(label, values[name] ?? null, asks(name))]),
    ),
    dossier2Field: field('Phase', files[1] ?? null, { isVisible: hasChildren(files[0]) }),
    dossier3Field: field('Task', files[2] ?? null, { isVisible: hasChildren(files[1]) }),
    vehiculeField: { ...field('Vehicle', values.vehicule ?? null, asks('vehicule')), typeVehicule: mileage ? 1 : 2 },
    distanceField: field('Distance', values.distance ?? null, { ...asks('distance'), isModifiable: false }),
    remarqueField: { ...field('Remark', values.remarque ?? null, asks('remarque')), maxLength: 500 },

    justificatifField: {
      ...field('Receipt', receiptsOf(world, expense), { isVisible: !mileage, isObligatoire: !mileage }),
      noJustificatifValue: expense.noReceipt,
      displayCasePasDeJustif: true,
    },
    dateField: field('Date', localDay(expense.date), { isObligatoire: true }),
    natureField: {
      ...field('Nature', chosen ?? null, { isObligatoire: true }),
      nature: chosen ?? null,
      typeNature: 0,
    },
    distancierField: {
      ...field(
        'Journey',
        {
          errorDeductionAdresse: false,
          adresseDomicileManquante: false,
          adresseProManquante: false,
          distance: values.distance ?? 0,
        },
        asks('distancier'),
      ),
      fromField: field('From', expense.from ?? null, { isObligatoire: mileage && !values.trajetType }),
      toField: field('To', expense.to ?? null, { isObligatoire: mileage && !values.trajetType }),
      roundTripField: field('Round trip', expense.roundTrip),
      uniteDistance: 1,
    },
    invitationsField: {
      ...field('Guests', { invites: expense.guests }, asks('invitations')),
      interne: true,
      externe: true,
      profSante: true,
      typeDisplayFonction: 1,
    },
    montantForfaitField: field('Flat rate', 0, { isVisible: false }),
    montantCalculeIKFraisField: field('Allowance', back, { isVisible: mileage, isModifiable: false }),
    montantDeviseTicketField: {
      ...field('Amount', { value: expense.amount }, { isVisible: !!chosen && !mileage }),
      montantConfig: field('Amount', expense.amount || null, { isObligatoire: true }),
      deviseConfig: field('Currency', currency(expense.currency), { isObligatoire: true }),
      limite: {
        typeLim: [0, 2, 4][level],
        l1: level === 1 ? `More than the usual ${limitOf(expense).warning} €.` : '',
      },
    },
    montantRemboursableField: field('Reimbursed', back, { isVisible: !!chosen, isModifiable: false }),
    deviseField: field('Currency', currency(expense.currency), { isVisible: false }),
    tvaField: field(
      'VAT',
      {
        taux: reference.VAT_RATES,
        tauxChoisis: expense.vat.map(({ idTaux, amount }) => ({
          idTaux,
          valeur: rateValue(idTaux),
          mntTVATicket: amount,
        })),
        typeTauxTVA: 2,
      },
      { isVisible: !!chosen && !mileage && !foreign },
    ),
    uniteCoursField: field(
      'Exchange rate',
      {
        unite: expense.units,
        cours: expense.rate,
        uniteDevise: currency('EUR'),
        coursDevise: currency(expense.currency),
      },
      { isVisible: foreign, isObligatoire: foreign },
    ),
  };
}

/**
 * A rate that is not in the list shows as 0.
 */
const rateValue = (idTaux: number) => reference.VAT_RATES.find(({ id }) => id === idTaux)?.valeur ?? 0;
