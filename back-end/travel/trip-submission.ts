/*
 * Checks a trip, shows who may approve it, and hands it in. The check and the final submission
 * share problems, so both refuse a trip for the same reasons, and the submission also needs a
 * signatory for the approvals. The circuit route sends steps and approvals in order, and the
 * submission reads the choices back by those same positions. A successful submission changes the
 * trip in the world directly.
 */
import { found, type Area } from '../http.ts';
import type { Person } from '../world/people.ts';
import { CIRCUITS, stepsOf, type CircuitStep, type Signatory } from '../world/signatories.ts';
import { TripState, type Trip } from '../world/trips.ts';
import { ownTrip, unreadAlerts } from './travel-common.ts';

/**
 * Lets the page tell unread alerts from the other refusals, which share INCOMPLETE.
 */
const UNREAD_ALERTS = 8225;
const INCOMPLETE = 1;

/**
 * Has the nesting of the circuit route's answer: steps, then approvals, matched by position and
 * not by an id.
 */
interface Submission {
  infoRemise?: { idVoyage?: number | string };
  etapes?: { listProcess?: { signataireParDefault?: { id?: number } | null }[] }[] | null;
}

/**
 * Collects the reasons together instead of stopping at the first. The array is new on each call,
 * so the submission can push a further message onto it.
 */
const problems = (trip: Trip) => [
  ...(trip.state === TripState.draft || trip.state === TripState.unknown
    ? []
    : [{ codeInfo: INCOMPLETE, message: 'This trip has already been handed in.' }]),
  ...(trip.missing ? [{ codeInfo: INCOMPLETE, message: trip.missing }] : []),
  ...(unreadAlerts(trip, 'traveller').length
    ? [{ codeInfo: UNREAD_ALERTS, message: 'Read the security alerts first.' }]
    : []),
];

/** Handing a trip in to those who approve it. */
export const tripSubmission: Area = (app, world) => {
  app.post<{ Body?: Submission['infoRemise'] }>('/api/travel/workflow/voyage/isremisableaucontrole', (request) => {
    // Signatories are not looked at here, so a trip that passes with status 0 can still be refused
    // on submission.
    const messages = problems(ownTrip(world, request, request.body?.idVoyage));
    return { status: messages.length ? 1 : 0, messages };
  });

  app.get<{ Params: { idVoyage: string } }>('/api/travel/workflow/voyage/:idVoyage', (request) => {
    const trip = ownTrip(world, request, request.params.idVoyage);
    const circuit: CircuitStep[] = CIRCUITS[trip.circuit];
    const candidate = (signatory: Signatory) => candidateRecord(signatory, (id) => world.person(id));
    // An approval without candidates is sent with validation false. Step numbers start at 1, while
    // the submission looks steps up from 0.
    return {
      etapes: circuit.map(({ label, approvals }, i) => ({
        numOrdre: i + 1,
        libelle: label,
        listProcess: approvals.map(({ label, candidates, proposed, isFixed }) => ({
          validation: candidates.length > 0,
          libelle: label,
          modifiable: !isFixed,
          signataires: candidates.map(candidate),
          signataireParDefault: proposed ? candidate(proposed) : null,
        })),
      })),
      infoRemise: { idVoyage: trip.id, isServiceVoyage: false, isTransmisAuServiceVoyage: false },
      isInvitMission: false,
      isInvitPrestation: false,
      isOptionIcalVisible: trip.circuit === 'manager',
    };
  });

  app.post<{ Body?: Submission }>('/api/travel/workflow/voyage/remiseauworkflow', (request) => {
    const { body = {} } = request;
    const trip = ownTrip(world, request, body.infoRemise?.idVoyage);
    const messages = problems(trip);
    const circuit: CircuitStep[] = CIRCUITS[trip.circuit];
    // Once the form carries etapes, its choices alone count: an approval left blank stays
    // undefined and does not fall back to the proposed person. The proposals are used when the
    // form has no etapes.
    const steps = stepsOf(circuit, (step, approval) =>
      body.etapes
        ? body.etapes[step]?.listProcess?.[approval]?.signataireParDefault?.id
        : circuit[step]?.approvals[approval]?.proposed?.id,
    );
    if (!steps) messages.push({ codeInfo: INCOMPLETE, message: 'Choose somebody for each approval.' });
    // Missing steps have already added a message; testing them again lets TypeScript know that
    // steps exists below.
    if (messages.length || !steps) return { status: 1, messages };
    // Runs after the checks, so a refused trip stays as it was. The new state makes problems
    // refuse a second submission.
    Object.assign(trip, { state: TripState.waiting, submitted: new Date().toISOString(), steps });
    return { status: 0, messages: [] };
  });

  for (const steps of ['etapesactives', 'etapes']) app.get(`/api/travel/workflow/:idVoyage/${steps}`, () => []);
};

/**
 * A signatory with a label is sent as a group and its members are not read. Without a label the
 * first member stands for it, and found deals with an empty list.
 */
function candidateRecord({ id, label, members }: Signatory, person: (id: number) => Person) {
  if (label) return { id, isGroupeSignataire: 1, groupeSignataire: { libelle: label }, signataire: null };
  const one = person(found(members[0]));
  return {
    id,
    isGroupeSignataire: 0,
    groupeSignataire: null,
    signataire: { ...one, nomPrenomMatricule: `${one.nom} ${one.prenom} (${one.matricule})` },
  };
}
