import { Injectable, inject, signal } from '@angular/core';
import { ContextService } from '@app/core/context/context.service';
import type { SortState } from '@app/core/sort-state';
import type { FiltresVoyagesControle } from '@app/domain/travel/filtres-voyages';
import type { FiltreHistoriqueNotes, FiltreNotesControle } from './control.records';

/** How a list was shown when one of its rows was opened, and where that row stood. */
export interface PointDeSortie<F = null> {
  filtres: F;
  sort: SortState;
  id: unknown;
  /** The page that has the row, from 1, and its place on it, from 0. */
  page: number;
  index: number;
}

export class ListReturn<F = null> {
  private readonly point = signal<PointDeSortie<F> | null>(null);

  leave(point: PointDeSortie<F>): void {
    this.point.set(point);
  }

  /** Serves one return. */
  take(): PointDeSortie<F> | null {
    const point = this.point();
    this.clear();
    return point;
  }

  clear(): void {
    this.point.set(null);
  }
}

/** Lets an approver find each of his lists again as he left it to open a row. */
@Injectable({ providedIn: 'root' })
export class ListReturnService {
  readonly notesAControler = new ListReturn<FiltreNotesControle>();
  readonly historiqueNotes = new ListReturn();
  readonly historiqueGroupes = new ListReturn<FiltreHistoriqueNotes>();
  readonly historiqueAvances = new ListReturn();
  readonly voyagesAControler = new ListReturn<FiltresVoyagesControle | null>();

  constructor() {
    inject(ContextService).userChange$.subscribe(() => {
      for (const list of Object.values(this)) if (list instanceof ListReturn) list.clear();
    });
  }
}
