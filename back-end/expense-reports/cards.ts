/*
 * Lets the session's person list their payment cards and read, count, retype, delete or match
 * their statement lines. The routes that read or change lines start from
 * world.linesOf(session.used), so an id outside that list is skipped or ends in a 404. A line
 * leaves world.cardLines in two ways: by deletion, or by being turned into a personal expense of a
 * note. The second path goes through ownNote and saves the expense before it drops the line.
 */
import { found, type Area } from '../http.ts';
import { NOTE_CLOSED, ownNote } from './notes.ts';
import { absenceRecord } from '../world/absences.ts';
import { Debit, LineType, type CardLine } from '../world/cards.ts';
import { newExpense } from '../world/expenses.ts';
import { NoteState } from '../world/notes.ts';
import { localDay, receiptRecord } from '../world/receipts.ts';
import type { Person } from '../world/people.ts';

const NO_NATURE = 7;

/**
 * The || also skips zero: montantDevise 0 with montantTTC 42 gives 42, while montantDevise 50
 * gives 50 whatever the other holds.
 */
const amountOf = (line: CardLine) => line.montantDevise || line.montantTTC;

/** The user's payment cards and their statement lines. */
export const cards: Area = (app, world) => {
  // The card is looked up without an owner test, because callers pass lines taken from linesOf.
  // Without a card, typeDebit is undefined and absences are asked for owner 0. The spread makes a
  // new object, so the stored line gains no extra keys.
  const record = (line: CardLine) => {
    const card = world.cards.find(({ id }) => id === line.cardId);
    const absences = world.absencesOn(card?.owner ?? 0, line.dateAchat).map(absenceRecord);
    return { ...line, typeDebit: card?.typeDebit, absences };
  };
  // Unlike record, this also demands that the card belongs to the person, and throws the 404 of
  // found otherwise.
  const cardOf = (person: Person, line: CardLine) =>
    found(
      world.cards.find((card) => card.id === line.cardId && card.owner === person.id),
      'Card',
    );

  app.get('/api/expense-saisie-releve-carte/cartes', ({ session }) =>
    world.cards.filter((card) => card.owner === session.used.id),
  );

  app.get<{ Params: { idCarte: string } }>('/api/expense-saisie-releve-carte/frais/:idCarte', ({ params, session }) =>
    world
      .linesOf(session.used)
      .filter((line) => line.cardId === Number(params.idCarte))
      .map(record),
  );

  app.get<{ Params: { id: string } }>('/api/expense-saisie-releve-carte/fraisCarte/:id', ({ params, session }) =>
    record(
      found(
        world.linesOf(session.used).find((line) => line.id === Number(params.id)),
        'Card line',
      ),
    ),
  );

  app.get('/api/expense-saisie-releve-carte/count', ({ session }) => world.linesOf(session.used).length);

  app.post<{ Body?: { fraisCarteToUpdate?: number[]; newType?: number } }>(
    '/api/expense-saisie-releve-carte/changetype',
    ({ body, session }) => {
      // Ids that are not among the person's lines are passed over: [4, 9] with only 4 present
      // retypes 4 and still reports success. A missing body matches nothing and so fails below.
      const lines = world.linesOf(session.used).filter((line) => body?.fraisCarteToUpdate?.includes(line.id));
      // The body is not checked at run time, so the number is looked up among the values of
      // LineType. The test below compares with undefined, not for falsiness, so a type whose value
      // is 0 would still be accepted.
      const type = Object.values(LineType).find((each) => each === body?.newType);
      if (!lines.length || type === undefined) return { status: 'fail' };
      for (const line of lines) line.type = type;
      return { status: 'success' };
    },
  );

  app.post<{ Body?: number[] }>('/api/expense-saisie-releve-carte/delete', ({ body, session }) => {
    const lines = world.linesOf(session.used).filter((line) => body?.includes(line.id));
    // All or nothing: one line whose card is not Debit.own keeps the whole selection. The length
    // test is needed because every() is true for an empty list.
    const success = lines.length > 0 && lines.every((line) => cardOf(session.used, line).typeDebit === Debit.own);
    if (success) world.cardLines = world.cardLines.filter((line) => !lines.includes(line));
    return { success };
  });

  for (const path of ['correspondance-justif', 'correspondance-justif/:idNote']) {
    // The body is the bare amount, compared strictly, so 12.5 finds 12.5 but not 12.51. Receipts
    // that already sit in a note are left out.
    app.post<{ Body?: number }>(`/api/expense-saisie-releve-carte/${path}`, ({ body, session }) =>
      world.receipts
        .of(session.used.id)
        .filter((receipt) => !receipt.noteId && receipt.ocrMontant === body)
        .map(receiptRecord),
    );
  }

  app.post<{ Body?: number }>('/api/expense-saisie-releve-carte/correspondance-frais-carte', ({ body, session }) =>
    world
      .linesOf(session.used)
      .filter((line) => line.type === LineType.professional && amountOf(line) === body)
      .map(record),
  );

  // A private purchase with the company's card goes into the note as it is, to be paid back.
  app.post<{ Params: { idNote: string }; Body?: { idFraisCarte?: number } }>(
    '/api/expense-saisie-notes/:idNote/insertfraiscarte',
    (request) => {
      const { body, session, params } = request;
      const note = ownNote(world, request, params.idNote);
      const line = found(
        world.linesOf(session.used).find(({ id }) => id === body?.idFraisCarte),
        'Card line',
      );
      // Tested before the state of the note, so a line without a nature answers NO_NATURE even
      // when the note is closed too.
      if (!line.nature) return { status: 'fail', fData: { typeErreur: NO_NATURE, errorMessages: [] } };
      if (note.state !== NoteState.entry)
        return { status: 'fail', fData: { typeErreur: 0, errorMessages: [NOTE_CLOSED] } };
      // The amount changes sign: a purchase of 30 is saved as -30. Since personal is set,
      // amountsOf counts it in what is due although the company's card paid.
      world.saveExpense(
        newExpense(note.owner, note.id, {
          nature: line.nature,
          date: localDay(line.dateAchat).slice(0, 10),
          amount: -amountOf(line),
          currency: line.codeDevise,
          noReceipt: true,
          card: 'company',
          personal: true,
        }),
      );
      // Comes after saveExpense, so an error while saving leaves the line in place; once gone, it
      // cannot be inserted a second time.
      world.cardLines = world.cardLines.filter((each) => each !== line);
      return { status: 'success' };
    },
  );
};
