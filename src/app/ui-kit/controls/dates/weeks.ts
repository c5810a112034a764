import dayjs from 'dayjs';
import utc from 'dayjs/plugin/utc';
import weekOfYear from 'dayjs/plugin/weekOfYear';
import weekYear from 'dayjs/plugin/weekYear';
import { dayOf } from '@app/domain/format/local-date';

dayjs.extend(utc);
dayjs.extend(weekOfYear);
dayjs.extend(weekYear);

// Weeks are numbered by the rules of the user's language.

const MIDNIGHT = 'YYYY-MM-DD[T00:00:00Z]';

export interface Week {
  year: number | null;
  week: number | null;
}

/** February always lies in the year that its weeks are counted in. */
const inYear = (year: number) => dayjs.utc(`${year}-02-01`);

export function weeksInYear(year: number): number {
  return inYear(year).week(53).weekYear() === year ? 53 : 52;
}

export function weekOf(value: string | null): Week {
  if (!value) return { year: null, week: null };
  const date = dayjs(dayOf(value));
  return { year: date.weekYear(), week: date.week() };
}

/** First and last day, at midnight UTC. */
export function period(year: number, week: number): { dateDebut: string; dateFin: string } {
  const first = inYear(year).week(week).startOf('week');
  return { dateDebut: first.format(MIDNIGHT), dateFin: first.add(6, 'day').format(MIDNIGHT) };
}

/** The last second of the month in which the text lies, whatever day it names. */
export function endOfMonth(value: string): string {
  return dayjs(`${value.slice(0, 7)}-01`)
    .endOf('month')
    .format();
}
