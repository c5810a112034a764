/*
 * Checks the first drawn row and the room around it with rows of unequal height.
 */
import { rowWindow } from './row-window';

it.each([
  { from: -200, first: 0, above: 0, below: 200 },
  { from: 99, first: 0, above: 0, below: 200 },
  { from: 100, first: 1, above: 100, below: 100 },
  { from: 160, first: 2, above: 150, below: 0 },
  // Scrolled beyond its end, the list still shows its last rows.
  { from: 900, first: 2, above: 150, below: 0 },
])('a window that begins at $from draws from the row $first on', ({ from, ...drawn }) => {
  // From 160, rows of 100 and 50 are passed, so above is 150; three of five rows allow no later
  // start than 2.
  expect(rowWindow([100, 50, 100, 100, 100].slice(0, 5), from, 3)).toEqual(drawn);
});

it('a window larger than its list draws all of it', () => {
  expect(rowWindow([100, 50], 120, 8)).toEqual({ first: 0, above: 0, below: 0 });
});
