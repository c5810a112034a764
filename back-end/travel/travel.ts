import type { FastifyRequest } from 'fastify';
import { found, paged, type Area } from '../http.ts';
import { unreadAlerts } from './travel-common.ts';
import { byDate, isPast } from '../world/days.ts';
import type { Person } from '../world/people.ts';
import { BookingType, TripState, type Booking, type Trip } from '../world/trips.ts';

const UPCOMING: number[] = [TripState.draft, TripState.waiting, TripState.approved];
const UNREAD_ALERTS = 8225;
const DAY = 86_400_000;

interface TripParams {
  Params: { idVoyage: string };
}

interface Submission {
  idVoyage?: number | string;
}

/** The traveller's own trips. */
export const travel: Area = (app, world) => {
  const tripsOf = (person: Person) => world.trips.filter((trip) => trip.owner === person.id);
  const own = ({ session }: FastifyRequest, id: unknown) =>
    found(
      tripsOf(session.used).find((trip) => trip.id === Number(id)),
      'Trip',
    );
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
      if (body?.tri?.sens !== 'asc') rows.reverse();
      return paged(rows.map(summary), { numPage: body?.numPage, nombreLignes: 12 });
    },
  );

  app.post<{ Body?: { nombreLignes?: number } }>(
    '/api/travel-saisie-voyages/nextvoyages',
    ({ body, session: { used } }) => {
      const [next, ...others] = upcoming(used)
        .slice(0, body?.nombreLignes ?? 10)
        .map(summary);
      return { prochainVoyage: next ?? null, listeProchainsVoyages: others };
    },
  );

  app.get('/api/travel-saisie-voyages/next-presta', ({ session }) => {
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

  app.get<TripParams>('/api/travel-saisie-voyages/voyage/:idVoyage', (request) => {
    const trip = own(request, request.params.idVoyage);
    return {
      id: trip.id,
      numero: trip.number,
      objectif: trip.purpose,
      statut: trip.state,
      connecteEnTantQueServiceVoyage: false,
      alerteNoPresta: !trip.bookings.length,
      alerteSaisieDansLePasse: isPast(trip.start),
      horsPolitique: false,
      isRemiseWkfAuto: false,
      dateDebutVoyage: { value: trip.start },
      dateFinVoyage: { value: trip.end },
      afficherDateHeure: true,
      villeDestination: { value: trip.destination },
      libelleMissionType: 'Business trip',
      descriptionMissionType: 'Booked by the travel desk and approved by your manager.',
      fournisseur: null,
      afficherLesAlertesDeSecurite: true,
      nbAlertesSecurite: trip.alerts.length,
      isVoyageEnGroupe: trip.companions.length > 0,
      nbAccompagnants: trip.companions.length,
      hasDocuments: trip.bookings.some((booking) => !booking.isShowOnTimeLine),
    };
  });

  app.get<TripParams>('/api/travel-saisie-voyages/time-line/listeprestations/:idVoyage', (request) =>
    own(request, request.params.idVoyage).bookings.map(({ details: _, ...booking }) => booking),
  );

  app.get<TripParams>(
    '/api/travel-saisie-voyages/time-line/:idVoyage',
    (request) => own(request, request.params.idVoyage).bookings,
  );

  app.get<{ Params: { id: string } }>('/api/travel-saisie-voyages/time-line/details/:id', ({ params, session }) => {
    const booking = tripsOf(session.used)
      .flatMap((trip) => trip.bookings)
      .find(({ id }) => id === Number(params.id));
    return found(booking, 'Booking').details;
  });

  app.get<TripParams>('/api/travel-saisie-voyages/hotel/:idVoyage', (request, reply) => {
    const hotel = own(request, request.params.idVoyage).bookings.find(
      ({ typePrestation, dateFin }) => typePrestation === BookingType.hotel && !isPast(dateFin),
    );
    // A body of null is sent as an empty one, which the application reads as null too.
    if (!hotel) return reply.type('application/json').send('null');
    const { details, nombre, alertesSecurite, ...booking } = hotel;
    return {
      ...booking,
      nbNuits: nombre,
      classe: details.classe ?? { libelle: '' },
      numeroConfirmation: details.numConfirmation ?? '',
      pnr: details.pnr ?? '',
      alertesSecurite: alertesSecurite ?? { niveau: null, alertes: [] },
    };
  });

  // Handing a trip in

  const problems = (trip: Trip) => [
    ...(trip.state === TripState.draft ? [] : [{ codeInfo: 1, message: 'This trip has already been handed in.' }]),
    ...(isPast(trip.start) ? [{ codeInfo: 1, message: 'This trip has already begun.' }] : []),
    ...(unreadAlerts(trip, 'traveller').length
      ? [{ codeInfo: UNREAD_ALERTS, message: 'Read the security alerts first.' }]
      : []),
  ];

  app.post<{ Body?: Submission }>('/api/travel/workflow/voyage/isremisableaucontrole', (request) => {
    const messages = problems(own(request, request.body?.idVoyage));
    return { status: messages.length ? 1 : 0, messages };
  });

  app.get<TripParams>('/api/travel/workflow/voyage/:idVoyage', (request) => {
    const trip = own(request, request.params.idVoyage);
    const { approver } = world;
    const signatory = {
      id: approver.id,
      isGroupeSignataire: 0,
      groupeSignataire: null,
      signataire: { ...approver, nomPrenomMatricule: `${approver.nom} ${approver.prenom} (${approver.matricule})` },
    };
    return {
      etapes: [
        {
          numOrdre: 1,
          libelle: 'Manager',
          listProcess: [
            {
              validation: true,
              libelle: '',
              modifiable: true,
              signataires: [signatory],
              signataireParDefault: signatory,
            },
          ],
        },
      ],
      infoRemise: { idVoyage: trip.id, isServiceVoyage: false, isTransmisAuServiceVoyage: false },
      isInvitMission: false,
      isInvitPrestation: false,
      isOptionIcalVisible: true,
    };
  });

  app.post<{ Body?: { infoRemise?: Submission } }>('/api/travel/workflow/voyage/remiseauworkflow', (request) => {
    const trip = own(request, request.body?.infoRemise?.idVoyage);
    const messages = problems(trip);
    if (messages.length) return { status: 1, messages };
    Object.assign(trip, { state: TripState.waiting, submitted: new Date().toISOString() });
    return { status: 0, messages: [] };
  });

  for (const steps of ['etapesactives', 'etapes']) app.get(`/api/travel/workflow/:idVoyage/${steps}`, () => []);
};

const summary = (trip: Trip) => ({
  id: trip.id,
  numero: trip.number,
  statut: trip.state,
  objectif: trip.purpose,
  joursAvantDebut: isPast(trip.start) ? null : Math.floor((Date.parse(trip.start) - Date.now()) / DAY),
  dateDebutMission: trip.start,
  dateFinMission: trip.end,
  destinationPrincipale: trip.destination,
  isHorsPolitique: false,
  nbAlertesSecurite: trip.alerts.length,
  isVoyageEnGroupe: trip.companions.length > 0,
  nbVoyageurs: trip.companions.length + 1,
  typesPresta: trip.bookings.map(({ typePrestation, icone, isShowOnTimeLine }) => ({
    typePresta: typePrestation,
    icone,
    isAjoutTimeline: isShowOnTimeLine,
  })),
});

/** The home page reads a booking under names of its own. */
function homeBooking(booking: Booking) {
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
