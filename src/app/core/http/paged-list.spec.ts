/*
 * Runs a `PagedList` against a small back-end in memory whose pages are cut anew at each call, so
 * that a removal moves later rows up. Loaders note the pages asked for, fail on demand or answer
 * late through a `Subject`; the checks compare row ids, the state of both edges and the order of
 * requests. `first` has to come before `next` or `previous`, which do nothing while their edge is
 * 'end'.
 */
import { type Observable, Subject, of, throwError } from 'rxjs';
import { type PagedResult, emptyPage } from './envelopes';
import { PagedList } from './paged-list';

interface Note {
  idNote: number;
}

/** A back-end list of numbered notes, in pages of 20, that forgets notes as a real one does. */
function backEnd(count: number) {
  const notes = Array.from({ length: count }, (_, index) => ({ idNote: index + 1 }));
  const asked: number[] = [];
  const failing = new Set<number>();
  const load = (page: number): Observable<PagedResult<Note>> => {
    asked.push(page);
    // `delete` is true only if the page was marked, so each mark fails one request and the next
    // one for that page succeeds.
    if (failing.delete(page)) return throwError(() => new Error('no network'));
    return of({ data: notes.slice((page - 1) * 20, page * 20), pagination: { nbRecordsTotal: notes.length } });
  };
  const remove = (id: number) =>
    notes.splice(
      notes.findIndex(({ idNote }) => idNote === id),
      1,
    );
  return { asked, failing, load, remove };
}

const newList = () => new PagedList<Note>(({ idNote }) => idNote);
const ids = (list: PagedList<Note>) => list.items.map(({ idNote }) => idNote);
const upTo = (count: number) => Array.from({ length: count }, (_, index) => index + 1);
/**
 * The total of 100 is far above the rows given, so the count does not end the list in these tests;
 * a page without a new row does.
 */
const page = (...notes: number[]): PagedResult<Note> => ({
  data: notes.map((idNote) => ({ idNote })),
  pagination: { nbRecordsTotal: 100 },
});

async function toTheEnds(list: PagedList<Note>): Promise<void> {
  while (list.top === 'more') await list.previous();
  while (list.bottom === 'more') await list.next();
}

describe('PagedList', () => {
  beforeEach(() => void vi.spyOn(console, 'error').mockReturnValue());

  it('loads page after page and ends without asking for more than there is', async () => {
    const { asked, load } = backEnd(45);
    const list = newList();
    expect([list.firstLoad, list.bottom]).toEqual([true, 'end']);
    await list.first(load);
    await toTheEnds(list);
    await list.next();
    expect(ids(list)).toEqual(upTo(45));
    // 20 and 40 are below 45 and 60 is not, so page 3 is known as the last and no page 4 is asked
    // for.
    expect(asked).toEqual([1, 2, 3]);
  });

  it('starts in the middle, grows both ways and ends both ways', async () => {
    const { asked, load } = backEnd(70);
    const list = newList();
    await list.first(load, 3);
    expect(ids(list)[0]).toBe(41);
    await toTheEnds(list);
    expect(ids(list)).toEqual(upTo(70));
    expect(asked).toEqual([3, 2, 1, 4]);
  });

  // Of 21 rows, 20 are loaded when 7 goes. Row 21 then moves up into page 1, so that page has to
  // be read again; page 2 would be empty. In the case that starts at page 3, the removed rows lie
  // behind pages 1 and 2, which therefore keep their rows.
  it.each([
    ['one row', 50, 1, [7]],
    ['one row, when all but one row were loaded', 21, 1, [7]],
    ['more rows than a page has', 100, 1, Array.from({ length: 25 }, (_, index) => index + 2)],
    ['rows of a list that started in the middle', 100, 3, [45, 46, 59]],
  ])('reaches every remaining row once after the removal of %s', async (_, count, start, removed) => {
    const { load, remove } = backEnd(count);
    const list = newList();
    await list.first(load, start);
    if (count > 40) await list.next();
    for (const id of removed) {
      remove(id);
      await list.delete({ idNote: id });
    }
    expect(list.pagination?.nbRecordsTotal).toBe(count - removed.length);
    await toTheEnds(list);
    expect(ids(list)).toEqual(upTo(count).filter((id) => !removed.includes(id)));
  });

  it.each([60, 41, 40])('loses no row of %i to a removal while the next page is on its way', async (count) => {
    const { load, remove } = backEnd(count);
    const slow = new Subject<PagedResult<Note>>();
    const list = newList();
    await list.first((number) => (slow.closed || number !== 2 ? load(number) : slow));
    const next = list.next();
    remove(5);
    await list.delete({ idNote: 5 });
    // Cut after the removal, this page begins with row 22, as 21 has moved up into page 1. With 41
    // or 40 rows it also counts as the last one, and only the noted removal keeps the bottom at
    // 'more', so that page 1 is read again. Row 21 then lands behind the others, hence the sorting
    // below.
    load(2).subscribe(slow);
    await next;
    slow.unsubscribe();
    await toTheEnds(list);
    expect(ids(list).sort((a, b) => a - b)).toEqual(upTo(count).filter((id) => id !== 5));
  });

  it('leaves everything alone when a further page fails, and asks for it again', async () => {
    const { asked, failing, load } = backEnd(70);
    const list = newList();
    await list.first(load, 2);
    failing.add(1).add(3);
    await Promise.all([list.previous(), list.next()]);
    expect([list.top, list.bottom, list.failed]).toEqual(['failed', 'failed', false]);
    expect(list.items).toHaveLength(20);
    expect(list.pagination?.nbRecordsTotal).toBe(70);
    // `toTheEnds` goes on only from 'more', so the failed edges have to be asked for again by hand
    // first.
    await list.previous();
    await list.next();
    await toTheEnds(list);
    expect(ids(list)).toEqual(upTo(70));
    expect(asked).toEqual([2, 1, 3, 1, 3, 4]);
  });

  it('takes a page without pagination for a failed one', async () => {
    const { load } = backEnd(30);
    const list = newList();
    let isDown = true;
    await list.first((number) => (isDown ? of(emptyPage<Note>()) : load(number)));
    expect([list.failed, list.bottom, list.firstLoad]).toEqual([true, 'end', false]);
    isDown = false;
    await list.retry();
    expect(list.failed).toBe(false);
    expect(list.items).toHaveLength(20);
  });

  it('ends at a page that brings nothing new', async () => {
    const search = vi.fn(() => of(page(1, 2, 3)));
    const list = newList();
    await list.first(search);
    await toTheEnds(list);
    expect(ids(list)).toEqual([1, 2, 3]);
    expect(search).toHaveBeenCalledTimes(2);
  });

  it('drops the answers to an older search, its further pages included', async () => {
    const [slow, late] = [new Subject<PagedResult<Note>>(), new Subject<PagedResult<Note>>()];
    const list = newList();
    const first = list.first(() => slow);
    expect(await list.first((number) => (number === 1 ? of(page(7)) : late))).toBe(true);
    slow.next(page(1));
    expect(await first).toBe(false);
    expect(ids(list)).toEqual([7]);

    const next = list.next();
    // This restart overtakes the pending page 2, whose answer must then touch neither the rows nor
    // the edge; otherwise 2 would follow 8.
    await list.first(() => of(page(8)));
    late.next(page(2));
    await next;
    expect(ids(list)).toEqual([8]);
    expect(list.bottom).toBe('more');
  });

  it('asks for no further page while a new search is under way, nor twice for one', async () => {
    const { asked, load } = backEnd(60);
    const list = newList();
    await list.first(load);
    const first = list.first(load);
    await list.next();
    await first;
    // The first call sets the edge to 'loading' before it waits, so the second returns without a
    // request.
    await Promise.all([list.next(), list.next()]);
    expect(asked).toEqual([1, 1, 2]);
    expect(ids(list)).toEqual(upTo(40));
  });
});
