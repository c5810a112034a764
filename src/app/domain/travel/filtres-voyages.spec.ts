/*
 * Checks that sort order and filters reach the back-end in its own terms, and that the sort
 * survives the way there and back.
 */
import { NO_FILTER, countOf, requestOf, sortOf, triOf } from './filtres-voyages';

it('turns the order of the sort buttons over for the back-end, and back', () => {
  const tri = { champ: 'numero', sens: 'desc' };
  expect(sortOf(tri)).toEqual({ active: 'numero', direction: 'asc' });
  expect(triOf(sortOf(tri))).toEqual(tri);
});

it('asks for what was chosen, and names no filter before there ever was one', () => {
  const sort = { active: 'numero', direction: 'asc' } as const;
  const tri = { champ: 'numero', sens: 'desc' };
  const none = { numeroVoyage: '', personnes: [], missionTypes: [], groupSign: [], dossiers: [] };
  expect(requestOf(sort, null)).toEqual({ tri });
  expect(requestOf(sort, NO_FILTER)).toEqual({ tri, ...none });
  const filtres = { ...NO_FILTER, numeroVoyage: '24', dossier: { id: 3, libelle: 'Delta' } };
  expect(requestOf(sort, filtres)).toEqual({ tri, ...none, numeroVoyage: '24', dossiers: [3] });
  // The number "24" and the chosen dossier make 2; an empty text and null count for nothing, so
  // `NO_FILTER` gives 0 just like no filter.
  expect([null, NO_FILTER, filtres].map(countOf)).toEqual([0, 0, 2]);
});
