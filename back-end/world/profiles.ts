import { CITIES, HOME, OFFICE, PLANT, type Address } from './addresses.ts';
import type { Person } from './people.ts';

export type City = (typeof CITIES)[number];

export interface PostalAddress {
  place: Address | null;
  secondLine: string;
  postcode: string;
  city: City | null;
}

export const AccountKind = { none: 0, iban: 1, bban: 2, bbanWithAddress: 3 } as const;

export interface BankAccount {
  kind: number;
  iban: string | null;
  bban: string | null;
  bic: string | null;
  address: Record<string, string | null>;
  country: string | null;
}

/** What the company allows and asks of a person. */
export interface ProfileRules {
  hasBank: boolean;
  hasVehicles: boolean;
  mayDelegate: boolean;
  needsSecondMail: boolean;
  needsEmergencyContact: boolean;
  /** The BIC is looked up, not typed. */
  findsBic: boolean;
  /** Works at the plant, whose address stands beside that of the company. */
  hasSite: boolean;
}

export interface Profile {
  rules: ProfileRules;
  /** Members that the application sends back as it got them. */
  identity: Record<string, unknown>;
  contact: Record<string, string | null>;
  assistant: Record<string, string | null>;
  home: PostalAddress;
  work: PostalAddress;
  bank: BankAccount;
}

export const cityNamed = (name: string | null) => CITIES.find((city) => city.nom === name) ?? null;

const at = (place: Address): PostalAddress => ({
  place,
  secondLine: '',
  postcode: place.codePostal ?? '',
  city: cityNamed(place.commune),
});

const STANDARD: ProfileRules = {
  hasBank: true,
  hasVehicles: true,
  mayDelegate: true,
  needsSecondMail: false,
  needsEmergencyContact: true,
  findsBic: true,
  hasSite: true,
};

const ACCOUNT: BankAccount = {
  kind: AccountKind.iban,
  iban: 'FR1420041010050500013M02606',
  bban: null,
  bic: 'LUMNFRPP',
  address: {},
  country: null,
};

const NOTHING: ProfileRules = {
  ...STANDARD,
  hasBank: false,
  hasVehicles: false,
  mayDelegate: false,
  needsEmergencyContact: false,
  hasSite: false,
};

/** Those of whom the company knows something else than of the others. */
const PARTICULAR: Record<number, Partial<Profile> | undefined> = {
  // Bruno, who has little more than his car
  2: {
    rules: { ...NOTHING, hasVehicles: true },
    identity: {},
    home: { place: null, secondLine: '', postcode: '75011', city: null },
    work: at(HOME),
    bank: { ...ACCOUNT, kind: AccountKind.none, iban: null, bic: null },
  },
  // Chloé, whose work address was typed by hand; her own car she may only look at
  3: {
    rules: { ...STANDARD, hasVehicles: false, needsSecondMail: true, findsBic: false },
    work: at({ ...PLANT, geoPoint: null }),
    bank: { ...ACCOUNT, kind: AccountKind.bban, iban: null, bban: '2004101005', bic: 'LUMNFRPP' },
  },
  12: {
    bank: {
      ...ACCOUNT,
      kind: AccountKind.bbanWithAddress,
      iban: null,
      bban: '88120457',
      bic: null,
      address: {
        adresseNumero: '40',
        adresseRue: 'Wharf Road',
        adresseCodePostal: 'N1 7GR',
        adresseVille: 'London',
      },
      country: 'GB',
    },
  },
  14: { rules: NOTHING, bank: { ...ACCOUNT, kind: AccountKind.none, iban: null, bic: null } },
};

/** A copy: what a user changes is his alone, and gone with his company. */
export const newProfile = (person: Person): Profile =>
  structuredClone({
    rules: STANDARD,
    identity: {
      autrePrenom: null,
      dateNaissance: '1988-04-17T00:00:00',
      nomPourVoyager: person.nom,
      nomJeuneFille: null,
      titre: 1,
      sexe: 2,
      pays: 75,
      villeNaissance: 3,
    },
    contact: {
      email1: person.mail,
      email2: `${person.prenom.toLowerCase()}@home.example`,
      telephone: '+33 1 55 00 10 00',
      telephonePortable: '+33 6 55 00 10 00',
      nomPersonneUrgence: 'Camille',
      telPersonneUrgence: '+33 6 55 00 20 00',
    },
    assistant: { nom: 'Diallo', prenom: 'Fatou', email: 'fatou.diallo@lumen.example', telephone: '+33 1 55 00 10 01' },
    home: at(HOME),
    work: at(OFFICE),
    bank: ACCOUNT,
    ...PARTICULAR[person.id],
  });
