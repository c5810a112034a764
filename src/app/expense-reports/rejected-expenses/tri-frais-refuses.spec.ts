/*
 * Tests the sort order mostly through the request it produces: orderOf builds the request for page
 * 1 and takes its one order.
 */
import { readTri, requestPage, selected, sortedAs } from './tri-frais-refuses';

const orderOf = (tri: ReturnType<typeof readTri>) => requestPage(tri, 1).tris[0];

// None of these gives all four columns a direction of 1 or 2; the last names one column, with a 3.
it.each([null, 'no JSON', '{}', '[]', '"text"', '{"dateFrais":{"sens":3}}'])(
  'takes %s for no sort at all',
  (stored) => {
    expect(orderOf(readTri(stored))).toEqual({ champ: 1, sens: 1 });
  },
);

it('lets each column keep its direction while another one is sorted', () => {
  // The column montant is fourth, hence champ 4, and descending is sens 2.
  let tri = sortedAs(readTri(null), { active: 'montant', direction: 'desc' });
  expect(orderOf(tri)).toEqual({ champ: 4, sens: 2 });
  tri = sortedAs(tri, { active: 'dateRefus', direction: 'asc' });
  expect(orderOf(tri)).toEqual({ champ: 2, sens: 1 });
  expect(readTri(JSON.stringify(tri)).montant).toEqual({ isSelect: false, sens: 2 });
});

it('asks for the dates of the expenses when no column is chosen', () => {
  // No column is called 'none', so nothing is selected and the request falls back to champ 1.
  const tri = sortedAs(readTri(null), { active: 'none', direction: 'asc' });
  expect(selected(tri)).toBeUndefined();
  expect(orderOf(tri)).toEqual({ champ: 1, sens: 1 });
});
