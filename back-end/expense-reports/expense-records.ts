/*
 * Builds the records in which expenses go out: a line of a note, a full view and a refused
 * expense. The shared part comes from line(); expenseLine adds the flags of a list to it, and
 * expenseDetails adds the entered values. expenseView and refusedExpense both start from
 * expenseDetails, the first adding limits, findings and per diem, the second the people behind the
 * refusal. Amounts travel with their currency through amountIn, and missing values are mostly
 * replaced by zeros, empty texts or NOTHING.
 */
import { perDiemSummary } from '../per-diem/per-diem-records.ts';
import { AddressKind, type Address } from '../world/addresses.ts';
import { findings, guid, sameReceipt } from '../world/anomalies.ts';
import { currency } from '../world/currencies.ts';
import { absenceRecord } from '../world/absences.ts';
import { inEuros, isTracked, lacksReceipt, limitOf, overrun, reimbursable, type Expense } from '../world/expenses.ts';
import { GuestKind } from '../world/guests.ts';
import { overrunsOf } from '../world/limits.ts';
import { isSamePlace, wayOf } from '../world/mileage.ts';
import { countingOf, isDistance } from '../world/natures.ts';
import type { Note } from '../world/notes.ts';
import type { Person } from '../world/people.ts';
import { total } from '../world/per-diems.ts';
import { localDay, receiptRecord } from '../world/receipts.ts';
import { VAT_RATES } from '../world/reference.ts';
import { zonesOf } from '../world/zones.ts';
import type { World } from '../world/world.ts';
import { excessOf, NOTHING } from './note-records.ts';

// Expenses as the screens read them.

const KILOMETRES = 1;
/**
 * Sent as typeJustificatif when an expense has neither a receipt on record nor a per diem; in the
 * other cases 1 is sent.
 */
const NO_RECEIPT = 2;
const HOME_TO_WORK = 1;
const APPROVERS = 'Managers';

const amountIn = (montant: number, code: string) => ({ montant, devise: currency(code) });

/**
 * An id whose receipt is no longer found yields an empty array, which flatMap drops: ids [3, 8]
 * with 8 missing give one record. The order of the ids is kept.
 */
export const receiptsOf = (world: World, expense: Expense) =>
  expense.receipts.flatMap((id) => world.receipts.get(id) ?? []).map(receiptRecord);

/** What the lists of a note and the views of one expense have in common. */
function line(world: World, expense: Expense) {
  // Nature becomes null rather than undefined, since JSON would leave an undefined key out. An
  // expense without a mark gets one with statut 0 and an empty person, so readers can go into
  // marqueur.personne without a test.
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
  // Kept in a variable because its receipts serve three times: as justificatifs, as
  // justificatifsLight and to choose typeJustificatif.
  const record = line(world, expense);
  // The cumulative level is that of the first entry overrunsOf returns, or 0 when no limit is
  // passed; it therefore depends on the order of that list. The expense's own overrun travels
  // apart, as typDepas.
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

/**
 * These numbers go out as typeNombre and tell the reader what nombre counts, so changing one
 * changes the reply.
 */
const Quantity = { plain: 0, people: 1, distance: 2 } as const;

function quantityOf({ nature, guests, values }: Expense) {
  // Mileage keeps its number in values.distance, while the other distance natures keep theirs in
  // values.nombre. This test must therefore come before isDistance.
  if (nature?.kind === 'mileage') return { nombre: Number(values.distance ?? 0), typeNombre: Quantity.distance };
  if (isDistance(nature)) return { nombre: Number(values.nombre ?? 0), typeNombre: Quantity.distance };
  // The employee sits at the table too.
  if (nature?.kind === 'meal') return { nombre: guests.length + 1, typeNombre: Quantity.people };
  // A quantity that was not entered counts as 0. Number() also turns a number stored as text into
  // a real one.
  return { nombre: Number(values.nombre ?? 0), typeNombre: Quantity.plain };
}

/** Everything that was entered for one expense. */
function expenseDetails(world: World, expense: Expense) {
  const { values, from, to } = expense;
  // The profile is that of the expense's owner, not of the person asking, so a controller gets the
  // same home and work places as the owner.
  const profile = world.profile(world.person(expense.owner));
  // Used twice below: the number itself is sent as the deducted distance, and any value but 0 sets
  // the deduction type to HOME_TO_WORK.
  const { commute } = wayOf(expense, profile);
  // Home is tested first, so a place that matches both home and work counts as home. Any other
  // place keeps its own type, and 0 stands for no place or no type.
  const kindOf = (place?: Address) =>
    isSamePlace(place, profile.home.place)
      ? AddressKind.home
      : isSamePlace(place, profile.work.place)
        ? AddressKind.work
        : (place?.type ?? 0);
  // Decides which of montantForfait and montantReel carries the amount; the other is 0. A flat
  // expense of 18 gives 18 and 0, a plain one 0 and 18.
  const isFlat = ['breakfast', 'flat'].includes(expense.nature?.kind ?? '');
  // The values of the form are loosely typed and the cast checks nothing at run time. A choice
  // that was not made becomes NOTHING, so the reader finds an object with id 0 instead of null.
  const chosen = (name: string) => (values[name] as typeof NOTHING | undefined) ?? NOTHING;
  const text = (name: string) => (values[name] as string | undefined) ?? '';
  const today = `${expense.date}T`;
  // Joins the day of the expense to an entered time: 2024-03-05 and 08:30 give
  // 2024-03-05T08:30:00. This needs expense.date to be a bare day. Without a time the result is
  // empty, not half a timestamp.
  const time = (name: string) => (text(name) ? `${today}${text(name)}:00` : '');
  // The exchange rate is null for euros, and a VAT rate unknown to VAT_RATES goes out as 0. Guests
  // of kind none are dropped from listeInvites, yet quantityOf counts the unfiltered list. Once a
  // refused expense has a noteId again, refus turns false although its refusal is still stored.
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
  // Either bound may be absent and then counts as 0, which lets cap || warning below fall through
  // to the warning.
  const { cap = 0, warning = 0 } = limitOf(expense);
  const limits = overrunsOf(world, expense);
  // fraisLight takes its nature, date and reimbursable amounts from this record, so the two parts
  // of the reply cannot disagree.
  const frais = expenseDetails(world, expense);
  // mtDepasTotal measures the entered amount, in euros, against the cap, or against the warning
  // when there is no cap: 120 with a cap of 100 gives 20, and with only a warning of 80 gives 40.
  // It stays 0 unless overrun() reports something. toFixed cuts the tails of binary fractions and
  // returns text, hence the Number around it.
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
  // Picks three fields, so nothing else that a person record holds goes out with the refusal.
  const identity = ({ id, nom, prenom }: Person) => ({ id, nom, prenom });
  // The person who sent the expense back; with no author recorded, the owner stands in, so the
  // lookup still has an id.
  const acting = identity(world.person(refusal?.by ?? expense.owner));
  // The person for whom the refusal was made. With by 5 and inNameOf 9, signataireLogged is 5 and
  // signataire is 9; without inNameOf both are 5.
  const approver = identity(world.person(refusal?.inNameOf ?? acting.id));
  // canDeleteJustificatifs is the reverse of losesReceipts, the same flag that makes the delete
  // route of refused expenses remove the receipts as well.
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
