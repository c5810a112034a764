/*
 * Applies the user's single changes to an expense and keeps the values that depend on them in
 * step. The way in is change, which picks the rule by field id, or finds a plain field in PLAIN
 * and lets parse turn the value into what is stored. After an accepted change, compute works out
 * the amount of natures that have no bill. Amounts go through setAmount, which also looks after
 * currency, rate and VAT. The expense is changed in place, and the returned texts say what was
 * wrong.
 */
import { BREAKFAST } from './expense-fields.ts';
import { isComputed, isInFuture, type Kind, PLAIN } from './expense-rules.ts';
import { check } from '../http.ts';
import type { Address } from '../world/addresses.ts';
import { currency, currencyById, rateOf, round } from '../world/currencies.ts';
import { vatWithin, type Expense } from '../world/expenses.ts';
import { allowanceFor, wayOf } from '../world/mileage.ts';
import { nature } from '../world/natures.ts';
import { NO_DATE, type Receipt } from '../world/receipts.ts';
import * as reference from '../world/reference.ts';
import type { World } from '../world/world.ts';

/** Identifiers of the fields that have rules of their own. */
export const Field = {
  nature: 14,
  date: 22,
  units: 24,
  rate: 25,
  from: 27,
  to: 28,
  roundTrip: 29,
  noReceipt: 30,
  currency: 32,
  amount: 35,
  addReceipt: 37,
  removeReceipt: 38,
  addCertified: 44,
} as const;

/** A number as the application sends it: a number, or a text with a comma. */
export const toNumber = (value: unknown) => Number(typeof value === 'string' ? value.replace(',', '.') : value) || 0;

/** The application tells an amount at every leaving of its box: typed VAT stays unless it is another one. */
export function setAmount(expense: Expense, told: number, code = expense.currency) {
  // Rounded before the comparison, so that what is compared is what would be stored: 12.344 told
  // in a currency of two decimals is 12.34, and changes nothing if that is already there.
  const amount = round(told, currency(code).nbDecimales);
  if (amount === expense.amount && code === expense.currency) return;
  // Units and rate belong to the old currency, so a typed rate is given up here.
  if (code !== expense.currency) Object.assign(expense, { currency: code, units: 1, rate: rateOf(code) });
  expense.amount = amount;
  // A single VAT line follows the new amount. Several lines are left alone, since the amount does
  // not tell how to share it out, and outside the euro there are none.
  const [line] = expense.vat;
  if (code !== 'EUR') expense.vat = [];
  else if (line && expense.vat.length === 1) line.amount = vatWithin(expense.amount, line.idTaux);
}

const hasVat = (expense: Expense) => expense.currency === 'EUR' && !isComputed(expense);

/** Ten per cent for travel and meals, twenty for the rest. */
const usualRate = ({ nature }: Expense) => (['meal', 'hotel', 'transport'].includes(nature?.kind ?? '') ? 3 : 4);

/** Attaches a receipt, and takes over what was read on it while nothing was typed yet. */
export function takeReceipt(expense: Expense, receipt: Receipt) {
  // The receipt is attached in any case; only the reading below depends on the amount.
  expense.receipts.push(receipt.id);
  expense.noReceipt = false;
  // An amount of 0 counts as nothing typed. With 40 typed and 42.50 read, the receipt is merely
  // attached. With 42.50 typed, VAT, city and time are taken over, but the date stays.
  if (!expense.amount) {
    if (receipt.ocrDateFrais !== NO_DATE) expense.date = receipt.ocrDateFrais.slice(0, 10);
    setAmount(expense, receipt.ocrMontant, receipt.ocrDevise || 'EUR');
  } else if (expense.amount !== receipt.ocrMontant) return;
  // The lines read replace those of the expense, and a rate that is not in VAT_RATES is dropped.
  if (hasVat(expense) && receipt.ocrTVA.length) {
    expense.vat = receipt.ocrTVA.flatMap(({ rate, value }) => {
      const idTaux = reference.VAT_RATES.find(({ valeur }) => valeur === rate)?.id;
      return idTaux ? [{ idTaux, amount: value }] : [];
    });
  }
  Object.assign(expense.values, { city: receipt.city, time: receipt.time.slice(0, 5) });
  if (receipt.data.volume) expense.values.nombreLitres = receipt.data.volume;
}

/** Natures without a bill: the amount that follows from what was typed. */
function compute(world: World, expense: Expense) {
  const { values } = expense;
  const count = toNumber(values.nombre);
  switch (expense.nature?.kind) {
    case 'mileage': {
      // The full way is shown as the distance, but the commute in it is not paid: 50 km with 20 km
      // of commute give the allowance for 30.
      const { km, commute } = wayOf(expense, world.profile(world.person(expense.owner)));
      values.distance = km;
      return setAmount(expense, allowanceFor(km - commute), 'EUR');
    }
    case 'cycling':
      // Cycling earns half of the allowance for the same kilometres.
      return setAmount(expense, allowanceFor(count) / 2, 'EUR');
    case 'companyCar':
      return setAmount(expense, 0, 'EUR');
    case 'breakfast':
      // Three breakfasts give 36. No currency is passed, so that of the expense stays.
      return setAmount(expense, count * BREAKFAST);
  }
}

/** Applies one change of the user, and says what is wrong with it. */
export function change(world: World, expense: Expense, field: number | null | undefined, value: unknown): string[] {
  // A break leads on to compute, while a return with an error leaves the amount as it was.
  switch (field) {
    case Field.nature: {
      const chosen = nature(value);
      // Choosing the same nature again must not wipe the guests, zones and journey cleared below.
      if (chosen?.id === expense.nature?.id) break;
      const noJourney = { from: undefined, to: undefined, roundTrip: false };
      Object.assign(expense, { nature: chosen, zones: {}, guests: [], ...noJourney });
      delete expense.values.trajetType;
      // Must follow the assignment, because usualRate and hasVat both read the new nature.
      const idTaux = usualRate(expense);
      expense.vat = hasVat(expense) ? [{ idTaux, amount: vatWithin(expense.amount, idTaux) }] : [];
      break;
    }
    case Field.date: {
      check(typeof value === 'string' && /^\d{4}-\d\d-\d\d/.test(value), 'a date');
      expense.date = value.slice(0, 10);
      // A future date is reported but stays on the expense, so the form can show it.
      return isInFuture(expense) ? ['The date lies in the future.'] : [];
    }
    case null:
    case undefined:
      // A change without a field id is the amount of a flat rate, and is accepted for that nature
      // alone.
      check(expense.nature?.kind === 'flat', 'a flat rate');
      setAmount(expense, toNumber(value));
      break;
    case Field.amount:
      setAmount(expense, toNumber(value));
      break;
    case Field.currency:
      // The number stays and only its currency changes; setAmount then rounds it anew and sets the
      // rate. An unknown id means euro.
      setAmount(expense, expense.amount, currencyById(value)?.code ?? 'EUR');
      break;
    case Field.units:
      // Whole and at least 1: 2.6 becomes 3, and 0 or an unreadable text becomes 1.
      expense.units = Math.max(1, Math.round(toNumber(value)));
      break;
    case Field.rate:
      // An unreadable text counts as 0 in toNumber and is refused here too, with the old rate
      // kept.
      if (toNumber(value) <= 0) return ['The rate must be above zero.'];
      expense.rate = toNumber(value);
      break;
    case Field.from:
      expense.from = (value as Address | null) ?? undefined;
      break;
    case Field.to:
      expense.to = (value as Address | null) ?? undefined;
      break;
    case Field.roundTrip:
      expense.roundTrip = value === true;
      break;
    case Field.noReceipt:
      expense.noReceipt = value === true;
      break;
    case Field.addReceipt:
    case Field.addCertified: {
      const receipt = world.receipts.get(value);
      // A receipt that does not exist and one of another owner get the same message.
      if (receipt?.owner !== expense.owner) return ['This receipt is no longer there.'];
      // Adding a receipt twice changes nothing, and does not read it again.
      if (!expense.receipts.includes(receipt.id)) takeReceipt(expense, receipt);
      break;
    }
    case Field.removeReceipt:
      expense.receipts = expense.receipts.filter((id) => id !== Number(value));
      break;
    default: {
      const plain = PLAIN.find(([id]) => id === field);
      check(plain, 'no such field');
      const [, name, , kind] = plain;
      expense.values[name] = parse(world, expense, kind, value);
      // Phase and task hang below the file, so a new choice drops the levels under it.
      if (name === 'dossier') delete expense.values.dossier2;
      if (name === 'dossier' || name === 'dossier2') delete expense.values.dossier3;
    }
  }
  // Runs after each accepted change, because the number, the addresses or the nature may all move
  // the amount.
  compute(world, expense);
  return [];
}

function parse(world: World, expense: Expense, kind: Kind, value: unknown): unknown {
  // An emptied box is stored as null, not as 0 or an empty text.
  if (value === null || value === '') return null;
  // An id that is not among the rows also gives null.
  const chosen = (rows: readonly { id: number }[]) => rows.find(({ id }) => id === Number(value)) ?? null;
  switch (kind) {
    case 'text':
      check(typeof value === 'string', 'a text');
      // The same length that the form gives as maxLength of the remark.
      return value.slice(0, 500);
    case 'number':
      return toNumber(value);
    case 'switch':
      return value === true;
    case 'country':
      return chosen(reference.countries('en'));
    case 'vehicle':
      // Only the vehicles of the expense's owner can be chosen, whoever sends the change.
      return chosen(world.vehiclesOf(world.person(expense.owner)));
    default:
      // For the remaining kinds, kind is itself the list of rows to choose from.
      return chosen(kind);
  }
}
