/*
 * Builds four travellers for one event in Lyon on day `start`: one comes by train, one by plane,
 * one by company car, and person 26 has an empty list of bookings. The entries have the shape of a
 * Companion.
 */
import { PLANT } from '../addresses.ts';
import { PLACES, address, booking, BookingType, Times } from '../bookings.ts';
import { day } from '../days.ts';
import { CHLOE } from '../people.ts';
import { train, hotel } from './transport.ts';

const { paris, lyon, lille, toulouse } = PLACES;

/**
 * All times hang on `start`, so another value moves the whole group together. With start = 20 the
 * hotel runs to day 21 at 11:00 and the parking to day 21 at 17:00.
 */
export const colleagues = (start: number) => [
  { person: CHLOE, bookings: [train([paris, lyon], start, '08:00', '10:02', 74)] },
  {
    person: 12,
    bookings: [
      booking(BookingType.flight, [toulouse, lyon], [day(start, '08:20'), day(start, '09:25')], 118),
      hotel(lyon, 'Hotel des Deux Fleuves', address('6 quai Rambaud', '69002', 'Lyon', 'France'), start, 1),
      booking(BookingType.taxi, [lyon], [day(start, '09:40'), day(start, '10:15')], 38, {
        adresseDepart: address('Aéroport Saint-Exupéry', '69125', 'Colombier-Saugnieu', 'France'),
      }),
    ],
  },
  {
    person: 19,
    bookings: [
      booking(BookingType.companyCar, [lille, lyon], [day(start, '05:30'), day(start, '12:00')], 0, {
        vehicule: 'FX-118-RT',
        typeAffichageJournee: Times.hour,
        adresseDepart: address('24 rue Esquermoise', '59800', 'Lille', 'France'),
        adresseArrivee: PLANT,
      }),
      booking(BookingType.parking, [lyon], [day(start, '12:00'), day(start + 1, '17:00')], 24),
      booking(BookingType.fee, [lyon], [day(start), day(start)], 12),
    ],
  },
  { person: 26, bookings: [] },
];
