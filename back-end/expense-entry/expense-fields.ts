import { field, type FieldOptions } from '../fields.ts';
import { receiptsOf } from '../expense-reports/note-records.ts';
import { currency } from '../world/currencies.ts';
import { limitOf, overrun, reimbursable, type Expense } from '../world/expenses.ts';
import type { NatureKind } from '../world/natures.ts';
import { localDay } from '../world/receipts.ts';
import * as reference from '../world/reference.ts';
import type { World } from '../world/world.ts';
import { zonesOf } from '../world/zones.ts';

export type Kind = 'text' | 'number' | 'switch' | 'country' | 'vehicle' | readonly { id: number }[];

/** The plain fields: their identifier, their name, their label and what they hold. */
export const PLAIN: [id: number, name: string, label: string, kind: Kind][] = [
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
const ALWAYS = ['dossier', 'remarque'];

export const isMileage = (expense: Expense) => expense.nature?.kind === 'mileage';

export const isInFuture = (expense: Expense) => expense.date > new Date().toISOString().slice(0, 10);

/** Why the expense cannot be saved: the field and a sentence. */
export function problemsOf(expense: Expense): [champ: string, message: string][] {
  const vat = expense.vat.reduce((sum, line) => sum + line.amount, 0);
  const rules: [broken: boolean, champ: string, message: string][] = [
    [!expense.nature, 'Nature', 'Choose a nature.'],
    [isInFuture(expense), 'Date', 'The date lies in the future.'],
    [!expense.receipts.length && !expense.noReceipt && !isMileage(expense), 'Justificatif', 'Add the receipt.'],
    [!expense.amount, 'Montant', isMileage(expense) ? 'Choose the two addresses.' : 'Enter an amount.'],
    [vat > Math.abs(expense.amount), 'TVA', 'The VAT is higher than the amount.'],
  ];
  const missing = PLAIN.filter(
    ([, name]) => expense.nature && ASKED[expense.nature.kind].includes(`${name}!`) && !expense.values[name],
  ).map(([, name, label]): (typeof rules)[0] => [true, name, `${label} is missing.`]);
  return [...rules, ...missing].flatMap(([broken, champ, message]) => (broken ? [[champ, message]] : []));
}

/** The whole form, as the application draws it. */
export function formState(world: World, expense: Expense, errorMessages: string[] = []) {
  const { nature: chosen, values } = expense;
  const asked = chosen ? [...ASKED[chosen.kind], ...ALWAYS] : [];
  const asks = (name: string): FieldOptions => ({
    isVisible: asked.includes(name) || asked.includes(`${name}!`),
    isObligatoire: asked.includes(`${name}!`),
  });
  const mileage = isMileage(expense);
  const foreign = expense.currency !== 'EUR';
  const back = { value: reimbursable(expense), devise: currency(expense.currency) };
  const level = overrun(expense);
  const files = ['dossier', 'dossier2', 'dossier3'].map((name) => values[name] as reference.File | undefined);
  const hasChildren = (file?: reference.File) => !!file && reference.FILES.some(({ parentId }) => parentId === file.id);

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

const rateValue = (idTaux: number) => reference.VAT_RATES.find(({ id }) => id === idTaux)?.valeur ?? 0;
