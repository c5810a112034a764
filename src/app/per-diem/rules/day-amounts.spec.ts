/*
 * Builds short journeys with sampleTrip, sends them through withAmounts or withDayAmounts and
 * compares the days and totals as compact texts or lists. In the first group the zone comes from
 * the destination of the trip, in the second from the legs of each day. The last group checks the
 * limits of isCaseRegleDeMinuit, which decides whether a second day earns anything.
 */
import { TypeIndemniteLogement } from '@app/domain/per-diem/per-diem.records';
import { isCaseRegleDeMinuit, withAmounts, withDayAmounts } from './day-amounts';
import { leg, sampleTrip, zone, type SampleDay } from './sample-perdiem';

const { NoLodging, WithReceipt, WithoutReceipt } = TypeIndemniteLogement;

const GERMANY = zone('Deutschland', 28, 14, 20);
const ATLANTIS = zone('Atlantis', 40, 20, 15);
const UTOPIA = zone('Utopia', 60, 30, 25);

type Trip = ReturnType<typeof sampleTrip>;

/** What each day brings, less its deduction. */
const daysOf = ({ lignesJourPerdiem }: Trip) =>
  lignesJourPerdiem
    .map(({ montantPerDiem, deductionJour }) => montantPerDiem + (deductionJour ? ` - ${deductionJour}` : ''))
    .join(', ');

/**
 * The total is summed from days that are each held at 0 or above, so it need not equal allowance
 * less deduction.
 */
const totalsOf = ({ totalAllowance, totalDeduction, totalPerdiem, indemniteHebergement }: Trip) =>
  `${totalAllowance} - ${totalDeduction} = ${totalPerdiem}, nights ${indemniteHebergement}`;

describe('a round trip to Atlantis: 40 for a day, 20 for the first and the last, 15 for a night', () => {
  const LONG: [string, string] = ['2026-03-02T08:30', '2026-03-04T18:00'];
  // Leaves after 16:00 and is back before 8:00 the next day, so the lodging of the first day alone
  // decides between one day and two.
  const NIGHT: [string, string] = ['2026-03-02T18:30', '2026-03-03T06:00'];
  // A plain day gets lodging with receipt from sampleTrip, which adds nothing for the night.
  const [plain, noBed, unproved] = [{}, { lodging: NoLodging }, { lodging: WithoutReceipt }];
  // Shares of 0.2, 0.4 and 0.4 add up to the whole rate of 40, also on a day that earns only 20.
  const all = { meals: 'BLD' };

  // A dinner takes 0.4 of 40 = 16 even from a first day of 20. All meals would take 40, but no
  // more than the day earned: 20 on the last day, or 20 + 15 = 35 on a first day with a paid
  // night. Where two days count as one, the second earns 0 and so its meals take 0.
  it.each<[string, [string, string], SampleDay[], string, string]>([
    ['one day', ['2026-03-02T08:00', '2026-03-02T18:00'], [plain], '20', '20 - 0 = 20, nights 0'],
    ['three days', LONG, [plain, plain, plain], '20, 40, 20', '80 - 0 = 80, nights 0'],
    ['a dinner takes 40 %', LONG, [{ meals: 'D' }, plain, plain], '20 - 16, 40, 20', '80 - 16 = 64, nights 0'],
    ['meals take no more than there is', LONG, [plain, all, all], '20, 40 - 40, 20 - 20', '80 - 60 = 20, nights 0'],
    ['a night without receipt is paid', LONG, [unproved, noBed, plain], '35, 40, 20', '95 - 0 = 95, nights 15'],
    [
      'and meals take that too',
      LONG,
      [{ ...unproved, ...all }, plain, plain],
      '35 - 35, 40, 20',
      '95 - 35 = 60, nights 15',
    ],
    ['no bed at night: one day', NIGHT, [{ ...noBed, meals: 'D' }, all], '20 - 16, 0', '20 - 16 = 4, nights 0'],
    ['a bed at night: two days', NIGHT, [plain, plain], '20, 20', '40 - 0 = 40, nights 0'],
  ])('%s', (_, dates, days, expected, totals) => {
    const trip = withAmounts(sampleTrip(dates, days, { to: ATLANTIS }));
    expect(daysOf(trip)).toBe(expected);
    expect(totalsOf(trip)).toBe(totals);
  });

  it('rounds what is told about a deduction, not what is deducted', () => {
    // Breakfast takes 0.2 of 5.625 = 1.125. Only deductionInitiale is rounded to cents, and the
    // first day's 5 is enough to leave the deduction whole.
    const trip = sampleTrip(LONG, [{ meals: 'B' }, {}, {}], { to: zone('Elsewhere', 5.625, 5) });
    const [first] = withAmounts(trip).lignesJourPerdiem;
    expect([first!.deductionInitiale, first!.deductionJour]).toEqual([1.13, 1.125]);
  });

  it('leaves the totals to the back-end when only the days are asked for', () => {
    // The days add up to 20 + 40 + 20 = 80, so 80.01 survives only if nobody sums them again.
    const trip = { ...sampleTrip(LONG, [{}, {}, {}], { to: ATLANTIS }), totalPerdiem: 80.01 };
    expect(withDayAmounts(trip).totalPerdiem).toBe(80.01);
  });

  it('keeps the amounts of the days while there is no destination', () => {
    const trip = sampleTrip(LONG, [{ meals: 'D' }, {}, {}]);
    // Without a zone there is no rate, and a round trip then falls back on the amount the day
    // already has. The dinner takes nothing, as its share is of a rate of 0.
    trip.lignesJourPerdiem[0]!.montantPerDiem = 12;
    expect(daysOf(withAmounts(trip))).toBe('12, 0, 0');
  });
});

describe('several destinations', () => {
  const DATES: [string, string] = ['2026-03-02T08:30', '2026-03-04T18:00'];
  // Legs on a day are what makes sampleTrip build a journey with several destinations.
  const abroad = { legs: [leg('00:00 to 23:59', ATLANTIS)] };

  // First and last days bring the lower rate of their zone, the middle one the full rate. On the
  // last day Utopia's 30 wins over home, whose name is compared without regard to case; with home
  // in both legs, 14 remains. The middle day ends in Germany and brings 28, whatever came before.
  it.each<[string, SampleDay[], number[]]>([
    [
      'a day counts where it ends',
      [{ legs: [leg('08:30 to 11:59', ATLANTIS), leg('12:00 to 23:59', UTOPIA)] }, abroad, abroad],
      [30, 40, 20],
    ],
    [
      'the last day, where the traveller was before he came home',
      [abroad, abroad, { legs: [leg('00:00 to 11:59', UTOPIA), leg('12:00 to 18:00', zone('DEUTSCHLAND', 28, 14))] }],
      [20, 40, 30],
    ],
    [
      'no other day does',
      [abroad, { legs: [leg('00:00 to 11:59', UTOPIA), leg('12:00 to 23:59', GERMANY)] }, abroad],
      [20, 28, 20],
    ],
    [
      'a last day all at home counts there',
      [abroad, abroad, { legs: [leg('00:00 to 11:59', GERMANY), leg('12:00 to 18:00', GERMANY)] }],
      [20, 40, 14],
    ],
    ['a day without a destination earns nothing', [{ legs: [leg('08:30 to 23:59')] }, abroad, abroad], [0, 40, 20]],
  ])('%s', (_, days, expected) => {
    const { lignesJourPerdiem } = withAmounts(sampleTrip(DATES, days));
    expect(lignesJourPerdiem.map(({ montantPerDiem }) => montantPerDiem)).toEqual(expected);
    // Only with several destinations does indemniteJour follow the amount of the day; a round trip
    // keeps the value it had.
    expect(lignesJourPerdiem.map(({ indemniteJour }) => indemniteJour)).toEqual(expected);
  });

  it('still names the meals of a second day that earns nothing', () => {
    const trip = sampleTrip(
      ['2026-03-02T18:30', '2026-03-03T06:00'],
      [
        { ...abroad, lodging: NoLodging },
        { ...abroad, meals: 'B' },
      ],
    );
    // The second day earns 0, yet its breakfast, 0.2 of 40 = 8, is measured against the 20 it
    // would have earned. The total stays 20, because a day below zero counts as 0.
    expect(daysOf(withAmounts(trip))).toBe('20, 0 - 8');
    expect(totalsOf(withAmounts(trip))).toBe('20 - 8 = 20, nights 0');
  });
});

describe('a night without a bed', () => {
  // Both limits are strict: exactly 16:00 or exactly 8:00 already fails. The limit for coming back
  // is 8:00 on the day after leaving, so a return one day later fails as well.
  it.each([
    ['2026-03-02T16:01', '2026-03-03T07:59', NoLodging, true],
    ['2026-03-02T16:00', '2026-03-03T07:59', NoLodging, false],
    ['2026-03-02T16:01', '2026-03-03T08:00', NoLodging, false],
    ['2026-03-02T16:01', '2026-03-03T07:59', WithReceipt, false],
    ['2026-03-02T16:01', '2026-03-04T07:59', NoLodging, false],
  ])('from %s to %s with lodging %i: %s', (start, end, lodging, expected) => {
    const days = end.includes('03-04') ? [{ lodging }, {}, {}] : [{ lodging }, {}];
    expect(isCaseRegleDeMinuit(sampleTrip([start, end], days))).toBe(expected);
  });

  it('needs a second day', () => {
    // Times and lodging would meet the rule; only the number of days speaks against it.
    const trip = sampleTrip(['2026-03-02T16:01', '2026-03-03T07:59'], [{ lodging: NoLodging }]);
    expect(isCaseRegleDeMinuit(trip)).toBe(false);
  });
});
