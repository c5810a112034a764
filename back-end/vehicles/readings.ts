/*
 * Keeps the odometer readings of company vehicles and compares them with the distances declared in
 * expenses. readingsOf builds the history of one vehicle, which the note and vehicle pages wrap in
 * their own answers. The routes differ mainly in how they reach a note: the open one of the
 * session, or one by id that the person may read. Drivers and controllers both write through save,
 * which replaces world.readings with a new array, as deletion does. Dates are compared as text, so
 * they need the same ISO layout.
 */
import { ownNote } from '../expense-reports/notes.ts';
import { check, found, type Area } from '../http.ts';
import { isTracked, type Expense } from '../world/expenses.ts';
import { DateFormat, rulesOf } from '../world/note-types.ts';
import { NoteState, noteNumber, type Note } from '../world/notes.ts';
import type { Person } from '../world/people.ts';
import type { CompanyVehicle, Reading } from '../world/vehicles.ts';
import type { Session, World } from '../world/world.ts';

interface ReadingForm {
  idReleve?: number;
  date?: string;
  releve?: number;
  vehicule?: { id?: number };
}

const REFUSED = { success: false, errorCode: 'RACC0001' };

/**
 * Call this after isTracked, as the callers do: the cast reads the vehicle without checking that
 * there is one.
 */
const vehicleId = ({ values }: Expense) => (values.vehicule as { id: number }).id;

/** 1 for kilometres, 2 for miles. */
export const distanceUnit = (world: World, person: Person) => (world.settings(person).miles ? 2 : 1);

/** The odometers of the vehicles that the company lends its people. */
export const readings: Area = (app, world) => {
  const driven = (person: Person) => world.companyVehicles.filter((vehicle) => vehicle.driver === person.id);
  /** Each reading with the distances declared since the one before, and those that none covers yet; newest first. */
  function readingsOf(vehicle: CompanyVehicle) {
    const readings = world.readings
      .filter((reading) => reading.vehicleId === vehicle.id)
      .sort((a, b) => a.dateReleve.localeCompare(b.dateReleve));
    // Expenses are chosen by vehicle, whoever declared them. Their date gets a midnight time, so a
    // distance declared on the day of a reading compares as earlier than a reading taken later
    // that day and is counted under it.
    const distances = world.expenses
      .filter((expense) => isTracked(expense) && vehicleId(expense) === vehicle.id)
      .map((expense) => {
        const note = world.notes.find(({ id }) => id === expense.noteId);
        return {
          idFrais: expense.id,
          dateFrais: `${expense.date}T00:00:00`,
          nombreDeclare: Number(expense.values.nombre ?? 0),
          nature: expense.nature,
          numeroPieceNote: note ? String(noteNumber(note)) : '',
          etatNote: note?.state ?? 0,
        };
      });
    // A distance belongs to a reading if it is dated after the previous one and no later than this
    // one, so none is counted twice. With readings of 12000 and 12500 and 450 declared between
    // them, ecart is 50. The first reading has nothing to compare with and gets 0, but still lists
    // the earlier distances.
    const covered = readings.map((reading, i) => {
      const before = readings[i - 1];
      const fraisAssocies = distances.filter(
        ({ dateFrais }) => dateFrais <= reading.dateReleve && (!before || dateFrais > before.dateReleve),
      );
      const declared = fraisAssocies.reduce((sum, { nombreDeclare }) => sum + nombreDeclare, 0);
      return { ...reading, ecart: before ? reading.nbReleve - before.nbReleve - declared : 0, fraisAssocies };
    });
    // The empty text sorts before any date, so a vehicle without readings lists its distances as
    // not yet covered.
    const last = readings.at(-1)?.dateReleve ?? '';
    return [...covered, ...distances.filter(({ dateFrais }) => dateFrais > last)].reverse();
  }

  const withReadings = (vehicle: CompanyVehicle) => ({
    ...vehicle,
    isDefaultFlaggedVehicle: vehicle.isDefault === true,
    listeRelevesOuFraisSuiviKm: readingsOf(vehicle),
  });
  // Accepts an id from the path as text or from a form as a number. A missing one becomes NaN and
  // matches nothing, and a vehicle with another driver is treated like one that does not exist.
  const vehicle = (person: Person, id: unknown) =>
    found(
      driven(person).find((each) => each.id === Number(id)),
      'Vehicle',
    );

  // Prefers the note chosen in the session, provided it is still in entry and belongs to the
  // person; otherwise takes the first open one.
  const current = ({ used, noteId }: Session) => {
    const open = world.notes.filter((note) => note.owner === used.id && note.state === NoteState.entry);
    return found(open.find(({ id }) => id === noteId) ?? open[0], 'Note');
  };
  /** Approvers see what others have handed in, also once it is decided. */
  const readable = (person: Person, id: unknown) => {
    const note = found(
      world.notes.find((each) => each.id === Number(id)),
      'Note',
    );
    const isHandedIn = person === world.approver && note.state !== NoteState.entry;
    // A note the person may not read is turned into null, so it ends in the same way as a note
    // that does not exist.
    return found(note.owner === person.id || isHandedIn ? note : null, 'Note');
  };

  /** Those that its distances were driven with, and the one that its owner usually takes. */
  const vehiclesOf = (note: Note) => {
    // The default vehicle is listed even without distances. The list starts from what the owner
    // drives now, so a vehicle passed on to somebody else drops out even if the note has distances
    // for it.
    const used = world.expensesOf(note).filter(isTracked).map(vehicleId);
    return driven(world.person(note.owner)).filter(({ id, isDefault }) => isDefault || used.includes(id));
  };

  // The month is named in the language of the account. Reading it in UTC keeps a note dated at
  // midnight UTC on the first from showing the month before in a zone further west.
  function noteDetail(note: Note, { account }: Session) {
    return {
      idNote: note.id,
      numPiece: String(noteNumber(note)),
      personne: world.person(note.owner),
      data: {
        vehicules: vehiclesOf(note).map(withReadings),
        isNoteDateByMonth: rulesOf(note.typeId).date === DateFormat.month,
        noteMonthName: new Date(note.date).toLocaleString(account.language, { month: 'long', timeZone: 'UTC' }),
      },
    };
  }
  // Looks the vehicle up among those of the note's owner, not of the reader, so an approver can
  // open it too.
  const vehicleDetail = (note: Note, id: unknown) => ({
    idNote: note.id,
    numeroPiece: String(noteNumber(note)),
    uniteDistance: distanceUnit(world, world.person(note.owner)),
    vehicule: withReadings(vehicle(world.person(note.owner), id)),
  });

  const base = '/api/expense/relevecompteur';

  app.get(`${base}/mescompteurs`, ({ session }) => ({ data: driven(session.used) }));
  app.get(`${base}/note/detail`, ({ session }) => noteDetail(current(session), session));
  app.get<{ Params: { id: string } }>(`${base}/note/:id/detail`, ({ params, session }) =>
    noteDetail(readable(session.used, params.id), session),
  );
  app.get<{ Params: { id: string } }>(`${base}/note/detail-vehicule/:id`, ({ params, session }) =>
    vehicleDetail(current(session), params.id),
  );
  app.get<{ Params: { id: string; idNote: string } }>(
    `${base}/note/detail-vehicule/:id/:idNote`,
    ({ params, session }) => vehicleDetail(readable(session.used, params.idNote), params.id),
  );
  app.get<{ Params: { id: string } }>(`${base}/vehicule/:id/detail`, ({ params, session }) => {
    const own = vehicle(session.used, params.id);
    return { vehicule: own, data: readingsOf(own) };
  });
  app.get<{ Params: { idNote: string } }>(`${base}/:idNote/countVehicules`, (request) => {
    const own = vehiclesOf(ownNote(world, request, request.params.idNote));
    return { success: true, data: { count: own.length, idVehicule: own[0]?.id ?? 0 } };
  });

  function save(driver: Person, form: ReadingForm = {}) {
    const own = vehicle(driver, form.vehicule?.id);
    const { date, releve = 0, idReleve = 0 } = form;
    // A missing value counts as 0 and fails here together with negative ones.
    check(date && !Number.isNaN(Date.parse(date)) && releve > 0, 'a reading with its date');
    if (date < own.dateEntree || (own.dateSortie && date > own.dateSortie)) return REFUSED;
    // Leaves out the reading being corrected, which would otherwise clash with its own day.
    const others = world.readings.filter((each) => each.vehicleId === own.id && each.idReleve !== idReleve);
    // The first ten characters are the day, so there is one reading per vehicle and day whatever
    // the time.
    if (others.some((reading) => reading.dateReleve.slice(0, 10) === date.slice(0, 10))) {
      return { success: false, errorCode: 'HasAlreadyAnEntryFor' };
    }
    // An odometer never runs backwards.
    const fits = others.every((reading) => reading.dateReleve < date === reading.nbReleve < releve);
    // The order of dates and the order of values must agree for each other reading. If an earlier
    // one shows 12000, a new 11900 gives true against false and is refused.
    if (!fits) return { success: false, errorCode: 'RCMismatchEntry' };
    // An id of 0 or none asks for a new one. The final Z is cut off so the stored text has the
    // same form as the expense dates it is compared with; the time itself is not converted.
    const reading: Reading = {
      idReleve: idReleve || world.nextId(),
      vehicleId: own.id,
      dateReleve: date.replace(/Z$/, ''),
      nbReleve: releve,
    };
    world.readings = [...world.readings.filter((each) => each.idReleve !== idReleve), reading];
    return { success: true };
  }

  app.post<{ Body?: ReadingForm }>(base, ({ body, session }) => save(session.used, body));
  app.post<{ Params: { idNote: string }; Body?: ReadingForm }>(
    `${base}/note/:idNote/releve/save`,
    ({ params, body, session }) => {
      // The driver is the owner of the note under control, so the vehicle is looked up and the
      // reading saved on that person's behalf.
      const note = world.notesToControl(session.used).find(({ id }) => id === Number(params.idNote));
      const driver = world.person(found(note, 'Note').owner);
      // The history is newest first but mixes in uncovered distances, which have no idReleve.
      // Skipping those makes the first match the latest reading.
      const first = readingsOf(vehicle(driver, body?.vehicule?.id)).find((item) => 'idReleve' in item);
      // An approver corrects the latest reading, and adds none.
      return first && first.idReleve === body?.idReleve ? save(driver, body) : REFUSED;
    },
  );
  app.post<{ Body?: ReadingForm }>(`${base}/delete`, ({ body, session }) => {
    const own = vehicle(session.used, body?.vehicule?.id);
    const others = world.readings.filter((each) => each.vehicleId !== own.id || each.idReleve !== body?.idReleve);
    // An unchanged length means that no reading had both this vehicle and this id, so nothing is
    // written.
    if (others.length === world.readings.length) return REFUSED;
    world.readings = others;
    return { success: true };
  });
};
