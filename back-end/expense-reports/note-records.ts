/*
 * Builds the records in which notes go out: a row of a list and a full header. Both take their
 * shared fields from common() and their sums from amountsOf, so a list and an opened note show the
 * same figures. Limits come from overrunsOfAll and are split by excessOf into a count or an
 * amount. References to services, files and types that match nothing turn into NOTHING, which the
 * row then sends as null for its files and service.
 */
import { findings } from '../world/anomalies.ts';
import { round } from '../world/currencies.ts';
import { inEuros, overrun, type Expense } from '../world/expenses.ts';
import { LimitKind, overrunsOfAll, periodText, type Overrun } from '../world/limits.ts';
import { NOTE_TYPES, rulesOf } from '../world/note-types.ts';
import { noteNumber, type Note } from '../world/notes.ts';
import { localDay } from '../world/receipts.ts';
import { FILES, SERVICES } from '../world/reference.ts';
import type { World } from '../world/world.ts';

// Notes as the screens read them.

export const NOTHING = { id: 0, code: '', libelle: '', codeSoc: null };

/**
 * Later spreads win: NOTHING fills the gaps, the type found overrides it, and the odometer rules
 * come last. An unknown id thus still gives a complete object, with id 0 and empty texts.
 */
export const typeOfNote = (id: number) => ({
  ...NOTHING,
  ...NOTE_TYPES.find((type) => type.id === id),
  typeCompteur: rulesOf(id).odometer,
  typeDisplayCompteurVehicule: rulesOf(id).readings,
});
/**
 * Number(undefined) is NaN, which equals no id, so a reference that was never set ends in NOTHING
 * just as an unknown one does.
 */
export const service = (id: unknown) => SERVICES.find((each) => each.id === Number(id)) ?? NOTHING;
export const file = (id: unknown) => FILES.find((each) => each.id === Number(id)) ?? NOTHING;
/**
 * Relies on NOTHING having id 0: a real record passes through, the placeholder becomes null.
 */
const orNull = <T extends { id: number }>(item: T) => (item.id ? item : null);

/** What a note comes to, in euros. */
export function amountsOf(world: World, note: Note) {
  const expenses = world.expensesOf(note);
  // Rounds once, after adding, so that the rounding differences of single expenses do not pile up.
  const sum = (counts: (expense: Expense) => boolean) =>
    round(expenses.filter(counts).reduce((total, expense) => total + inEuros(expense), 0));
  const deducted = round(note.advances.reduce((total, { euros }) => total + euros, 0));
  // What the company's card has paid is not owed to the employee; what he bought for himself with it is taken off.
  const due = sum(({ card, personal }) => card !== 'company' || !!personal);
  // For 100 paid by the employee, 60 on the company's card and -20 for a personal purchase with
  // that card, total is 160 and due is 100 - 20 = 80. Advances of 50 leave 30 to pay. With
  // advances above what is due, toPay is negative.
  return { total: sum(({ personal }) => !personal), due, deducted, toPay: round(due - deducted) };
}

/** What several records of a note have in common. */
function common(world: World, note: Note) {
  // Undefined for a note without a known trip. It is handed back beside the record, not inside it,
  // so the callers choose what to send of it.
  const trip = world.trips.find(({ id }) => id === note.tripId);
  // Any extraFile rule shows the field to the employee; only the value 'shown' shows it to the
  // controller too.
  const { date, extraFile } = rulesOf(note.typeId);
  return {
    trip,
    record: {
      idNote: note.id,
      numeroPiece: noteNumber(note),
      codeDevise: 'EUR',
      dateImputation: localDay(note.date),
      typeAffichageDateSurNote: date,
      descriptif: note.description,
      dossierSuppletif: orNull(file(note.extraFile)),
      affichageDossierSuppletifCollab: !!extraFile,
      affichageDossierSuppletifControleur: extraFile === 'shown',
    },
  };
}

/** A row of the user's own notes. */
export function noteSummary(world: World, note: Note) {
  const { trip, record } = common(world, note);
  const expenses = world.expensesOf(note);
  // Puts the overruns of single expenses and the cumulative ones in one list, as the row shows
  // only the worst of them.
  const levels = [...expenses.map(overrun), ...overrunsOfAll(world, expenses).map(({ level }) => level)];
  const { total, toPay } = amountsOf(world, note);
  // The 0 in Math.max covers an empty note, where the maximum of nothing would be -Infinity.
  // Levels 0, 2 and 1 give depasLimites 2 and an alert; a finding on an expense raises the alert
  // but leaves depasLimites as it is.
  return {
    ...record,
    etat: note.state,
    aff: typeOfNote(note.typeId).libelle || '-',
    mtNote: total,
    hasAlert: levels.some(Boolean) || expenses.some((expense) => findings(world, expense).length > 0),
    depasLimites: Math.max(0, ...levels),
    dossier1: orNull(file(note.files[0])),
    serviceAnal: orNull(service(note.serviceId)),
    idMission: note.tripId,
    objectif: trip?.purpose ?? '',
    dateCtrl: note.decided ?? null,
    mtAPayer: toPay,
    datePaiementTraite: note.paid ?? null,
  };
}

/** A note with its header. */
export function noteRecord(world: World, note: Note) {
  const { trip, record } = common(world, note);
  const owner = world.person(note.owner);
  const expenses = world.expensesOf(note);
  const { total, toPay } = amountsOf(world, note);
  // A split is announced only from two shares on; a single share is still listed, with the flag
  // false. Unlike the row of a list, the header keeps NOTHING objects for a missing service or
  // file.
  return {
    ...record,
    etatNote: note.state,
    typeNote: typeOfNote(note.typeId),
    montant: total,
    montantNet: toPay,
    nomPers: owner.nom,
    prenomPers: owner.prenom,
    labelVoyage: trip ? `${trip.number} - ${trip.purpose}` : '',
    servicePersonne: service(28),
    serviceAnal: service(note.serviceId),
    serviceEclat: note.serviceSplit.length > 1,
    listAffectationService: note.serviceSplit,
    dossier1: file(note.files[0]),
    dossier2: file(note.files[1]),
    dossier3: file(note.files[2]),
    dossierEclat: note.fileSplit.length > 1,
    listAffectationDossier: note.fileSplit,
    docNote: note.document
      ? { idDocGed: note.document.id, fileName: note.document.fileName, token: note.document.token }
      : null,
    safsSurNote: expenses.flatMap((expense) => findings(world, expense)),
    limitesEnCumulSurNote: limitsOfNote(world, note),
    autoriserPerDiem: rulesOf(note.typeId).perDiem,
    assistantTrajet: true,
  };
}

/** By how much a limit is passed; each kind has a member of its own. */
export const excessOf = ({ limit, excess }: Overrun) => ({
  count: limit.kind === LimitKind.amount ? 0 : excess,
  amount: limit.kind === LimitKind.amount ? excess : 0,
});

/** The limits that the expenses of a note pass, together with those of other notes. */
export const limitsOfNote = (world: World, note: Note) =>
  overrunsOfAll(world, world.expensesOf(note)).map((overrun) => ({
    idLimCVal: overrun.id,
    label: overrun.limit.label,
    valeurAxe: overrun.axis?.libelle ?? '',
    typePeriodLimC: overrun.limit.period,
    periode: periodText(overrun),
    typeDepasLimC: overrun.level,
    typeLimiteCumul: overrun.limit.kind,
    nbLimite: excessOf(overrun).count,
    montant: excessOf(overrun).amount,
    codeDevise: 'EUR',
  }));
