import { perDiemSummary } from '../per-diem/per-diem.ts';
import { AddressKind, type Address } from '../world/addresses.ts';
import { findings, guid, sameReceipt } from '../world/anomalies.ts';
import { currency, round } from '../world/currencies.ts';
import { absenceRecord } from '../world/absences.ts';
import { inEuros, isTracked, lacksReceipt, limitOf, overrun, reimbursable, type Expense } from '../world/expenses.ts';
import { GuestKind } from '../world/guests.ts';
import { LimitKind, overrunsOf, overrunsOfAll, periodText, type Overrun } from '../world/limits.ts';
import { isSamePlace, measure } from '../world/mileage.ts';
import { countingOf, isDistance } from '../world/natures.ts';
import { NOTE_TYPES, rulesOf } from '../world/note-types.ts';
import { noteNumber, type Note } from '../world/notes.ts';
import type { Person } from '../world/people.ts';
import { total } from '../world/per-diems.ts';
import { localDay, receiptRecord } from '../world/receipts.ts';
import { FILES, SERVICES, VAT_RATES } from '../world/reference.ts';
import { zonesOf } from '../world/zones.ts';
import type { World } from '../world/world.ts';

// Notes and expenses as the screens read them.

const NOTHING = { id: 0, code: '', libelle: '', codeSoc: null };
const KILOMETRES = 1;
const NO_RECEIPT = 2;
const HOME_TO_WORK = 1;
const APPROVERS = 'Managers';

export const typeOfNote = (id: number) => ({
  ...NOTHING,
  ...NOTE_TYPES.find((type) => type.id === id),
  typeCompteur: rulesOf(id).odometer,
  typeDisplayCompteurVehicule: rulesOf(id).readings,
});
export const service = (id: unknown) => SERVICES.find((each) => each.id === Number(id)) ?? NOTHING;
export const file = (id: unknown) => FILES.find((each) => each.id === Number(id)) ?? NOTHING;
const orNull = <T extends { id: number }>(item: T) => (item.id ? item : null);

const amountIn = (montant: number, code: string) => ({ montant, devise: currency(code) });

/** What a note comes to, in euros. */
export function amountsOf(world: World, note: Note) {
  const expenses = world.expensesOf(note);
  const sum = (counts: (expense: Expense) => boolean) =>
    round(expenses.filter(counts).reduce((total, expense) => total + inEuros(expense), 0));
  const deducted = round(note.advances.reduce((total, { euros }) => total + euros, 0));
  // What the company's card has paid is not owed to the employee; what he bought for himself with it is taken off.
  const due = sum(({ card, personal }) => card !== 'company' || !!personal);
  return { total: sum(({ personal }) => !personal), due, deducted, toPay: round(due - deducted) };
}

/** What several records of a note have in common. */
function common(world: World, note: Note) {
  const trip = world.trips.find(({ id }) => id === note.tripId);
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
  const levels = [...expenses.map(overrun), ...overrunsOfAll(world, expenses).map(({ level }) => level)];
  const { total, toPay } = amountsOf(world, note);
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
const excessOf = ({ limit, excess }: Overrun) => ({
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

export const receiptsOf = (world: World, expense: Expense) =>
  expense.receipts.flatMap((id) => world.receipts.get(id) ?? []).map(receiptRecord);

/** What the lists of a note and the views of one expense have in common. */
function line(world: World, expense: Expense) {
  return {
    id: expense.id,
    idNote: expense.noteId,
    dateFrais: localDay(expense.date),
    nature: expense.nature ?? null,
    montantRemboursableDevSaisie: amountIn(reimbursable(expense), expense.currency),
    montantRemboursableDevSociete: amountIn(inEuros(expense), 'EUR'),
    absences: world.absencesOn(expense.owner, expense.date).map(absenceRecord),
    justificatifs: receiptsOf(world, expense),
    typDepas: overrun(expense),
    marqueur: expense.mark ?? { statut: 0, personne: { id: 0, nom: '', prenom: '' } },
  };
}

/** One line of a note. */
export function expenseLine(world: World, expense: Expense) {
  const record = line(world, expense);
  return {
    ...record,
    justificatifsLight: record.justificatifs,
    isPerdiem: !!expense.perDiem,
    isFraisCartePerso: expense.card === 'own',
    isFraisCarteSociete: expense.card === 'company',
    isFraisRefuse: !!expense.refusal,
    isDepensePerso: !!expense.personal,
    isSaisieKm: isTracked(expense),
    typeDepassementLimiteCumul: overrunsOf(world, expense)[0]?.level ?? 0,
    typeJustificatif: record.justificatifs.length || expense.perDiem ? 1 : NO_RECEIPT,
    totalIndemniteHebergement: expense.perDiem ? total(expense.perDiem).lodging : 0,
    isRefuse: false,
  };
}

const Quantity = { plain: 0, people: 1, distance: 2 } as const;

function quantityOf({ nature, guests, values }: Expense) {
  if (nature?.kind === 'mileage') return { nombre: Number(values.distance ?? 0), typeNombre: Quantity.distance };
  if (isDistance(nature)) return { nombre: Number(values.nombre ?? 0), typeNombre: Quantity.distance };
  // The employee sits at the table too.
  if (nature?.kind === 'meal') return { nombre: guests.length + 1, typeNombre: Quantity.people };
  return { nombre: Number(values.nombre ?? 0), typeNombre: Quantity.plain };
}

/** Everything that was entered for one expense. */
export function expenseDetails(world: World, expense: Expense) {
  const { values, from, to } = expense;
  const profile = world.profile(world.person(expense.owner));
  const { commute } = measure(expense, profile);
  const kindOf = (place?: Address) =>
    isSamePlace(place, profile.home.place)
      ? AddressKind.home
      : isSamePlace(place, profile.work.place)
        ? AddressKind.work
        : (place?.type ?? 0);
  const isFlat = ['breakfast', 'flat'].includes(expense.nature?.kind ?? '');
  const chosen = (name: string) => (values[name] as typeof NOTHING | undefined) ?? NOTHING;
  const text = (name: string) => (values[name] as string | undefined) ?? '';
  const today = `${expense.date}T`;
  const time = (name: string) => (text(name) ? `${today}${text(name)}:00` : '');
  return {
    ...line(world, expense),
    typeNature: countingOf(expense.nature),
    devFrais: currency(expense.currency),
    montantSaisi: { value: expense.amount, devise: currency(expense.currency) },
    uniteCours:
      expense.currency === 'EUR'
        ? null
        : {
            uniteValeur: expense.units,
            uniteDevise: currency('EUR'),
            coursValeur: expense.rate,
            coursDevise: currency(expense.currency),
          },
    montantForfait: amountIn(isFlat ? expense.amount : 0, expense.currency),
    montantReel: amountIn(isFlat ? 0 : expense.amount, expense.currency),
    fraisExceptionnel: values.exceptionnel === true,
    nonPaiement: values.nonPaye === true,
    nonComptabilise: values.nonComptabilise === true,
    tva: expense.vat.length
      ? {
          tauxChoisis: expense.vat.map(({ idTaux, amount }) => ({
            valeur: VAT_RATES.find(({ id }) => id === idTaux)?.valeur ?? 0,
            mntTVATicket: amount,
          })),
        }
      : null,
    service: chosen('service'),
    dossier1: chosen('dossier'),
    dossier2: chosen('dossier2'),
    dossier3: chosen('dossier3'),
    pays: chosen('pays'),
    lieu: chosen('lieu'),
    numPlaque: (values.vehicule as { numPlaque: string } | undefined)?.numPlaque ?? '',
    destination: text('destination'),
    nif: text('nif'),
    nomPrestataire: text('nomPrestataire'),
    hotel: text('hotelRestaurant'),
    numeroFacture: text('numFacture'),
    villeDepart: text('villeDepart'),
    villeArrivee: text('villeArrivee'),
    motif: text('motif'),
    city: text('city'),
    remarque: text('remarque'),
    heureDepart: time('heureDepart'),
    heureArrivee: time('heureArrivee'),
    time: time('time') || '0001-01-01T00:00:00Z',
    nombreLitres: Number(values.nombreLitres ?? 0),
    ...quantityOf(expense),
    uniteDistance: KILOMETRES,
    typeDeductionDomicileTravail: commute ? HOME_TO_WORK : 0,
    distanceDeductionTrajetDomicileTravail: commute,
    distancierAdrFrom: from?.formattedAddress ?? '',
    distancierAdrTo: to?.formattedAddress ?? '',
    typeAdresseDepart: kindOf(from),
    typeAdresseArrivee: kindOf(to),
    distancierAR: expense.roundTrip,
    trajetType: (values.trajetType as { libelle: string } | undefined)?.libelle ?? null,
    trajetReturn: values.trajetTypeReturn === true,
    listeZu: zonesOf(expense).map(({ type, libelleField, value }) => ({ type, libelleField, value })),
    listeInvites: expense.guests.filter((guest) => guest.typeInvite !== GuestKind.none),
    refus: !!expense.refusal && !expense.noteId,
  };
}

/** One expense as its owner or its controller consults it. */
export function expenseView(world: World, expense: Expense, note: Note) {
  const owner = world.person(expense.owner);
  const { cap = 0, warning = 0 } = limitOf(expense);
  const limits = overrunsOf(world, expense);
  const frais = expenseDetails(world, expense);
  return {
    frais,
    fraisLight: {
      idPerdiem: expense.perDiem ? expense.id : 0,
      nature: frais.nature,
      dateFrais: frais.dateFrais,
      montantRemboursableDevSaisie: frais.montantRemboursableDevSaisie,
      montantRemboursableDevSociete: frais.montantRemboursableDevSociete,
      isDepensePerso: !!expense.personal,
      isFraisCarte: !!expense.card,
      isFraisCartePerso: expense.card === 'own',
      isFraisCarteSociete: expense.card === 'company',
      isFromFraisRefuse: !!expense.refusal,
      justifObligatoire: lacksReceipt(expense),
      typeDepassementLimiteCumul: limits[0]?.level ?? 0,
      mtDepasTotal: amountIn(
        overrun(expense) ? Number((inEuros(expense, expense.amount) - (cap || warning)).toFixed(2)) : 0,
        'EUR',
      ),
    },
    saf: { safsSurNote: findings(world, expense), linkedGuids: sameReceipt(world, expense).map(guid) },
    perdiem: expense.perDiem ? perDiemSummary(expense.perDiem) : null,
    limiteEnCumul: limits.map((each) => ({
      idLimiteEnCumulVal: each.id,
      libelle: each.limit.label,
      typeDepassement: each.level,
      typeLimiteEnCumul: each.limit.kind,
      depassementNombre: excessOf(each).count,
      depassementMontant: amountIn(excessOf(each).amount, 'EUR'),
    })),
    personneDuFrais: { nomPers: owner.nom, prenomPers: owner.prenom },
    etatNote: note.state,
  };
}

/** An expense that a controller sent back. */
export function refusedExpense(world: World, expense: Expense) {
  const { refusal } = expense;
  const identity = ({ id, nom, prenom }: Person) => ({ id, nom, prenom });
  const acting = identity(world.person(refusal?.by ?? expense.owner));
  const approver = identity(world.person(refusal?.inNameOf ?? acting.id));
  return {
    ...expenseDetails(world, expense),
    isPerDiem: !!expense.perDiem,
    dateRenvoi: refusal?.date ?? '',
    causeRefus: refusal?.cause ?? '',
    signataire: approver,
    groupeSignataire: APPROVERS,
    signataireLogged: acting,
    signataireUsed: approver,
    canDeleteJustificatifs: !refusal?.losesReceipts,
    fromFraisCarteSociete: expense.card === 'company',
    infosRefus: {
      idPersLogRef: acting.id,
      persLogRefNom: acting.nom,
      persLogRefPrenom: acting.prenom,
      idPersRef: approver.id,
      persRefNom: approver.nom,
      persRefPrenom: approver.prenom,
      messageRefus: refusal?.cause ?? '',
    },
  };
}
