import { type Observable, map, of } from 'rxjs';
import type { TranslateService } from '@app/core/texts/translate.service';
import { type PickerEntry, PickType } from '@app/domain/picking/picker-entry';
import type { FilterDataService } from '@app/domain/reference/filter-data.service';
import { type Adresse, TypeAdresse } from '@app/domain/reference/reference.records';
import { mergeWithDistinct } from './merge-adresses';

const ICONS: Partial<Record<TypeAdresse, string>> = {
  [TypeAdresse.Perso]: 'home',
  [TypeAdresse.Pro]: 'qel qel-entreprise',
  [TypeAdresse.Etablissement]: 'qel qel-entreprise',
  [TypeAdresse.Societe]: 'qel qel-entreprise',
  [TypeAdresse.Favoris]: 'star',
};

/**
 * The start or the end of a journey. Before anything is typed, the user's own addresses are offered; an approver does
 * not see them. A place that was found by its name is to be completed before it is sent.
 */
export const adresseEntry = (
  filters: FilterDataService,
  translate: TranslateService,
  { isDeparture, isControl = false }: { isDeparture: boolean; isControl?: boolean },
): Observable<PickerEntry<Adresse>> =>
  filters.getUserAdresses().pipe(
    map(({ favorites, last10From, last10To }) => {
      const own = mergeWithDistinct(favorites, isDeparture ? last10From : last10To);
      const page = { data: own, pagination: { nbRecordsTotal: own.length, nombreLignes: own.length, numPage: 1 } };
      return {
        type: PickType.Adresse,
        allElementsTitle: translate.translate(isControl ? 'noAdresse' : 'adresses'),
        filterFn: (term) => (term || isControl ? filters.getPlaces(term) : of(page)),
        formatterFn: ({ formattedAddress, libelle }) => formattedAddress ?? libelle ?? '',
        getIcon: ({ type }) => (type && ICONS[type]) ?? 'pin',
      };
    }),
  );

/** A proposed place is only a name: a journey needs its full address. */
export const fullAdresse = (filters: FilterDataService, chosen: Adresse): Observable<Adresse> =>
  chosen.id ? filters.getPlaceDetailAsAdresse(chosen.id) : of(chosen);
