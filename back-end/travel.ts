/*
 * Serves a traveller's own trips: the full list in pages, the next trips, and the next booking.
 * Each route starts from tripsOf, so a user gets the trips he owns and not those he merely joins.
 * The last two narrow it down through upcoming, which also puts the trips in order of their start.
 */
import { paged, type Area } from './http.ts';
import { byDate, isPast } from './world/days.ts';
import type { Person } from './world/people.ts';
import { BookingType, TripState, type Booking, type Trip } from './world/trips.ts';

/**
 * A trip in another state, such as a cancelled one, is not upcoming even if its dates lie ahead.
 */
const UPCOMING: number[] = [TripState.draft, TripState.waiting, TripState.approved];

/** The traveller's own trips. */
export const travel: Area = (app, world) => {
  const tripsOf = (person: Person) => world.trips.filter((trip) => trip.owner === person.id);
  // The end is compared with today, not the start, so a trip under way still counts.
  const upcoming = (person: Person) =>
    tripsOf(person)
      .filter((trip) => UPCOMING.includes(trip.state) && !isPast(trip.end))
      .sort(byDate((trip) => trip.start));

  app.post<{ Body?: { numPage?: number; status?: number[]; tri?: { sens?: string } } }>(
    '/api/travel-saisie-voyages/voyages',
    ({ body, session }) => {
      const states = body?.status ?? [];
      const rows = tripsOf(session.used)
        .filter((trip) => !states.length || states.includes(trip.state))
        .sort(byDate((trip) => trip.start));
      // Latest first unless 'asc' is asked for. Reversing in place does not disturb world.trips,
      // since filter made a new array.
      if (body?.tri?.sens !== 'asc') rows.reverse();
      return paged(rows.map(summary), { numPage: body?.numPage, nombreLignes: 12 });
    },
  );

  app.post<{ Body?: { nombreLignes?: number } }>(
    '/api/travel-saisie-voyages/nextvoyages',
    ({ body, session: { used } }) => {
      // The limit includes the next trip: with 3, one goes to prochainVoyage and at most 2 to the
      // others.
      const [next, ...others] = upcoming(used)
        .slice(0, body?.nombreLignes ?? 10)
        .map(summary);
      return { prochainVoyage: next ?? null, listeProchainsVoyages: others };
    },
  );

  app.get('/api/travel-saisie-voyages/next-presta', ({ session }) => {
    // Bookings of all approved trips are sorted together, because the earliest one left need not
    // belong to the trip that starts first.
    const [next] = upcoming(session.used)
      .filter((trip) => trip.state === TripState.approved)
      .flatMap((trip) => trip.bookings.map((booking) => ({ trip, booking })))
      .filter(({ booking }) => !isPast(booking.dateDebut))
      .sort(byDate(({ booking }) => booking.dateDebut));
    return {
      prestation: next ? { idMission: next.trip.id, ...homeBooking(next.booking) } : null,
      niveauMax: next?.booking.alertesSecurite?.niveau ?? null,
      sos: true,
    };
  });
};

const summary = (trip: Trip) => ({
  id: trip.id,
  statut: trip.state,
  objectif: trip.purpose,
  dateDebutMission: trip.start,
  typesPresta: trip.bookings.map((booking) => ({ typePresta: booking.typePrestation })),
});

/** The home page reads a booking under names of its own. */
function homeBooking(booking: Booking) {
  // `nombre` is sent as nights for a hotel only; other bookings leave nbNuits undefined.
  const { details, nombre } = booking;
  return {
    typePresta: { idTypePrestation: booking.typePrestation },
    iconeTypePresta: booking.icone,
    model: { categorieTypePresta: booking.categorieTypePresta },
    prestaLibelle: booking.typePrestationLibelle,
    dateDebut: booking.dateDebut,
    dateHeureDepart: booking.dateDebut,
    dateHeureArrivee: booking.dateFin,
    villeDebut: booking.villeDebut,
    villeFin: booking.villeFin,
    ville: booking.villeDebut,
    trainNumber: details.numeroTrain,
    classeLibelle: details.classe?.libelle,
    voiture: booking.voiture,
    siegeNumber: booking.numeroSiege,
    pnr: details.pnr,
    nomHotel: booking.nomHotel,
    adresse: booking.adresse,
    nbNuits: booking.typePrestation === BookingType.hotel ? nombre : undefined,
  };
}
