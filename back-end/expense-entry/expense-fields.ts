/*
 * Turns an expense into the form that the application draws, with value, label and visibility for
 * each field. formState first gathers what several fields share, such as the limit, the missing
 * addresses and the chosen files, and then builds one large object from it. What a nature asks for
 * comes from the rules in expense-rules, so that the form and the handling of changes go by the
 * same table of plain fields. It stores nothing on the expense; messages about a refused change
 * are passed in and handed on.
 */
import { field } from '../fields.ts';
import {
  asks,
  isComputed,
  isInFuture,
  isMileage,
  labelOf,
  missingAddresses,
  needsReceipt,
  PLAIN,
} from './expense-rules.ts';
import { withFavourites } from './guests.ts';
import { receiptsOf } from '../expense-reports/expense-records.ts';
import { absenceRecord } from '../world/absences.ts';
import { currency } from '../world/currencies.ts';
import { limitOf, overrun, reimbursable, type Expense } from '../world/expenses.ts';
import { countingOf } from '../world/natures.ts';
import { localDay } from '../world/receipts.ts';
import * as reference from '../world/reference.ts';
import type { World } from '../world/world.ts';
import { zonesOf } from '../world/zones.ts';

/** What the amount information shows: a remark, a cut with its reason, or a smaller refund alone. */
const AmountNotice = { none: 0, warning: 2, cut: 4, share: 8 } as const;

/** Kilometres by bicycle from which a day is remarked on, and refused. */
const CYCLED = { warning: 30, blocking: 60 };
/**
 * Sent as typeLibelle of the number field for cycling, where the number typed is a distance; other
 * natures send 0.
 */
const DISTANCE = 2;

/**
 * Shared with the computation of the amount, so that the flat rate shown and the sum worked out
 * from it stay equal.
 */
export const BREAKFAST = 12;

/** The whole form, as the application draws it. */
export function formState(world: World, expense: Expense, errorMessages: string[] = []) {
  // bankText is the remark that came from the bank. While there is one, the remark is obligatory,
  // and the form gets the text as firstValue as well.
  const { nature: chosen, values, bankText } = expense;
  const owner = world.person(expense.owner);
  const absences = world.absencesOn(expense.owner, expense.date);
  // Either missing address, home or work, sets the general error of the journey field; the two are
  // also told apart there.
  const missing = missingAddresses(world, expense);
  // The limits themselves are still allowed: 30 gives no notice, 45 and 60 give the warning 2, and
  // 61 gives 4. A number not yet typed counts as 0.
  const kilometres = Number(values.nombre ?? 0);
  // Decides the type of vehicle offered. From and To are obligatory for mileage only while no
  // trajetType is chosen.
  const mileage = isMileage(expense);
  // Exchange rate and VAT exclude each other: a foreign currency shows the first and hides the
  // second.
  const foreign = expense.currency !== 'EUR';
  // Used for both the allowance and the reimbursed amount, so the two cannot differ.
  const back = { value: reimbursable(expense), devise: currency(expense.currency) };
  // A share goes before any overrun. Otherwise overrun is the index into the list: 0 gives none, 1
  // the warning (2) and 2 the cut (4). The text with the usual amount is filled in for the warning
  // only, so the order of the list must match the results of overrun.
  const limit = limitOf(expense);
  const notice = limit.share
    ? AmountNotice.share
    : [AmountNotice.none, AmountNotice.warning, AmountNotice.cut][overrun(expense)];
  // The order is that of the levels: file, phase, task. Levels not chosen are undefined or null.
  const files = ['dossier', 'dossier2', 'dossier3'].map((name) => values[name] as reference.File | undefined);
  // Phase and task appear only when the level above is chosen and has entries below it, so a file
  // without phases shows neither an empty phase box nor a task box.
  const hasChildren = (file?: reference.File) => !!file && reference.FILES.some(({ parentId }) => parentId === file.id);

  // The fields made from PLAIN are spread in before the ones written out. A later key replaces an
  // earlier one of the same name, which is how phase, task, number or remark get their additions.
  // Moved below them, the spread would put the plain versions back. A value that is not set is
  // sent as null, and the receipt is asked for by the same needsReceipt that makes its field
  // visible.
  return {
    idFrais: expense.id,
    isValidDate: !isInFuture(expense),
    errorMessages,
    isFraisCarte: !!expense.card,
    isFraisCarteSociete: expense.card === 'company',
    absences: absences.map(absenceRecord),
    zuFields: zonesOf(expense),

    ...Object.fromEntries(
      PLAIN.map(([, name, label]) => [
        `${name}Field`,
        field(labelOf(expense, name, label), values[name] ?? null, asks(expense, name)),
      ]),
    ),
    dossier2Field: field('Phase', files[1] ?? null, { isVisible: hasChildren(files[0]) }),
    dossier3Field: field('Task', files[2] ?? null, { isVisible: hasChildren(files[1]) }),
    vehiculeField: {
      ...field('Vehicle', values.vehicule ?? null, asks(expense, 'vehicule')),
      typeVehicule: mileage ? 1 : 2,
    },
    distanceField: field('Distance', values.distance ?? null, { ...asks(expense, 'distance'), isModifiable: false }),
    nombreField: {
      ...field(labelOf(expense, 'nombre', 'Number'), values.nombre ?? null, asks(expense, 'nombre')),
      typeLibelle: chosen?.kind === 'cycling' ? DISTANCE : 0,
      typeDepassement: kilometres > CYCLED.blocking ? 4 : kilometres > CYCLED.warning ? 2 : 0,
      limite1: CYCLED.warning,
      limite2: CYCLED.blocking,
    },
    // What the bank wrote has to be replaced by a reason.
    remarqueField: {
      ...field('Remark', values.remarque ?? null, { ...asks(expense, 'remarque'), isObligatoire: !!bankText }),
      maxLength: 500,
      modifBanque: !!bankText,
      firstValue: bankText ?? '',
    },

    justificatifField: {
      ...field('Receipt', receiptsOf(world, expense), {
        isVisible: needsReceipt(expense),
        isObligatoire: needsReceipt(expense),
      }),
      noJustificatifValue: expense.noReceipt,
      displayCasePasDeJustif: true,
    },
    dateField: field('Date', localDay(expense.date), { isObligatoire: true }),
    natureField: {
      ...field('Nature', chosen ?? null, { isObligatoire: true }),
      nature: chosen ?? null,
      typeNature: countingOf(chosen),
    },
    distancierField: {
      ...field(
        'Journey',
        {
          errorDeductionAdresse: missing.home || missing.work,
          adresseDomicileManquante: missing.home,
          adresseProManquante: missing.work,
          distance: values.distance ?? 0,
        },
        asks(expense, 'distancier'),
      ),
      fromField: field('From', expense.from ?? null, { isObligatoire: mileage && !values.trajetType }),
      toField: field('To', expense.to ?? null, { isObligatoire: mileage && !values.trajetType }),
      roundTripField: field('Round trip', expense.roundTrip),
      uniteDistance: 1,
    },
    invitationsField: {
      ...field('Guests', { invites: withFavourites(world, owner, expense.guests) }, asks(expense, 'invitations')),
      interne: true,
      externe: true,
      profSante: true,
      typeDisplayFonction: 1,
    },
    montantForfaitField: field('Flat rate', chosen?.kind === 'breakfast' ? BREAKFAST : expense.amount, {
      ...asks(expense, 'montantForfait'),
      isModifiable: chosen?.kind === 'flat',
    }),
    montantCalculeIKFraisField: field('Allowance', back, {
      isVisible: mileage || chosen?.kind === 'cycling',
      isModifiable: false,
    }),
    montantDeviseTicketField: {
      ...field('Amount', { value: expense.amount }, { isVisible: !!chosen && !isComputed(expense) }),
      montantConfig: field('Amount', expense.amount || null, { isObligatoire: true }),
      deviseConfig: field('Currency', currency(expense.currency), { isObligatoire: true }),
      limite: {
        typeLim: notice,
        l1: notice === AmountNotice.warning ? `More than the usual ${limit.warning} €.` : '',
      },
    },
    montantRemboursableField: field('Reimbursed', back, { isVisible: !!chosen, isModifiable: false }),
    deviseField: field('Currency', currency(expense.currency), asks(expense, 'devise')),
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
      { isVisible: !!chosen && !isComputed(expense) && !foreign },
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
 * An id that is not in VAT_RATES gives 0, so the form still gets a number.
 */
const rateValue = (idTaux: number) => reference.VAT_RATES.find(({ id }) => id === idTaux)?.valeur ?? 0;
