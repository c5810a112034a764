/*
 * Tests the lists of actions that are sent for each kind of journey: round trips, several
 * destinations and stages. The trips come from sampleTrip, and linesOf unpacks the lines again,
 * which travel as JSON text inside one action. All cases run in the time zone of Berlin, so that a
 * time converted to UTC can be told from one that keeps the digits of the clock.
 */
import {
  type ActionPerdiem,
  CodeChampPerdiem,
  type LigneMultiDestPerdiem,
  ReglePerdiemAT,
  type SaisiePerdiem,
  TypeIndemniteLogement,
  TypePerDiem,
} from '@app/domain/per-diem/per-diem.records';
import { changeDate, computeList, saveList } from './change-lists';
import { leg, sampleTrip, zone } from './sample-perdiem';
import { newStage } from './stages';

/**
 * The three rates and the currency differ from one another, so that a mix-up of fields would show
 * in the expected zone.
 */
const ATLANTIS = { ...zone('Atlantis', 40, 20, 15), currencyCode: 'GBP' };
const HOME = zone('Deutschland', 28, 14, 20);
const { WithReceipt, WithoutReceipt } = TypeIndemniteLogement;
const SAVE = { action: 6, customAction: null, customValue: null, fieldKeyName: null, value: null };
const REMARK = { action: 1, customAction: 0, fieldKeyName: 'HREMARQUE', value: 'Fair' };

/**
 * Expects the list to contain the action with the lines; without it the destructuring throws and
 * the test fails.
 */
const linesOf = (list: ActionPerdiem[]) => {
  const { value } = list.find(({ fieldKeyName }) => fieldKeyName === CodeChampPerdiem.lignesMultiDest)!;
  return JSON.parse(value as string) as LigneMultiDestPerdiem[];
};

// The night before, the clocks went forward.
const SPRING: [string, string] = ['2026-03-29T08:30', '2026-03-30T18:00'];

describe('what is sent from Berlin', () => {
  // Berlin is one hour ahead of UTC on 2 March and two hours ahead on 29 March after the change of
  // clocks, so a wrong conversion shifts the digits visibly.
  beforeEach(() => vi.stubEnv('TZ', 'Europe/Berlin'));
  afterEach(() => vi.unstubAllEnvs());

  it('names the moment of a start or an end, to the minute', () => {
    // 09:30:45 in Berlin is 08:30:45 in UTC on that day, and the seconds are cut, not rounded.
    expect(changeDate(CodeChampPerdiem.dateDebut, '2026-03-02T09:30:45').value).toBe('2026-03-02T08:30:00.000Z');
  });

  it('tells a round trip by the choices of each day', () => {
    const trip = sampleTrip(SPRING, [{ meals: 'BD', lodging: WithoutReceipt }, { meals: 'L' }], { to: ATLANTIS });
    // The customValue is the index of the day, counted from 0, and it is what ties a choice to its
    // day.
    const choice = (customValue: number, fieldKeyName: string, value: number) => ({
      action: 1,
      customAction: 1,
      customValue,
      fieldKeyName,
      value,
    });
    expect(saveList(trip, 'Fair')).toEqual([
      REMARK,
      choice(0, 'HPETIT_DEJ', 1),
      choice(0, 'HDEJEUNER', 0),
      choice(0, 'HDINER', 1),
      choice(0, 'HLODGING_TYPE', 2),
      choice(1, 'HPETIT_DEJ', 0),
      choice(1, 'HDEJEUNER', 1),
      choice(1, 'HDINER', 0),
      choice(1, 'HLODGING_TYPE', 1),
      SAVE,
    ]);
  });

  it('tells several destinations leg by leg, and each day by its last', () => {
    const trip = sampleTrip(SPRING, [
      { meals: 'D', lodging: WithoutReceipt, legs: [leg('08:30 to 11:59', HOME), leg('12:00 to 23:59', ATLANTIS)] },
      { legs: [leg('00:00 to 18:00', ATLANTIS)] },
    ]);
    // Three different amounts, set by hand, which must turn up on the last leg of the first day
    // and nowhere else on that day.
    Object.assign(trip.lignesJourPerdiem[0]!, { deductionJour: 16, indemniteHebergement: 15, indemniteJour: 35 });
    const list = saveList(trip, 'Fair');
    expect(list).toMatchObject([REMARK, { fieldKeyName: 'HLIGNES_MULTIDEST' }, SAVE]);
    const lines = linesOf(list);
    expect(lines.map(({ heureDebut, heureFin }) => [heureDebut, heureFin])).toEqual([
      ['2026-03-29T08:30:00.000Z', '2026-03-29T11:59:00.000Z'],
      ['2026-03-29T12:00:00.000Z', '2026-03-29T23:59:00.000Z'],
      ['2026-03-30T00:00:00.000Z', '2026-03-30T18:00:00.000Z'],
    ]);
    // The earlier leg of the day carries zeros, even for the dinner that is set on the day;
    // otherwise meals and amounts would be told twice.
    expect(lines[0]).toMatchObject({ deductionJour: 0, deductionSoir: 0, indemniteJour: 0, typeHebergement: 0 });
    // Compared as a whole, so that it also fixes what a leg has beyond other lines, the rate
    // bareme8_24, and what it lacks, a currencyCode.
    expect(lines[1]).toEqual({
      dateLigne: '2026-03-29T00:00:00.000Z',
      heureDebut: '2026-03-29T12:00:00.000Z',
      heureFin: '2026-03-29T23:59:00.000Z',
      deductionJour: 16,
      deductionMatin: 0,
      deductionMidi: 0,
      deductionSoir: 1,
      indemniteHebergement: 15,
      nombreHebergement: 0,
      indemniteJour: 35,
      typeHebergement: WithoutReceipt,
      zone: {
        bareme: { bareme24: 40, bareme8_24: 20, lodging: 15, idBareme: 0 },
        domestique: false,
        nom: 'Atlantis',
      },
    });
    // Decided by the name of the zone: only the first leg goes to the one called like the domestic
    // zone of the trip.
    expect(lines.map(({ zone: { domestique } }) => domestique)).toEqual([true, false, false]);
  });

  // The last column is the number of breakfasts expected in the line. The stage has 3 in both
  // rows, so the Austrian 0 proves that the field is passed over, not merely empty.
  it.each([
    ['Polish', TypePerDiem.Polonais, 3],
    ['Austrian, which know no breakfast', TypePerDiem.Autrichien, 0],
  ])('tells stages by their start alone: %s', (_, type, breakfasts) => {
    const stage = newStage({ date: '', place: '' }, { id: WithoutReceipt }, '2026-03-29T14:30:00');
    stage.destinationField.value = ATLANTIS;
    stage.nbRepasMatinField.value = 3;
    stage.nbRepasMidiField.value = 2;
    stage.nbRemboursementLogementField.value = 1;
    // The rule matters to the Austrian row alone; a Polish per diem is told by stages whatever its
    // rule.
    const trip: SaisiePerdiem = {
      ...sampleTrip(SPRING, [], { type }),
      regle: ReglePerdiemAT.VingtQuatreHeures,
      lignes: [stage],
    };
    const list = computeList(trip, 'Fair');
    expect(list).toHaveLength(2);
    // 14:30 on the clock in Berlin is 12:30 in UTC, yet the line keeps 14:30. A stage has neither
    // an heureFin nor a bareme8_24, and its meals and lodging go as counts, here 2 and 1, not as
    // flags.
    expect(linesOf(list)).toEqual([
      {
        dateLigne: '2026-03-29T14:30:00.000Z',
        heureDebut: '2026-03-29T14:30:00.000Z',
        deductionJour: 0,
        deductionMatin: breakfasts,
        deductionMidi: 2,
        deductionSoir: 0,
        indemniteHebergement: 0,
        nombreHebergement: 1,
        indemniteJour: 0,
        typeHebergement: WithoutReceipt,
        zone: {
          bareme: { bareme24: 40, lodging: 15, idBareme: 0 },
          domestique: false,
          nom: 'Atlantis',
          currencyCode: 'GBP',
        },
      },
    ]);
    // The stages travel with computeList only, so a save is just the remark and the closing
    // action.
    expect(saveList(trip, 'Fair')).toEqual([REMARK, SAVE]);
  });

  it('tells the days of an Austrian round trip by their hours', () => {
    const trip: SaisiePerdiem = {
      ...sampleTrip(SPRING, [{ meals: 'BLD' }, {}], { type: TypePerDiem.Autrichien, to: ATLANTIS }),
      regle: ReglePerdiemAT.JoursCalendaires,
    };
    // The first day has all three meals set, but its breakfast is still sent as 0. Unlike a leg,
    // the line of a day carries a currencyCode, which is empty.
    expect(linesOf(computeList(trip, ''))).toMatchObject([
      {
        dateLigne: '2026-03-29T00:00:00.000Z',
        heureDebut: '2026-03-29T08:30:00.000Z',
        heureFin: '2026-03-29T23:59:00.000Z',
        deductionMatin: 0,
        deductionMidi: 1,
        deductionSoir: 1,
        typeHebergement: WithReceipt,
        zone: { nom: 'Atlantis', currencyCode: '' },
      },
      { heureDebut: '2026-03-30T00:00:00.000Z', heureFin: '2026-03-30T18:00:00.000Z', deductionMidi: 0 },
    ]);
  });
});
