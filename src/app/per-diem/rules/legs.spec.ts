/*
 * Checks how the legs of a day stay joined while their times move, a leg is added or the last one
 * removed, and how a chosen destination spreads over later legs. Legs are written as short texts,
 * where an open time shows as nothing beside the dash.
 */
import type { SousLigneJourPerdiem } from '@app/domain/per-diem/per-diem.records';
import { addLeg, canAddLeg, chooseZone, later, legFault, removeLeg, setTime, timeBounds } from './legs';
import { leg, sampleTrip, zone } from './sample-perdiem';

const [A, B, C] = [zone('A', 1, 1), zone('B', 1, 1), zone('C', 1, 1)];

const told = (legs: SousLigneJourPerdiem[]) =>
  legs.map(({ heureDebutField, heureFinField }) => `${heureDebutField.value}-${heureFinField.value}`).join(' ');

describe('the legs of a day', () => {
  const day = [leg('08:30 to 11:59', A), leg('12:00 to 16:59', B), leg('17:00 to 23:59', C)];

  // The neighbour moves along to keep the one-minute step: a start at 13:30 ends the leg before at
  // 13:29.
  it.each([
    ['a later start ends the leg before later', 1, 'from', '13:30', '08:30-13:29 13:30-16:59 17:00-23:59'],
    ['an earlier end starts the next one earlier', 1, 'to', '14:00', '08:30-11:59 12:00-14:00 14:01-23:59'],
  ] as const)('%s', (_, index, end, time, expected) => expect(told(setTime(day, index, end, time))).toBe(expected));

  // Both legs at the moved border keep a minute. Leg 0 may end at 16:57 at the latest, since leg 1
  // then runs from 16:58 to 16:59.
  it.each([
    [1, 'from', '08:32', '16:58'],
    [2, 'from', '12:02', '23:58'],
    [0, 'to', '08:31', '16:57'],
  ] as const)('leave leg %i room to move its end "%s"', (index, end, min, max) =>
    expect(timeBounds(day, index, end)).toEqual({ min, max }),
  );

  it('grow by one that needs its start, and shrink again', () => {
    const grown = addLeg(day);
    expect(told(grown)).toBe('08:30-11:59 12:00-16:59 17:00- -23:59');
    expect(grown.at(-1)!.destinationField.value).toBe(C);
    expect(legFault(grown)).toBe('errDatesPerdiem');
    // Leg 2 has no end yet, so its end is taken as 23:57, two minutes before the day closes. Its
    // start must lie a minute earlier still, at 23:56.
    expect([timeBounds(grown, 3, 'from'), timeBounds(grown, 2, 'from')]).toEqual([
      { min: '17:02', max: '23:58' },
      { min: '12:02', max: '23:56' },
    ]);
    expect(told(setTime(grown, 3, 'from', '20:00'))).toBe('08:30-11:59 12:00-16:59 17:00-19:59 20:00-23:59');
    expect(told(removeLeg(grown))).toBe(told(day));
  });

  // Three minutes are the least: from 08:30 to 08:33 the new leg can start only at 08:32, while an
  // end at 08:32 would put the latest start, 08:31, before the earliest.
  it.each([
    ['08:30 to 08:33', A, true],
    ['08:30 to 08:32', A, false],
    ['23:57 to 23:59', A, false],
    ['08:30 to 12:00', null, false],
    ['to 12:00', A, false],
  ])('can grow beyond one from %s', (times, where, expected) => expect(canAddLeg([leg(times, where)])).toBe(expected));

  it('say what the first incomplete one lacks', () => {
    expect(legFault(day)).toBeNull();
    // The order of the legs comes first, so the missing destination of the first hides the missing
    // start of the second. Within one leg, times are asked before the destination.
    expect(legFault([leg('08:30 to 09:00'), leg('to 23:59', A)])).toBe('errDestinationPerdiem');
    expect(legFault([leg('08:30 to 09:00', A), leg('to 23:59')])).toBe('errDatesPerdiem');
  });

  it('stay within their day', () => expect([later('00:00', -1), later('23:59', 1)]).toEqual(['00:00', '23:59']));
});

describe('a destination', () => {
  const days = sampleTrip(
    ['2026-03-02T08:00', '2026-03-04T18:00'],
    [{ legs: [leg('to')] }, { legs: [leg('to'), leg('to')] }, { legs: [leg('to', C), leg('to')] }],
  ).lignesJourPerdiem;
  const names = (toAll: boolean) =>
    chooseZone(days, { day: 1, leg: 0 }, B, toAll).map(({ subLinesDuJour }) =>
      subLinesDuJour.map(({ destinationField }) => destinationField.value?.nomZone ?? '-').join(''),
    );

  // An empty leg takes the nearest destination before it, so the last day continues with its own C
  // and not with B. The first day has nothing before it and stays empty.
  it('fills the legs behind it that have none', () => expect(names(false)).toEqual(['-', 'BB', 'CC']));
  it('replaces that of all behind it', () => expect(names(true)).toEqual(['-', 'BB', 'BB']));
});
