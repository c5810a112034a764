/*
 * Checks which dates dateError refuses and how far latestStart and earliestEnd let each end move.
 * The time zone is fixed, because the sample dates are read as local time and two cases cross a
 * change of the clock.
 */
import { ErreurDatePerdiem, TypePerDiem } from '@app/domain/per-diem/per-diem.records';
import { dateError, earliestEnd, latestStart } from './journey-dates';
import { sampleTrip } from './sample-perdiem';

const { Allemand, Aucun, Autrichien, Polonais } = TypePerDiem;
const { debutSupFin, inf8heures, undefined: untold } = ErreurDatePerdiem;

describe('the dates of a journey in Berlin', () => {
  beforeEach(() => vi.stubEnv('TZ', 'Europe/Berlin'));
  afterEach(() => vi.unstubAllEnvs());

  // Real hours count: 22:00 to 06:30 in March shows eight and a half on the clock but lasts seven
  // and a half, while 22:00 to 05:00 in October shows seven and lasts eight. Other rules only want
  // the start before the end, and without rules any order passes.
  it.each([
    ['eight hours to the minute', Allemand, '2026-03-02T08:00', '2026-03-02T16:00', null],
    ['a minute less', Allemand, '2026-03-02T08:00', '2026-03-02T15:59', inf8heures],
    ['back before leaving', Allemand, '2026-03-02T08:00', '2026-03-02T07:59', debutSupFin],
    ['a night that loses an hour', Allemand, '2026-03-28T22:00', '2026-03-29T06:30', inf8heures],
    ['a night that gains one', Allemand, '2026-10-24T22:00', '2026-10-25T05:00', null],
    ['a short Polish one', Polonais, '2026-03-02T08:00', '2026-03-02T08:01', null],
    ['a Polish one of no length', Polonais, '2026-03-02T08:00', '2026-03-02T08:00', untold],
    ['an Austrian one that runs backwards', Autrichien, '2026-03-02T08:00', '2026-03-01T08:00', untold],
    ['no rules yet', Aucun, '2026-03-02T08:00', '2026-03-01T08:00', null],
  ])('%s', (_, type, start, end, expected) => {
    const trip = sampleTrip([start, end], [], { type });
    expect(dateError(trip)).toBe(expected);
    expect(dateError({ ...trip, dateFinField: { ...trip.dateFinField, value: null } })).toBeNull();
  });

  // The German gap is 481 minutes: 18:00 less 8:01 gives 09:59, and 08:00 plus 8:01 gives 16:01.
  // The Polish limits are the other end itself.
  it.each([
    [Allemand, '2026-03-02T09:59:00', '2026-03-01T16:01:00'],
    [Polonais, '2026-03-02T18:00:00', '2026-03-01T08:00:00'],
  ])('leave room for rule %i', (type, start, end) => {
    const trip = sampleTrip(['2026-03-01T08:00', '2026-03-02T18:00'], [], { type });
    expect([latestStart(trip), earliestEnd(trip)]).toEqual([start, end]);
  });
});
