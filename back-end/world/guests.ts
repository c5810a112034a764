/*
 * Gives colleagues, outside contacts and health professionals one common shape, told apart by
 * typeInvite. All of them pass through guest, which fills the fields that a kind does not use. The
 * two lists are computed once, when the module loads, and their identifiers start at 5000 and 7000
 * to stay apart.
 */
import type { Person } from './people.ts';

export const GuestKind = { none: 0, internal: 1, external: 2, professional: 3, unlisted: 4 } as const;

export interface Guest {
  id: number;
  code: string;
  nom: string;
  prenom: string;
  societe: string;
  fonction: string | null;
  typeInvite: number;
  idFavoris: number | null;
  numRPPS: string;
  numConvention: string;
  profession: string;
  savoirFaire: string;
  codeSavoirFaire: string;
  etablissement: string;
  cp: string;
  ville: string;
}

/**
 * A field left out gets its default, but one given as undefined would overwrite it; callers with a
 * missing value therefore pass an empty text.
 */
export const guest = (members: Partial<Guest>): Guest => ({
  id: 0,
  code: '',
  nom: '',
  prenom: '',
  societe: '',
  fonction: null,
  typeInvite: 0,
  idFavoris: null,
  numRPPS: '',
  numConvention: '',
  profession: '',
  savoirFaire: '',
  codeSavoirFaire: '',
  etablissement: '',
  cp: '',
  ville: '',
  ...members,
});

/**
 * Keeps the person's own identifier and copies just these four fields, so nothing else of the
 * record travels with the guest.
 */
export const colleague = ({ id, code, nom, prenom }: Person) =>
  guest({ id, code, nom, prenom, typeInvite: GuestKind.internal });

const COMPANIES = ['Ateliers Morel', 'Brightwater Ltd', 'Cartier & Fils', 'Dornbach GmbH', 'Elektra Sp. z o.o.'];
const CONTACTS = [
  'Hélène Aubry',
  'Oliver Grant',
  'Paul Cartier',
  'Sabine Dorn',
  'Tomasz Zając',
  'Irène Morel',
  'Lucy Hart',
];

export const EXTERNAL_GUESTS = CONTACTS.flatMap((name, i) => {
  const [prenom = '', nom = ''] = name.split(' ');
  // Each contact appears at two neighbouring companies, as two guests. Contact 4 starts at company
  // 1 and becomes 5040 and 5041, of whom the second is a buyer.
  return COMPANIES.slice(i % 3, (i % 3) + 2).map((societe, j) =>
    guest({
      id: 5000 + 10 * i + j,
      code: `X${i}${j}`,
      nom,
      prenom,
      societe,
      fonction: j ? 'Buyer' : null,
      typeInvite: GuestKind.external,
    }),
  );
});

export const JOBS = [
  { id: 1, libelle: 'Physician' },
  { id: 2, libelle: 'Pharmacist' },
  { id: 3, libelle: 'Nurse' },
];
/**
 * A label may occur under two professions, as Biology does, so only the code tells them apart.
 * Nurses have no entry.
 */
export const SPECIALITIES = [
  { code: 'A1', libelle: 'Biology', idProfession: 1 },
  { code: 'A2', libelle: 'Cardiology', idProfession: 1 },
  { code: 'A3', libelle: 'General practice', idProfession: 1 },
  { code: 'B1', libelle: 'Biology', idProfession: 2 },
  { code: 'B2', libelle: 'Hospital pharmacy', idProfession: 2 },
];

const SURNAMES = 'Abadie Barreau Caron Delmas Estève Forestier Gaillard Hamon Imbert Jacquet Klein Lacombe'.split(' ');
const TOWNS = [
  ['75011', 'Paris'],
  ['69002', 'Lyon'],
  ['59800', 'Lille'],
];

/** The directory of health professionals: four of each surname, so that a search can find too many. */
export const PROFESSIONALS = SURNAMES.flatMap((nom, i) =>
  ['Anne', 'Bertrand', 'Claire', 'Denis'].map((prenom, j) => {
    const job = JOBS[(i + j) % JOBS.length];
    // The first two specialities of the profession alternate; a nurse finds none and gets empty
    // texts. For surname 0 and first name 1, the job is pharmacist and the speciality B2.
    const speciality = SPECIALITIES.filter((each) => each.idProfession === job?.id)[j % 2];
    const [cp = '', ville = ''] = TOWNS[(i + j) % TOWNS.length] ?? [];
    return guest({
      id: 7000 + 4 * i + j,
      code: `PS${4 * i + j}`,
      nom,
      prenom,
      societe: `Hôpital Saint-Roch<br/>${cp} <b>${ville}</b>`,
      typeInvite: GuestKind.professional,
      numRPPS: String(10_100_000_000 + 4 * i + j),
      profession: job?.libelle,
      savoirFaire: speciality?.libelle ?? '',
      codeSavoirFaire: speciality?.code ?? '',
      etablissement: 'Hôpital Saint-Roch',
      cp,
      ville,
    });
  }),
);
