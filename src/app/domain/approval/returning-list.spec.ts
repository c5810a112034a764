/*
 * Checks that a `ReturningList` brings the user back to the row he opened, or to a near one when
 * that row is gone. Each test opens lists over an array that plays the back-end, leaves by a row
 * and enters again, with a `ListReturn` carrying the point in between.
 */
import { of } from 'rxjs';
import type { SortState } from '@app/core/sort-state';
import { ListReturn } from './list-return.service';
import { PAGE_SIZE, ReturningList } from './returning-list';

interface Row {
  id: number;
}

const byDate: SortState = { active: 'date', direction: 'asc' };
const byName: SortState = { active: 'name', direction: 'desc' };

describe('list that is left for one of its rows', () => {
  // Outlives the lists, so a second `open()` finds what the first one left. It is not reset
  // between tests.
  const memory = new ListReturn<string>();
  const scrollToTop = vi.fn();
  let waiting: Row[];
  // Order and filters don't change the rows served; the tests look only at the arguments received.
  const load = vi.fn((page: number, _sort: SortState, _filtres: string) =>
    of({
      data: waiting.slice((page - 1) * PAGE_SIZE, page * PAGE_SIZE),
      pagination: { nbRecordsTotal: waiting.length },
    }),
  );
  const open = () =>
    new ReturningList<Row, string>({ idOf: ({ id }) => id, load, sort: byDate, filtres: '', memory, scrollToTop });
  // Removes rows from the back-end alone; a list on screen learns of it by `rows.delete` or by
  // loading again.
  const decide = (...ids: number[]) => (waiting = waiting.filter(({ id }) => !ids.includes(id)));
  /** The row to which the user is brought, and how. */
  const wayBack = (list: ReturningList<Row, string>) =>
    list.rows.items.flatMap((row) => (list.returnTo(row) ? [[row.id, list.returnTo(row)]] : []));

  beforeEach(() => {
    vi.clearAllMocks();
    waiting = Array.from({ length: 50 }, (_, index) => ({ id: index + 1 }));
  });

  it('is found on the same page, with its order and filters, also by a new page of the application', async () => {
    const left = open();
    await left.enter();
    await left.rows.next();
    await left.onSort(byName);
    await left.filter('Alice');
    await left.rows.next();
    expect(scrollToTop).toHaveBeenCalledTimes(3);
    left.leave({ id: 15 });

    const found = open();
    await found.enter();
    expect(load).toHaveBeenLastCalledWith(2, byName, 'Alice');
    // Only page 2 was loaded, so there are still rows to fetch above it.
    expect([wayBack(found), found.rows.top]).toEqual([[[15, 'opened']], 'more']);
    // Still three: coming back to a row must not scroll to the top.
    expect(scrollToTop).toHaveBeenCalledTimes(3);

    // Starting again from page 1 gives up the way back.
    await found.first();
    expect([load.mock.lastCall?.[0], wayBack(found)]).toEqual([1, []]);
  });

  // Columns after the title: rows decided in the list before leaving, the row opened, rows decided
  // while it was open, and the row expected. With 1, 2 and 3 gone, row 26 moves from index 25 to
  // 22 and is still found. With 26 itself gone, 27 takes index 25 and is `near`.
  it.each([
    ['the row, though others before it were decided', [1, 2, 3], 26, [], [26, 'opened']],
    ['the one in its place when it is gone', [], 26, [26], [27, 'near']],
    ['the last one when it was the last', [], 50, [50], [49, 'near']],
    ['the page before when its own is gone', [], 49, [49, 50], [48, 'near']],
  ])('brings the user back to %s', async (_, swiped, opened, decidedThere, expected) => {
    const list = open();
    await list.enter();
    // Loads every page first, so that rows as far down as 50 can be opened.
    while (list.rows.bottom === 'more') await list.rows.next();
    for (const id of swiped) {
      decide(id);
      await list.rows.delete({ id });
    }
    list.leave({ id: opened });
    decide(...decidedThere);
    await list.enter();
    expect(wayBack(list)).toEqual([expected]);
  });

  it('takes no other order while the rows of one are on their way', async () => {
    const list = open();
    // Not awaited, so that `isSort` is read while the load is still under way.
    const sorted = list.onSort(byName);
    expect(list.isSort()).toBe(true);
    await sorted;
    expect(list.isSort()).toBe(false);
  });
});
