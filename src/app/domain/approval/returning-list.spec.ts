import { of } from 'rxjs';
import type { SortState } from '@app/core/sort-state';
import { ListReturn } from './list-return.service';
import { type Placed, ReturningList } from './returning-list';

interface Row extends Placed {
  id: number;
}

const byDate: SortState = { active: 'date', direction: 'asc' };
const byName: SortState = { active: 'name', direction: 'desc' };

describe('list that is left for one of its rows', () => {
  const memory = new ListReturn<string>();
  const scrollToTop = vi.fn();
  const load = vi.fn((page: number, _sort: SortState, _filtres: string) =>
    of({ data: [{ id: page, page, position: page * 12 }], pagination: { nbRecordsTotal: 300 } }),
  );
  const open = () =>
    new ReturningList<Row, string>({ idOf: ({ id }) => id, load, sort: byDate, filtres: '', memory, scrollToTop });

  beforeEach(() => vi.clearAllMocks());

  it('is found on the same page, with its order and filters, also by a new page of the application', async () => {
    const left = open();
    await left.enter();
    await left.onSort(byName);
    await left.filter('Alice');
    expect(scrollToTop).toHaveBeenCalledTimes(3);
    left.leave({ id: 5, page: 5, position: 60 });

    const found = open();
    await found.enter();
    expect(load).toHaveBeenLastCalledWith(5, byName, 'Alice');
    expect([found.returned(), found.rows.top]).toEqual([60, 'more']);
    expect(scrollToTop).toHaveBeenCalledTimes(3);

    await found.first();
    expect([load.mock.lastCall?.[0], found.returned()]).toEqual([1, null]);
  });

  it('takes no other order while the rows of one are on their way', async () => {
    const list = open();
    const sorted = list.onSort(byName);
    expect(list.isSort()).toBe(true);
    await sorted;
    expect(list.isSort()).toBe(false);
  });
});
