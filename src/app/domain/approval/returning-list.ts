import { type WritableSignal, signal } from '@angular/core';
import type { Observable } from 'rxjs';
import type { PagedResult } from '@app/core/http/envelopes';
import { PagedList } from '@app/core/http/paged-list';
import type { SortState } from '@app/core/sort-state';
import type { ListReturn, PointDeSortie } from './list-return.service';

export const PAGE_SIZE = 12;

/** The order as the lists of an approver are asked for it; by date unless another one is given. */
export const tris = (sort: SortState | null): { champ: string | number; sens: string }[] => [
  sort ? { champ: sort.active, sens: sort.direction.toUpperCase() } : { champ: 2, sens: 'ASC' },
];

/** Whether the user comes back to the row that he had opened, or near it because it is gone. */
export type RowReturn = 'opened' | 'near';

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
export class ReturningList<T, F = null> {
  readonly rows: PagedList<T>;
  readonly sort: WritableSignal<SortState>;
  readonly filtres: WritableSignal<F>;
  /** The rows of a new order are on their way. */
  readonly isSort = signal(false);
  private readonly returned = signal<{ id: unknown; how: RowReturn } | null>(null);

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
  async first(from: PointDeSortie<F> | null = null): Promise<void> {
    this.returned.set(null);
    const load = (page: number) => this.setup.load(page, this.sort(), this.filtres());
    if (!(await this.rows.first(load, from?.page))) return;
    if (!from) return void this.setup.scrollToTop();
    const { failed, items } = this.rows;
    // The last page goes with its last row.
    if (!items.length && !failed && from.page > 1) {
      return this.first({ ...from, page: from.page - 1, index: Infinity });
    }
    const ids = items.map((row) => this.setup.idOf(row));
    this.returned.set(
      ids.includes(from.id)
        ? { id: from.id, how: 'opened' }
        : { id: ids[Math.min(from.index, ids.length - 1)], how: 'near' },
    );
  }

  /** What the row is to the user who has come back, if anything. */
  returnTo(row: T): RowReturn | null {
    const returned = this.returned();
    return returned && returned.id === this.setup.idOf(row) ? returned.how : null;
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
  leave(row: T): void {
    const id = this.setup.idOf(row);
    this.setup.memory.leave({ filtres: this.filtres(), sort: this.sort(), id, ...this.rows.placeOf(row) });
  }
}
