/*
 * Checks how an address is told to be a favourite, the home or a place of work, against one list
 * that mixes all of these. Each row gives an address and the expected favourite identifier, home
 * flag and work flag, in that order.
 */
import { type Adresse, TypeAdresse } from '@app/domain/reference/reference.records';
import { favouriteOf, isHome, isWork } from './address-kind';

const at = (formattedAddress: string, latitude?: number, more: Partial<Adresse> = {}): Adresse => ({
  formattedAddress,
  ...(latitude && { geoPoint: { latitude, longitude: 2 } }),
  ...more,
});

describe('kind of an address', () => {
  // The order counts: `Office` stands before `Second office`, and only the first place of work is
  // recognised.
  const list = [
    at('Home', 48, { type: TypeAdresse.Perso }),
    at('Office', 49, { type: TypeAdresse.Etablissement }),
    at('Second office', 50, { type: TypeAdresse.Pro }),
    at('Customer', 51, { type: TypeAdresse.Favoris, idFavoris: 7 }),
    at('Cabin', undefined, { idFavoris: 8 }),
    at('Former', 52, { idFavoris: 0 }),
  ];

  // The first row matches `Home` by its point although the text differs; `Cabin` has no point and
  // matches by text. `Former` has the identifier 0, which is no favourite.
  it.each<[Adresse, ...unknown[]]>([
    [at('12 rue des Lilas', 48), undefined, true, false],
    [at('Office', 49), undefined, false, true],
    [at('Second office', 50), undefined, false, false],
    [at('The same customer', 51), 7, false, false],
    [at('Cabin'), 8, false, false],
    [at('Former', 52), undefined, false, false],
  ])('of %o', (address, favourite, home, work) => {
    expect([favouriteOf(address, list)?.idFavoris, isHome(address, list), isWork(address, list)]).toEqual([
      favourite,
      home,
      work,
    ]);
  });
});
