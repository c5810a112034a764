/*
 * Chains twelve towns into one flat list of sixty bookings, five for each day.
 */
import { PLACES, address, booking, BookingType, meeting, type Booking } from '../bookings.ts';
import { day } from '../days.ts';
import { train, hotel } from './transport.ts';

const { paris, lyon, lille, nantes, toulouse, marseille } = PLACES;

/** Twelve towns in twelve days, each with its train, taxis, meeting and hotel. */
export const roadshow = (): Booking[] =>
  [lyon, marseille, toulouse, nantes, lille, paris, lyon, marseille, toulouse, nantes, lille, paris].flatMap(
    (town, i, towns) => {
      // The index drives dates and prices alike: i = 0 is day 60 with a train at 58, i = 11 is day
      // 71 with one at 91.
      const date = 60 + i;
      const station = address('Place de la Gare', '', town.nom, 'France');
      const customer = address(`${7 + 4 * i} rue des Ateliers`, '', town.nom, 'France');
      const ride = (from: string, to: string, ends: ReturnType<typeof address>[]) =>
        booking(BookingType.taxi, [town], [day(date, from), day(date, to)], 16 + i, {
          adresseDepartFull: ends[0],
          adresseArriveeFull: ends[1],
        });
      // Each train leaves from the town of the day before. For i = 0 there is none, so the first
      // one starts in Paris.
      return [
        train([towns[i - 1] ?? paris, town], date, '07:04', '09:10', 58 + 3 * i),
        ride('09:20', '09:40', [station, customer]),
        meeting(`Demonstration in ${town.nom}`, [day(date, '10:00'), day(date, '16:00')], customer),
        ride('16:10', '16:30', [customer, station]),
        hotel(town, 'Hotel de la Gare', station, date, 1),
      ];
    },
  );
