import { paged, type Area, type Search } from '../http.ts';
import { noteSummary, service } from '../expense-reports/note-records.ts';
import { discrepancies, duplicates, sameReceipt } from '../world/anomalies.ts';
import { overrun, type Expense } from '../world/expenses.ts';
import { NOTE_TYPES } from '../world/note-types.ts';
import { overrunsOf } from '../world/limits.ts';
import { noteNumber, type Note } from '../world/notes.ts';
import { COMPANY } from '../world/people.ts';
import { FILES, SERVICES } from '../world/reference.ts';
import { decidedNotes } from './access.ts';

const ALL_RIGHTS = 9;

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

/** The notes that wait for the approver, and those that he has decided. */
export const controlLists: Area = (app, world) => {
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

  type Row = ReturnType<typeof row>;

  /** By the identifiers of the sort buttons. */
  const KEYS: Record<string, (row: Row) => string | number> = {
    1: (row) => row.numeroPiece,
    2: (row) => row.dateImputation,
    3: (row) => row.libelleService,
    4: (row) => row.aff,
    6: (row) => row.personne.nom,
    10: (row) => row.mtNote,
    20: (row) => -row.dureeRemiseFormate,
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

  function list(notes: Note[], filter: Filter = {}) {
    const chosen = (ids: (number | null)[] | undefined, id: number) =>
      !ids?.some((each) => each !== null) || ids.includes(id);
    const some = (note: Note, test: (expense: Expense) => boolean) => world.expensesOf(note).some(test);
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
    const { champ = 2, sens = 'ASC' } = filter.tris?.[0] ?? {};
    const key = KEYS[champ] ?? ((each: Row) => each.numeroPiece);
    rows.sort((a, b) => (key(a) < key(b) ? -1 : key(a) > key(b) ? 1 : 0) * (sens === 'ASC' ? 1 : -1));
    return paged(rows, filter);
  }

  app.post<{ Body?: Filter }>('/api/expense-controle-notes', ({ body, session }) =>
    list(world.notesToControl(session.used), body),
  );
  for (const path of ['controleesBy', 'controleesByGrpSign']) {
    app.post<{ Body?: Filter }>(`/api/expense-controle-notes/${path}`, ({ body, session }) =>
      list(decidedNotes(world, session), body),
    );
  }

  const filters = () => ({
    services: SERVICES,
    personnes: [...new Set(world.notes.map(({ owner }) => world.person(owner)))],
    dossiers: FILES.filter(({ level }) => level === 1),
    typesNote: NOTE_TYPES,
    etablissements: [],
    societes: [COMPANY],
  });
  app.get('/api/expense-controle-notes/filters', filters);
  app.get('/api/expense-controle-notes/controleesBy/filters', filters);

  app.get('/api/expense-controle-notes/signataire', () => ({ typeControleFrais: ALL_RIGHTS }));
};
