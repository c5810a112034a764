import { dayOf } from '@app/domain/format/local-date';
import type { Frais } from '@app/domain/notes/frais.records';

/** The expenses of one month of one year, by day. */
export interface Month {
  /** As "2026-03". */
  readonly name: string;
  readonly frais: readonly Frais[];
}

/** From the first month to the last; on one day, the expenses keep their order. */
export function monthsOf(frais: readonly Frais[]): Month[] {
  const months = new Map<string, Frais[]>();
  for (const line of [...frais].sort((a, b) => compare(dayOf(a.dateFrais), dayOf(b.dateFrais)))) {
    const name = line.dateFrais.slice(0, 7);
    if (!months.has(name)) months.set(name, []);
    months.get(name)!.push(line);
  }
  return [...months].map(([name, lines]) => ({ name, frais: lines }));
}

const compare = (a: string, b: string) => (a < b ? -1 : a > b ? 1 : 0);

/** The days of a month from Monday to Sunday; null stands for those of its neighbours. */
export function weeksOf(month: string): (string | null)[][] {
  const [year = 0, number = 1] = month.split('-').map(Number);
  const blanks = (new Date(Date.UTC(year, number - 1, 1)).getUTCDay() + 6) % 7;
  const length = new Date(Date.UTC(year, number, 0)).getUTCDate();
  return Array.from({ length: Math.ceil((blanks + length) / 7) }, (_, week) =>
    Array.from({ length: 7 }, (_, weekday) => {
      const day = week * 7 + weekday - blanks + 1;
      return day >= 1 && day <= length ? `${month}-${String(day).padStart(2, '0')}` : null;
    }),
  );
}
