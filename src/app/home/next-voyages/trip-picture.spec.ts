/*
 * Checks which picture set a trip gets, and both ends of the numbering within it, by replacing the
 * random source.
 */
import { getImageVoyage } from './trip-picture';

/**
 * Close to the upper bound of Math.random: 0.999 × 3 gives picture 3, and 0.999 × 10 gives picture
 * 10.
 */
const LAST = () => 0.999;

it.each([
  ['all planes', [1, 1], 'avion3'],
  ['a train', [2], 'train3'],
  ['a hotel', [3], 'hotel3'],
  ['a car', [4], 'voiture3'],
  ['a taxi', [17], 'voiture3'],
  ['a car and a taxi', [4, 17], 'all10'],
  ['a plane and a hotel', [1, 3], 'all10'],
  ['a journey of its own', [5], 'all10'],
  ['no bookings', undefined, 'all10'],
])('draws the picture of a trip with %s from its set', (_case, types, name) => {
  const typesPresta = types?.map((typePresta) => ({ typePresta }));
  expect(getImageVoyage({ typesPresta }, LAST)).toBe(`url(assets/next-voyages/${name}.png)`);
  expect(getImageVoyage({ typesPresta }, () => 0)).toBe(`url(assets/next-voyages/${name.replace(/\d+/, '1')}.png)`);
});
