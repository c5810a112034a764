/*
 * Holds the access rules for trips and serves what traveller and approver both see, from the
 * approval timeline to attachments, alerts and meetings. Reading goes through readableTrip, which
 * admits the owner and the signatories of the steps, while changing attachments is left to the
 * owner. Alerts keep one reading time for each side; the confirmation route writes it, and
 * unreadAlerts tells from it what still holds a trip up.
 */
import type { FastifyRequest } from 'fastify';
import { check, found, readForm, type Area } from '../http.ts';
import { typeOf } from '../receipts/documents.ts';
import { isBooked, isMeeting, type Booking } from '../world/bookings.ts';
import { companyOf, type Person } from '../world/people.ts';
import type { Step } from '../world/signatories.ts';
import { pendingSteps, TripState, type Trip } from '../world/trips.ts';
import type { World } from '../world/world.ts';

/**
 * The number for the approver in `side` and `typeUser`; any other value is taken as the traveller.
 */
const APPROVER = 1;
/**
 * 3,145,728 bytes; a file of exactly this size is still accepted.
 */
const LARGEST_FILE = 3072 * 1024;

/** Why a file is refused. */
const Refused = { size: 3, empty: 6, type: 7, known: 10 } as const;

/** States of an approval step. */
const StepState = { open: 0, waiting: 1, signed: 2, cancelled: 3, refused: 4 } as const;

/**
 * Someone else's trip is handled just like one that does not exist.
 */
export const ownTrip = (world: World, { session }: FastifyRequest, id: unknown): Trip =>
  found(
    world.trips.find((trip) => trip.id === Number(id) && trip.owner === session.used.id),
    'Trip',
  );

/** The trip, for its traveller or for those who approve it. */
export function readableTrip(world: World, { session }: FastifyRequest, id: unknown): Trip {
  // Steps are not filtered by state, so a signatory can still read the trip after he has signed.
  const reader = session.used.id;
  return found(
    world.trips.find(
      ({ id: own, owner, steps }) =>
        own === Number(id) && (owner === reader || steps.some(({ signatory }) => signatory.members.includes(reader))),
    ),
    'Trip',
  );
}

/** What has to be read before a trip goes on. */
export const unreadAlerts = (trip: Trip, reader: 'traveller' | 'approver') =>
  trip.alerts.filter((alert) => alert.isLectureExigee && !alert.readAt[reader]);

export const traveller = (person: Person) => ({
  id: person.id,
  nom: person.nom,
  prenom: person.prenom,
  code: person.code,
  libelleSociete: companyOf(person).libelle,
});

/** An element as lists send it; its details come one by one. */
export const summaryOf = ({ details: _, approverDetails: __, ...booking }: Booking) => booking;

interface TripParams {
  Params: { idVoyage: string };
}

/** What traveller and approver both see of a trip: approval steps, attachments, alerts, travellers, appointments. */
export const travelCommon: Area = (app, world) => {
  app.get<TripParams>('/api/travel-controle-voyages/workflow/:idVoyage', (request) => {
    const trip = readableTrip(world, request, request.params.idVoyage);
    const { submitted = null } = trip;
    // Stays null until the trip is submitted; the request entry of the timeline then has no person
    // and is open.
    const owner = submitted && world.person(trip.owner);
    // Steps can be next in line only while the trip waits; in other states the unsigned ones are
    // open or cancelled.
    const next = trip.state === TripState.waiting ? pendingSteps(trip) : [];

    // The signature is looked at first, so a cancelled trip still shows who had signed or refused
    // before. Only its unsigned steps turn into cancelled.
    const stateOf = (step: Step) => {
      if (step.signed) return step.signed.refuses ? StepState.refused : StepState.signed;
      if (trip.state === TripState.cancelled) return StepState.cancelled;
      return next.includes(step) ? StepState.waiting : StepState.open;
    };
    // Numbers start at 1 because 0 is the request itself, put in front below. A signatory with a
    // label is a group and is sent by that name; without one, the first member is the person, and
    // a step without members is an error. userAction is the one in whose name it was signed,
    // userLog the one who did it.
    const entry = (step: Step, i: number) => {
      const { label, members, role } = step.signatory;
      const { signed } = step;
      return {
        numEtape: i + 1,
        etat: stateOf(step),
        libEntite: step.label,
        isMultiProcess: step.isParallel,
        typeForcage: 0,
        signataire: {
          isGroupeSignataire: !!label,
          libelle: label ?? role ?? '',
          groupeSignataire: { libelle: label ?? null },
          signataire: label ? null : world.person(found(members[0])),
        },
        userAction: signed ? world.person(signed.inNameOf) : null,
        userLog: signed ? world.person(signed.by) : null,
        dateAction: signed?.at ?? null,
      };
    };
    return {
      typeForcage: 0,
      motif: trip.cause ?? '',
      listEtapesVisu: [
        {
          numEtape: 0,
          etat: submitted ? StepState.signed : StepState.open,
          libEntite: 'Request',
          isMultiProcess: false,
          typeForcage: 0,
          signataire: null,
          userAction: owner,
          userLog: owner,
          dateAction: submitted,
        },
        ...trip.steps.map(entry),
      ],
    };
  });

  // Services and documents that the timeline does not draw
  app.get<TripParams>('/api/travel-controle-voyages/documents/:idVoyage/:controle', (request) =>
    readableTrip(world, request, request.params.idVoyage)
      .bookings.filter((booking) => !booking.isShowOnTimeLine)
      .map(summaryOf),
  );

  // idPieceJointe is the id raised by 100,000, and the delete route expects that number back:
  // attachment 7 is sent as 100007.
  app.get<TripParams>('/api/travel/piecesjointes/:idVoyage', (request) => ({
    value: readableTrip(world, request, request.params.idVoyage).attachments.map(({ id, token, fileName }) => ({
      idPieceJointe: 100_000 + id,
      id,
      token,
      fileName,
    })),
  }));

  app.post<TripParams>('/api/travel/piecesjointes/createPJToVoyage/:idVoyage', async (request) => {
    // Ownership is checked before the upload is read, so a user who may only read the trip cannot
    // add to it.
    const trip = ownTrip(world, request, request.params.idVoyage);
    const { fields, files } = await readForm(request);
    const refuse = (gedResult: number) => ({ success: false, gedResult });
    const file = files.FILE;
    if (!file) return refuse(Refused.empty);
    // The type is told from the content, not from the file name. The checks run in the order
    // missing, type, size, duplicate, and the first that fails sets gedResult.
    const type = typeOf(file.bytes);
    if (!type) return refuse(Refused.type);
    if (file.bytes.length > LARGEST_FILE) return refuse(Refused.size);
    // Compares the bytes within this trip, so the same content is refused even under a new name.
    if (trip.attachments.some(({ bytes }) => bytes.equals(file.bytes))) return refuse(Refused.known);
    trip.attachments.push(world.files.add(fields.FILENAME ?? file.name, file.bytes, type));
    return { success: true, gedResult: 0 };
  });

  // The body is the bare raised id. The search covers just the user's own trips, and without a
  // match nothing changes and `value` is false.
  app.post<{ Body?: number }>('/api/travel/piecesjointes/delete', ({ body, session }) => {
    const isMeant = ({ id }: { id: number }) => 100_000 + id === body;
    const trip = world.trips.find(({ owner, attachments }) => owner === session.used.id && attachments.some(isMeant));
    if (trip) trip.attachments = trip.attachments.filter((file) => !isMeant(file));
    return { value: !!trip };
  });

  app.get<{ Params: { idVoyage: string; side: string } }>(
    '/api/travel-common/alertes-securite-voyage/:idVoyage/:side',
    (request) => {
      const reader = Number(request.params.side) === APPROVER ? 'approver' : 'traveller';
      const trip = readableTrip(world, request, request.params.idVoyage);
      // readAt is taken out of the alert, so that a reader gets his own reading time and not that
      // of the other side.
      return trip.alerts.map(({ readAt, ...alert }) => ({
        ...alert,
        dateApplication: trip.start,
        // What holds for the whole world has no end yet.
        dateCloture: alert.zone.trim() ? trip.end : null,
        isLue: !!readAt[reader],
        dateLecture: readAt[reader] ?? null,
      }));
    },
  );

  app.post<{ Body?: { idVoyage?: string; listAlertesToSave?: number[]; typeUser?: number } }>(
    '/api/travel-common/confirmation-lecture',
    (request) => {
      const { idVoyage, listAlertesToSave, typeUser } = request.body ?? {};
      // Has to come before the loop, which calls `includes` on the list.
      check(Array.isArray(listAlertesToSave), 'the alerts that were read');
      // Goes through the trip's own alerts, so ids that belong to another trip have no effect.
      // Confirming again overwrites the earlier time.
      for (const alert of readableTrip(world, request, idVoyage).alerts) {
        if (listAlertesToSave.includes(alert.id)) {
          alert.readAt[Number(typeUser) === APPROVER ? 'approver' : 'traveller'] = new Date().toISOString();
        }
      }
      return { success: true };
    },
  );

  app.get<TripParams>('/api/travel-common/voyageEnGroupe/infoVoyageGroupe/:idVoyage', (request) => {
    const { owner, bookings, companions } = readableTrip(world, request, request.params.idVoyage);
    // The owner counts as organiser unless a companion is marked as one. He is given the shape of
    // a companion and put first, so that one mapping serves both.
    const isOwnIdea = !companions.some(({ organises }) => organises);
    return [{ person: owner, organises: isOwnIdea, bookings }, ...companions].map((each) => ({
      isOrganisateur: each.organises ? 1 : 0,
      voyageur: traveller(world.person(each.person)),
      prestations: each.bookings.filter(isBooked).map(summaryOf),
    }));
  });

  // Meetings are bookings too, picked out here and reduced to the fields of an appointment.
  app.get<TripParams>('/api/travel/rendezvous/listeRdv/:idVoyage', (request) =>
    readableTrip(world, request, request.params.idVoyage)
      .bookings.filter(isMeeting)
      .map(({ id, libelle, dateDebut, dateFin, adresse, commentaire }) => ({
        id,
        libelle,
        dateDebut,
        dateFin,
        adresse,
        commentaire,
        libelleSource: 'Calendar',
      })),
  );
};
