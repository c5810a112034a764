import { Observable, Subject, of, throwError } from 'rxjs';
import type { PagedResult } from './envelopes';
import { PagedList } from './paged-list';

interface Row {
  id: number;
}

/** A back-end list of numbered rows, in pages of 20, that forgets rows as a real one does. */
function backEnd(count: number) {
  const rows = Array.from({ length: count }, (_, index) => ({ id: index + 1 }));
  const asked: number[] = [];
  const load = (page: number): Observable<PagedResult<Row>> => {
    asked.push(page);
    return of({ data: rows.slice((page - 1) * 20, page * 20), pagination: { nbRecordsTotal: rows.length } });
  };
  const remove = (id: number) =>
    rows.splice(
      rows.findIndex((row) => row.id === id),
      1,
    );
  return { asked, load, remove };
}

const scroll = () => {
  const target = { complete: vi.fn() };
  return { target };
};
const ids = (list: PagedList<Row>) => list.items.map((row) => row.id);
const upTo = (count: number) => Array.from({ length: count }, (_, index) => index + 1);

describe('PagedList', () => {
  it('loads page after page and ends without asking for more than there is', async () => {
    const { asked, load } = backEnd(45);
    const list = new PagedList<Row>();
    expect(list.state.firstLoad).toBe(true);
    await list.first(load);
    await list.next(scroll(), load);
    expect(list.scrollBottomDisabled).toBe(false);
    await list.next(scroll(), load);
    expect(ids(list)).toEqual(upTo(45));
    expect(list.scrollBottomDisabled).toBe(true);
    const event = scroll();
    await list.next(event, load);
    expect(event.target.complete).toHaveBeenCalledOnce();
    expect(asked).toEqual([1, 2, 3]);
  });

  it('starts in the middle and grows upwards', async () => {
    const { load } = backEnd(60);
    const list = new PagedList<Row>();
    await list.first(load, 3);
    expect(list.scrollTopDisabled).toBe(false);
    await list.previous(scroll(), load);
    await list.previous(scroll(), load);
    expect(ids(list)).toEqual(upTo(60));
    expect(list.scrollTopDisabled).toBe(true);
  });

  it('drops the answers to an older search, its further pages included', async () => {
    const slow = new Subject<PagedResult<Row>>();
    const late = new Subject<PagedResult<Row>>();
    const list = new PagedList<Row>();
    const first = list.first(() => slow);
    await list.first(() => of({ data: [{ id: 7 }], pagination: null }));
    slow.next({ data: [{ id: 1 }], pagination: null });
    slow.complete();
    await first;
    expect(ids(list)).toEqual([7]);

    const event = scroll();
    const next = list.next(event, () => late);
    await list.first(() => of({ data: [{ id: 8 }], pagination: null }));
    late.next({ data: [{ id: 2 }], pagination: null });
    late.complete();
    await next;
    expect(ids(list)).toEqual([8]);
    expect(event.target.complete).toHaveBeenCalledOnce();
    expect(list.state).toEqual({ loading: false, firstLoad: false });
  });

  it('leaves out no page when the user scrolls on while a new search is under way', async () => {
    const { load } = backEnd(60);
    const slow = new Subject<PagedResult<Row>>();
    const list = new PagedList<Row>();
    await list.first(load);
    const first = list.first(() => slow);
    await list.next(scroll(), load);
    load(1).subscribe(slow);
    await first;
    await list.next(scroll(), load);
    expect(ids(list)).toEqual(upTo(40));
  });

  it.each([
    { count: 21, pages: [1, 1] },
    { count: 45, pages: [1, 1, 2] },
  ])('shows the row that slid up after a removal ($count rows)', async ({ count, pages }) => {
    const { asked, load, remove } = backEnd(count);
    const list = new PagedList<Row>();
    await list.first(load);
    remove(5);
    list.delete((row) => row.id !== 5);
    await list.next(null, load);
    const expected = upTo(Math.min(count, 41)).filter((id) => id !== 5);
    expect(ids(list)).toEqual(expected);
    expect(asked).toEqual(pages);
  });

  it('shows an empty list for a failed page, and stops there', async () => {
    vi.spyOn(console, 'error').mockImplementation(() => undefined);
    const list = new PagedList<Row>();
    const fail = vi.fn(() => throwError(() => new Error('no network')));
    await list.first(fail);
    expect(list.items).toEqual([]);
    expect(list.state).toEqual({ loading: false, firstLoad: false });
    await list.next(scroll(), fail);
    expect(fail).toHaveBeenCalledOnce();
    expect(list.scrollBottomDisabled).toBe(true);
  });

  it('takes the total under its other name, and lets the user retry when an answer has none', async () => {
    const list = new PagedList<Row>();
    const load = vi.fn((): Observable<PagedResult<Row>> =>
      of({ data: [{ id: 1 }], pagination: { nbTotalRecords: 1 } }),
    );
    await list.first(load);
    await list.next(null, load);
    expect(load).toHaveBeenCalledOnce();
    await list.first(() => of({ data: [], pagination: null }));
    await list.next(scroll(), () => of({ data: [], pagination: null }));
    expect(list.scrollBottomDisabled).toBe(false);
  });
});
