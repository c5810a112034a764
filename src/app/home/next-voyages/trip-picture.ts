import { TypePrestation } from '@app/domain/travel/prestation.records';
import type { VoyageAccueil } from '@app/domain/travel/travel.records';

type PictureSet = readonly [name: string, size: number];

const MIXED: PictureSet = ['all', 10];
const CARS: PictureSet = ['voiture', 3];
const SETS: Readonly<Partial<Record<TypePrestation, PictureSet>>> = {
  [TypePrestation.Avion]: ['avion', 3],
  [TypePrestation.Train]: ['train', 3],
  [TypePrestation.Hotel]: ['hotel', 3],
  [TypePrestation.Location]: CARS,
  [TypePrestation.Taxi]: CARS,
};

/** Background of a trip's card: one of the pictures that go with its bookings when all are of one kind. */
export function getImageVoyage({ typesPresta }: Pick<VoyageAccueil, 'typesPresta'>, random = Math.random): string {
  const [type, ...others] = new Set(typesPresta?.map(({ typePresta }) => typePresta));
  const [name, size] = (type !== undefined && !others.length && SETS[type]) || MIXED;
  return `url(assets/next-voyages/${name}${Math.floor(random() * size) + 1}.png)`;
}
