/*
 * Pins down the order of the monthly groups and the shape of the calendar grid.
 */
import type { Frais } from '@app/domain/notes/frais.records';
import { monthsOf, weeksOf } from './months';

// The ids are positions in the list: 1 is the 3rd of March, ahead of 0 and 4, which share the
// 15th.
it('gives each month of each year its expenses by day, in their own order on one day', () => {
  const days = ['2026-03-15T00:00:00Z', '2026-03-03T23:30:00Z', '2026-01-01T00:00:00Z', '2027-03-20', '2026-03-15'];
  const months = monthsOf(days.map((dateFrais, id) => ({ id, dateFrais }) as Frais));
  expect(months.map(({ name, frais }) => [name, ...frais.map(({ id }) => id)])).toEqual([
    ['2026-01', 2],
    ['2026-03', 1, 0, 4],
    ['2027-03', 3],
  ]);
});

// March 2026 starts on a Sunday: 6 blanks and 31 days fill 6 rows, with 2 days in the last.
it.each([
  { month: '2026-03', weeks: 6, first: 6, last: 2 },
  { month: '2027-02', weeks: 4, first: 0, last: 7 },
  { month: '2024-02', weeks: 5, first: 3, last: 4 },
])('lays out $month from Monday to Sunday', ({ month, weeks: count, first, last }) => {
  const weeks = weeksOf(month);
  expect(weeks).toHaveLength(count);
  expect(weeks[0]!.indexOf(`${month}-01`)).toBe(first);
  expect(weeks.at(-1)!.filter(Boolean)).toHaveLength(last);
});
