/*
 * Runs filterSignataires over one group and three persons. The group is given first, so the
 * expected order proves that persons are moved ahead of it.
 */
import type { SignataireVoyage } from '@app/domain/travel/workflow.records';
import { filterSignataires } from './signataires';

const person = (id: number, nomPrenomMatricule: string | null): SignataireVoyage => ({
  id,
  isGroupeSignataire: 0,
  signataire: { id: 100 + id, nomPrenomMatricule },
});
const group = (id: number, libelle: string): SignataireVoyage => ({
  id,
  isGroupeSignataire: 1,
  groupeSignataire: { libelle },
});

it.each([
  ['nothing typed', '', [2, 3, 4, 1]],
  ['a part of a name', 'ALP', [2, 4, 1]],
  ['a staff number', '102', [3, 4]],
])('offers persons before groups for %s', (_, term, ids) => {
  // "ALP" finds "Alpha" whatever the case. Person 2 has the inner id 102 and is still not offered
  // for "102", as ids are not searched. Person 4 has no text and therefore turns up each time.
  const candidates = [
    group(1, 'Alpha team'),
    person(2, 'Alpha One (101)'),
    person(3, 'Beta Two (102)'),
    person(4, null),
  ];
  const { data, pagination } = filterSignataires(candidates, term);
  expect(data.map(({ id }) => id)).toEqual(ids);
  expect(pagination).toEqual({ numPage: 1, nombreLignes: ids.length, nbRecordsTotal: ids.length });
});
