/*
 * Serves the approver's lists of notes, waiting or decided, with the choices for their filters.
 * Each list route picks its notes and hands them to list, which filters, sorts, cuts out one page
 * and only then builds the rows. The sort works on keys from KEYS, and the alert filters on tests
 * from ALERTS that are run on the expenses of a note. The filter routes start from the same sets
 * of notes, so the people offered are the owners of notes in that list.
 */
import { paged, type Area, type Search } from '../http.ts';
import { amountsOf, NOTHING, noteSummary, service, typeOfNote } from '../expense-reports/note-records.ts';
import { discrepancies, duplicates, sameReceipt } from '../world/anomalies.ts';
import { overrun, type Expense } from '../world/expenses.ts';
import { NOTE_TYPES } from '../world/note-types.ts';
import { overrunsOf } from '../world/limits.ts';
import { noteNumber, type Note } from '../world/notes.ts';
import { COMPANIES, companyOf, type Person } from '../world/people.ts';
import { ESTABLISHMENTS, FILES, SERVICES } from '../world/reference.ts';
import { decidedNotes } from './access.ts';

/**
 * Told to each session alike, whoever asks.
 */
const ALL_RIGHTS = 9;

/**
 * In the lists of ids, null stands for no choice, so a list that holds nothing else does not
 * filter.
 */
interface Filter extends Search {
  /**
   * Only the first entry is used for sorting.
   */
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

/** The notes that wait for the approver, and those that he has decided. */
export const controlLists: Area = (app, world) => {
  // Counts full days of 86,400,000 ms and drops the rest: 36 hours are 1.5 days and give 1.
  // Without a date the result is 0.
  const days = (date?: string) => (date ? Math.floor((Date.now() - Date.parse(date)) / 86_400_000) : 0);
  // Counts from the day in reached, or from the submission when that is not set.
  const wait = (note: Note) => days(note.reached ?? note.submitted);

  function row(note: Note) {
    const trip = world.trips.find(({ id }) => id === note.tripId);
    return {
      ...noteSummary(world, note),
      personne: world.person(note.owner),
      missionDestination: trip?.destination.nom ?? '',
      libelleService: service(note.serviceId).libelle,
      dureeRemiseFormate: days(note.submitted),
      dureeAttenteFormate: wait(note),
    };
  }

  /** By the identifiers of the sort buttons. */
  const KEYS: Record<string, (note: Note) => string | number> = {
    1: noteNumber,
    2: ({ date }) => date,
    3: ({ serviceId }) => service(serviceId).libelle,
    4: ({ typeId }) => typeOfNote(typeId).libelle,
    6: ({ owner }) => nameOf(world.person(owner)),
    // The total is worked out from the note at each call, which is why list takes the keys once
    // before sorting.
    10: (note) => amountsOf(world, note).total,
    // A note without a submission date gets an empty text, which sorts before any date.
    20: ({ submitted = '' }) => submitted,
    21: wait,
    26: ({ owner }) => world.person(owner).codeSoc,
  };

  /** What the filter of the lists calls an alert. */
  const ALERTS: [keyof Filter, (expense: Expense) => boolean][] = [
    ['limiteUnitaire', (expense) => overrun(expense) > 0],
    ['limiteEnCumul', (expense) => overrunsOf(world, expense).length > 0],
    ['incoherenceFraisJustif', (expense) => discrepancies(world, expense).length > 0],
    ['doublonJustif', (expense) => sameReceipt(world, expense).length > 0],
    ['doublonFrais', (expense) => duplicates(world, expense).length > 0],
  ];

  function list(notes: Note[], filter: Filter = {}) {
    // A missing list, an empty one and [null] let all notes through. With [null, 3], id 3 passes
    // and id 5 does not, since one real id is enough to switch the filter on.
    const chosen = (ids: (number | null)[] | undefined, id: number) =>
      !ids?.some((each) => each !== null) || ids.includes(id);
    // Several alerts asked for together widen the list: one expense with one of them is enough for
    // the note to stay.
    const wanted = ALERTS.filter(([name]) => filter[name]);
    const has = (note: Note, alerts: typeof ALERTS) =>
      world.expensesOf(note).some((expense) => alerts.some(([, test]) => test(expense)));
    // All conditions must hold. Only the first file of a note is compared, and an empty or zero
    // note number does not filter. Asking for an alert and for sansAlertes at once gives an empty
    // list, because the second excludes any note that meets the first.
    const rows = notes.filter(
      (note) =>
        chosen(filter.typeNote, note.typeId) &&
        chosen(filter.societe, companyOf(world.person(note.owner)).id) &&
        chosen(filter.personne, note.owner) &&
        chosen(filter.dossier, note.files[0]) &&
        chosen(filter.service, note.serviceId) &&
        (!filter.numeroNote || noteNumber(note) === Number(filter.numeroNote)) &&
        (!filter.sansJustificatif || world.expensesOf(note).some(isUnproven)) &&
        (!wanted.length || has(note, wanted)) &&
        (!filter.sansAlertes || !has(note, ALERTS)),
    );
    // Without a wish the notes come by date, oldest first. An unknown champ falls back to the note
    // number, and any sens other than ASC means descending.
    const { champ = 2, sens = 'ASC' } = filter.tris?.[0] ?? {};
    const key = KEYS[champ] ?? noteNumber;
    const keyed = rows.map((note) => ({ note, key: key(note) }));
    // Equal keys are ordered by id, so that the pages do not depend on the order of the input. The
    // sign covers the id too: notes 5 and 8 with equal keys come as 5, 8 ascending and as 8, 5
    // descending.
    keyed.sort((a, b) => (compare(a.key, b.key) || a.note.id - b.note.id) * (sens === 'ASC' ? 1 : -1));
    // The key is kept beside the note until here; the rows are built for this page alone.
    const { data, pagination } = paged(keyed, filter);
    return { data: data.map(({ note }) => row(note)), pagination };
  }

  app.post<{ Body?: Filter }>('/api/expense-controle-notes', ({ body, session }) =>
    list(world.notesToControl(session.used), body),
  );
  // His own decisions; those that others took in his place are the group's.
  app.post<{ Body?: Filter }>('/api/expense-controle-notes/controleesBy', ({ body, session }) =>
    list(
      decidedNotes(world, session).filter(({ decidedBy }) => !decidedBy),
      body,
    ),
  );
  app.post<{ Body?: Filter }>('/api/expense-controle-notes/controleesByGrpSign', ({ body, session }) =>
    list(decidedNotes(world, session), body),
  );

  // The Set compares objects, so an owner of several notes appears once as long as world.person
  // returns the same object for the same id.
  const filters = (notes: Note[]) => ({
    services: SERVICES,
    personnes: [...new Set(notes.map(({ owner }) => world.person(owner)))].sort((a, b) =>
      compare(nameOf(a), nameOf(b)),
    ),
    dossiers: [NOTHING, ...FILES.filter(({ level }) => level === 1)],
    typesNote: NOTE_TYPES,
    etablissements: ESTABLISHMENTS,
    societes: COMPANIES,
  });
  app.get('/api/expense-controle-notes/filters', ({ session }) => filters(world.notesToControl(session.used)));
  app.get('/api/expense-controle-notes/controleesBy/filters', ({ session }) => filters(decidedNotes(world, session)));

  app.get('/api/expense-controle-notes/signataire', () => ({ typeControleFrais: ALL_RIGHTS }));
};

const nameOf = ({ nom, prenom }: Person) => `${nom} ${prenom}`;

/**
 * An expense paid per diem needs no receipt, so it does not count as lacking one.
 */
const isUnproven = ({ receipts, perDiem }: Expense) => !receipts.length && !perDiem;

/**
 * The type of the first value decides, which works because both keys come from the same function
 * in KEYS. Texts are compared by locale, so accented names fall into place.
 */
const compare = (a: string | number, b: string | number) =>
  typeof a === 'number' ? a - Number(b) : a.localeCompare(String(b));
