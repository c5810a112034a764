/*
 * Holds the sample vehicles, those that employees own and those that the company lends them, with
 * the odometer readings of the latter. Each list is built by a function, so every call gives new
 * objects with dates reckoned afresh through day(). A reading points to its car by vehicleId, and
 * the company's cars are numbered from 101, apart from the personal ones.
 */
import { day } from './days.ts';
import type { Files, StoredFile } from './files.ts';
import { pdf } from './pdf.ts';
import type { Person } from './people.ts';

/** Kinds of vehicle, as the vehicle search names them. */
export const VehicleKind = { personal: 1, company: 2 } as const;

/** A vehicle of the employee's own; its members are those that the application saves. */
export interface PersonalVehicle {
  id: number;
  owner: number;
  bInmOuUtilFrance: boolean;
  cylindree: number | string;
  /**
   * Null until it is known. The samples cut the result of day() to its date and append midnight
   * without a zone.
   */
  dateCirculation: string | null;
  dateSortie: string | null;
  genre: number;
  marque: string;
  numPlaque: string;
  pasTauxCO2Renseigne: boolean;
  puissanceFiscale: number;
  puissanceFiscaleMoto: number;
  /**
   * A new vehicle starts with -1, which keeps it apart from a true 0 such as the Volt's.
   */
  tauxCo2: number;
  type: string;
  typeCarburant: number;
  typeReception: number;
  assureVoyage: boolean;
  affPersonnes: Person[];
  document?: StoredFile;
  /** Its document may be replaced, but not taken away. */
  keepsDocument?: boolean;
}

/**
 * Makes a new affPersonnes list at each call, so no two vehicles share one. The samples spread
 * this first and then override it; spread last, it would wipe out their values.
 */
export const newVehicle = (owner: number): PersonalVehicle => ({
  id: 0,
  owner,
  bInmOuUtilFrance: true,
  cylindree: 0,
  dateCirculation: null,
  dateSortie: null,
  genre: 1,
  marque: '',
  numPlaque: '',
  pasTauxCO2Renseigne: false,
  puissanceFiscale: 0,
  puissanceFiscaleMoto: 0,
  tauxCo2: -1,
  type: '',
  typeCarburant: 0,
  typeReception: 2,
  assureVoyage: false,
  affPersonnes: [],
});

/**
 * Stores a PDF in `files` for each vehicle with a document, so `files` and the people behind
 * `person` must exist before the call.
 */
export const personalVehicles = (files: Files, person: (id: number) => Person): PersonalVehicle[] => {
  const document = (plate: string) =>
    files.add(`registration-${plate}.pdf`, pdf('Registration document', plate), 'application/pdf');
  return [
    {
      ...newVehicle(1),
      id: 1,
      numPlaque: 'GH-482-LM',
      marque: 'Solenne',
      type: 'Aria 1.2',
      cylindree: 1199,
      dateCirculation: `${day(-1400).slice(0, 10)}T00:00:00`,
      puissanceFiscale: 5,
      tauxCo2: 118,
      assureVoyage: true,
      affPersonnes: [person(14)],
      document: document('GH-482-LM'),
    },
    {
      ...newVehicle(1),
      id: 3,
      numPlaque: 'BD-036-TZ',
      marque: 'Corvane',
      type: 'City 125',
      genre: 2,
      cylindree: 124,
      dateCirculation: `${day(-4100).slice(0, 10)}T00:00:00`,
      dateSortie: day(-60),
      puissanceFiscaleMoto: 2,
      typeReception: 1,
    },
    {
      ...newVehicle(2),
      id: 2,
      numPlaque: 'DK-915-VS',
      marque: 'Velmont',
      type: 'Trek',
      cylindree: 1598,
      dateCirculation: `${day(-2600).slice(0, 10)}T00:00:00`,
      puissanceFiscale: 6,
      tauxCo2: 131,
    },
    {
      ...newVehicle(3),
      id: 4,
      numPlaque: 'EW-774-KC',
      marque: 'Solenne',
      type: 'Volt',
      dateCirculation: `${day(-700).slice(0, 10)}T00:00:00`,
      typeCarburant: 4,
      puissanceFiscale: 4,
      tauxCo2: 0,
      assureVoyage: true,
      document: document('EW-774-KC'),
      keepsDocument: true,
    },
  ];
};

export interface CompanyVehicle {
  id: number;
  /**
   * The id of a person, compared with Person.id in vehiclesOf().
   */
  driver: number;
  numPlaque: string;
  marque: string;
  /** The days on which its driver got it and gave it back. */
  dateEntree: string;
  dateSortie?: string;
  /** The one that its driver usually takes. */
  isDefault?: boolean;
}

/**
 * Takes the days as a positive number: midnight(75) asks for day(-75). Without the Z, JavaScript
 * reads the time as local instead of UTC.
 */
const midnight = (ago: number) => day(-ago).replace('Z', '');

export const companyVehicles = (): CompanyVehicle[] => [
  { id: 101, driver: 1, numPlaque: 'FX-207-QB', marque: 'Velmont', dateEntree: midnight(75) },
  { id: 102, driver: 2, numPlaque: 'FT-630-AD', marque: 'Velmont', dateEntree: midnight(400), isDefault: true },
  {
    id: 103,
    driver: 1,
    numPlaque: 'EN-518-RP',
    marque: 'Corvane',
    dateEntree: midnight(900),
    dateSortie: midnight(30),
  },
  { id: 104, driver: 3, numPlaque: 'LK72 RVN', marque: '', dateEntree: midnight(200) },
];

export interface Reading {
  idReleve: number;
  vehicleId: number;
  dateReleve: string;
  nbReleve: number;
}

/**
 * Here too `ago` counts backwards and the Z is dropped.
 */
const reading = (idReleve: number, vehicleId: number, ago: number, time: string, nbReleve: number): Reading => ({
  idReleve,
  vehicleId,
  dateReleve: day(-ago, time).replace('Z', ''),
  nbReleve,
});

/**
 * Car 103 was read 31 days ago, one day before its driver gave it back. Car 101 ran 41,512 -
 * 41,250 = 262 between its two readings, and 102 has none.
 */
export const readings = (): Reading[] => [
  reading(1, 101, 40, '08:00', 41_250),
  // Some of the distance was nobody's expense.
  reading(2, 101, 9, '18:10', 41_512),
  reading(3, 103, 31, '17:30', 88_045),
  reading(4, 104, 20, '07:45', 12_610),
];
