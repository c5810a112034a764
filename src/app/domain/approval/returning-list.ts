import { type WritableSignal, signal } from '@angular/core';
import { type Observable, type OperatorFunction, catchError, map, of } from 'rxjs';
import { type PagedResult, emptyPage } from '@app/core/http/envelopes';
import { PagedList } from '@app/core/http/paged-list';
import type { SortState } from '@app/core/sort-state';
import type { ListReturn } from './list-return.service';

/** Where a row stands: its place in the whole list, from 0, and the page that brought it, from 1. */
export interface Placed {
  readonly page: number;
  readonly position: number;
}

export const PAGE_SIZE = 12;

/** The order as the lists of an approver are asked for it; by date unless another one is given. */
export const tris = (sort: SortState | null): { champ: string | number; sens: string }[] => [
  sort ? { champ: sort.active, sens: sort.direction.toUpperCase() } : { champ: 2, sens: 'ASC' },
];

/** Tells each row of a page where it stands. A call that fails gives a page without pagination. */
export const placed =
  <T extends object>(page: number): OperatorFunction<PagedResult<T>, PagedResult<T & Placed>> =>
  (answer) =>
    answer.pipe(
      map(({ data, pagination }) => ({
        data: data.map((row, index) => ({ ...row, position: (page - 1) * PAGE_SIZE + index, page })),
        pagination,
      })),
      catchError((error: unknown) => {
        console.error('approver list', error);
        return of(emptyPage<T & Placed>());
      }),
    );

interface Setup<T, F> {
  idOf: (row: T) => unknown;
  load: (page: number, sort: SortState, filtres: F) => Observable<PagedResult<T>>;
  sort: SortState;
  filtres: F;
  /** Outlives the page, which may be gone when the user comes back. */
  memory: ListReturn<F>;
  scrollToTop: () => unknown;
}

/**
 * A long list that the back-end sorts and filters, and that the user finds as he left it when he comes back from one of
 * its rows: the row's page first, the others as he scrolls.
 */
export class ReturningList<T extends Placed, F = null> {
  readonly rows: PagedList<T>;
  readonly sort: WritableSignal<SortState>;
  readonly filtres: WritableSignal<F>;
  /** The rows of a new order are on their way. */
  readonly isSort = signal(false);
  /** The place of the row that the user has come back from. */
  readonly returned = signal<number | null>(null);

  constructor(private readonly setup: Setup<T, F>) {
    this.rows = new PagedList(setup.idOf);
    this.sort = signal(setup.sort);
    this.filtres = signal(setup.filtres);
  }

  /** Each time the page comes into view. */
  async enter(): Promise<void> {
    await (this.comeBack() ?? this.first());
  }

  /** Loads the list as it was when one of its rows was opened; nothing when none was. */
  comeBack(): Promise<void> | null {
    const left = this.setup.memory.take();
    if (!left) return null;
    this.sort.set(left.sort);
    this.filtres.set(left.filtres);
    return this.first(left);
  }

  /** Loads anew, from the start or from where a row was. */
  async first(from: Placed | null = null): Promise<void> {
    this.returned.set(null);
    const load = (page: number) => this.setup.load(page, this.sort(), this.filtres());
    if (!(await this.rows.first(load, from?.page))) return;
    if (from) this.returned.set(from.position);
    else this.setup.scrollToTop();
  }

  async onSort(sort: SortState): Promise<void> {
    this.isSort.set(true);
    this.sort.set(sort);
    await this.first();
    this.isSort.set(false);
  }

  async filter(filtres: F): Promise<void> {
    this.filtres.set(filtres);
    await this.first();
  }

  /** Before a row is opened. */
  leave({ page, position }: T): void {
    this.setup.memory.leave({ filtres: this.filtres(), sort: this.sort(), page, position });
  }
}
