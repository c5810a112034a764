/**
 * Makes the staff of two demo companies from fixed lists, so an id gives the same person on each
 * call. `people` hands ids and names to `person`, which derives code, mail and company from them,
 * and `companyOf` leads back from a person to the company. The list is built anew each time, so
 * changes to one are not seen in the next.
 */
export const COMPANY = { id: 1, code: 'LUMEN', libelle: 'Lumen Instruments', codeSoc: 'LUMEN', isFavorite: false };
const OPTICS = { ...COMPANY, id: 2, code: 'OPTIC', libelle: 'Lumen Optics', codeSoc: 'OPTIC' };
export const COMPANIES = [COMPANY, OPTICS];

/** The first people of the company, who have accounts. */
export const [ALICE, BRUNO, CHLOE] = [1, 2, 3];

export const companyOf = (person: Person) => (person.codeSoc === COMPANY.code ? COMPANY : OPTICS);

export interface Person {
  id: number;
  code: string;
  matricule: string;
  codeSoc: string;
  nom: string;
  prenom: string;
  mail: string;
}

const FIRST_NAMES = (
  'Adam Agathe Amina Antoine Béatrice Benoît Camille Carlos Céline Clara Daniel David Diego Élodie Emma Étienne ' +
  'Fatou Félix Gabriel Grace Hanna Hugo Inès Isabelle Jan Jeanne Julien Karim Katarzyna Laura Léa Léon Lucas Lukas ' +
  'Maëlle Marek Marie Mathilde Mehdi Nadia Nina Noah Olivier Pauline Piotr Rania Sofia Théo Victor Zoé'
).split(' ');
const LAST_NAMES = (
  'Andersen Bauer Benali Bernard Blanc Boyer Brun Carpentier Chevalier Clément Da-Silva Diallo Dubois Dupont Dupuis ' +
  'Durand Fabre Faure Ferrari Fischer Fontaine Garnier Gauthier Girard Haddad Hoffmann Jansen Kowalski Lambert ' +
  'Lefèvre Leroy Martin Mercier Moreau Müller Nowak Okafor Perrin Petit Rossi Roussel Schmidt Simon Traoré Wagner'
).split(' ');

/**
 * NFD splits `É` into `E` and an accent, which the pattern drops: `Élodie` gives `elodie`, while
 * `Da-Silva` keeps its hyphen.
 */
const ascii = (text: string) =>
  text
    .normalize('NFD')
    .replace(/[^\w-]/g, '')
    .toLowerCase();

const person = (id: number, prenom: string, nom: string): Person => ({
  id,
  code: ascii(id > 3 ? `${prenom[0]}${nom}${id}` : prenom),
  matricule: String(10_000 + id),
  // Every fourth works for the daughter company.
  codeSoc: (id > 3 && id % 4 === 0 ? OPTICS : COMPANY).code,
  nom,
  prenom,
  mail: `${ascii(prenom)}.${ascii(nom)}@lumen.example`,
});

/** The account that Alice left behind when she changed companies within the group. */
export const formerAccount = (): Person => ({ ...person(2001, 'Alice', 'Martin'), codeSoc: OPTICS.code });

/** Two thousand colleagues, so that a search is worth its name; the first three have accounts. */
export function people(): Person[] {
  // A person stands at the index of the id minus one, on which `mark` in report-lines.ts relies.
  // The 50 first names come round with a last name 11 places further on, so no pair recurs among
  // the 1997; without the shift by `i / 50` pairs would repeat after 450.
  const known = [person(1, 'Alice', 'Martin'), person(2, 'Bruno', 'Leroy'), person(3, 'Chloé', 'Petit')];
  const others = Array.from({ length: 1997 }, (_, i) =>
    person(
      i + 4,
      FIRST_NAMES[(i * 7) % FIRST_NAMES.length] ?? '',
      LAST_NAMES[(i * 11 + Math.floor(i / 50)) % LAST_NAMES.length] ?? '',
    ),
  );
  return [...known, ...others];
}
