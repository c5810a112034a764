/*
 * Checks which card is chosen for a range of elements, among them those that must have none.
 */
import { cardKind } from './card-kind';

it.each([
  ['avion', { typePrestation: 1 }],
  ['vehicule', { typePrestation: 6 }],
  ['memo', { typePrestation: 0, typeTimeLineElement: 3 }],
  ['rendezVous', { typePrestation: 0, typeTimeLineElement: 2 }],
  ['autre', { typePrestation: 51, categorieTypePresta: 1 }],
  ['service', { typePrestation: 53, categorieTypePresta: 3 }],
  [undefined, { typePrestation: 53, categorieTypePresta: 3, isShowOnTimeLine: false }],
  [undefined, { typePrestation: 71, categorieTypePresta: 4 }],
  [undefined, { typePrestation: 3, categorieTypePresta: 1 }],
  [undefined, { typePrestation: 20, categorieTypePresta: 1 }],
])('draws as %s: %o', (kind, element) => {
  // The row is spread last, so it can override the defaults: the row with isShowOnTimeLine false
  // relies on that to hide a service.
  expect(cardKind({ id: 1, statut: 4, isShowOnTimeLine: true, ...element })).toBe(kind);
});
