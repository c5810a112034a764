/*
 * Decides which fields an expense shows, which of them it needs, and what keeps it from being
 * saved. The kind of its nature selects a list of names in `ASKED`, which `asks` turns into two
 * flags for each field. `problemsOf` uses the same flags, so the form and the save agree on what
 * is obligatory. To these it adds fixed rules on date, receipt, amount, VAT, guests and remark.
 * The functions read the expense and leave it unchanged.
 */
import type { FieldOptions } from '../fields.ts';
import type { Expense } from '../world/expenses.ts';
import { isDistance, type NatureKind } from '../world/natures.ts';
import * as reference from '../world/reference.ts';
import type { World } from '../world/world.ts';

/**
 * A list in place of a word means that the field holds one of the entries of that list.
 */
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
  [12, 'nombre', 'Number', 'number'],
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
  meal: ['invitations', 'hotelRestaurant', 'city', 'time'],
  hotel: ['pays', 'lieu', 'hotelRestaurant!', 'nombre!', 'exceptionnel'],
  breakfast: ['nombre!', 'montantForfait', 'devise'],
  transport: ['villeDepart!', 'villeArrivee!', 'heureDepart', 'heureArrivee'],
  fuel: ['vehicule', 'nombreLitres!'],
  mileage: ['distancier', 'trajetType', 'trajetTypeReturn', 'vehicule!', 'distance'],
  cycling: ['nombre!'],
  companyCar: ['vehicule!', 'nombre!'],
  gift: ['invitations!', 'motif!'],
  invoice: ['service', 'nomPrestataire!', 'nif', 'numFacture!', 'destination', 'nonPaye', 'nonComptabilise'],
  flat: ['nomPrestataire', 'montantForfait'],
  plain: ['nomPrestataire'],
};
/**
 * Without "!", so these two are shown for every nature but never obligatory.
 */
const ALWAYS = ['dossier', 'remarque'];

/**
 * A name may stand in the list with or without its mark. For a hotel, `nombre` is found as
 * "nombre!" and is visible and obligatory, while `pays` is only visible. Before a nature is chosen
 * the list is empty and every field is hidden.
 */
export const asks = (expense: Expense, name: string): FieldOptions => {
  const asked = expense.nature ? [...ASKED[expense.nature.kind], ...ALWAYS] : [];
  const isObligatoire = asked.includes(`${name}!`);
  return { isVisible: isObligatoire || asked.includes(name), isObligatoire };
};

export const labelOf = (expense: Expense, name: string, label: string) =>
  name === 'nombre' ? (COUNTED[expense.nature?.kind ?? ''] ?? label) : label;

/**
 * Kinds without an entry, such as breakfast, keep the general label. It may stand below `labelOf`
 * because it is read only when that is called, after the module has loaded.
 */
const COUNTED: Record<string, string | undefined> = {
  hotel: 'Number of nights',
  cycling: 'Distance',
  companyCar: 'Distance',
};

export const isMileage = (expense: Expense) => expense.nature?.kind === 'mileage';

/** Natures whose amount follows from something else than a bill. */
export const isComputed = ({ nature }: Expense) =>
  ['mileage', 'cycling', 'companyCar', 'breakfast', 'flat'].includes(nature?.kind ?? '');

/** What is made on the road has no bill. */
export const needsReceipt = ({ nature }: Expense) => nature?.kind !== 'mileage' && !isDistance(nature);

/**
 * Both are texts of year, month and day, which sort as dates do. Today itself is allowed, and is
 * the day in UTC.
 */
export const isInFuture = (expense: Expense) => expense.date > new Date().toISOString().slice(0, 10);

/** What a mileage allowance cannot be computed without. */
export function missingAddresses(world: World, expense: Expense) {
  // The profile is that of the owner, who need not be the one editing: a note can also be opened
  // by someone who controls it.
  const { home, work } = world.profile(world.person(expense.owner));
  return { home: isMileage(expense) && !home.place?.geoPoint, work: isMileage(expense) && !work.place?.geoPoint };
}

export interface Problem {
  field: string;
  message: string;
  /** What the application knows some problems by. */
  code?: string;
}

/** Why the expense cannot be saved. */
export function problemsOf(world: World, expense: Expense): Problem[] {
  const vat = expense.vat.reduce((sum, line) => sum + line.amount, 0);
  const { amount, receipts, noReceipt, guests, values, bankText } = expense;
  const lacksAddress = Object.values(missingAddresses(world, expense)).some(Boolean);
  const isNegative = amount < 0 && !world.settings(world.person(expense.owner)).negativeAmounts;
  // Each row starts with whether its rule is broken, and all rows are evaluated, so the user sees
  // every problem at once. A missing amount is not reported when addresses are lacking, as that is
  // the cause to mend first. VAT is compared with the size of the amount: 20 fits an amount of
  // -120, 130 doesn't.
  const rules: [broken: boolean, field: string, message: string, code?: string][] = [
    [!expense.nature, 'Nature', 'Choose a nature.'],
    [isInFuture(expense), 'Date', 'The date lies in the future.'],
    [!receipts.length && !noReceipt && needsReceipt(expense), 'Justificatif', 'Add the receipt.'],
    [lacksAddress, 'Distancier', 'Your profile lacks the address of your home or your work.'],
    [
      !amount && !lacksAddress && !isDistance(expense.nature),
      'Montant',
      isMileage(expense) ? 'Choose the two addresses.' : 'Enter an amount.',
    ],
    [isNegative, 'Montant', 'The amount must not be below zero.', 'MONTANT_NEGATIF'],
    [vat > Math.abs(amount), 'TVA', 'The VAT is higher than the amount.'],
    [!!asks(expense, 'invitations').isObligatoire && !guests.some(({ nom }) => nom), 'Invite', 'Name the guests.'],
    [!!bankText && (!values.remarque || values.remarque === bankText), 'Remarque', 'Say what it was for.'],
  ];
  // Anything falsy is missing, so a `nombre` of 0 counts like an empty one. Guests are no plain
  // field and have their own rule above.
  const missing = PLAIN.filter(([, name]) => asks(expense, name).isObligatoire && !values[name]).map(
    ([, name, label]): (typeof rules)[0] => [true, name, `${labelOf(expense, name, label)} is missing.`],
  );
  return [...rules, ...missing].flatMap(([broken, field, message, code]) => (broken ? [{ field, message, code }] : []));
}
