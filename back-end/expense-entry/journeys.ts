/*
 * Lets a user enter several mileage journeys on one note and save each as an expense of its own.
 * The first route opens an `Entry` for the session, with one blank journey; the others need it to
 * exist, change it in place and answer with the complete state. Nature and vehicle are shared by
 * all journeys, the rest belongs to the single journey. Saving checks one journey, stores an
 * expense built from it and marks it as saved, but keeps it in the list.
 */
import { field, REQUIRED } from '../fields.ts';
import { check, found, type Area } from '../http.ts';
import { NOTE_CLOSED, ownNote } from '../expense-reports/notes.ts';
import type { Address } from '../world/addresses.ts';
import { day } from '../world/days.ts';
import { newExpense } from '../world/expenses.ts';
import { allowanceFor, measure } from '../world/mileage.ts';
import { NATURES, type Nature } from '../world/natures.ts';
import { rulesOf, Sharing } from '../world/note-types.ts';
import type { Note } from '../world/notes.ts';
import { localDay } from '../world/receipts.ts';
import type { File } from '../world/reference.ts';
import { VehicleKind } from '../world/vehicles.ts';
import type { Session } from '../world/world.ts';

const MILEAGE = NATURES.filter((nature) => nature.kind === 'mileage');
/**
 * The `statut` of a journey that has become an expense; a new one starts with 1.
 */
const SAVED = 2;
const KILOMETRES = 1;

/**
 * The numbers by which the change routes are told which field is meant. File, departure, arrival,
 * vehicle and remark have the same ones as in the list of plain fields of the expense form.
 */
const Field = { file: 5, nature: 14, departure: 18, arrival: 19, vehicle: 21, date: 22, remark: 23, from: 27, to: 28 };

/**
 * Changing and deleting go by position in the list, saving goes by `numero`, which stays the same
 * when an earlier journey is deleted.
 */
interface Journey {
  numero: number;
  statut: number;
  date: string;
  from?: Address;
  to?: Address;
  departure: string | null;
  arrival: string | null;
  remark: string;
  file?: File;
}

interface Entry {
  note: Note;
  nature: Nature | undefined;
  vehicle?: { id: number; numPlaque: string };
  journeys: Journey[];
}

const isInFuture = (journey: Journey) => journey.date > day(0).slice(0, 10);

/** What the notes of some types ask of each journey. */
const asks = ({ note }: Entry) => {
  // A project is asked of each journey only where the note type has `Sharing.none` for files.
  const { journey, files } = rulesOf(note.typeId);
  return { times: journey === 'times', reason: journey === 'reason', file: files === Sharing.none };
};

/** Several journeys with one vehicle, entered together. */
export const journeys: Area = (app, world) => {
  const entries = new WeakMap<Session, Entry>();
  const entry = (session: Session) => {
    const open = entries.get(session);
    check(open, 'no journeys are being entered');
    return open;
  };

  /** A new journey starts where the last one ended. */
  function add({ journeys }: Entry) {
    // Numbers rise along the list, so one more than the last is always free: with 1, 2 and 3
    // entered and 2 deleted, the next is 4. The very first journey gets 1, today's date and no
    // starting address.
    const last = journeys.at(-1);
    journeys.push({
      numero: (last?.numero ?? 0) + 1,
      statut: 1,
      date: last?.date ?? day(0).slice(0, 10),
      from: last?.to,
      departure: null,
      arrival: null,
      remark: '',
    });
  }

  // Measured with the profile of the note's owner.
  const lengthOf = (open: Entry, journey: Journey) => measure(journey, world.profile(world.person(open.note.owner)));

  const answer = (open: Entry, errorMessages: string[] = []) => ({
    success: !errorMessages.length,
    errorMessages,
    data: state(open, (journey) => lengthOf(open, journey).km),
  });

  const base = '/api/expense/assistant-km/saisie';

  app.get<{ Params: { idNote: string } }>(`${base}/:idNote`, (request) => {
    const note = ownNote(world, request, request.params.idNote);
    // The first personal vehicle is proposed. If there is none the entry still opens, but no
    // journey can be saved before one is chosen.
    const vehicle = world
      .vehiclesOf(request.session.used)
      .find(({ typeVehicule }) => typeVehicule === VehicleKind.personal);
    const open: Entry = { note, nature: MILEAGE[0], vehicle, journeys: [] };
    add(open);
    entries.set(request.session, open);
    return answer(open);
  });

  app.post<{ Params: { field: string }; Body?: number }>(
    `${base}/bandeau/change/:field`,
    ({ params, body, session }) => {
      const open = entry(session);
      // An id that is not in the list leaves the nature or vehicle undefined, which is only
      // reported on saving.
      if (Number(params.field) === Field.nature) open.nature = MILEAGE.find(({ id }) => id === body);
      else if (Number(params.field) === Field.vehicle) {
        open.vehicle = world.vehiclesOf(session.used).find(({ id }) => id === body);
      } else check(false, 'no such field');
      return answer(open);
    },
  );

  app.get(`${base}/trajet/new`, ({ session }) => {
    const open = entry(session);
    add(open);
    return answer(open);
  });

  app.post<{ Params: { index: string; field: string }; Body?: unknown }>(
    `${base}/trajet/:index/change/:field`,
    ({ params, body, session }) => {
      const open = entry(session);
      const journey = found(open.journeys[Number(params.index)], 'Journey');
      // Addresses and projects come as objects, the rest as text. Whatever is not text counts as
      // empty, which turns a time into null.
      const text = typeof body === 'string' ? body : '';
      const changes: Record<number, Partial<Journey>> = {
        [Field.file]: { file: body as File | undefined },
        [Field.departure]: { departure: text || null },
        [Field.arrival]: { arrival: text || null },
        [Field.date]: { date: text.slice(0, 10) },
        [Field.remark]: { remark: text },
        [Field.from]: { from: body as Address | undefined },
        [Field.to]: { to: body as Address | undefined },
      };
      // Every possible change is prepared above and one is picked by its number, so an unknown
      // number finds nothing and is refused. A body left out clears an address, since
      // `Object.assign` copies undefined too.
      const change = changes[Number(params.field)];
      check(change, 'no such field');
      Object.assign(journey, change);
      return answer(open);
    },
  );

  app.get<{ Params: { index: string } }>(`${base}/trajet/:index/delete`, ({ params, session }) => {
    const open = entry(session);
    open.journeys.splice(Number(params.index), 1);
    return answer(open);
  });

  app.get<{ Params: { numero: string } }>(`${base}/trajet/:numero/save`, ({ params, session }) => {
    const open = entry(session);
    const journey = found(
      open.journeys.find(({ numero }) => numero === Number(params.numero)),
      'Journey',
    );
    // All objections are gathered before answering. The note is looked up again because it may
    // have closed since the entry was opened.
    const errors = [
      ...(world.openNote(session.used, open.note.id) ? [] : [NOTE_CLOSED]),
      ...(open.nature && open.vehicle ? [] : ['Choose a nature and a vehicle.']),
      ...(lengthOf(open, journey).km ? [] : ['Choose the two addresses.']),
      ...(asks(open).times && !(journey.departure && journey.arrival) ? ['Enter both times.'] : []),
      ...(asks(open).reason && !journey.remark.trim() ? ['Remark is missing.'] : []),
      ...(isInFuture(journey) ? ['The date lies in the future.'] : []),
    ];
    // A journey that is saved already answers without storing anything, so a repeated request
    // makes no second expense.
    if (errors.length || journey.statut === SAVED) return answer(open, errors);
    const { from, to, date, remark, file, departure, arrival } = journey;
    // The commute lowers the allowance but not the distance shown: with 50 km and a commute of 20,
    // the amount is for 30 and `distance` says 50.
    const { km, commute } = lengthOf(open, journey);
    world.saveExpense(
      newExpense(open.note.owner, open.note.id, {
        nature: open.nature,
        date,
        from,
        to,
        amount: allowanceFor(km - commute),
        values: {
          distance: km,
          vehicule: open.vehicle,
          remarque: remark,
          dossier: file,
          heureDepart: departure,
          heureArrivee: arrival,
        },
      }),
    );
    // Set only after the expense is stored, so that a failure there leaves the journey open to
    // another attempt.
    journey.statut = SAVED;
    return answer(open);
  });
};

/**
 * The length comes in as a function because measuring needs the world, which is known only inside
 * `journeys`.
 */
function state(open: Entry, length: (journey: Journey) => number) {
  const { nature, vehicle, journeys } = open;
  const { times, reason, file } = asks(open);
  return {
    natureField: field('Nature', nature, REQUIRED),
    listeNatures: MILEAGE,
    vehiculeField: { ...field('Vehicle', vehicle, REQUIRED), typeVehicule: VehicleKind.personal },
    dossier1Field: { ...field('Project', null), isVisible: false },
    errors: journeys.some(isInFuture) ? 'The date lies in the future.' : '',
    trajets: journeys.map((journey) => ({
      numero: journey.numero,
      statut: journey.statut,
      dateDepartField: field('Date', localDay(journey.date), REQUIRED),
      dateDepartInvalide: isInFuture(journey),
      adresseDepartField: field('From', journey.from, REQUIRED),
      adresseArriveeField: field('To', journey.to, REQUIRED),
      heureDepartField: field('Departure time', journey.departure, { isObligatoire: times }),
      heureArriveeField: field('Arrival time', journey.arrival, { isObligatoire: times }),
      remarqueField: { ...field('Remark', journey.remark || null, { isObligatoire: reason }), maxLength: 500 },
      dossierTrajetField: file ? field('Project', journey.file) : undefined,
      distanceField: field('Distance', length(journey), { isModifiable: false }),
      uniteDistance: KILOMETRES,
    })),
  };
}
