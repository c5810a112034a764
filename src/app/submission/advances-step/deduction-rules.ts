import type { ImputationAvance, ImputationAvancesContext } from '@app/domain/approval/imputation.records';

// What a note takes from its owner's advances. Amounts are kept as they come out, however many decimals they have.

/** What is left of decimal amounts that cancel each other out. */
const withoutRest = (amount: number): number => (Math.abs(amount) < 0.005 ? 0 : amount);

/** What advances may still pay. */
export const dueOf = ({ montantAPayer }: ImputationAvancesContext): number => Math.max(0, withoutRest(montantAPayer));

const rateOf = ({ cours }: ImputationAvance): number => cours || 1;

const deducting = (avance: ImputationAvance, amount: number, left: number): ImputationAvance => ({
  ...avance,
  montantImputAv: amount,
  montantImputLoc: amount / rateOf(avance),
  montantRestant: left,
});

const withAvance = (context: ImputationAvancesContext, avance: ImputationAvance): ImputationAvancesContext => ({
  ...context,
  avances: context.avances.map((each) => (each.id === avance.id ? avance : each)),
});

/** Takes all that an advance has left, or what is still due; or gives back what was taken. */
export function choose(
  context: ImputationAvancesContext,
  avance: ImputationAvance,
  isChosen: boolean,
): ImputationAvancesContext {
  const { montantImputAv: before, montantRestant } = avance;
  const amount = isChosen ? Math.max(0, Math.min(montantRestant, dueOf(context) * rateOf(avance))) : 0;
  const more = (amount - before) / rateOf(avance);
  return {
    ...withAvance(context, deducting(avance, amount, montantRestant + before - amount)),
    montantAvances: withoutRest(context.montantAvances + more),
    montantAPayer: withoutRest(context.montantAPayer - more),
  };
}

/** The deduction as its field shows it, in the note's currency or the advance's own. */
export function shownAmount(avance: ImputationAvance, inNoteCurrency: boolean): number {
  const amount = avance.montantImputAv / (inNoteCurrency ? rateOf(avance) : 1);
  // A half as written may lie just below one: 1.005 is 1.00499999…
  return Math.round(amount * 100 + 1e-6) / 100;
}

/** Takes the amount that the user typed, or less where the advance or the note has less. */
export function enter(
  context: ImputationAvancesContext,
  avance: ImputationAvance,
  typed: number,
  inNoteCurrency: boolean,
): ImputationAvancesContext {
  const rate = inNoteCurrency ? rateOf(avance) : 1;
  const first = take(context, avance, typed * rate);
  const shown = first.avances.find(({ id }) => id === avance.id) ?? avance;
  // What counts is the amount that the field then shows.
  return take(context, avance, shownAmount(shown, inNoteCurrency) * rate);
}

function take(context: ImputationAvancesContext, avance: ImputationAvance, amount: number): ImputationAvancesContext {
  const without = withTotals(withAvance(context, deducting(avance, 0, avance.montantDispo)));
  const taken = amount > 0 ? Math.min(amount, avance.montantDispo, dueOf(without) * rateOf(avance)) : 0;
  return withTotals(withAvance(context, deducting(avance, taken, avance.montantDispo - taken)));
}

function withTotals(context: ImputationAvancesContext): ImputationAvancesContext {
  const montantAvances = context.avances.reduce((sum, each) => sum + each.montantImputAv / rateOf(each), 0);
  return { ...context, montantAvances, montantAPayer: withoutRest(context.montantNet - montantAvances) };
}
