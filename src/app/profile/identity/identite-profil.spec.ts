/*
 * Checks that identiteOf takes the plain values out of the profile form and reduces the country
 * and the title to their ids.
 */
import type { SaisieProfil } from '@app/domain/people/profil.records';
import { identiteOf } from './identite-profil';

const field = (value: unknown) => ({ value });
/**
 * Has no titreField, so each row decides alone how the title comes in.
 */
const PROFIL = {
  nomField: field('Martin'),
  prenomField: field('Alice'),
  langueField: field(null),
  autrePrenomField: field(null),
  dateNaissanceField: field('1988-04-17T00:00:00'),
  nomPourVoyagerField: field('MARTIN'),
  nomJeuneFilleField: field(''),
  sexeField: field(2),
  paysField: field({ id: 75, code: 'FR' }),
  villeNaissanceField: field(null),
};

// A missing field gives null, a field without a value gives no key, and a filled one gives its id.
it.each([
  ['without the field', {}, { titre: null }],
  ['without a value', { titreField: field(null) }, {}],
  ['with a value', { titreField: field({ id: 1 }) }, { titre: 1 }],
])('an identity goes back as it came, its title %s', (_, titre, expected) => {
  const identite = identiteOf({ ...PROFIL, ...titre } as unknown as SaisieProfil);
  // The trip through JSON drops undefined keys, so the comparison is with what would be sent.
  expect(JSON.parse(JSON.stringify(identite))).toEqual({
    autrePrenom: null,
    dateNaissance: '1988-04-17T00:00:00',
    langue: null,
    nom: 'Martin',
    nomPourVoyager: 'MARTIN',
    nomJeuneFille: '',
    pays: 75,
    prenom: 'Alice',
    sexe: 2,
    villeNaissance: null,
    ...expected,
  });
});
