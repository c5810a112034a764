import { signal } from '@angular/core';
import { BehaviorSubject, Observable, firstValueFrom } from 'rxjs';
import type { PagedResult, Pagination } from './envelopes';

export type PageLoader<T> = (page: number) => Observable<PagedResult<T>>;

export interface LoadingState {
  readonly loading: boolean;
  /** True until the first page has come, and never again. */
  readonly firstLoad: boolean;
}

/** What an infinite scroll hands over; it waits for its completion before it asks again. */
export interface ScrollEvent {
  readonly target: { complete(): unknown } | EventTarget | null;
}

/**
 * The rows of one long list, loaded a page at a time in both directions. Templates read `items`, `state` and the two
 * scroll switches directly: they follow every change.
 */
export class PagedList<T> {
  readonly data$ = new BehaviorSubject<T[]>([]);
  readonly loading$ = new BehaviorSubject<LoadingState>({ loading: false, firstLoad: true });

  pagination?: Pagination | null;
  pageUp = 1;
  pageDown = 1;

  private readonly rows = signal<T[]>([]);
  private readonly loadingState = signal<LoadingState>(this.loading$.value);
  private readonly topDisabled = signal(true);
  private readonly bottomDisabled = signal(false);

  /** Counts the restarts: an answer to an older one is dropped. */
  private run = 0;
  /** The first page is on its way, and will replace all that is shown. */
  private restarting = false;
  /** The back-end's pages have moved up since the last one was loaded. */
  private shifted = false;

  get items(): T[] {
    return this.rows();
  }

  get state(): LoadingState {
    return this.loadingState();
  }

  get scrollTopDisabled(): boolean {
    return this.topDisabled();
  }

  get scrollBottomDisabled(): boolean {
    return this.bottomDisabled();
  }

  async first(loader: PageLoader<T>, startPage = 1): Promise<void> {
    const run = ++this.run;
    this.pageUp = this.pageDown = startPage || 1;
    this.shifted = false;
    this.restarting = true;
    this.bottomDisabled.set(false);
    this.topDisabled.set(this.pageUp === 1);
    this.publish({ loading: true, firstLoad: this.state.firstLoad });
    const page = await load(loader, this.pageDown);
    if (run !== this.run) return;
    this.restarting = false;
    this.pagination = page.pagination;
    this.show([...page.data]);
    this.publish({ loading: false, firstLoad: false });
  }

  async next(event: ScrollEvent | null | undefined, loader: PageLoader<T>): Promise<T[]> {
    if (this.restarting) {
      complete(event);
      return this.items;
    }
    const run = this.run;
    const wasComplete = this.isComplete();
    if (!wasComplete) {
      this.publish({ loading: true, firstLoad: false });
      if (this.shifted) await this.topUp(loader, run);
      if (run === this.run && !this.isComplete()) await this.append(loader, run);
      if (run === this.run) this.publish({ loading: false, firstLoad: false });
    }
    complete(event);
    if (run === this.run && (event || wasComplete) && this.isComplete()) this.bottomDisabled.set(true);
    return this.items;
  }

  async previous(event: ScrollEvent | null | undefined, loader: PageLoader<T>): Promise<void> {
    if (this.restarting) {
      complete(event);
      return;
    }
    const run = this.run;
    const page = await load(loader, --this.pageUp);
    complete(event);
    if (run !== this.run) return;
    this.pagination = page.pagination;
    this.show([...page.data, ...this.items]);
    this.topDisabled.set(this.pageUp <= 1);
    this.publish({ loading: false, firstLoad: false });
  }

  /** Keeps the rows for which the test holds, after the back-end has taken one out of the list. */
  delete(keep: (item: T) => boolean): void {
    this.show(this.items.filter(keep));
    this.shifted = true;
    if (this.pagination?.nbRecordsTotal !== undefined) {
      this.pagination = { ...this.pagination, nbRecordsTotal: Math.max(0, this.pagination.nbRecordsTotal - 1) };
    }
    if (this.pagination?.nbTotalRecords !== undefined) {
      this.pagination = { ...this.pagination, nbTotalRecords: Math.max(0, this.pagination.nbTotalRecords - 1) };
    }
  }

  destroy(): void {
    this.run++;
    this.data$.complete();
    this.loading$.complete();
  }

  private async append(loader: PageLoader<T>, run: number): Promise<void> {
    const page = await load(loader, ++this.pageDown);
    if (run !== this.run) return;
    this.pagination = page.pagination;
    this.show([...this.items, ...page.data]);
  }

  /** Rows that slid from the next page into the last one loaded would never be seen: it is asked for once more. */
  private async topUp(loader: PageLoader<T>, run: number): Promise<void> {
    const page = await load(loader, this.pageDown);
    if (run !== this.run) return;
    this.shifted = false;
    this.pagination = page.pagination;
    const shown = new Set(this.items.map(idOf));
    this.show([...this.items, ...page.data.filter((row) => !shown.has(idOf(row)))]);
  }

  private isComplete(): boolean {
    const { nbRecordsTotal, nbTotalRecords } = this.pagination ?? {};
    return [nbRecordsTotal, nbTotalRecords].some((total) => total !== undefined && this.items.length >= total);
  }

  private show(items: T[]): void {
    this.rows.set(items);
    this.data$.next(items);
  }

  private publish(state: LoadingState): void {
    this.loadingState.set(state);
    this.loading$.next(state);
  }
}

const idOf = (row: unknown): unknown => (row as { id?: unknown } | null)?.id ?? row;

/** A failed page counts as an empty one that ends the list. */
async function load<T>(loader: PageLoader<T>, page: number): Promise<PagedResult<T>> {
  try {
    return await firstValueFrom(loader(page));
  } catch (error) {
    console.error(`page ${page}`, error);
    return { data: [], pagination: { nbRecordsTotal: 0 } };
  }
}

function complete(event: ScrollEvent | null | undefined): void {
  const target = event?.target;
  if (target && 'complete' in target) target.complete();
}
