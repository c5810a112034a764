import { signal } from '@angular/core';
import { type Observable, firstValueFrom } from 'rxjs';
import type { PagedResult, Pagination } from './envelopes';

export type PageLoader<T> = (page: number) => Observable<PagedResult<T>>;

/** What lies beyond the rows: more of them, on their way or not, a page that could not be had, or nothing. */
export type ListEdge = 'more' | 'loading' | 'failed' | 'end';

/**
 * The rows of one long list, loaded a page at a time in both directions. All it tells are signals behind getters:
 * templates follow every change, and `qel-paged-list` draws what surrounds the rows.
 */
export class PagedList<T> {
  private readonly rows = signal<readonly T[]>([]);
  private readonly lastPagination = signal<Pagination | null>(null);
  private readonly isFirstLoad = signal(true);
  private readonly isLoading = signal(false);
  private readonly hasFailed = signal(false);
  private readonly above = signal<ListEdge>('end');
  private readonly below = signal<ListEdge>('end');

  private loader?: PageLoader<T>;
  private startPage = 1;
  /** The lowest and the highest page loaded. */
  private pageUp = 1;
  private pageDown = 1;
  /** The longest page so far: no answer is sure to tell the size of its pages. */
  private pageSize = 1;
  /** Rows that have moved up into pages already loaded, in the place of deleted ones; and the first page to hold any. */
  private slid = 0;
  private stale = Infinity;
  /** The rows ever shown, deleted ones included. */
  private readonly seen = new Set<unknown>();
  /** Counts the restarts: an answer to an older one is dropped. */
  private run = 0;

  /** Rows with the same identifier are the same row. */
  constructor(private readonly idOf: (row: T) => unknown) {}

  get items(): readonly T[] {
    return this.rows();
  }

  /** Of the last answer, and lower by one after each deletion. */
  get pagination(): Pagination | null {
    return this.lastPagination();
  }

  /** True until the first page has come, and never again. */
  get firstLoad(): boolean {
    return this.isFirstLoad();
  }

  /** A first page is on its way, and will replace all that is shown. */
  get loading(): boolean {
    return this.isLoading();
  }

  /** The first page could not be had: there is nothing to show. */
  get failed(): boolean {
    return this.hasFailed();
  }

  get top(): ListEdge {
    return this.above();
  }

  get bottom(): ListEdge {
    return this.below();
  }

  /** Starts anew; the old rows stay until the answer. False when another start has overtaken this one. */
  async first(loader: PageLoader<T>, startPage = 1): Promise<boolean> {
    const run = ++this.run;
    this.loader = loader;
    this.startPage = startPage;
    this.isLoading.set(true);
    this.hasFailed.set(false);
    this.above.set('loading');
    this.below.set('loading');
    const answer = await this.ask(startPage);
    if (run !== this.run) return false;

    this.pageUp = this.pageDown = startPage;
    this.pageSize = 1;
    this.slid = 0;
    this.stale = Infinity;
    this.seen.clear();
    this.rows.set(answer ? this.unseen(answer) : []);
    this.lastPagination.set(answer?.pagination ?? null);
    this.hasFailed.set(!answer);
    this.above.set(answer && startPage > 1 ? 'more' : 'end');
    this.below.set(answer && !this.isLast(startPage, answer, this.rows().length > 0) ? 'more' : 'end');
    this.isLoading.set(false);
    this.isFirstLoad.set(false);
    return true;
  }

  /** Asks again for a first page that failed. */
  async retry(): Promise<void> {
    if (this.loader) await this.first(this.loader, this.startPage);
  }

  /** Adds the next page. After deletions, pages whose rows have moved up come once more before it. */
  async next(): Promise<void> {
    if (this.below() === 'loading' || this.below() === 'end') return;
    const { run, pageDown, slid } = this;
    let page = Math.max(this.pageUp, Math.min(this.stale, pageDown + 1));
    this.slid = 0;
    this.stale = Infinity;
    this.below.set('loading');
    let isLast = false;
    for (; !isLast && page <= pageDown + 1; page++) {
      const answer = await this.ask(page);
      if (run !== this.run) return;
      if (!answer) {
        this.slid += slid;
        this.stale = Math.min(this.stale, page);
        return this.below.set('failed');
      }
      const rows = this.unseen(answer);
      this.rows.update((before) => [...before, ...rows]);
      this.lastPagination.set(answer.pagination);
      this.pageDown = Math.max(pageDown, page);
      isLast = this.isLast(page, answer, page <= pageDown || rows.length > 0);
    }
    // A row deleted meanwhile may have let another one slip from this page into those before it.
    this.below.set(isLast && !this.slid ? 'end' : 'more');
  }

  /** Puts the page before the first one on top. */
  async previous(): Promise<void> {
    if (this.above() === 'loading' || this.above() === 'end') return;
    const { run } = this;
    this.above.set('loading');
    const page = this.pageUp - 1;
    const answer = await this.ask(page);
    if (run !== this.run) return;
    if (!answer) return this.above.set('failed');
    const rows = this.unseen(answer);
    this.rows.update((after) => [...rows, ...after]);
    this.lastPagination.set(answer.pagination);
    this.pageUp = page;
    this.above.set(page > 1 ? 'more' : 'end');
  }

  /** On which page a row is to be found now, those decided before it left out, and where on it. */
  placeOf(row: T): { page: number; index: number } {
    const place = this.rows().findIndex((each) => this.idOf(each) === this.idOf(row));
    return { page: this.pageUp + Math.floor(place / this.pageSize), index: place % this.pageSize };
  }

  /** After the back-end has taken a row out of the list: it goes, and what moves up into its place is asked for. */
  async delete(row: T): Promise<void> {
    const left = this.rows().filter((each) => this.idOf(each) !== this.idOf(row));
    // Another search may have taken the place of the one that had it.
    if (left.length === this.rows().length) return;
    this.rows.set(left);
    this.slid++;
    this.stale = Math.min(this.stale, this.pageDown + 1 - Math.ceil(this.slid / this.pageSize));
    const less = (total?: number) => total && total - 1;
    this.lastPagination.update(
      (last) =>
        last && { ...last, nbRecordsTotal: less(last.nbRecordsTotal), nbTotalRecords: less(last.nbTotalRecords) },
    );
    await this.next();
  }

  /** Null for a page that could not be had; services answer a failed call with a page without pagination. */
  private async ask(page: number): Promise<(PagedResult<T> & { pagination: Pagination }) | null> {
    try {
      const { data, pagination } = await firstValueFrom(this.loader!(page));
      // Some companies' back-ends say null for no rows.
      return pagination && { data: data ?? [], pagination };
    } catch (error) {
      console.error(`page ${page}`, error);
      return null;
    }
  }

  /** The rows of an answer that are new: pages overlap when rows have come or gone, and some searches have only one. */
  private unseen({ data }: PagedResult<T>): T[] {
    const rows = data.filter((row) => !this.seen.has(this.idOf(row)));
    for (const row of rows) this.seen.add(this.idOf(row));
    this.pageSize = Math.max(this.pageSize, data.length);
    return rows;
  }

  private isLast(page: number, { pagination }: { pagination: Pagination }, hasNews: boolean): boolean {
    const total = pagination.nbRecordsTotal ?? pagination.nbTotalRecords ?? Infinity;
    return pagination.isLast ?? (!hasNews || page * this.pageSize >= total);
  }
}
