import type { FastifyRequest } from 'fastify';
import { found, paged, type Area } from '../http.ts';
import { file, service } from '../expense-reports/note-records.ts';
import { readableTrip, traveller, unreadAlerts } from '../travel/travel-common.ts';
import { round } from '../world/currencies.ts';
import { FILES } from '../world/reference.ts';
import { TripState, type Trip } from '../world/trips.ts';
import type { Session } from '../world/world.ts';

const MISSION_TYPES = [{ id: 1, libelle: 'Business trip' }];
const GROUPS = [{ id: 1, libelle: 'Managers' }];
const TAKEN = 1;

interface Filter {
  numPage?: number;
  tri?: { champ: string; sens: string };
  numeroVoyage?: string;
  personnes?: number[];
  missionTypes?: number[];
  groupSign?: number[];
  dossiers?: number[];
}

const budget = (trip: Trip) => ({
  montant: round(trip.bookings.reduce((sum, booking) => sum + booking.prix.montant, 0)),
  devise: { code: 'EUR' },
});

/** Decisions are expected before the day of departure. */
const deadline = (trip: Trip) => `${trip.start.slice(0, 10)}T00:00:00Z`;

/** Trips that wait for the approver. */
export const travelApproval: Area = (app, world) => {
  const row = (trip: Trip) => ({
    id: trip.id,
    numero: trip.number,
    voyageur: traveller(world.person(trip.owner)),
    nbVoyageurs: trip.companions.length + 1,
    isVoyageEnGroupe: trip.companions.length > 0,
    isHorsPolitique: false,
    destinationPrincipale: trip.destination,
    objectif: trip.purpose,
    budgetVoyage: budget(trip),
    missionType: MISSION_TYPES[0],
    dateDebutMission: trip.start,
    nbJours: Math.ceil((Date.parse(trip.end) - Date.parse(trip.start)) / 86_400_000),
    dossier1: null,
    dateLimiteApprobation: deadline(trip),
    alertDateLimiteApprobation: null,
    nbAlertesSecurite: trip.alerts.length,
  });

  const KEYS: Record<string, (trip: Trip) => string> = {
    dateLimiteApprobation: deadline,
    voyageur: (trip) => world.person(trip.owner).nom,
    dateDebut: (trip) => trip.start,
    numero: (trip) => trip.number,
  };

  app.post<{ Body?: Filter }>('/api/travel-controle-voyages/voyages', ({ body = {}, session }) => {
    const chosen = (ids: number[] | undefined, id: number) => !ids?.length || ids.includes(id);
    const key = KEYS[body.tri?.champ ?? ''] ?? deadline;
    const rows = world
      .tripsToApprove(session.used)
      .filter(
        (trip) =>
          (!body.numeroVoyage || trip.number.includes(body.numeroVoyage)) &&
          chosen(body.personnes, trip.owner) &&
          chosen(body.missionTypes, 1) &&
          chosen(body.groupSign, 1) &&
          !body.dossiers?.length,
      )
      .sort((a, b) => key(a).localeCompare(key(b)) * (body.tri?.sens === 'desc' ? -1 : 1));
    return paged(rows.map(row), { numPage: body.numPage, nombreLignes: 12 });
  });

  app.post('/api/common/personnes/voyageurs-a-controler', ({ session }) => {
    const owners = new Set(world.tripsToApprove(session.used).map((trip) => trip.owner));
    return [...owners].map((id) => traveller(world.person(id)));
  });
  app.post('/api/travel-controle-voyages/mission-type/filter-by-signataire', () => MISSION_TYPES);
  app.post('/api/common/personnes/filter-group-sign', () => GROUPS);
  app.post('/api/travel-controle-voyages/dossiers/filter-by-signataire-travel', () =>
    paged(
      FILES.filter(({ level }) => level === 1),
      { nombreLignes: 100 },
    ),
  );

  app.get<{ Params: { idVoyage: string } }>('/api/travel-controle-voyages/voyage/:idVoyage', (request) => {
    const trip = readableTrip(world, request, request.params.idVoyage);
    const owner = traveller(world.person(trip.owner));
    const [first] = trip.bookings;
    return {
      numero: trip.number,
      destination: trip.destination.nom,
      afficherLesAlertesDeSecurite: true,
      nbAlertesSecurite: trip.alerts.length,
      afficherLesAccompagnants: true,
      fournisseur: '',
      organisateur: owner,
      accompagnants: trip.companions.map((id) => traveller(world.person(id))),
      horsPolitique: false,
      motif: null,
      commentaire: '',
      segments: [],
      auteur: owner,
      dateCreation: trip.submitted,
      afficherLesSegments: false,
      dateDebut: trip.start,
      dateFin: trip.end,
      villeDepart: first?.villeDebut ?? null,
      villeDestination: trip.destination,
      budgetEstime: budget(trip),
      dossier1: file(0),
      dossier2: file(0),
      dossier3: file(0),
      dossier1Eclate: null,
      service: service(28),
      serviceEclate: null,
      remarqueInterne: '',
      listZu: [],
    };
  });

  app.get<{ Params: { idVoyage: string } }>('/api/travel-controle-voyages/prestations/:idVoyage', (request) => {
    return readableTrip(world, request, request.params.idVoyage).bookings;
  });

  app.get<{ Params: { id: string } }>('/api/travel-controle-voyages/prestation/:id', (request) => {
    const trip = world.trips.find(({ bookings }) => bookings.some(({ id }) => id === Number(request.params.id)));
    const { bookings, id: idVoyage } = readableTrip(world, request, trip?.id);
    const { details, nombre, ...booking } = found(
      bookings.find(({ id }) => id === Number(request.params.id)),
      'Booking',
    );
    return { ...booking, ...details, idVoyage, nbNuits: nombre, nbChambres: nombre && 1 };
  });

  // The decision. The traveller's record is taken for its time, so that he changes nothing meanwhile.

  app.get<{ Params: { id: string } }>('/api/app/switchtomodulemetier/:id', ({ session }) => ({
    success: session.account.rights.approver,
    data: { typeVerrou: 0, resultSwitchUser: TAKEN, nomPrenomUserLock: null },
  }));
  app.get('/api/app/clearusermodulemetier', () => ({ success: true }));

  const refuse = (message: string) => ({ status: 1, messages: [{ message }] });
  const waiting = (session: Session, id: unknown) =>
    world.tripsToApprove(session.used).find((trip) => trip.id === Number(id));

  function decide(trip: Trip | undefined, state: number, cause?: string) {
    if (!trip) return refuse('This trip has already been decided.');
    Object.assign(trip, { state, cause, decided: new Date().toISOString() });
    return { status: 0, messages: [] };
  }

  app.post('/api/travel-controle-voyages/validation', ({ body, session }: FastifyRequest) => {
    const trip = waiting(session, body);
    if (trip && unreadAlerts(trip, 'approver').length) return refuse('Read the security alerts first.');
    return decide(trip, TripState.approved);
  });

  app.post<{ Body?: { idVoyage?: number; motif?: string } }>(
    '/api/travel-controle-voyages/refus',
    ({ body, session }) => {
      if (!body?.motif) return refuse('Say why the trip is refused.');
      return decide(waiting(session, body.idVoyage), TripState.refused, body.motif);
    },
  );
};
