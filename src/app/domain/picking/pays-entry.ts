/*
 * Describes a picker of countries, handing one and the same list to the search and to the
 * favourites so that both work from it.
 */
import type { CodeLibelle } from '@app/core/records';
import type { FilterDataService } from '@app/domain/reference/filter-data.service';
import { type PickerEntry, PickType } from './picker-entry';

/** Offers these countries, the favourites first. */
export const paysEntry = (filters: FilterDataService, pays: CodeLibelle[]): PickerEntry<CodeLibelle> => ({
  type: PickType.Pays,
  filterFn: (term) => filters.filterAndTriPays(term, pays),
  favorisFn: () => filters.favorisPays(pays),
});
