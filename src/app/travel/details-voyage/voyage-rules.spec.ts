/*
 * Pins down the rules of the trip page as pure functions of their arguments: what a check means,
 * when a trip or booking counts as past, and what a trip contains. Tables of cases share a fixed
 * time and a small builder of bookings. One test sets its own time and zone, because it is about
 * clock times without regard to the zone.
 */
import type { Prestation } from '@app/domain/travel/prestation.records';
import type { Voyage } from '@app/domain/travel/travel.records';
import { allPrestaPassed, getDateDebutInferieurDateDepart, hasEnded, isVisible, problemsOf } from './voyage-rules';

/**
 * A fixed moment keeps the results the same on whatever day the tests run.
 */
const now = new Date('2026-05-12T10:00:00Z');
/**
 * Each case names only the fields it is about; they override the defaults, which come first.
 */
const presta = (more: Partial<Prestation>): Prestation => ({
  id: 1,
  typePrestation: 1,
  isShowOnTimeLine: true,
  statut: 4,
  ...more,
});

// The order of the codes counts. With 8225 first, the 12 after it does not set impossible; with 12
// first, both flags are set. Code 0 sets neither.
it.each([
  ['nothing', [], { alertsUnread: false, impossible: false }],
  ['a remark without a code', [0], { alertsUnread: false, impossible: false }],
  ['unread alerts before another problem', [8225, 12], { alertsUnread: true, impossible: false }],
  ['unread alerts after another problem', [12, 8225], { alertsUnread: true, impossible: true }],
])('reads in the check before a submission: %s', (_case, codes, expected) => {
  // The status is 0 in all rows, so the flags can come only from the codes.
  expect(problemsOf({ status: 0, messages: codes.map((codeInfo) => ({ codeInfo, message: '' })) })).toEqual(expected);
});

// The flag true compares by days, false by the minute. A start at 06:00 with now at 10:00 is thus
// not yet past by days but past by the minute.
it.each([
  ['by days, today', true, '2026-05-12T06:00:00', '2026-05-13T06:00:00', false],
  ['by days, yesterday', true, '2026-05-11T23:00:00', '2026-05-13T06:00:00', true],
  ['by the minute, today', false, '2026-05-12T06:00:00Z', '2026-05-13T06:00:00Z', true],
  ['by the minute, later', false, '2026-05-12T10:01:00Z', '2026-05-13T06:00:00Z', false],
  ['by its end alone', true, null, '2026-05-11T06:00:00', true],
  ['without dates', false, null, null, false],
])('tells a trip of the past: %s', (_case, afficherDateHeure, start, end, expected) => {
  // The cast lets a trip with just these three fields stand in; a rule that comes to read another
  // one needs it added here.
  const voyage = { afficherDateHeure, dateDebutVoyage: { value: start }, dateFinVoyage: { value: end } } as Voyage;
  expect(getDateDebutInferieurDateDepart(voyage, now)).toBe(expected);
});

it('hides a booking one hour before it begins, and calls it past when it has ended', () => {
  // A zone far from UTC brings out any mix-up of clock time and instant, which a machine running
  // on UTC would hide.
  vi.stubEnv('TZ', 'America/Los_Angeles');
  // Registered before the first expectation, so the zone is restored even if one of them fails.
  onTestFinished(() => void vi.unstubAllEnvs());
  // Without a Z this is 10:00 local time, or 17:00 UTC. A start at 11:01Z is still expected to be
  // visible, so the digits on the clock are compared and not the instants.
  const now = new Date('2026-05-12T10:00:00');
  expect(isVisible(presta({ dateDebut: '2026-05-12T11:01:00Z' }), now)).toBe(true);
  // The limit is 11:00, one hour after now: 11:01 is shown, 10:30 no longer.
  expect(isVisible(presta({ dateDebut: '2026-05-12T10:30:00Z' }), now)).toBe(false);
  // The start is 08:00 unless given. The last case sets it to 17:00, later than the end at 09:59,
  // and such a booking must not count as ended.
  const hasEndedAt = (dateFin: string, dateDebut = '2026-05-12T08:00:00') =>
    hasEnded(presta({ dateDebut, dateFin }), now);
  expect(hasEndedAt('2026-05-12T09:59:00')).toBe(true);
  expect(hasEndedAt('2026-05-12T10:01:00')).toBe(false);
  // Over the date line.
  expect(hasEndedAt('2026-05-12T09:59:00', '2026-05-12T17:00:00')).toBe(false);
});

// The service is counted although isShowOnTimeLine is false. The empty trip gives allPassed true,
// which the page gets too while its timeline is missing.
it.each([
  ['nothing', [], 0, 0, true],
  [
    'a hotel, two documents and a hidden service',
    [
      { typePrestation: 3 },
      { categorieTypePresta: 4 },
      { categorieTypePresta: 4 },
      { categorieTypePresta: 3, isShowOnTimeLine: false },
    ],
    2,
    1,
    true,
  ],
  ['a flight', [{ categorieTypePresta: 1 }], 0, 0, false],
  [
    'a hotel of the past',
    [
      {
        typePrestation: 3,
        dateDebut: '2026-05-01',
        infoDateTravel: { categorie: 2 as never },
        isShowOnTimeLine: false,
      },
    ],
    0,
    0,
    false,
  ],
])('counts what a trip holds: %s', (_case, elements: Partial<Prestation>[], nbDocuments, nbServices, allPassed) => {
  // The builder takes one parameter, so the index that map passes along is ignored. All bookings
  // get the id 1, hence the counts must not depend on distinct ids.
  expect(allPrestaPassed(elements.map(presta), now)).toEqual({ nbDocuments, nbServices, allPassed });
});
