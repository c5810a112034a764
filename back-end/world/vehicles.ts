import { day } from './days.ts';
import type { StoredFile } from './files.ts';
import type { Person } from './people.ts';

/** Kinds of vehicle, as the vehicle search names them. */
export const VehicleKind = { personal: 1, company: 2 } as const;

/** A vehicle of the employee's own; its members are those that the application saves. */
export interface PersonalVehicle {
  id: number;
  owner: number;
  bInmOuUtilFrance: boolean;
  cylindree: number | string;
  dateCirculation: string | null;
  dateSortie: string | null;
  genre: number;
  marque: string;
  numPlaque: string;
  pasTauxCO2Renseigne: boolean;
  puissanceFiscale: number;
  puissanceFiscaleMoto: number;
  tauxCo2: number;
  type: string;
  typeCarburant: number;
  typeReception: number;
  assureVoyage: boolean;
  affPersonnes: Person[];
  document?: StoredFile;
}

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

export const personalVehicles = (): PersonalVehicle[] => [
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
];

export interface CompanyVehicle {
  id: number;
  driver: number;
  numPlaque: string;
  marque: string;
  /** The one that its driver usually takes. */
  isDefault?: boolean;
}

export const companyVehicles = (): CompanyVehicle[] => [
  { id: 101, driver: 1, numPlaque: 'FX-207-QB', marque: 'Velmont' },
  { id: 102, driver: 2, numPlaque: 'FT-630-AD', marque: 'Velmont', isDefault: true },
];

export interface Reading {
  idReleve: number;
  vehicleId: number;
  dateReleve: string;
  nbReleve: number;
}

export const readings = (): Reading[] => [
  { idReleve: 1, vehicleId: 101, dateReleve: day(-40, '08:00').replace('Z', ''), nbReleve: 41_250 },
  { idReleve: 2, vehicleId: 101, dateReleve: day(-9, '18:10').replace('Z', ''), nbReleve: 42_980 },
];
