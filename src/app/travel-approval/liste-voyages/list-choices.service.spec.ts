/*
 * Checks how stored choices are read back when the stored text is whole, cut off, empty or null.
 * Each row writes raw text to the storage and then asks the service for both choices.
 */
import { TestBed } from '@angular/core/testing';
import type { SortState } from '@app/core/sort-state';
import { StorageService } from '@app/core/storage/storage.service';
import { NO_FILTER } from '@app/domain/travel/filtres-voyages';
import { ListChoicesService } from './list-choices.service';

const usual: SortState = { active: 'dateDebut', direction: 'asc' };
const byNumber: SortState = { active: 'numero', direction: 'desc' };

async function kept(sort: string, filtres: string) {
  const storage = TestBed.inject(StorageService);
  await storage.set('controleVoyagesTri', sort);
  await storage.set('controleVoyagesFilters', filtres);
  const choices = TestBed.inject(ListChoicesService);
  return [await choices.sort(usual), await choices.filtres()];
}

// Cut-off text gives the usual sort and null filters instead of an error. Filters stored in part
// are filled up from `NO_FILTER`, so '{}' gives exactly that.
it.each([
  ['{"champ":"numero","sens":"asc"}', '{"numeroVoyage":"24"}', byNumber, { ...NO_FILTER, numeroVoyage: '24' }],
  ['{"champ":"nu', '{"numeroVo', usual, null],
  ['{}', '{}', usual, NO_FILTER],
  ['null', 'null', usual, null],
])('opens the list with what is left of the choices %s and %s', async (sort, filtres, ...expected) => {
  expect(await kept(sort, filtres)).toEqual(expected);
});
