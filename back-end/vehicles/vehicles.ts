/*
 * Manages the personal vehicles of the person in session.used, and lists vehicles for entering
 * expenses. The profile routes start from owned, so a vehicle of somebody else is out of their
 * reach. summary shapes a record for the list and vehicleForm shapes it for editing, and both use
 * fuelName and certificateOf. Saving merges the sent members into a full record and puts a new,
 * sorted array into the world.
 */
import { field, REQUIRED } from '../fields.ts';
import { check, found, matching, paged, readForm, type Area, type Search } from '../http.ts';
import type { Person } from '../world/people.ts';
import { fuelName } from './fuels.ts';
import { dayOfMonth } from '../world/days.ts';
import { newVehicle, VehicleKind, type PersonalVehicle } from '../world/vehicles.ts';

/**
 * Sent to the page with the list and enforced again on saving, where it limits new vehicles but
 * not changes to existing ones.
 */
const MAX_VEHICLES = 3;
const RECEPTIONS: Record<number, string> = { 1: 'National', 2: 'European' };
const GENRES: Record<number, string> = { 1: 'Car', 2: 'Motorbike', 3: 'Other' };

/** The employee's own vehicles, with their registration documents. */
export const vehicles: Area = (app, world) => {
  app.post<{ Body?: Search & { typeVehicule?: number } }>(
    '/api/common/vehicule/filterensaisiefrais',
    ({ body, session }) => {
      // Any other value, or none, falls back to personal vehicles.
      const kind = body?.typeVehicule === VehicleKind.company ? VehicleKind.company : VehicleKind.personal;
      const own = world.vehiclesOf(session.used).filter((vehicle) => vehicle.typeVehicule === kind);
      return paged(matching(own, body?.term, 'numPlaque'), body);
    },
  );

  const owned = (person: Person) => world.personalVehicles.filter((vehicle) => vehicle.owner === person.id);

  app.get('/api/common/profil/hasVehiculesPerso', ({ session }) => owned(session.used).length > 0);

  app.get('/api/common/profil/vehiculeperso/list', ({ session }) => ({
    vehicules: owned(session.used).map((vehicle) => summary(vehicle, session.account.language)),
    max: MAX_VEHICLES,
  }));

  app.get<{ Params: { id: string } }>('/api/common/profil/vehiculeperso/saisie/:id', ({ params, session }) => {
    const id = Number(params.id);
    // An id of 0, or text that is no number, opens a blank form for a new vehicle. Any other id
    // has to be one of the person's own, or found receives undefined.
    const vehicle = id ? owned(session.used).find((each) => each.id === id) : newVehicle(session.used.id);
    return vehicleForm(found(vehicle, 'Vehicle'), session.account.language);
  });

  app.post('/api/common/profil/vehiculeperso/save', async (request) => {
    const { fields, files } = await readForm(request);
    const { used } = request.session;
    // The vehicle arrives as JSON text in one form field, with its document beside it as a file.
    // Without that field the empty object fails the check for a number plate below.
    const sent = JSON.parse(fields.VEHICULE ?? '{}') as PersonalVehicle & {
      fichierCertificatImmatriculation?: { fileName: string | null };
    };
    // The certificate is split off so it is not stored among the members. Its fileName tells
    // whether the page still shows the existing document.
    const { fichierCertificatImmatriculation: certificate, ...members } = sent;
    check(typeof members.numPlaque === 'string', 'a vehicle with its number plate');
    // The search stays within the person's own vehicles, so an id that matches none of them leads
    // to a new vehicle with a new id.
    const former = owned(used).find(({ id }) => id === members.id);
    // Plates are compared as exact text across the vehicles of all owners. The vehicle being
    // edited is left out, or it could not be saved with its plate unchanged.
    const isTaken = world.personalVehicles.some((each) => each !== former && each.numPlaque === members.numPlaque);
    if (isTaken) return { success: false, errors: [{ lib: 'immatriculationDejaUtilisee' }] };
    const file = files.FILE;
    const isComplete = members.numPlaque.trim() && members.dateCirculation && members.typeReception;
    // Where keepsDocument is set, the save must bring a new file or still name the present one.
    const losesDocument = former?.keepsDocument && !file && !certificate?.fileName;
    const isTooMany = !former && owned(used).length >= MAX_VEHICLES;
    if (!isComplete || losesDocument || isTooMany) return { success: false, errors: [] };
    // The order matters: defaults first, then what was sent, then the members the server decides,
    // which override the form. For the document, a new file wins; without one the former document
    // stays while the form still names it, and is dropped otherwise.
    const vehicle: PersonalVehicle = {
      ...newVehicle(used.id),
      ...members,
      id: former?.id ?? world.nextId(),
      owner: used.id,
      keepsDocument: former?.keepsDocument,
      document: file ? world.files.add(file.name, file.bytes) : certificate?.fileName ? former?.document : undefined,
    };
    // Without a former vehicle nothing is filtered out, so the same two lines serve for adding and
    // for replacing.
    const others = world.personalVehicles.filter((each) => each !== former);
    world.personalVehicles = [...others, vehicle].sort((a, b) => a.id - b.id);
    return { success: true, errors: [] };
  });

  // A full year of the first vehicle, and less of the others: nothing of one that is new or given up.
  app.get<{ Params: { id: string } }>('/api/common/suivikm/:id', ({ params, session }) => {
    const vehicle = found(
      owned(session.used).find(({ id }) => id === Number(params.id)),
      'Vehicle',
    );
    const months = vehicle.dateSortie || vehicle.id > 10_000 ? 0 : vehicle.id === 1 ? 12 : 2;
    return Array.from({ length: months }, (_, i) => {
      // Counts down to 1, so the oldest month comes first.
      const ago = months - i;
      const [annee, mois] = dayOfMonth(ago, 1).split('-').map(Number);
      // The distance is computed from ago alone, so repeated calls agree. For ago 12, 804 % 210 is
      // 174 and kmsReel is 294; the result stays between 120 and 329.
      return { annee, mois, kmsPrev: 250, kmsReel: 120 + ((ago * 67) % 210) };
    });
  });
};

/**
 * A number without an entry in its table arrives with an undefined label, which the default turns
 * into an empty text.
 */
const choice = (id: number, libelle = '') => ({ id, code: '', libelle });

const certificateOf = ({ document }: PersonalVehicle) =>
  document ? { idDocGed: document.id, token: document.token, fileName: document.fileName } : null;

/**
 * The members after the spread replace stored ones of the same name: typeVehicule becomes the
 * model text here, not the kind of vehicle. Setting document to undefined keeps the stored record
 * out of the JSON, and certificatImmatriculation carries its reduced form. A fiscal power of 5
 * reads "5 CV", but is blank for a motorbike.
 */
const summary = (vehicle: PersonalVehicle, language: string) => ({
  ...vehicle,
  document: undefined,
  typeVehicule: vehicle.type,
  typeCarburantLibelle: fuelName(vehicle.typeCarburant, language),
  puissanceFiscale: vehicle.genre === 2 ? '' : `${vehicle.puissanceFiscale} CV`,
  autresPersonnes: vehicle.affPersonnes,
  certificatImmatriculation: certificateOf(vehicle),
  certificatImmatriculationField: { isSupprimable: !vehicle.keepsDocument },
});

function vehicleForm(vehicle: PersonalVehicle, language: string) {
  // Both power fields are sent in either case; this decides which of them is visible and required.
  const isBike = vehicle.genre === 2;
  // Engine size and the two powers treat 0 as not filled in and send null. The CO₂ rate does so
  // for negative numbers, because 0 is a real rate there.
  return {
    numPlaqueField: field('Number plate', vehicle.numPlaque, REQUIRED),
    dateCirculationField: field('First registration', vehicle.dateCirculation, REQUIRED),
    marqueField: field('Make', vehicle.marque),
    typeField: field('Model', vehicle.type),
    genreField: field('Kind', choice(vehicle.genre, GENRES[vehicle.genre])),
    cylindreeField: field('Engine size (cm³)', vehicle.cylindree || null),
    typeCarburantField: field('Fuel (P.3)', choice(vehicle.typeCarburant, fuelName(vehicle.typeCarburant, language))),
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
