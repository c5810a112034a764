import type { VoyageAccueil } from '@app/domain/travel/travel.records';

const PLANE = 1;
const TRAIN = 2;
const HOTEL = 3;
const CAR = 4;
const TAXI = 17;

type PictureSet = readonly [name: string, size: number];

const MIXED: PictureSet = ['all', 10];
const CARS: PictureSet = ['voiture', 3];
const SETS: Readonly<Record<number, PictureSet>> = {
  [PLANE]: ['avion', 3],
  [TRAIN]: ['train', 3],
  [HOTEL]: ['hotel', 3],
  [CAR]: CARS,
  [TAXI]: CARS,
};

/** Background of a trip's card: one of the pictures that go with its bookings when all are of one kind. */
export function getImageVoyage({ typesPresta }: Pick<VoyageAccueil, 'typesPresta'>, random = Math.random): string {
  const [type, ...others] = new Set(typesPresta?.map(({ typePresta }) => typePresta));
  const [name, size] = (type !== undefined && !others.length && SETS[type]) || MIXED;
  return `url(assets/next-voyages/${name}${Math.floor(random() * size) + 1}.png)`;
}
