/*
 * Shortens the two commonest bookings, train and hotel, to the values that differ between samples,
 * and holds the classes and the airline that they share.
 */
import { address, booking, BookingType, type Place } from '../bookings.ts';
import { day } from '../days.ts';

const second = { code: '2', libelle: 'Second class' };
export const first = { code: '1', libelle: 'First class' };
export const economy = { code: 'Y', libelle: 'Economy' };
export const luxa = { code: 'LX', libelle: 'Luxa Air' };

/**
 * Without a `statut` the key is left out altogether, while a state of 0 would still be passed on.
 */
export const train = (
  places: [Place, Place],
  offset: number,
  from: string,
  to: string,
  price: number,
  statut?: number,
) =>
  booking(
    BookingType.train,
    places,
    [day(offset, from), day(offset, to)],
    price,
    { ...(statut !== undefined && { statut }), duree: duration(from, to), voiture: '12', numeroSiege: '64' },
    { numeroTrain: '6603', classe: second },
  );

/**
 * Both times must lie on the same day, `to` after `from`: '08:00' to '10:02' is 602 - 480 = 122
 * minutes, hence '2 h 02'.
 */
function duration(from: string, to: string): string {
  const minutes = (time: string) => Number(time.slice(0, 2)) * 60 + Number(time.slice(3));
  const length = minutes(to) - minutes(from);
  return `${Math.floor(length / 60)} h ${String(length % 60).padStart(2, '0')}`;
}

/**
 * Three nights cost 402.
 */
export const hotel = (place: Place, name: string, street: ReturnType<typeof address>, from: number, nights: number) =>
  booking(
    BookingType.hotel,
    [place],
    [day(from, '15:00'), day(from + nights, '11:00')],
    134 * nights,
    { nomHotel: name, adresse: street },
    { numConfirmation: `HB-${55_800 + from}`, pnr: 'K7QX2M', classe: { code: '4', libelle: '4 stars' } },
    { nbChambres: 1, nbNuits: nights },
  );
