import { Injectable, type WritableSignal, inject, signal } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { firstValueFrom } from 'rxjs';
import { ContextService } from '@app/core/context/context.service';
import type { Justificatif } from '@app/domain/receipts/documents.records';
import { JustifsService } from '@app/domain/receipts/justifs.service';
import { type GroupeJustifs, addJustif, removeWhere } from './justif-groups';
import { isPlaceholder, placeholder } from './justif-reading';
import { DEFAULT_SORT, type SortJustifs, dateOfSort, sortCalculationByDate } from './justif-sort';

type Groups = GroupeJustifs[];
type Change = (groups: Groups) => Groups;

interface JustifList {
  /** Null until the list has come. */
  readonly groups: WritableSignal<Groups | null>;
  /** How the groups were asked for. */
  sort: SortJustifs;
  /** Counts the requests: only the answer to the last one is shown. */
  run: number;
}

const newList = (): JustifList => ({ groups: signal<Groups | null>(null), sort: DEFAULT_SORT, run: 0 });

/** The receipts that wait for an expense, and all receipts, with what the user does to them meanwhile. */
@Injectable({ providedIn: 'root' })
export class JustifListsService {
  private readonly context = inject(ContextService);
  private readonly justifs = inject(JustifsService);

  private readonly unused = newList();
  private readonly all = newList();
  private readonly onTheirWay = new Map<string, Justificatif>();
  /** An answer may have been written before the last of these. */
  private changes: Change[] = [];

  readonly filtered = this.unused.groups.asReadonly();
  readonly model = this.all.groups.asReadonly();
  /** The last photo that became a receipt, for whoever is looking at its placeholder. */
  readonly received = signal<{ stamp: string; justif: Justificatif } | null>(null);

  constructor() {
    // The photos of one person must not show among the receipts of another.
    this.context.userChange$.pipe(takeUntilDestroyed()).subscribe(() => {
      this.onTheirWay.clear();
      this.empty();
    });
  }

  empty(): void {
    this.changes = [];
    for (const list of [this.unused, this.all]) {
      list.run++;
      list.sort = DEFAULT_SORT;
      list.groups.set(null);
    }
  }

  /** The list in sight comes first: both can be long, and the other one can wait. */
  async load(sort?: SortJustifs, isFiltered = true): Promise<void> {
    await this.loadList(isFiltered, sort);
    await this.loadList(!isFiltered, sort);
  }

  /** Without an order the list keeps the one that it has. */
  async loadList(isFiltered: boolean, sort = this.listOf(isFiltered).sort): Promise<void> {
    const list = this.listOf(isFiltered);
    const run = ++list.run;
    const known = this.changes.length;
    const date = dateOfSort(sort) ?? 0;
    const request = isFiltered ? this.justifs.getJustifsUnused(date) : this.justifs.getJustifsByDate(date);
    const { justifsByDate } = await firstValueFrom(request);
    if (run !== list.run) return;

    const groups = sortCalculationByDate(justifsByDate, sort);
    const changed = this.changes.slice(known).reduce((result, change) => change(result), groups);
    list.sort = sort;
    list.groups.set(
      [...this.onTheirWay.values()].reduce((all, justif) => addJustif(all, justif, justif.dateStockage), changed),
    );
  }

  isGroupedAs(isFiltered: boolean, sort: SortJustifs): boolean {
    const { active, direction } = this.listOf(isFiltered).sort;
    return (dateOfSort({ active, direction }) ?? 0) === dateOfSort(sort) && direction === sort.direction;
  }

  addPlaceholder(stamp: string, image: string): void {
    const justif = placeholder(stamp, image);
    this.onTheirWay.set(stamp, justif);
    this.change((groups) => addJustif(groups, justif, stamp));
  }

  /** The photo with that stamp has become a receipt. */
  addJustif(justif: Justificatif, stamp: string): void {
    this.onTheirWay.delete(stamp);
    this.change((groups) => addJustif(groups, justif, stamp));
    this.received.set({ stamp, justif });
  }

  /** The photo with that stamp was not stored. */
  removeJustif(stamp: string): void {
    this.onTheirWay.delete(stamp);
    this.remove((justif) => isPlaceholder(justif) && justif.dateStockage === stamp);
  }

  updateJustifs(gedDocId: number): void {
    this.remove((justif) => !isPlaceholder(justif) && justif.gedDocId === gedDocId);
  }

  updateJustifsHacienda(idHacienda: number): void {
    this.remove((justif) => !isPlaceholder(justif) && justif.idHacienda === idHacienda);
  }

  updateMemo(id: number, memo: string): void {
    this.change((groups) =>
      groups.map((group) =>
        group.justifs.some((justif) => justif.id === id)
          ? { ...group, justifs: group.justifs.map((justif) => (justif.id === id ? { ...justif, memo } : justif)) }
          : group,
      ),
    );
  }

  private listOf(isFiltered: boolean): JustifList {
    return isFiltered ? this.unused : this.all;
  }

  private remove(test: (justif: Justificatif) => boolean): void {
    this.change((groups) => removeWhere(groups, test));
  }

  private change(change: Change): void {
    this.changes.push(change);
    for (const { groups } of [this.unused, this.all]) groups.update((shown) => shown && change(shown));
  }
}
