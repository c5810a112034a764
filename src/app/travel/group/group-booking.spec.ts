/*
 * Runs bookingFacts over a table in which each row holds a title, a partial booking and the facts
 * expected of it, written as label and value.
 */
import type { Prestation } from '@app/domain/travel/prestation.records';
import { bookingFacts } from './group-booking';

/**
 * The two names differ so that a row reveals which one was used: the seat expects 'Lyon, France',
 * the service 'Lyon'.
 */
const town = { nom: 'Lyon', fullName: 'Lyon, France' };

it.each<[string, object, string[]]>([
  [
    'a hotel with a part of its address',
    { typePrestation: 3, adresse: { adresseLine: '6 quai Rambaud', commune: 'Lyon' }, nomHotel: 'Fleuves' },
    ['lieu 6 quai Rambaud: Lyon', 'nomDeLHotel Fleuves'],
  ],
  ['a hotel without a street', { typePrestation: 3, adresse: { commune: 'Lyon' } }, []],
  ['a seat', { typePrestation: 2, villeDebut: town, numeroSiege: '64' }, ['lieu Lyon, France', 'numSiege 64']],
  ['a taxi whose address is a record', { typePrestation: 17, adresseDepart: { formattedAddress: 'A' } }, ['lieu A']],
  ['a taxi whose address is a text', { typePrestation: 17, adresseDepart: 'A' }, ['lieu A']],
  ['a taxi without an address', { typePrestation: 17 }, ['lieu ']],
  ['a service', { typePrestation: 61, villeDebut: town }, ['lieu Lyon']],
  ['a service without a town', { typePrestation: 61 }, []],
  ['a kind that says nothing', { typePrestation: 20, villeDebut: town }, []],
])('tells of %s', (_, prestation, facts) => {
  // The cast lets a row hold only the fields its case needs. An empty value leaves 'lieu ' with
  // its trailing space; the half flag is not compared.
  expect(bookingFacts(prestation as Prestation).map(({ label, value }) => `${label} ${value}`)).toEqual(facts);
});
