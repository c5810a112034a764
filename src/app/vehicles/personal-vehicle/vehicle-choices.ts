/*
 * Builds the lists that the vehicle form offers: kinds, type approvals, fiscal powers and fuels,
 * as records with an id and a label. Labels that depend on the language are made on call through
 * the services passed in, while the two power lists are constants built once when the module
 * loads.
 */
import { type Observable, of } from 'rxjs';
import type { PagedResult } from '@app/core/http/envelopes';
import type { TextKey } from '@app/core/texts/text-key';
import type { TranslateService } from '@app/core/texts/translate.service';
import type { FormatService } from '@app/domain/format/format.service';
import { type PickerEntry, PickType } from '@app/domain/picking/picker-entry';
import { containing, onePage, sorted } from '@app/domain/reference/local-filters';
import { type Choix, GenreVehicule, TypeReception } from '@app/domain/vehicles/vehicule-personnel.records';
import { TypeCarburant } from '@app/domain/vehicles/vehicles.records';

/**
 * The code stays empty, so such a record is told apart by its id alone.
 */
const choix = <T extends number>(id: T, libelle: string): Choix<T> => ({ id, code: '', libelle });

const translated = <T extends number>(translate: TranslateService, texts: readonly (readonly [T, TextKey])[]) =>
  texts.map(([id, key]) => choix(id, translate.translate(key)));

export const genres = (translate: TranslateService): Choix<GenreVehicule>[] =>
  translated(translate, [
    [GenreVehicule.Voiture, '2273'],
    [GenreVehicule.Moto, '1871'],
    [GenreVehicule.Autres, '2274'],
  ]);

export const typesReception = (translate: TranslateService): Choix<TypeReception>[] =>
  translated(translate, [
    [TypeReception.Nationale, '3360'],
    [TypeReception.Communautaire, '3361'],
  ]);

/**
 * The index starts at 0 and the ids at 1, so index 4 gives id 5 with the text "5 CV".
 */
export const PUISSANCES_FISCALES: readonly Choix[] = Array.from({ length: 50 }, (_, i) => choix(i + 1, `${i + 1} CV`));

/**
 * The id is the position plus one: "< 50 CC" is 1 and "3 CV" is 3. A new entry anywhere but at the
 * end would shift the ids that vehiculeOf sends.
 */
export const PUISSANCES_FISCALES_MOTO: readonly Choix[] = [
  '< 50 CC',
  '50 CC - 125 CC',
  '3 CV',
  '4 CV',
  '5 CV',
  '> 5 CV',
].map((text, i) => choix(i + 1, text));

/** No longer sold, or not known. */
const FORMER: readonly TypeCarburant[] = [TypeCarburant.Super, TypeCarburant.Indefinit];

export function typesCarburant(format: FormatService): Choix<TypeCarburant>[] {
  // Object.values of a numeric enum gives the member names beside the numbers; the typeof test
  // drops the names before the former fuels are taken out.
  const types = Object.values(TypeCarburant).filter((type) => typeof type === 'number' && !FORMER.includes(type));
  return sorted((types as TypeCarburant[]).map((type) => choix(type, format.formatTypeCarburant(type))));
}

export const carburantEntry = (format: FormatService): PickerEntry<Choix<TypeCarburant>> => ({
  type: PickType.TypeCarburant,
  // The list is built and filtered anew for each term, on the label alone, and emitted at once
  // without a request.
  filterFn: (term): Observable<PagedResult<Choix<TypeCarburant>>> =>
    of(onePage(containing(typesCarburant(format), term, ({ libelle }) => [libelle]))),
});
