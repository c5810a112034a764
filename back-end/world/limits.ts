import { round } from './currencies.ts';
import { inEuros, type Expense } from './expenses.ts';
import type { World } from './world.ts';

/** Meals of one month: remarked on above the first amount, refused above the second. */
export const MEALS = { id: 1, label: 'Meals of the month', nature: 'REP', warning: 400, blocking: 600 };

const monthOf = (expense: Expense) => expense.date.slice(0, 7);

export interface LimitOverrun {
  id: number;
  month: string;
  total: number;
  level: 0 | 1 | 2;
  counted: Expense[];
}

/** How the user stands towards the limit in the month of this expense. */
export function mealLimit(world: World, expense: Expense): LimitOverrun {
  const month = monthOf(expense);
  const counted = world.expenses.filter(
    (each) => each.owner === expense.owner && monthOf(each) === month && each.nature?.code === MEALS.nature,
  );
  const total = round(counted.reduce((sum, each) => sum + inEuros(each), 0));
  const concerns = expense.nature?.code === MEALS.nature;
  const level = !concerns || total <= MEALS.warning ? 0 : total <= MEALS.blocking ? 1 : 2;
  // The month makes the identifier, so that its detail can be asked for by it alone.
  return { id: Number(month.replace('-', '')) * 10_000 + expense.owner, month, total, level, counted };
}

/** By how much the month goes over, in euros. */
export const overrunOf = ({ total, level }: LimitOverrun) =>
  round(total - (level === 2 ? MEALS.blocking : MEALS.warning));
