/*
 * Lets an approver list, read and decide expense notes, and look into what the checks found. Lists
 * start either from the notes waiting for `session.used` or from the decided ones, and then share
 * one path of filtering, sorting and paging. Reading accepts both kinds of note, while decisions
 * accept only a waiting one and answer with a failure status once it is gone. Decisions write
 * straight into the notes and expenses of the world, which the lists read on the next call.
 */
import type { FastifyRequest } from 'fastify';
import { check, found, paged, type Area, type Search } from '../http.ts';
import { expenseLine, expenseView, receiptsOf, refusedExpense } from '../expense-reports/expense-records.ts';
import { noteRecord, noteSummary, service } from '../expense-reports/note-records.ts';
import { settleAdvances } from '../submission/advance-deduction.ts';
import { discrepancies, duplicates, sameReceipt } from '../world/anomalies.ts';
import { inEuros, overrun, type Expense } from '../world/expenses.ts';
import { NOTE_TYPES } from '../world/note-types.ts';
import { overrunsOf } from '../world/limits.ts';
import { noteNumber, NoteState, type Note } from '../world/notes.ts';
import { GROUPS } from '../world/natures.ts';
import { COMPANY } from '../world/people.ts';
import { localDay, receiptRecord } from '../world/receipts.ts';
import { FILES, SERVICES } from '../world/reference.ts';
import type { Session } from '../world/world.ts';

const ALL_RIGHTS = 9;

/**
 * The lists of identifiers may contain null, which stands for no choice; `chosen` below deals with
 * it.
 */
interface Filter extends Search {
  tris?: { champ: number | string; sens: string }[];
  typeNote?: (number | null)[];
  societe?: (number | null)[];
  numeroNote?: number | string | null;
  personne?: (number | null)[];
  dossier?: (number | null)[];
  service?: (number | null)[];
  avecAlertes?: boolean;
  sansAlertes?: boolean;
  incoherenceFraisJustif?: boolean;
  limiteUnitaire?: boolean;
  limiteEnCumul?: boolean;
  doublonJustif?: boolean;
  doublonFrais?: boolean;
  sansJustificatif?: boolean;
}

interface NoteParams {
  Params: { idNote: string; idFrais: string };
}

/** The notes that wait for the approver, and those that he has decided. */
export const control: Area = (app, world) => {
  // Depends on the rights of the account, not on `used`. Accounts without the right get an empty
  // list and not an error.
  const history = ({ account }: Session) => (account.rights.approver ? world.notes.filter((note) => note.decided) : []);

  // Counts whole days and rounds down: 36 hours give 1. A note without a date gives 0.
  const days = (date?: string) => (date ? Math.floor((Date.now() - Date.parse(date)) / 86_400_000) : 0);

  function row(note: Note) {
    const trip = world.trips.find(({ id }) => id === note.tripId);
    return {
      ...noteSummary(world, note),
      personne: world.person(note.owner),
      missionDestination: trip?.destination.nom ?? '',
      libelleService: service(note.serviceId).libelle,
      dureeRemiseFormate: days(note.submitted),
      dureeAttenteFormate: days(note.submitted),
    };
  }

  // Derived from `row`, so the sort keys below stop compiling when a column they use goes away.
  type Row = ReturnType<typeof row>;

  /** By the identifiers of the sort buttons. */
  const KEYS: Record<string, (row: Row) => string | number> = {
    1: (row) => row.numeroPiece,
    2: (row) => row.dateImputation,
    3: (row) => row.libelleService,
    4: (row) => row.aff,
    6: (row) => row.personne.nom,
    10: (row) => row.mtNote,
    // Negated to sort by the date behind the duration: of 10 and 3 days the keys are -10 and -3,
    // so ascending order starts with the note handed in first.
    20: (row) => -row.dureeRemiseFormate,
    // Sorts by the length itself, so ascending order starts with the shortest, the reverse of the
    // column above.
    21: (row) => row.dureeAttenteFormate,
    26: (row) => row.personne.codeSoc,
  };

  /** What the filter of the lists calls an alert. */
  const ALERTS: [keyof Filter, (expense: Expense) => boolean][] = [
    ['sansJustificatif', (expense) => !expense.receipts.length],
    ['limiteUnitaire', (expense) => overrun(expense) > 0],
    ['limiteEnCumul', (expense) => overrunsOf(world, expense).length > 0],
    ['incoherenceFraisJustif', (expense) => discrepancies(world, expense).length > 0],
    ['doublonJustif', (expense) => sameReceipt(world, expense).length > 0],
    ['doublonFrais', (expense) => duplicates(world, expense).length > 0],
  ];

  // Filters notes first and turns only the remaining ones into rows; sorting follows on the rows
  // because its keys read their columns.
  function list(notes: Note[], filter: Filter = {}) {
    // A missing list, an empty one and [null] all leave the notes unrestricted. [null, 4] lets
    // only 4 through, because one real identifier is enough to make the list count.
    const chosen = (ids: (number | null)[] | undefined, id: number) =>
      !ids?.some((each) => each !== null) || ids.includes(id);
    // True as soon as one expense passes, so a note without expenses has no alert of any kind.
    const some = (note: Note, test: (expense: Expense) => boolean) => world.expensesOf(note).some(test);
    // All conditions must hold together. Several ticked alerts must each be found in the note, but
    // may come from different expenses. `sansAlertes` leaves missing receipts out of account: a
    // note whose only alert is a missing receipt still counts as being without alerts.
    const rows = notes
      .filter(
        (note) =>
          chosen(filter.typeNote, note.typeId) &&
          chosen(filter.societe, COMPANY.id) &&
          chosen(filter.personne, note.owner) &&
          chosen(filter.dossier, note.files[0]) &&
          chosen(filter.service, note.serviceId) &&
          (!filter.numeroNote || noteNumber(note) === Number(filter.numeroNote)) &&
          ALERTS.every(([name, test]) => !filter[name] || some(note, test)) &&
          (!filter.sansAlertes ||
            !some(note, (expense) => ALERTS.some(([name, test]) => name !== 'sansJustificatif' && test(expense)))),
      )
      .map(row);
    // Only the first sort entry counts; without one, column 2 sorts ascending.
    const { champ = 2, sens = 'ASC' } = filter.tris?.[0] ?? {};
    // An identifier that KEYS lacks falls back to the number of the note.
    const key = KEYS[champ] ?? ((each: Row) => each.numeroPiece);
    // Works for texts and numbers alike, since a column yields one or the other. Rows with equal
    // keys keep their order in both directions.
    rows.sort((a, b) => (key(a) < key(b) ? -1 : key(a) > key(b) ? 1 : 0) * (sens === 'ASC' ? 1 : -1));
    return paged(rows, filter);
  }

  app.post<{ Body?: Filter }>('/api/expense-controle-notes', ({ body, session }) =>
    list(world.notesToControl(session.used), body),
  );
  // Both paths give the same list of decided notes.
  for (const path of ['controleesBy', 'controleesByGrpSign']) {
    app.post<{ Body?: Filter }>(`/api/expense-controle-notes/${path}`, ({ body, session }) =>
      list(history(session), body),
    );
  }

  // The set compares objects, so somebody with several notes appears once as long as
  // `world.person` returns the same object each time. Only people who own a note are offered.
  const filters = () => ({
    services: SERVICES,
    personnes: [...new Set(world.notes.map(({ owner }) => world.person(owner)))],
    dossiers: FILES.filter(({ level }) => level === 1),
    typesNote: NOTE_TYPES,
    etablissements: [],
    societes: [COMPANY],
  });
  // The router prefers fixed segments, so `filters` is not read as the `:idNote` of the route
  // further down.
  app.get('/api/expense-controle-notes/filters', filters);
  app.get('/api/expense-controle-notes/controleesBy/filters', filters);

  app.get('/api/expense-controle-notes/signataire', () => ({ typeControleFrais: ALL_RIGHTS }));

  /** A note that the approver may read: waiting for him, or decided. */
  const readable = (request: FastifyRequest, id: unknown) =>
    found(
      [...world.notesToControl(request.session.used), ...history(request.session)].find(
        (note) => note.id === Number(id),
      ),
      'Note',
    );

  app.get<NoteParams>('/api/expense-controle-notes/:idNote', (request) =>
    noteRecord(world, readable(request, request.params.idNote)),
  );

  app.get<NoteParams>('/api/expense-controle-notes/frais/:idNote', (request) =>
    world.expensesOf(readable(request, request.params.idNote)).map((expense) => expenseLine(world, expense)),
  );

  // The history also shows the expenses that were taken out of the note.
  app.post<NoteParams>('/api/expense-controle-frais/:idNote/frais/filter', (request) => {
    const note = readable(request, request.params.idNote);
    // An expense taken out keeps the note's identifier in its refusal. The second condition leaves
    // out one that is back in the same note, which would otherwise appear twice.
    const removed = world.expenses.filter(({ refusal, noteId }) => refusal?.noteId === note.id && noteId !== note.id);
    // Removed expenses follow those still in the note. Where both records name the same member,
    // `expenseLine` wins because it is spread last.
    return [
      ...world.expensesOf(note).map((expense) => expenseLine(world, expense)),
      ...removed.map((expense) => ({
        ...refusedExpense(world, expense),
        ...expenseLine(world, expense),
        isRefuse: true,
      })),
    ];
  });

  // Three paths lead to the same view.
  for (const path of [
    '/api/expense-common-frais/consultation-controle/:idNote/:idFrais',
    '/api/expense-controle-frais/note/:idNote/frais/:idFrais',
    '/api/expense/controle/note/:idNote/frais/:idFrais',
  ]) {
    app.get<NoteParams>(path, (request) => {
      const note = readable(request, request.params.idNote);
      // An expense belongs here if it is in the note or was refused out of it, so the links in the
      // history keep working after a refusal.
      const expense = world.expenses.find(
        ({ id, noteId, refusal }) =>
          id === Number(request.params.idFrais) && (noteId === note.id || refusal?.noteId === note.id),
      );
      return expenseView(world, found(expense, 'Expense'), note);
    });
  }

  // Only acknowledges the call; nothing in the world changes.
  app.post('/api/expense-common-frais/consultation-liste-frais-controle/:idNote', () => ({ success: true }));

  // Decisions

  const waiting = (session: Session, id: unknown) =>
    world.notesToControl(session.used).find((note) => note.id === Number(id));
  // These failures travel as ordinary answers with a status of their own, unlike a failed `check`
  // or `found`, which stops the handler.
  const fail = (message: string) => ({ status: 'fail', fData: { message } });

  // The `decided` date is what brings the note into `history`, so state and date are written
  // together.
  function decide(note: Note, state: number) {
    Object.assign(note, { state, decided: new Date().toISOString() });
    return { status: 'success' };
  }

  app.get<NoteParams>('/api/expense-controle-notes/verifier-etat-note/:idNote', (request) => {
    const note = readable(request, request.params.idNote);
    return { status: 'success', sData: { etatNote: note.state, numeroPiece: noteNumber(note) } };
  });

  app.get<NoteParams>('/api/expense-controle-notes/verifier-etat-frais/:idNote/:idFrais', (request) => {
    const note = readable(request, request.params.idNote);
    // An expense that is not in the note counts as refused, whether it was taken out or was never
    // there.
    const isThere = world.expensesOf(note).some(({ id }) => id === Number(request.params.idFrais));
    return {
      status: 'success',
      sData: { etatNote: note.state, fraisRefuse: isThere ? 0 : 1, numeroPiece: noteNumber(note) },
    };
  });

  app.post<{ Body?: number }>('/api/expense-controle-notes/valider-note', ({ body, session }) => {
    // The body is the bare identifier of the note.
    const note = waiting(session, body);
    if (!note) return fail('LaNoteAPasEteValideNoteDejaControle');
    // Tested before `decide`, so one's own note stays as it was.
    if (note.owner === session.used.id) return fail('AutoControle non autorisé');
    return decide(note, NoteState.approved);
  });

  app.post<NoteParams & { Body?: string }>('/api/expense-controle-notes/refuser-note/:idNote', (request) => {
    const note = waiting(request.session, request.params.idNote);
    // Comes before the test for the note: a call without a reason stops here even when the note
    // has been decided meanwhile.
    check(typeof request.body === 'string' && request.body, 'a reason');
    if (!note) return fail('LaNoteAPasEteRefuseNoteDejaControle');
    note.cause = request.body;
    // Runs while the note still has its old state, since `decide` changes it only afterwards.
    settleAdvances(world, note, 1);
    return decide(note, NoteState.refused);
  });

  for (const path of [
    '/api/expense-controle-frais/refuser-frais/note/:idNote',
    '/api/expense/note/:idNote/frais/retour',
  ]) {
    app.post<NoteParams & { Body?: { idFrais?: number[]; messageRetour?: string } }>(path, (request) => {
      const { idFrais = [], messageRetour: cause } = request.body ?? {};
      check(cause, 'a reason');
      const note = waiting(request.session, request.params.idNote);
      if (!note) return fail('LeFraisAPasEteRefuseNotePlusDispo');
      // Identifiers no longer in the note are passed over. Of 4 and 9 with only 4 still there, 4
      // is taken out and the call succeeds; it fails only when none is left.
      const refused = world.expensesOf(note).filter(({ id }) => idFrais.includes(id));
      if (!refused.length) return fail('LeFraisAPasEteRefuseFraisPlusDispo');
      for (const expense of refused) {
        // The refusal must record the note here, because the next step cuts the link and the
        // history finds the expense by this copy.
        expense.refusal = { by: request.session.used.id, date: new Date().toISOString(), cause, noteId: note.id };
        // Note 0 stands for no note: the expense leaves, while the note keeps its state and its
        // other expenses.
        expense.noteId = 0;
      }
      return { status: 'success' };
    });
  }

  app.post<NoteParams & { Body?: number }>(
    '/api/expense-controle-frais/:idNote/frais/:idFrais/updatemarqueur',
    (request) => {
      const note = waiting(request.session, request.params.idNote);
      // A note that no longer waits and an expense that has left it lead to the same answer.
      const expense = note && world.expensesOf(note).find(({ id }) => id === Number(request.params.idFrais));
      if (!expense) return { success: false, message: 'This expense is no longer there.' };
      const { id, nom, prenom } = request.session.used;
      // Copies three members of the person into the mark and not the whole record. A later mark
      // replaces the earlier one.
      expense.mark = { statut: Number(request.body), personne: { id, nom, prenom } };
      return { success: true, data: expense.mark };
    },
  );

  // What the checks of receipts and expenses found

  const checked = (session: Session, id: unknown) =>
    found(
      world.expenses.find(
        (expense) => expense.id === id && (expense.owner === session.used.id || session.account.rights.approver),
      ),
      'Expense',
    );

  // Describes one expense for a comparison, with the note it is in. Outside any note the number is
  // empty and the state 0.
  function duplicate(expense: Expense) {
    const note = world.notes.find(({ id }) => id === expense.noteId);
    // Only the first receipt is shown; an expense without one gets an empty record with identifier
    // 0.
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
    const disagreements = discrepancies(world, checked(session, body?.idFrais));
    // The receipt shown is that of the first disagreement, while the list holds the entries of
    // all. With no disagreement the call ends in `found`.
    const [first] = disagreements;
    return { justif: receiptRecord(found(first, 'Receipt').receipt), liste: disagreements.map(({ entry }) => entry) };
  });

  app.post<{ Params: { idFrais: string } }>('/api/saf/doublon-justificatif/frais/:idFrais', ({ params, session }) => {
    // Converted because `checked` compares strictly and path parameters are texts.
    const expense = checked(session, Number(params.idFrais));
    return {
      doublonJustifDuFrais: duplicate(expense),
      doublonsJustifSurAutreFrais: sameReceipt(world, expense).map(duplicate),
    };
  });

  app.post<{ Body?: { idFrais?: number } }>('/api/saf/doublonfrais', ({ body, session }) => {
    // The expense itself is described by the same function as its duplicates, so both sides can be
    // compared member by member.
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
