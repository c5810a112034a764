/*
 * Pins down how day and time are joined into one text, and which dates fall outside a vehicle's
 * period.
 */
import { atTime, onDay, outOfPeriod } from './releve-rules';

// The time within the chosen day, 09:12, is ignored in favour of the reading's own 14:30.
it('keeps the time of a reading on another day, where the company has readings keep one', () => {
  expect(onDay('2024-03-05T14:30:00', '2024-03-06T09:12:00', true)).toBe('2024-03-06T14:30:00');
  expect(onDay('2024-03-05T14:30:00', '2024-03-06', false)).toBe('2024-03-06T00:00:00');
  expect(atTime('2024-03-06T00:00:00', '2024-03-05T14:30:00')).toBe('2024-03-06T14:30:00');
});

// Both limits are themselves allowed. The exit is midnight at the start of 31 March, so 10:00 on
// that day is already too late.
it.each([
  ['2024-03-31T00:00:00', undefined],
  ['2024-03-31T10:00:00', 'dateRelevePostSortieVeh'],
  ['2024-01-01T00:00:00', undefined],
  ['2023-12-31T23:59:00', 'dateReleveAntEntreeVeh'],
])('judges a reading of %s by the days of the vehicle: %s', (date, problem) => {
  expect(outOfPeriod(date, { dateEntree: '2024-01-01T00:00:00', dateSortie: '2024-03-31T00:00:00' })).toBe(problem);
  expect(outOfPeriod(date, { dateEntree: null })).toBeUndefined();
});
