/*
 * Checks the week and month helpers at the edges where calendar year and week year differ.
 */
import dayjs from 'dayjs';
import { loadDateLocale } from '@app/core/texts/languages';
import { endOfMonth, period, weekOf, weeksInYear } from './weeks';

describe('weeks and months', () => {
  // The locale is global to dayjs and would leak into later tests.
  afterEach(() => dayjs.locale('en'));

  it.each(['fr', 'es', 'es-mx', 'it'] as const)(
    'counts weeks by the rules of "%s", across the turn of the year',
    async (locale) => {
      await loadDateLocale(locale);
      dayjs.locale(locale);
      expect([2020, 2021, 2026].map(weeksInYear)).toEqual([53, 52, 53]);
      expect(period(2024, 1)).toEqual({ dateDebut: '2024-01-01T00:00:00Z', dateFin: '2024-01-07T00:00:00Z' });
      // Week 1 of 2025 begins on a Monday still in December 2024.
      expect(period(2025, 1)).toEqual({ dateDebut: '2024-12-30T00:00:00Z', dateFin: '2025-01-05T00:00:00Z' });
      expect(weekOf('2024-12-31')).toEqual({ year: 2025, week: 1 });
      // A Sunday in January that still belongs to week 53 of the year before.
      expect(weekOf('2021-01-03')).toEqual({ year: 2020, week: 53 });
      expect(weekOf(null)).toEqual({ year: null, week: null });
    },
  );

  it('finds the end of a month that is shorter than the day it is named with', () => {
    // The offset depends on the machine's time zone, so just its sign is matched.
    expect(endOfMonth('2024-02-31T10:00:00')).toMatch(/^2024-02-29T23:59:59[+-]/);
    expect(endOfMonth('2025-02-29')).toMatch(/^2025-02-28T23:59:59[+-]/);
  });
});
