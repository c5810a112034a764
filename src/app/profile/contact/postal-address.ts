import type { FieldConfig } from '@app/core/forms/field-config';
import type { Adresse, Ville } from '@app/domain/reference/reference.records';

export interface PostalAddress {
  /** Holds the first line, and where on the map it is. */
  adresse1: Adresse | null;
  adresse2: string | null;
  cp: string | null;
  ville: Ville | null;
}

export type AddressFields = { readonly [Part in keyof PostalAddress]: FieldConfig<PostalAddress[Part]> };

const NO_CITY: Ville = { id: 0, code: '0', libelle: '' };

const named = ({ id, code, libelle }: Ville): Ville => ({ id, code, libelle });

/** The address of a place, with the cities that the back-end knows by its name: one is sure, several are not. */
export function atPlace(place: Adresse, cities: readonly (Ville | null)[]): PostalAddress {
  const city = cities.length === 1 ? cities[0] : null;
  return { adresse1: place, adresse2: '', cp: place.codePostal ?? '', ville: city ? named(city) : NO_CITY };
}

/** The address of the company, or of one of its sites, in place of the user's own. */
export const copyOf = ({ ville, ...address }: PostalAddress): PostalAddress => ({
  ...address,
  ville: ville ? named(ville) : { ...NO_CITY, code: null },
});

/** Whether both say the same; the records behind them may differ. */
export const isSameAddress = (a: PostalAddress, b: PostalAddress): boolean =>
  (a.adresse1?.adresseLine || '') === (b.adresse1?.adresseLine || '') &&
  (a.adresse2 || '') === (b.adresse2 || '') &&
  (a.cp || '') === (b.cp || '') &&
  (a.ville?.id || 0) === (b.ville?.id || 0);
