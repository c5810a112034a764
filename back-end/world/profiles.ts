import { HOME, OFFICE, CITIES, type Address } from './addresses.ts';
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

export interface Profile {
  /** Members that the application sends back as it got them. */
  identity: Record<string, unknown>;
  contact: Record<string, string | null>;
  assistant: Record<string, string | null>;
  home: PostalAddress;
  work: PostalAddress;
  bank: BankAccount;
}

const at = (place: Address): PostalAddress => ({
  place,
  secondLine: '',
  postcode: place.codePostal,
  city: cityNamed(place.commune),
});

export const cityNamed = (name: string) => CITIES.find((city) => city.nom === name) ?? null;

export const newProfile = (person: Person): Profile => ({
  identity: { dateNaissance: '1988-04-17T00:00:00', nomPourVoyager: person.nom },
  contact: { email1: person.mail, telephone: '+33 1 55 00 10 00', telephonePortable: '+33 6 55 00 10 00' },
  assistant: {},
  home: at(HOME),
  work: at(OFFICE),
  bank: {
    kind: AccountKind.iban,
    iban: 'FR1420041010050500013M02606',
    bban: null,
    bic: 'LUMNFRPP',
    address: {},
    country: null,
  },
});
