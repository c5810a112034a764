/*
 * Adds the details of an approval to the bookings of fair(): warnings, companions, a breach of
 * policy, attachments, and a company car, a meeting and parking of its own. The result is only
 * part of a seed, so the caller must still give id, owner, state, purpose, dates and destination.
 * Each call puts two PDFs into the `files` it is given. The bookings are sorted by dateDebut at
 * the end, because those of fair() start both before and after the ones added here: its freight
 * leaves on start - 7, the company car on start - 1.
 */
import { OFFICE, PLANT } from '../addresses.ts';
import { address, booking, BookingType, meeting, PLACES, Times } from '../bookings.ts';
import { byDate, day } from '../days.ts';
import type { Files } from '../files.ts';
import { pdf } from '../pdf.ts';
import type { Person } from '../people.ts';
import type { TripSeed } from '../trips.ts';
import { demonstration, earthquake, heat, measles } from './alerts.ts';
import { fair } from './trade-fair.ts';

const { lyon, paris, vienna } = PLACES;

/** A trip with everything that its approver can come across. */
export const dismantling = (start: number, traveller: Person, files: Files): Partial<TripSeed> => ({
  missionType: 3,
  project: 1,
  isShared: true,
  supplier: 'Voyagelis',
  remark: 'The freight company calls for the crates on the last day.',
  breach: { reason: 'Larger car', comment: 'The laser bench does not fit into a small one.' },
  alerts: [demonstration('Vienna'), heat('Vienna'), earthquake('Graz'), measles()],
  companions: [
    { person: 61, bookings: [] },
    { person: 12, bookings: [] },
  ],
  attachments: [
    files.add('Plan of the hall.pdf', pdf('Plan of the hall', '', 'Hall B, stand 214'), 'application/pdf'),
    files.add('List of the crates.pdf', pdf('Crates', '', '1 Stand', '2 Laser bench'), 'application/pdf'),
  ],
  bookings: [
    booking(BookingType.companyCar, [lyon, paris], [day(start - 1, '13:30'), day(start - 1, '18:45')], 0, {
      typeAffichageJournee: Times.hours,
      vehicule: 'FX-118-RT',
      adresseDepart: PLANT,
      adresseArrivee: OFFICE,
      isAllerRetour: true,
    }),
    ...fair(start, traveller),
    meeting(
      'Handover of the stand',
      [day(start + 2, '16:00'), day(start + 2, '17:30')],
      address('Messeplatz 1', '1020', 'Wien', 'Austria'),
      { commentaire: 'Bring the list of the crates.' },
    ),
    booking(BookingType.parking, [vienna], [day(start + 1, '07:00'), day(start + 3, '12:00')], 66, {
      isAnnulable: false,
    }),
  ].sort(byDate(({ dateDebut }) => dateDebut)),
});
