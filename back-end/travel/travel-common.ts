import type { FastifyRequest } from 'fastify';
import { check, found, readForm, type Area } from '../http.ts';
import { typeOf } from '../receipts/documents.ts';
import { COMPANY, type Person } from '../world/people.ts';
import { TripState, type Trip } from '../world/trips.ts';
import type { World } from '../world/world.ts';

const APPROVER = 1;

/** The trip, for its traveller or for the person who approves it. */
export function readableTrip(world: World, { session }: FastifyRequest, id: unknown): Trip {
  return found(
    world.trips.find(
      (trip) => trip.id === Number(id) && (trip.owner === session.used.id || session.used === world.approver),
    ),
    'Trip',
  );
}

/** What has to be read before a trip goes on. */
export const unreadAlerts = (trip: Trip, reader: 'traveller' | 'approver') =>
  trip.alerts.filter((alert) => alert.isLectureExigee && !alert.readAt[reader]);

export const traveller = ({ id, nom, prenom, code }: Person) => ({
  id,
  nom,
  prenom,
  code,
  libelleSociete: COMPANY.libelle,
});

interface TripParams {
  Params: { idVoyage: string };
}

/** What traveller and approver both see of a trip: approval steps, attachments, alerts, travellers, appointments. */
export const travelCommon: Area = (app, world) => {
  app.get<TripParams>('/api/travel-controle-voyages/workflow/:idVoyage', (request) => {
    const trip = readableTrip(world, request, request.params.idVoyage);
    const owner = world.person(trip.owner);
    const { approver } = world;
    const states: Record<number, number> = { [TripState.draft]: 0, [TripState.waiting]: 1, [TripState.refused]: 4 };
    const step = { isMultiProcess: false, typeForcage: 0 };
    return {
      typeForcage: 0,
      motif: trip.cause ?? '',
      listEtapesVisu: [
        {
          ...step,
          numEtape: 0,
          etat: trip.submitted ? 2 : 0,
          libEntite: 'Request',
          signataire: null,
          userAction: trip.submitted ? owner : null,
          userLog: trip.submitted ? owner : null,
          dateAction: trip.submitted ?? null,
        },
        {
          ...step,
          numEtape: 1,
          etat: states[trip.state] ?? 2,
          libEntite: 'Manager',
          signataire: {
            isGroupeSignataire: false,
            libelle: `${approver.prenom} ${approver.nom}`,
            groupeSignataire: null,
            signataire: approver,
          },
          userAction: trip.decided ? approver : null,
          userLog: trip.decided ? approver : null,
          dateAction: trip.decided ?? null,
        },
      ],
    };
  });

  // Services and documents that the timeline does not draw
  app.get<TripParams>('/api/travel-controle-voyages/documents/:idVoyage/:controle', (request) =>
    readableTrip(world, request, request.params.idVoyage).bookings.filter((booking) => !booking.isShowOnTimeLine),
  );

  app.get<TripParams>('/api/travel/piecesjointes/:idVoyage', (request) => ({
    value: readableTrip(world, request, request.params.idVoyage).attachments.map(({ id, token, fileName }) => ({
      idPieceJointe: id,
      id,
      token,
      fileName,
    })),
  }));

  app.post<TripParams>('/api/travel/piecesjointes/createPJToVoyage/:idVoyage', async (request) => {
    const trip = readableTrip(world, request, request.params.idVoyage);
    const { fields, files } = await readForm(request);
    const file = files.FILE;
    const type = file && typeOf(file.bytes);
    if (!type || trip.owner !== request.session.used.id) return { success: false, gedResult: 0 };
    trip.attachments.push(world.files.add(fields.FILENAME ?? file.name, file.bytes, type));
    return { success: true };
  });

  app.post<{ Body?: number }>('/api/travel/piecesjointes/delete', ({ body, session }) => {
    const trip = world.trips.find(
      ({ owner, attachments }) => owner === session.used.id && attachments.some(({ id }) => id === body),
    );
    if (trip) trip.attachments = trip.attachments.filter(({ id }) => id !== body);
    return { value: !!trip };
  });

  app.get<{ Params: { idVoyage: string; side: string } }>(
    '/api/travel-common/alertes-securite-voyage/:idVoyage/:side',
    (request) => {
      const reader = Number(request.params.side) === APPROVER ? 'approver' : 'traveller';
      const trip = readableTrip(world, request, request.params.idVoyage);
      return trip.alerts.map(({ readAt, ...alert }) => ({
        ...alert,
        dateApplication: trip.start,
        dateCloture: trip.end,
        isLue: !!readAt[reader],
        dateLecture: readAt[reader] ?? null,
      }));
    },
  );

  app.post<{ Body?: { idVoyage?: string; listAlertesToSave?: number[]; typeUser?: number } }>(
    '/api/travel-common/confirmation-lecture',
    (request) => {
      const { idVoyage, listAlertesToSave, typeUser } = request.body ?? {};
      check(Array.isArray(listAlertesToSave), 'the alerts that were read');
      for (const alert of readableTrip(world, request, idVoyage).alerts) {
        if (listAlertesToSave.includes(alert.id)) {
          alert.readAt[Number(typeUser) === APPROVER ? 'approver' : 'traveller'] = new Date().toISOString();
        }
      }
      return { success: true };
    },
  );

  app.get<TripParams>('/api/travel-common/voyageEnGroupe/infoVoyageGroupe/:idVoyage', (request) => {
    const trip = readableTrip(world, request, request.params.idVoyage);
    return [trip.owner, ...trip.companions].map((id, i) => ({
      isOrganisateur: i ? 0 : 1,
      voyageur: traveller(world.person(id)),
      prestations: trip.bookings,
    }));
  });

  app.get<TripParams>('/api/travel/rendezvous/listeRdv/:idVoyage', (request) => {
    return readableTrip(world, request, request.params.idVoyage).appointments;
  });
};
