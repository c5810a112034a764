/*
 * Sorts the same three expenses by one column after another and compares the ids that come out.
 * The expected orders show that "asc" puts the highest value first: the amounts 10, 30 and 20 give
 * the ids 2, 3, 1.
 */
import { TypeTri } from '@app/core/session/user';
import { sortFrais } from './sort-frais';

describe('sort of the expenses of a note', () => {
  const frais = (id: number, montant: number, code: string, libelle: string) => ({
    id,
    dateFrais: `2026-01-0${id}T00:00:00`,
    montantRemboursableDevSociete: { montant },
    nature: { id, code, libelle },
    justificatifs: Array<string>(montant % 3).fill('receipt'),
    typDepas: -id,
  });
  const rows = [frais(1, 10, 'B', 'hotel'), frais(2, 30, 'C', 'Taxi'), frais(3, 20, 'A', 'Train')];

  // By label, "Taxi" and "Train" come before "hotel", since capitals rank before small letters.
  // "lieu" has no key, so the order stays.
  it.each([
    ['montant', 'asc', [2, 3, 1]],
    ['montant', 'desc', [1, 3, 2]],
    ['date', 'asc', [3, 2, 1]],
    ['justificatif', 'asc', [3, 1, 2]],
    ['alerte', 'desc', [3, 2, 1]],
    ['nature', 'desc', [3, 1, 2]],
    ['nature by label', 'desc', [2, 3, 1]],
    ['lieu', 'asc', [1, 2, 3]],
  ] as const)('by %s %s', (key, direction, expected) => {
    const [active = '', byLabel] = key.split(' by ');
    const sorted = sortFrais(rows, { active, direction }, byLabel ? TypeTri.Libelle : TypeTri.Code);
    // The rows serve every case, so a sort in place would spoil the next one.
    expect(rows.map(({ id }) => id)).toEqual([1, 2, 3]);
    expect(sorted.map(({ id }) => id)).toEqual(expected);
  });
});
