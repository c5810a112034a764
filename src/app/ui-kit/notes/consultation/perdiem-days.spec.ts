/*
 * Checks how perdiemDays groups the lines of a trip into days, and the sign it gives to
 * deductions.
 */
import type { LignePerdiem, PerdiemConsulte } from '@app/domain/notes/consultation-frais.records';
import { negative, perdiemDays } from './perdiem-days';

const line = (dateLigne: string, more: Partial<LignePerdiem> = {}): LignePerdiem => ({
  dateLigne,
  indemniteJour: 30,
  deductionJour: 10,
  indemniteHebergement: 20,
  nombreHebergement: 0,
  ...more,
});
const days = (perdiemTripMode: number, ...lignes: LignePerdiem[]) =>
  perdiemDays({ perdiemTripMode, lignes } as PerdiemConsulte);

it('begins a day whenever the date changes, with all its places', () => {
  const [a, b, c] = [line('A'), line('B'), line('A', { nombreHebergement: 3 })];
  // Mode 2 gathers both A lines into each A entry and takes the amounts from the later one, so 20
  // × 3 nights makes 60. B has 0 nights, which count as 1.
  expect(days(2, a, b, c).map(({ date, lodging, places }) => [date, places.length, lodging])).toEqual([
    ['A', 2, 60],
    ['B', 1, 20],
    ['A', 2, 60],
  ]);
  // In mode 1 the 3 nights of the second line are ignored.
  expect(days(1, a, c).map(({ places, lodging }) => [places.length, lodging])).toEqual([
    [0, 20],
    [0, 20],
  ]);
});

it('never takes more off a day than it brings in, and shows no minus before a zero', () => {
  expect(days(1, line('A', { deductionJour: 45 }))[0]!.deduction).toBe(-30);
  // Object.is tells 0 from -0, which === does not.
  expect(Object.is(days(1, line('A', { deductionJour: 0 }))[0]!.deduction, 0)).toBe(true);
  expect(Object.is(negative(0), 0)).toBe(true);
});
