/** Which rows of a list are drawn, and how much room those above and below them take. */
export interface RowWindow {
  readonly first: number;
  readonly above: number;
  readonly below: number;
}

/** So many rows, the first of which reaches below that height of the list. */
export function rowWindow(heights: readonly number[], from: number, count: number): RowWindow {
  const last = Math.max(0, heights.length - count);
  let first = 0;
  let above = 0;
  while (first < last && above + heights[first]! <= from) above += heights[first++]!;
  return { first, above, below: heights.slice(first + count).reduce((sum, height) => sum + height, 0) };
}
