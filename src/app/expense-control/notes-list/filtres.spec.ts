/*
 * Tests the filter functions on plain objects, without Angular or a window. The cases build on the
 * empty filters and follow the alerts through switching, ticking, applying and resetting, then
 * check the count and the usage events against each other.
 */
import { NO_FILTER } from '@app/domain/approval/control.records';
import { applied, countOf, eventsOf, reset, tick, withAlerts } from './filtres';

/**
 * Nothing was ticked before, so switching on ticks sansAlertes by itself.
 */
const on = withAlerts(NO_FILTER, true);

describe('filters of the notes to control', () => {
  it('asks for notes either with some alerts or without any', () => {
    expect(on.sansAlertes).toBe(true);
    const some = tick(tick(on, 'doublonJustif', true), 'limiteEnCumul', true);
    expect(some).toMatchObject({ sansAlertes: false, doublonJustif: true, limiteEnCumul: true });
    const none = tick(some, 'sansAlertes', true);
    expect(none).toMatchObject({ sansAlertes: true, doublonJustif: false, limiteEnCumul: false });
    // The switch still stands on here, yet the count is 0: it is no criterion itself, only what is
    // ticked below it.
    expect(countOf(tick(none, 'sansAlertes', false))).toBe(0);
  });

  it('forgets the alerts when their switch is off, and nothing else', () => {
    const filtres = withAlerts(tick({ ...on, sansJustificatif: true }, 'limiteUnitaire', true), false);
    expect(applied(filtres)).toEqual({ ...NO_FILTER, sansJustificatif: true });
    expect(applied(withAlerts(on, false))).toEqual(NO_FILTER);
  });

  // Each row holds a change to the empty filters, the count and the events. The closing on or off
  // event is there even with a count of 0. doublonFrais has no event of its own, so it counts as 1
  // but adds only the closing one.
  it.each([
    [{}, 0, ['fltr_alrt_off']],
    [{ doublonFrais: true }, 1, ['fltr_alrt_on']],
    [{ societes: [{ id: 1, libelle: 'A' }] }, 0, ['fltr_alrt_off']],
    // The notes without a file.
    [{ dossier: { id: 0 }, numeroNote: 12 }, 2, ['fltr_num', 'fltr_doss', 'fltr_alrt_off']],
    [
      { societes: [{ id: 1, libelle: 'A', selected: true }], limiteEnCumul: true },
      2,
      ['fltr_soc', 'fltr_alrt_lc', 'fltr_alrt_on'],
    ],
  ])('counts what is in force and tells of it: %j', (change, count, events) => {
    const filtres = { ...NO_FILTER, ...change };
    expect([countOf(filtres), eventsOf(filtres)]).toEqual([count, events]);
  });

  it('keeps the companies on offer when all is reset', () => {
    // The companies on offer travel inside the filters, so a reset may untick them but must not
    // drop them.
    const societes = [{ id: 1, libelle: 'A', selected: true }];
    expect(reset({ ...on, societes, numeroNote: 3 })).toEqual({
      ...NO_FILTER,
      societes: [{ id: 1, libelle: 'A', selected: false }],
    });
  });
});
