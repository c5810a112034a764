/*
 * Answers the travel pages for the person in session.used, reading trips from the shared world and
 * changing nothing there. Lists start from the trips that person owns, while routes that carry an
 * idVoyage get their trip from ownTrip. The rows of the lists go through summary, and the home
 * page's next booking through homeBooking. Undefined members drop out of the JSON, so a value the
 * page must see as empty is sent as an explicit null or blank.
 */
import { found, paged, type Area } from '../http.ts';
import { BookingType, isBooked, type Booking } from '../world/bookings.ts';
import { byDate, daysUntil, isPast } from '../world/days.ts';
import type { Person } from '../world/people.ts';
import { MISSION_TYPES, TripState, type Trip } from '../world/trips.ts';
import { ownTrip, summaryOf } from './travel-common.ts';

const UPCOMING: number[] = [TripState.draft, TripState.waiting, TripState.approved];

interface TripParams {
  Params: { idVoyage: string };
}

/** The traveller's own trips. */
export const travel: Area = (app, world) => {
  // The filter makes a new array, so callers may sort and reverse the result without reordering
  // world.trips.
  const tripsOf = (person: Person) => world.trips.filter((trip) => trip.owner === person.id);
  // Tests the end and not the start, so a trip already under way still counts until it is over.
  // Because the sort runs on the start, such a trip comes ahead of those yet to begin.
  const upcoming = (person: Person) =>
    tripsOf(person)
      .filter((trip) => UPCOMING.includes(trip.state) && !isPast(trip.end))
      .sort(byDate((trip) => trip.start));

  app.post<{ Body?: { numPage?: number; status?: number[]; tri?: { sens?: string } } }>(
    '/api/travel-saisie-voyages/voyages',
    ({ body, session }) => {
      // A missing or empty status list means no filter on state, not an empty result.
      const states = body?.status ?? [];
      const rows = tripsOf(session.used)
        .filter((trip) => !states.length || states.includes(trip.state))
        .sort(byDate((trip) => trip.start));
      // The rows come out of the sort with the earliest start first. Unless the page asks for
      // 'asc', they are turned round, also when it sends no order at all. This has to happen
      // before paging, or the reversal would stay within one page.
      if (body?.tri?.sens !== 'asc') rows.reverse();
      return paged(rows.map(summary), { numPage: body?.numPage, nombreLignes: 12 });
    },
  );

  app.post<{ Body?: { nombreLignes?: number } }>(
    '/api/travel-saisie-voyages/nextvoyages',
    ({ body, session: { used } }) => {
      // The limit is applied before the first trip is split off, so nombreLignes 3 gives the next
      // trip and at most two others. Without trips, next is undefined and is sent as null beside
      // an empty list.
      const [next, ...others] = upcoming(used)
        .slice(0, body?.nombreLignes ?? 10)
        .map(summary);
      return { prochainVoyage: next ?? null, listeProchainsVoyages: others };
    },
  );

  app.get('/api/travel-saisie-voyages/next-presta', ({ session }) => {
    // Looks through approved trips for the booking that starts soonest. Each booking stays paired
    // with its trip, since the trip's id is needed after the lists are flattened and sorted
    // together. During a trip, an outbound train that has left is skipped and the return train
    // becomes the next one.
    const [next] = upcoming(session.used)
      .filter((trip) => trip.state === TripState.approved)
      .flatMap((trip) => trip.bookings.filter(isTravel).map((booking) => ({ trip, booking })))
      .filter(({ booking }) => !isPast(booking.dateDebut))
      .sort(byDate(({ booking }) => booking.dateDebut));
    return {
      prestation: next ? { idMission: next.trip.id, ...homeBooking(next.booking) } : null,
      niveauMax: next?.booking.alertesSecurite?.niveau ?? null,
      sos: true,
    };
  });

  app.get<TripParams>('/api/travel-saisie-voyages/voyage/:idVoyage', (request) => {
    const trip = ownTrip(world, request, request.params.idVoyage);
    // A type that is not in the list leaves both the label and the description undefined.
    const type = MISSION_TYPES.find(({ id }) => id === trip.missionType);
    return {
      id: trip.id,
      numero: trip.number,
      objectif: trip.purpose,
      statut: trip.state,
      connecteEnTantQueServiceVoyage: false,
      alerteNoPresta: !trip.bookings.some(isBooked),
      alerteSaisieDansLePasse: isPast(trip.start),
      horsPolitique: !!trip.breach,
      isRemiseWkfAuto: trip.isAutomatic,
      dateDebutVoyage: { value: trip.start },
      dateFinVoyage: { value: trip.end },
      afficherDateHeure: true,
      villeDestination: { value: trip.destination },
      libelleMissionType: type?.libelle,
      descriptionMissionType: type?.description,
      fournisseur: trip.supplier ?? null,
      afficherLesAlertesDeSecurite: true,
      nbAlertesSecurite: trip.alerts.length,
      isVoyageEnGroupe: trip.companions.length > 0,
      nbAccompagnants: trip.companions.length,
      hasDocuments: trip.bookings.some((booking) => !booking.isShowOnTimeLine),
    };
  });

  app.get<TripParams>('/api/travel-saisie-voyages/time-line/listeprestations/:idVoyage', (request) =>
    ownTrip(world, request, request.params.idVoyage).bookings.map(summaryOf),
  );

  app.get<TripParams>(
    '/api/travel-saisie-voyages/time-line/:idVoyage',
    (request) => ownTrip(world, request, request.params.idVoyage).bookings,
  );

  // Here the id is that of a booking, not of a trip. The search covers the person's own trips, so
  // somebody else's booking ends like one that does not exist. Text that is no number becomes NaN,
  // which equals no id.
  app.get<{ Params: { id: string } }>('/api/travel-saisie-voyages/time-line/details/:id', ({ params, session }) => {
    const booking = tripsOf(session.used)
      .flatMap((trip) => trip.bookings)
      .find(({ id }) => id === Number(params.id));
    return found(booking, 'Booking').details;
  });

  app.get<TripParams>('/api/travel-saisie-voyages/hotel/:idVoyage', (request, reply) => {
    // Takes the first hotel in the order of the trip's bookings whose stay has not ended; nothing
    // is sorted by date here.
    const hotel = ownTrip(world, request, request.params.idVoyage).bookings.find(
      ({ typePrestation, dateFin }) => typePrestation === BookingType.hotel && !isPast(dateFin),
    );
    // A body of null is sent as an empty one, which the application reads as null too.
    if (!hotel) return reply.type('application/json').send('null');
    // Takes the nested records out of the copy, so the answer carries the few members it needs
    // from them at its top level. The stored booking keeps them.
    const { details, approverDetails, alertesSecurite, ...booking } = hotel;
    return {
      ...booking,
      nbNuits: approverDetails.nbNuits,
      classe: details.classe ?? { libelle: '' },
      numeroConfirmation: details.numConfirmation ?? '',
      pnr: details.pnr ?? '',
      alertesSecurite: alertesSecurite ?? { niveau: null, alertes: [] },
    };
  });
};

/** What a traveller would call a part of his trip. */
const isTravel = (booking: Booking) =>
  isBooked(booking) && booking.isShowOnTimeLine && booking.typePrestation !== BookingType.fee;

/**
 * The traveller counts too, so two companions make nbVoyageurs 3. The Map keeps one booking per
 * icon: train, hotel, train gives two entries, with the train first because a key keeps its first
 * place, though its values come from the later train.
 */
const summary = (trip: Trip) => ({
  id: trip.id,
  numero: trip.number,
  statut: trip.state,
  objectif: trip.purpose,
  joursAvantDebut: daysUntil(trip.start),
  dateDebutMission: trip.start,
  dateFinMission: trip.end,
  destinationPrincipale: trip.destination,
  isHorsPolitique: !!trip.breach,
  nbAlertesSecurite: trip.alerts.length,
  isVoyageEnGroupe: trip.companions.length > 0,
  nbVoyageurs: trip.companions.length + 1,
  typesPresta: [...new Map(trip.bookings.filter(isTravel).map((booking) => [booking.icone, booking])).values()].map(
    ({ typePrestation, icone, isShowOnTimeLine }) => ({
      typePresta: typePrestation,
      icone,
      isAjoutTimeline: isShowOnTimeLine,
    }),
  ),
});

/** The home page reads a booking under names of its own. */
function homeBooking(booking: Booking) {
  const { details, approverDetails } = booking;
  // Some values go out under two names, such as the start as dateDebut and dateHeureDepart. The
  // departure address prefers the formatted form and falls back to the plain one.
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
    nbNuits: approverDetails.nbNuits,
    compagnieLibelle: booking.nomAgenceDepart,
    nbPassages: details.nbPassagers,
    nbKm: details.nbKm,
    adresseDepart: booking.adresseDepartFull?.formattedAddress ?? booking.adresseDepart,
    adresseArrivee: booking.adresseArriveeFull?.formattedAddress,
    vehiculeLibelle: booking.vehicule,
  };
}
