/*
 * Serves the approver's side of trips: the filtered list, the choices for its filters, one trip
 * with its bookings, and the decision. To decide, the approver first takes the traveller's record,
 * then approves or refuses, and at the end releases it. Who holds a record is kept in
 * world.recordHolders by the traveller's id, and settle turns down a decision from a user who is
 * not the holder.
 */
import type { FastifyRequest } from 'fastify';
import type { VoyageControle } from '@app/domain/travel/controle.records';
import { found, paged, type Area } from '../http.ts';
import { file, service } from '../expense-reports/note-records.ts';
import { readableTrip, summaryOf, traveller, unreadAlerts } from '../travel/travel-common.ts';
import { BookingType, euros, isBooked } from '../world/bookings.ts';
import { round } from '../world/currencies.ts';
import { day, daysUntil } from '../world/days.ts';
import { NO_DATE } from '../world/receipts.ts';
import { FILES } from '../world/reference.ts';
import { GROUPS } from '../world/signatories.ts';
import { decide, MISSION_TYPES, pendingSteps, type Trip } from '../world/trips.ts';
import type { Session } from '../world/world.ts';

const DATE = 2;
const NEAR = 2;
const URGENT = 3;
/**
 * The bookings that make up the segments of a trip. The wide type number[] lets `includes` take
 * any booking type.
 */
const JOURNEYS: number[] = [BookingType.flight, BookingType.train, BookingType.flightAndTrain];

/** The kind of holder that an approver is. */
const APPROVER = 3;

/** Outcomes of taking a traveller's record. */
const Taken = { ok: 1, refused: 2, byAnother: 3 } as const;

interface Filter {
  numPage?: number;
  tri?: { champ: string; sens: string };
  numeroVoyage?: string;
  personnes?: number[];
  missionTypes?: number[];
  groupSign?: number[];
  dossiers?: number[];
}

/**
 * A booking without a price counts as 0, and rounding is done once, on the sum.
 */
const budget = ({ bookings }: Trip) => euros(round(bookings.reduce((sum, { prix }) => sum + (prix?.montant ?? 0), 0)));

/** Two days before departure, while tickets can still be changed. */
const deadline = (trip: Trip) =>
  trip.hasNoDeadline ? NO_DATE : `${day(daysUntil(trip.start) - 2).slice(0, 10)}T18:00:00Z`;

/**
 * Counts the days to the deadline, not to departure: more than 5 gives no alert, 4 gives NEAR, and
 * 1 or less gives URGENT, a deadline already past included.
 */
function urgency(trip: Trip) {
  if (trip.hasNoDeadline) return null;
  const days = daysUntil(deadline(trip));
  if (days > 5) return null;
  return { level: days > 1 ? NEAR : URGENT };
}

/**
 * An item with id 0 is an empty one and is sent as null.
 */
const orNull = <T extends { id: number }>(item: T) => (item.id ? item : null);

/** Trips that wait for the approver. */
export const travelApproval: Area = (app, world) => {
  // Companions do not include the owner, hence the 1 added to them. The days count both ends: a
  // trip that ends two days after its start lasts 3.
  const row = (trip: Trip) => ({
    id: trip.id,
    numero: trip.number,
    voyageur: traveller(world.person(trip.owner)),
    nbVoyageurs: trip.companions.length + 1,
    isVoyageEnGroupe: trip.companions.length > 0,
    isHorsPolitique: !!trip.breach,
    destinationPrincipale: trip.destination,
    objectif: trip.purpose,
    budgetVoyage: budget(trip),
    missionType: MISSION_TYPES.find(({ id }) => id === trip.missionType),
    dateDebutMission: trip.start,
    nbJours: daysUntil(trip.end) - daysUntil(trip.start) + 1,
    dossier1: orNull(file(trip.project)),
    dateLimiteApprobation: deadline(trip),
    alertDateLimiteApprobation: urgency(trip),
    nbAlertesSecurite: trip.alerts.length,
  });

  // Keys are strings because the sort compares them with localeCompare. Deadlines begin with the
  // year, so '9999' sorts behind them; in descending order those trips come first instead.
  const KEYS: Record<string, (trip: Trip) => string> = {
    // Those without one come last.
    dateLimiteApprobation: (trip) => (trip.hasNoDeadline ? '9999' : deadline(trip)),
    voyageur: (trip) => world.person(trip.owner).nom,
    dateDebut: (trip) => trip.start,
    numero: (trip) => trip.number,
  };

  app.post<{ Body?: Filter }>('/api/travel-controle-voyages/voyages', ({ body = {}, session }) => {
    // A missing or empty filter lets every trip through. Otherwise one match is enough, which
    // matters for trips with several pending signatories: own ids 4 and 9 pass a filter of 9.
    const chosen = (ids: number[] | undefined, ...own: number[]) => !ids?.length || own.some((id) => ids.includes(id));
    // Without a sort field the list goes by deadline. An unknown field falls back to the plain
    // `deadline` function, where a trip without a deadline counts as NO_DATE.
    const key = KEYS[body.tri?.champ ?? 'dateLimiteApprobation'] ?? deadline;
    const rows = world
      .tripsToApprove(session.used)
      .filter(
        (trip) =>
          (!body.numeroVoyage || trip.number.includes(body.numeroVoyage)) &&
          chosen(body.personnes, trip.owner) &&
          chosen(body.missionTypes, trip.missionType) &&
          chosen(body.groupSign, ...pendingSteps(trip).map(({ signatory }) => signatory.id)) &&
          chosen(body.dossiers, trip.project),
      )
      .sort((a, b) => key(a).localeCompare(key(b)) * (body.tri?.sens === 'desc' ? -1 : 1));
    // Pages of 12 are cut last, so that filter and order hold for the whole list and not for one
    // page.
    return paged(rows.map(row), { numPage: body.numPage, nombreLignes: 12 });
  });

  app.post('/api/common/personnes/voyageurs-a-controler', ({ session }) => {
    // The set keeps a traveller with several waiting trips from being listed more than once.
    const owners = new Set(world.tripsToApprove(session.used).map((trip) => trip.owner));
    return [...owners].map((id) => traveller(world.person(id)));
  });
  app.post('/api/travel-controle-voyages/mission-type/filter-by-signataire', () => MISSION_TYPES);
  app.post('/api/common/personnes/filter-group-sign', ({ session }) =>
    Object.values(GROUPS)
      .filter(({ members }) => members.includes(session.used.id))
      .map(({ id, label }) => ({ id, libelle: label })),
  );
  app.post('/api/travel-controle-voyages/dossiers/filter-by-signataire-travel', () =>
    paged(
      FILES.filter(({ level }) => level === 1),
      { nombreLignes: 100 },
    ),
  );

  app.get<{ Params: { idVoyage: string } }>(
    '/api/travel-controle-voyages/voyage/:idVoyage',
    (request): VoyageControle => {
      // Access is wider than in the list: whoever is a signatory of some step can open the trip,
      // also after it was decided.
      const trip = readableTrip(world, request, request.params.idVoyage);
      const owner = traveller(world.person(trip.owner));
      // Later segments hide their departure town, so A to B and B to C read as A, B, C. With a
      // single journey the segments are not shown, and with none villeDepart stays undefined.
      const journeys = trip.bookings.filter(({ typePrestation }) => JOURNEYS.includes(typePrestation));
      // A shared trip is charged to two entries at 50 each, which makes 100 together.
      const half = <T>(item: T) => ({ ...item, affectation: 50 });
      return {
        numero: trip.number,
        destination: trip.destination.nom,
        afficherLesAlertesDeSecurite: true,
        nbAlertesSecurite: trip.alerts.length,
        afficherLesAccompagnants: true,
        fournisseur: trip.supplier ?? '',
        organisateur: owner,
        accompagnants: trip.companions.map(({ person }) => traveller(world.person(person))),
        horsPolitique: !!trip.breach,
        motif: trip.breach ? { libelle: trip.breach.reason } : null,
        commentaire: trip.breach?.comment,
        segments: journeys.map(({ dateDebut, villeDebut, villeFin }, i) => ({
          ordre: i + 1,
          date: dateDebut,
          villeDepartIsVisible: i === 0,
          libelleVilleDepart: villeDebut?.nom,
          villeArriveeIsVisible: true,
          libelleVilleArrivee: villeFin?.nom,
        })),
        auteur: owner,
        dateCreation: trip.submitted,
        afficherLesSegments: journeys.length > 1,
        dateDebut: trip.start,
        dateFin: trip.end,
        villeDepart: journeys[0]?.villeDebut,
        villeDestination: trip.destination,
        budgetEstime: budget(trip),
        dossier1: file(trip.project),
        dossier2: file(0),
        dossier3: file(0),
        dossier1Eclate: trip.isShared ? { value: [half(file(trip.project)), half(file(7))] } : null,
        service: service(28),
        serviceEclate: trip.isShared ? { isVisible: true, value: [half(service(28)), half(service(25))] } : null,
        remarqueInterne: trip.remark,
        listZu: trip.isShared
          ? [
              { libelle: 'Cost centre', typeZu: 1, valeur: 'Prospecting' },
              { libelle: 'Passport valid until', typeZu: DATE, valeur: day(900) },
            ]
          : [],
      };
    },
  );

  app.get<{ Params: { idVoyage: string } }>('/api/travel-controle-voyages/prestations/:idVoyage', (request) =>
    readableTrip(world, request, request.params.idVoyage).bookings.filter(isBooked).map(summaryOf),
  );

  app.get<{ Params: { id: string } }>('/api/travel-controle-voyages/prestation/:id', (request) => {
    const isMeant = ({ id }: { id: number }) => id === Number(request.params.id);
    // The request names just the booking, so its trip is found first and then goes through the
    // access check. An unknown booking passes undefined, which becomes NaN and matches no trip.
    const { id, bookings } = readableTrip(world, request, world.trips.find((trip) => trip.bookings.some(isMeant))?.id);
    // The lists leave both kinds of details out; here they are laid flat over the booking. On
    // equal names the later spread wins, and idVoyage is set last.
    const { details, approverDetails, ...booking } = found(bookings.find(isMeant), 'Booking');
    return { ...booking, ...details, ...approverDetails, idVoyage: id };
  });

  // The decision. The traveller's record is taken for its time, so that he changes nothing meanwhile.

  app.get<{ Params: { id: string } }>('/api/app/switchtomodulemetier/:id', ({ params, session: { used } }) => {
    const id = Number(params.id);
    // Also for a trip that was decided meanwhile, which the decision then tells.
    const mayTake = world.trips.some(
      ({ owner, steps }) => owner === id && steps.some(({ signatory }) => signatory.members.includes(used.id)),
    );
    const holder = world.recordHolders[id];
    // A record the user already holds counts as free, so taking it a second time succeeds.
    const other = holder?.by === used.id ? undefined : holder;
    const by = other?.by && world.person(other.by);
    // A hold by another person is answered with his name, before the user's own right is looked
    // at. A holder without a person gives a plain refusal, with typeVerrou still telling its kind.
    const data = {
      typeVerrou: other?.kind ?? 0,
      resultSwitchUser: by ? Taken.byAnother : mayTake && !other ? Taken.ok : Taken.refused,
      nomPrenomUserLock: by ? `${by.nom} ${by.prenom}` : null,
    };
    const success = data.resultSwitchUser === Taken.ok;
    // The holder is written on success alone; settle later compares `by` with the user who
    // decides.
    if (success) world.recordHolders[id] = { kind: APPROVER, by: used.id };
    return { success, data };
  });

  // It names no traveller: whatever he holds is released.
  app.get('/api/app/clearusermodulemetier', ({ session: { used } }) => {
    // Object.entries returns a snapshot, so deleting within the loop is harmless. Its keys are
    // strings, hence the Number. Holds of another kind or by other users stay.
    for (const [id, holder] of Object.entries(world.recordHolders)) {
      if (holder?.kind === APPROVER && holder.by === used.id) delete world.recordHolders[Number(id)];
    }
    return { success: true };
  });

  const refuse = (message: string) => ({ status: 1, messages: [{ message }] });

  // Approves when `refusal` is undefined and refuses otherwise. The trip must still wait for this
  // user and its owner's record must be held by him. Unread alerts stop an approval but not a
  // refusal.
  function settle({ used }: Session, id: unknown, refusal?: string) {
    const trip = world.tripsToApprove(used).find((each) => each.id === Number(id));
    if (!trip) return refuse('This trip has already been decided.');
    if (world.recordHolders[trip.owner]?.by !== used.id) return refuse('The traveller’s record has not been taken.');
    if (refusal === undefined && unreadAlerts(trip, 'approver').length)
      return refuse('Read the security alerts first.');
    decide(trip, used, refusal);
    return { status: 0, messages: [] };
  }

  // Here the body is the bare trip id, while a refusal sends an object with id and reason.
  app.post('/api/travel-controle-voyages/validation', ({ body, session }: FastifyRequest) => settle(session, body));

  app.post<{ Body?: { idVoyage?: number; motif?: string } }>(
    '/api/travel-controle-voyages/refus',
    ({ body, session }) =>
      body?.motif ? settle(session, body.idVoyage, body.motif) : refuse('Say why the trip is refused.'),
  );
};
