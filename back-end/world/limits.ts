import { round } from './currencies.ts';
import { monday } from './days.ts';
import { inEuros, type Expense } from './expenses.ts';
import type { World } from './world.ts';

/** What a limit adds up, and over which time. */
export const LimitKind = { count: 1, amount: 2, occurrence: 3 } as const;
const Period = { day: 1, week: 2, month: 3, year: 4 } as const;

interface Axis {
  id: number;
  libelle: string;
}

/** A cap on all expenses of some natures together: remarked on above the first value, refused above the second. */
interface Limit {
  id: number;
  label: string;
  kind: number;
  period: number;
  natures: string[];
  warning: number;
  blocking: number;
  /** Each value of this axis has a sum of its own. */
  axis?: (expense: Expense) => Axis | undefined;
}

const LIMITS: Limit[] = [
  {
    id: 1,
    label: 'Meals',
    kind: LimitKind.amount,
    period: Period.month,
    natures: ['REP'],
    warning: 400,
    blocking: 600,
  },
  {
    id: 2,
    label: 'Hotel nights',
    kind: LimitKind.count,
    period: Period.week,
    natures: ['HOT'],
    warning: 4,
    blocking: 7,
  },
  {
    id: 3,
    label: 'Travel for one project',
    kind: LimitKind.amount,
    period: Period.year,
    natures: ['HOT', 'TRA'],
    warning: 500,
    blocking: 5000,
    axis: ({ values }) => values.dossier as Axis | undefined,
  },
  {
    id: 4,
    label: 'Parking tickets',
    kind: LimitKind.occurrence,
    period: Period.day,
    natures: ['PAR'],
    warning: 1,
    blocking: 5,
  },
];

/** How far the expenses of one person go beyond a limit in one period. */
export interface Overrun {
  id: number;
  limit: Limit;
  /** First and last day. */
  start: string;
  end: string;
  axis?: Axis;
  /** 1 is remarked on, 2 refused. */
  level: 1 | 2;
  total: number;
  excess: number;
  counted: Expense[];
}

const DAY = 86_400_000;
const dayText = (time: number) => new Date(time).toISOString().slice(0, 10);

function periodOf(period: number, date: string): { start: string; end: string } {
  const [year = 0, month = 0] = date.split('-').map(Number);
  switch (period) {
    case Period.day:
      return { start: date, end: date };
    case Period.week: {
      const start = monday(date);
      return { start, end: dayText(Date.parse(start) + 6 * DAY) };
    }
    case Period.month:
      return { start: `${date.slice(0, 7)}-01`, end: dayText(Date.UTC(year, month, 0)) };
    default:
      return { start: `${year}-01-01`, end: `${year}-12-31` };
  }
}

export const valueOf = (limit: Limit, expense: Expense) =>
  limit.kind === LimitKind.amount
    ? inEuros(expense)
    : limit.kind === LimitKind.count
      ? Number(expense.values.nombre ?? 1)
      : 1;

function overrun(world: World, expense: Expense, limit: Limit): Overrun[] {
  const axis = limit.axis?.(expense);
  // A rejected expense counts again once it is in a report.
  if (!expense.noteId || !limit.natures.includes(expense.nature?.code ?? '') || (limit.axis && !axis)) return [];
  const { start, end } = periodOf(limit.period, expense.date);
  const counted = world.expenses.filter(
    (each) =>
      each.owner === expense.owner &&
      each.date >= start &&
      each.date <= end &&
      limit.natures.includes(each.nature?.code ?? '') &&
      limit.axis?.(each)?.id === axis?.id &&
      each.noteId,
  );
  const total = round(counted.reduce((sum, each) => sum + valueOf(limit, each), 0));
  if (total <= limit.warning) return [];
  const level = total > limit.blocking ? 2 : 1;
  const excess = round(total - (level === 2 ? limit.blocking : limit.warning));
  // What it stands for makes the identifier, so that its detail can be asked for by it alone.
  const id = [Date.parse(start) / DAY, expense.owner, axis?.id ?? 0].reduce(
    (all, part) => all * 30_000 + part,
    limit.id,
  );
  return [{ id, limit, start, end, axis, level, total, excess, counted }];
}

/** The limits that this expense and others like it go beyond, the most serious first. */
export const overrunsOf = (world: World, expense: Expense): Overrun[] =>
  LIMITS.flatMap((limit) => overrun(world, expense, limit)).sort((a, b) => b.level - a.level);

/** Those of several expenses, each once. */
export const overrunsOfAll = (world: World, expenses: Expense[]): Overrun[] => [
  ...new Map(expenses.flatMap((expense) => overrunsOf(world, expense)).map((each) => [each.id, each])).values(),
];

/** How the lists of limits call the period. */
export const periodText = ({ limit, start, end }: Overrun) =>
  limit.period === Period.week
    ? `${start} / ${end}`
    : start.slice(0, { [Period.day]: 10, [Period.month]: 7, [Period.year]: 4 }[limit.period]);
