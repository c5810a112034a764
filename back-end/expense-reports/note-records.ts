import { perDiemSummary } from '../per-diem/per-diem.ts';
import { findings } from '../world/anomalies.ts';
import { currency } from '../world/currencies.ts';
import { inEuros, limitOf, overrun, reimbursable, type Expense } from '../world/expenses.ts';
import { GuestKind } from '../world/guests.ts';
import { MEALS, mealLimit, overrunOf } from '../world/limits.ts';
import { noteNumber, type Note } from '../world/notes.ts';
import { total } from '../world/per-diems.ts';
import { localDay, receiptRecord } from '../world/receipts.ts';
import { FILES, NOTE_TYPES, SERVICES, VAT_RATES } from '../world/reference.ts';
import { zonesOf } from '../world/zones.ts';
import type { World } from '../world/world.ts';

// Notes and expenses as the screens read them.

const NOTHING = { id: 0, code: '', libelle: '', codeSoc: null };
const BY_MONTH = 2;
const KILOMETRES = 1;
const NO_RECEIPT = 2;

export const typeOfNote = (id: number) => ({
  ...NOTHING,
  ...NOTE_TYPES.find((type) => type.id === id),
  typeCompteur: 0,
  typeDisplayCompteurVehicule: 0,
});
export const service = (id: unknown) => SERVICES.find((each) => each.id === Number(id)) ?? NOTHING;
export const file = (id: unknown) => FILES.find((each) => each.id === Number(id)) ?? NOTHING;
const orNull = <T extends { id: number }>(item: T) => (item.id ? item : null);

const amountIn = (montant: number, code: string) => ({ montant, devise: currency(code) });

export function totalOf(world: World, note: Note): number {
  const sum = world.expensesOf(note).reduce((total, expense) => total + inEuros(expense), 0);
  return Number(sum.toFixed(2));
}

/** What several records of a note have in common. */
function common(world: World, note: Note) {
  const trip = world.trips.find(({ id }) => id === note.tripId);
  return {
    trip,
    record: {
      idNote: note.id,
      numeroPiece: noteNumber(note),
      codeDevise: 'EUR',
      dateImputation: localDay(note.date),
      typeAffichageDateSurNote: BY_MONTH,
      descriptif: note.description,
      dossierSuppletif: null,
      affichageDossierSuppletifCollab: false,
      affichageDossierSuppletifControleur: false,
    },
  };
}

/** A row of the user's own notes. */
export function noteSummary(world: World, note: Note) {
  const { trip, record } = common(world, note);
  const levels = world.expensesOf(note).map(overrun);
  return {
    ...record,
    etat: note.state,
    aff: typeOfNote(note.typeId).libelle,
    mtNote: totalOf(world, note),
    hasAlert: levels.some(Boolean),
    depasLimites: Math.max(0, ...levels),
    dossier1: orNull(file(note.files[0])),
    serviceAnal: orNull(service(note.serviceId)),
    idMission: note.tripId,
    objectif: trip?.purpose ?? '',
    dateCtrl: note.decided ?? null,
    mtAPayer: totalOf(world, note),
    datePaiementTraite: null,
  };
}

/** A note with its header. */
export function noteRecord(world: World, note: Note) {
  const { trip, record } = common(world, note);
  const owner = world.person(note.owner);
  const total = totalOf(world, note);
  return {
    ...record,
    etatNote: note.state,
    typeNote: typeOfNote(note.typeId),
    montant: total,
    montantNet: total,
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
    safsSurNote: world.expensesOf(note).flatMap((expense) => findings(world, expense)),
    limitesEnCumulSurNote: [],
    autoriserPerDiem: true,
    assistantTrajet: true,
  };
}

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
    absences: [],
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
    isSaisieKm: false,
    typeDepassementLimiteCumul: mealLimit(world, expense).level,
    typeJustificatif: record.justificatifs.length || expense.perDiem ? 1 : NO_RECEIPT,
    totalIndemniteHebergement: expense.perDiem ? total(expense.perDiem).lodging : 0,
    isRefuse: false,
  };
}

/** Everything that was entered for one expense. */
export function expenseDetails(world: World, expense: Expense) {
  const { values, from, to } = expense;
  const chosen = (name: string) => (values[name] as typeof NOTHING | undefined) ?? NOTHING;
  const text = (name: string) => (values[name] as string | undefined) ?? '';
  const today = `${expense.date}T`;
  const time = (name: string) => (text(name) ? `${today}${text(name)}:00` : '');
  const isMileage = expense.nature?.kind === 'mileage';
  return {
    ...line(world, expense),
    typeNature: 0,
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
    montantForfait: amountIn(0, expense.currency),
    montantReel: amountIn(expense.amount, expense.currency),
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
    nombre: isMileage ? Number(values.distance ?? 0) : Number(values.nombre ?? 0),
    typeNombre: isMileage ? 2 : 0,
    uniteDistance: KILOMETRES,
    typeDeductionDomicileTravail: 0,
    distanceDeductionTrajetDomicileTravail: 0,
    distancierAdrFrom: from?.formattedAddress ?? '',
    distancierAdrTo: to?.formattedAddress ?? '',
    typeAdresseDepart: from?.type ?? 0,
    typeAdresseArrivee: to?.type ?? 0,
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
  const limit = mealLimit(world, expense);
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
      justifObligatoire: false,
      typeDepassementLimiteCumul: limit.level,
      mtDepasTotal: amountIn(
        overrun(expense) ? Number((inEuros(expense, expense.amount) - (cap || warning)).toFixed(2)) : 0,
        'EUR',
      ),
    },
    saf: { safsSurNote: findings(world, expense), linkedGuids: [] },
    perdiem: expense.perDiem ? perDiemSummary(expense.perDiem) : null,
    limiteEnCumul: limit.level
      ? [
          {
            idLimiteEnCumulVal: limit.id,
            libelle: MEALS.label,
            typeDepassement: limit.level,
            typeLimiteEnCumul: 2,
            depassementNombre: 0,
            depassementMontant: amountIn(overrunOf(limit), 'EUR'),
          },
        ]
      : [],
    personneDuFrais: { nomPers: owner.nom, prenomPers: owner.prenom },
    etatNote: note.state,
  };
}

/** An expense that a controller sent back. */
export function refusedExpense(world: World, expense: Expense) {
  const controller = world.person(expense.refusal?.by ?? expense.owner);
  const { id, nom, prenom } = controller;
  return {
    ...expenseDetails(world, expense),
    isPerDiem: !!expense.perDiem,
    dateRenvoi: expense.refusal?.date ?? '',
    causeRefus: expense.refusal?.cause ?? '',
    signataire: { nom, prenom },
    groupeSignataire: '',
    signataireLogged: { id, nom, prenom },
    signataireUsed: { id, nom, prenom },
    canDeleteJustificatifs: true,
    fromFraisCarteSociete: expense.card === 'company',
    infosRefus: {
      idPersLogRef: id,
      persLogRefNom: nom,
      persLogRefPrenom: prenom,
      idPersRef: id,
      persRefNom: nom,
      persRefPrenom: prenom,
      messageRefus: expense.refusal?.cause ?? '',
    },
  };
}
