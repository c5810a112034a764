import { Utils } from '@app/domain/format/utils';
import { type Adresse, TypeAdresse } from '@app/domain/reference/reference.records';

const WORK = [TypeAdresse.Societe, TypeAdresse.Pro, TypeAdresse.Etablissement];

/** The list of favourites also holds the user's home and his places of work, which are none. */
export const favouriteOf = (address: Adresse, list: Adresse[]): Adresse | undefined =>
  list.find((each) => (each.idFavoris ?? 0) > 0 && Utils.addressEqual(each, address));

const isFirst = (address: Adresse, list: Adresse[], types: TypeAdresse[]): boolean => {
  const first = list.find(({ type }) => type && types.includes(type));
  return !!first && Utils.addressEqual(first, address);
};

export const isHome = (address: Adresse, list: Adresse[]): boolean => isFirst(address, list, [TypeAdresse.Perso]);
export const isWork = (address: Adresse, list: Adresse[]): boolean => isFirst(address, list, WORK);
