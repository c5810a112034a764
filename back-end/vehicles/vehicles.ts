import { field, REQUIRED } from '../fields.ts';
import { check, found, matching, paged, readForm, type Area, type Search } from '../http.ts';
import { ownNote } from '../expense-reports/notes.ts';
import { NoteState, noteNumber, type Note } from '../world/notes.ts';
import type { Person } from '../world/people.ts';
import type { Session } from '../world/world.ts';
import { isTracked } from '../world/expenses.ts';
import { newVehicle, VehicleKind, type CompanyVehicle, type PersonalVehicle, type Reading } from '../world/vehicles.ts';

const MAX_VEHICLES = 3;
const KILOMETRES = 1;
const FUELS: Record<number, string | undefined> = { 0: 'Petrol', 2: 'Diesel', 3: 'LPG', 4: 'Electric' };
const RECEPTIONS: Record<number, string> = { 1: 'National', 2: 'European' };
const GENRES: Record<number, string> = { 1: 'Car', 2: 'Motorbike', 3: 'Other' };

interface ReadingForm {
  idReleve?: number;
  date?: string;
  releve?: number;
  vehicule?: { id?: number };
}

/** The employee's own vehicles, and the odometers of those that the company lends him. */
export const vehicles: Area = (app, world) => {
  app.post<{ Body?: Search & { typeVehicule?: number } }>(
    '/api/common/vehicule/filterensaisiefrais',
    ({ body, session }) => {
      const kind = body?.typeVehicule === VehicleKind.company ? VehicleKind.company : VehicleKind.personal;
      const own = world.vehiclesOf(session.used).filter((vehicle) => vehicle.typeVehicule === kind);
      return paged(matching(own, body?.term, 'numPlaque'), body);
    },
  );

  // Personal vehicles

  const owned = (person: Person) => world.personalVehicles.filter((vehicle) => vehicle.owner === person.id);

  app.get('/api/common/profil/hasVehiculesPerso', ({ session }) => owned(session.used).length > 0);

  app.get('/api/common/profil/vehiculeperso/list', ({ session }) => ({
    vehicules: owned(session.used).map(summary),
    max: MAX_VEHICLES,
  }));

  app.get<{ Params: { id: string } }>('/api/common/profil/vehiculeperso/saisie/:id', ({ params, session }) => {
    const id = Number(params.id);
    const vehicle = id ? owned(session.used).find((each) => each.id === id) : newVehicle(session.used.id);
    return vehicleForm(found(vehicle, 'Vehicle'));
  });

  app.post('/api/common/profil/vehiculeperso/save', async (request) => {
    const { fields, files } = await readForm(request);
    const { used } = request.session;
    const sent = JSON.parse(fields.VEHICULE ?? '{}') as PersonalVehicle & {
      fichierCertificatImmatriculation?: { fileName: string | null };
    };
    const { fichierCertificatImmatriculation: certificate, ...members } = sent;
    check(typeof members.numPlaque === 'string', 'a vehicle with its number plate');
    const former = owned(used).find(({ id }) => id === members.id);
    const isTaken = world.personalVehicles.some((each) => each !== former && each.numPlaque === members.numPlaque);
    if (isTaken || (!former && owned(used).length >= MAX_VEHICLES)) return { success: false, errors: [] };
    const file = files.FILE;
    const vehicle: PersonalVehicle = {
      ...newVehicle(used.id),
      ...members,
      id: former?.id ?? world.nextId(),
      owner: used.id,
      document: file ? world.files.add(file.name, file.bytes) : certificate?.fileName ? former?.document : undefined,
    };
    world.personalVehicles = [...world.personalVehicles.filter((each) => each !== former), vehicle];
    return { success: true, errors: [] };
  });

  app.get<{ Params: { id: string } }>('/api/common/suivikm/:id', ({ params, session }) => {
    found(
      owned(session.used).find(({ id }) => id === Number(params.id)),
      'Vehicle',
    );
    return [2, 1].map((ago) => {
      const date = new Date();
      date.setUTCMonth(date.getUTCMonth() - ago, 1);
      return { annee: date.getUTCFullYear(), mois: date.getUTCMonth() + 1, kmsPrev: 250, kmsReel: 180 + 60 * ago };
    });
  });

  // Odometer readings

  const driven = (person: Person) => world.companyVehicles.filter((vehicle) => vehicle.driver === person.id);
  /** Each reading with the distances declared since the one before, and those that none covers yet; newest first. */
  function readingsOf(vehicle: CompanyVehicle) {
    const readings = world.readings
      .filter((reading) => reading.vehicleId === vehicle.id)
      .sort((a, b) => a.dateReleve.localeCompare(b.dateReleve));
    const distances = world.expenses
      .filter((expense) => isTracked(expense) && (expense.values.vehicule as { id: number }).id === vehicle.id)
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
    const covered = readings.map((reading, i) => {
      const before = readings[i - 1];
      const fraisAssocies = distances.filter(
        ({ dateFrais }) => dateFrais <= reading.dateReleve && (!before || dateFrais > before.dateReleve),
      );
      const declared = fraisAssocies.reduce((sum, { nombreDeclare }) => sum + nombreDeclare, 0);
      return { ...reading, ecart: before ? reading.nbReleve - before.nbReleve - declared : 0, fraisAssocies };
    });
    const last = readings.at(-1)?.dateReleve ?? '';
    return [...covered, ...distances.filter(({ dateFrais }) => dateFrais > last)].reverse();
  }

  const withReadings = (vehicle: CompanyVehicle) => ({
    ...vehicle,
    isDefaultFlaggedVehicle: vehicle.isDefault === true,
    listeRelevesOuFraisSuiviKm: readingsOf(vehicle),
  });
  const vehicle = (person: Person, id: unknown) =>
    found(
      driven(person).find((each) => each.id === Number(id)),
      'Vehicle',
    );

  const current = ({ used, noteId }: Session) => {
    const open = world.notes.filter((note) => note.owner === used.id && note.state === NoteState.entry);
    return found(open.find(({ id }) => id === noteId) ?? open[0], 'Note');
  };
  const readable = (person: Person, id: unknown) =>
    found(
      world.notes.find(
        (note) => note.id === Number(id) && (note.owner === person.id || world.notesToControl(person).includes(note)),
      ),
      'Note',
    );

  function noteDetail(note: Note) {
    const owner = world.person(note.owner);
    return {
      idNote: note.id,
      numPiece: String(noteNumber(note)),
      personne: owner,
      data: { vehicules: driven(owner).map(withReadings), isNoteDateByMonth: true, noteMonthName: '' },
    };
  }
  const vehicleDetail = (note: Note, id: unknown) => ({
    idNote: note.id,
    numeroPiece: String(noteNumber(note)),
    uniteDistance: KILOMETRES,
    vehicule: withReadings(vehicle(world.person(note.owner), id)),
  });

  const base = '/api/expense/relevecompteur';

  app.get(`${base}/mescompteurs`, ({ session }) => ({ data: driven(session.used) }));
  app.get(`${base}/note/detail`, ({ session }) => noteDetail(current(session)));
  app.get<{ Params: { id: string } }>(`${base}/note/:id/detail`, ({ params, session }) =>
    noteDetail(readable(session.used, params.id)),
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
    const own = driven(world.person(ownNote(world, request, request.params.idNote).owner));
    return { success: true, data: { count: own.length, idVehicule: own[0]?.id ?? 0 } };
  });

  function save(driver: Person, form: ReadingForm = {}) {
    const own = vehicle(driver, form.vehicule?.id);
    const { date, releve = 0, idReleve = 0 } = form;
    check(date && !Number.isNaN(Date.parse(date)) && releve > 0, 'a reading with its date');
    const others = world.readings.filter((each) => each.vehicleId === own.id && each.idReleve !== idReleve);
    if (others.some((reading) => reading.dateReleve.slice(0, 10) === date.slice(0, 10))) {
      return { success: false, errorCode: 'HasAlreadyAnEntryFor' };
    }
    // An odometer never runs backwards.
    const fits = others.every((reading) => reading.dateReleve < date === reading.nbReleve < releve);
    if (!fits) return { success: false, errorCode: 'RCMismatchEntry' };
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
    ({ params, body, session }) => save(world.person(readable(session.used, params.idNote).owner), body),
  );
  app.post<{ Body?: ReadingForm }>(`${base}/delete`, ({ body, session }) => {
    const own = vehicle(session.used, body?.vehicule?.id);
    const others = world.readings.filter((each) => each.vehicleId !== own.id || each.idReleve !== body?.idReleve);
    const success = others.length < world.readings.length;
    world.readings = others;
    return { success };
  });
};

const choice = (id: number, libelle = '') => ({ id, code: '', libelle });

const certificateOf = ({ document }: PersonalVehicle) =>
  document ? { idDocGed: document.id, token: document.token, fileName: document.fileName } : null;

const summary = (vehicle: PersonalVehicle) => ({
  ...vehicle,
  document: undefined,
  typeVehicule: vehicle.type,
  typeCarburantLibelle: FUELS[vehicle.typeCarburant] ?? '',
  puissanceFiscale: `${vehicle.puissanceFiscale} CV`,
  autresPersonnes: vehicle.affPersonnes,
  certificatImmatriculation: certificateOf(vehicle),
  certificatImmatriculationField: { isSupprimable: true },
});

function vehicleForm(vehicle: PersonalVehicle) {
  const isBike = vehicle.genre === 2;
  return {
    numPlaqueField: field('Number plate', vehicle.numPlaque, REQUIRED),
    dateCirculationField: field('First registration', vehicle.dateCirculation, REQUIRED),
    marqueField: field('Make', vehicle.marque),
    typeField: field('Model', vehicle.type),
    genreField: field('Kind', choice(vehicle.genre, GENRES[vehicle.genre])),
    cylindreeField: field('Engine size (cm³)', vehicle.cylindree || null),
    typeCarburantField: field('Fuel (P.3)', choice(vehicle.typeCarburant, FUELS[vehicle.typeCarburant])),
    puissanceFiscaleField: field(
      'Fiscal power (P.6)',
      vehicle.puissanceFiscale ? choice(vehicle.puissanceFiscale, `${vehicle.puissanceFiscale} CV`) : null,
      { isObligatoire: !isBike, isVisible: !isBike },
    ),
    puissanceFiscaleMotoField: field(
      'Power class',
      vehicle.puissanceFiscaleMoto ? choice(vehicle.puissanceFiscaleMoto) : null,
      { isObligatoire: isBike, isVisible: isBike },
    ),
    tauxCo2Field: field('CO₂ rate (V.7)', vehicle.tauxCo2 < 0 ? null : vehicle.tauxCo2),
    typeReceptionField: field('Type approval', choice(vehicle.typeReception, RECEPTIONS[vehicle.typeReception])),
    affPersonnesField: field('Also driven by', vehicle.affPersonnes),
    pasTauxCO2RenseigneField: field('No CO₂ rate on the document', vehicle.pasTauxCO2Renseigne),
    bInmOuUtilFranceField: field('Registered or used in France', vehicle.bInmOuUtilFrance),
    assureVoyageField: field('Insured for business trips', vehicle.assureVoyage),
    dateSortieField: field('No longer used since', vehicle.dateSortie),
    certificatImmatriculationField: field('Registration document', certificateOf(vehicle)),
  };
}
