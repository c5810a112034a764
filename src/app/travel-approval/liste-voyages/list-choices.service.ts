/*
 * Keeps the sort and the filters of the approver's trip list in storage, under one key each, and
 * reads them back from JSON. The sort is turned into a Tri on its way in and back into a SortState
 * on its way out, while the filters are stored as they are.
 */
import { Injectable, inject } from '@angular/core';
import type { Tri } from '@app/core/http/envelopes';
import type { SortState } from '@app/core/sort-state';
import { parseStored } from '@app/core/storage/json';
import { StorageService } from '@app/core/storage/storage.service';
import { type FiltresVoyagesControle, NO_FILTER, sortOf, triOf } from '@app/domain/travel/filtres-voyages';

const TRI = 'controleVoyagesTri';
const FILTRES = 'controleVoyagesFilters';

/** How the approver wants his trips: the phone keeps it. */
@Injectable({ providedIn: 'root' })
export class ListChoicesService {
  private readonly storage = inject(StorageService);

  /** The first visit keeps the usual order. */
  async sort(usual: SortState): Promise<SortState> {
    const kept = parseStored<Tri | null>(await this.storage.get(TRI), null);
    // A stored value without a champ counts as no choice: the usual sort is then written in its
    // place and returned.
    if (kept?.champ) return sortOf(kept);
    await this.keepSort(usual);
    return usual;
  }

  async keepSort(sort: SortState): Promise<void> {
    await this.storage.set(TRI, JSON.stringify(triOf(sort)));
  }

  /** Null until some were chosen. */
  async filtres(): Promise<FiltresVoyagesControle | null> {
    const kept = parseStored<FiltresVoyagesControle | null>(await this.storage.get(FILTRES), null);
    // NO_FILTER is spread first, so a field that the stored object lacks takes its default and a
    // stored one wins. Null stays null.
    return kept && { ...NO_FILTER, ...kept };
  }

  async keepFiltres(filtres: FiltresVoyagesControle): Promise<void> {
    await this.storage.set(FILTRES, JSON.stringify(filtres));
  }
}
