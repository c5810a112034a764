import { Injectable, inject } from '@angular/core';
import type { Tri } from '@app/core/http/envelopes';
import type { SortState } from '@app/core/sort-state';
import { StorageService } from '@app/core/storage/storage.service';
import { type FiltresVoyagesControle, sortOf, triOf } from '@app/domain/travel/filtres-voyages';

const TRI = 'controleVoyagesTri';
const FILTRES = 'controleVoyagesFilters';

/** How the approver wants his trips: the phone keeps it. */
@Injectable({ providedIn: 'root' })
export class ListChoicesService {
  private readonly storage = inject(StorageService);

  /** The first visit keeps the usual order. */
  async sort(usual: SortState): Promise<SortState> {
    const kept = await this.storage.get(TRI);
    if (kept) return sortOf(JSON.parse(kept) as Tri);
    await this.keepSort(usual);
    return usual;
  }

  async keepSort(sort: SortState): Promise<void> {
    await this.storage.set(TRI, JSON.stringify(triOf(sort)));
  }

  /** Null until some were chosen. */
  async filtres(): Promise<FiltresVoyagesControle | null> {
    return JSON.parse((await this.storage.get(FILTRES)) ?? 'null') as FiltresVoyagesControle | null;
  }

  async keepFiltres(filtres: FiltresVoyagesControle): Promise<void> {
    await this.storage.set(FILTRES, JSON.stringify(filtres));
  }
}
