/*
 * Checks how a guest's stored texts are turned back into entries of the configuration, and when
 * criteria count as empty. The fixtures are shared and not changed by the tests.
 */
import type { ConfigPS, Invite } from '@app/domain/expense-form/invites.records';
import { criteriaOf, isEmpty, noCriteria, specialitiesOf } from './criteria';

const [physician, pharmacist] = [
  { id: 1, libelle: 'Physician' },
  { id: 2, libelle: 'Pharmacist' },
];
/**
 * Biology exists in both professions, so its label alone is ambiguous; Hospital belongs to the
 * pharmacist alone.
 */
const [a1, b1, b2] = [
  { code: 'A1', libelle: 'Biology', idProfession: 1 },
  { code: 'B1', libelle: 'Biology', idProfession: 2 },
  { code: 'B2', libelle: 'Hospital', idProfession: 2 },
];
const config: ConfigPS = { jobs: [physician, pharmacist], specialities: [a1, b1, b2] };
const guest: Invite = { id: 9, nom: 'Doe', prenom: null, typeInvite: 4 };

describe('criteria of health professionals', () => {
  // In the third case no job matches the empty profession, so all specialities are searched and a1
  // comes first. In the fourth, Physician leaves just a1 to search, and Hospital is not found.
  it.each([
    ['by code, whatever the label', { profession: 'Pharmacist', savoirFaire: 'Biology', codeSavoirFaire: 'B1' }, b1],
    ['by label within the profession', { profession: 'Pharmacist', savoirFaire: 'Biology' }, b1],
    ['by label alone', { profession: '', savoirFaire: 'Biology' }, a1],
    ['not at all', { profession: 'Physician', savoirFaire: 'Hospital' }, null],
  ])('find the speciality of a guest %s', (_, data, speciality) => {
    // Compares by identity: the result must be the very object of the configuration, not a copy.
    expect(criteriaOf({ ...guest, ...data }, config).psSpeciality).toBe(speciality);
  });

  it('offer the specialities of the profession', () => {
    expect(specialitiesOf(config, pharmacist)).toEqual([b1, b2]);
    expect(specialitiesOf(config, null)).toHaveLength(3);
  });

  it('are empty whatever the errors and the person corrected', () => {
    expect(isEmpty({ ...noCriteria(), psId: 3, error: { nom: true, prenom: true, profession: true } })).toBe(true);
    expect(isEmpty({ ...noCriteria(), psCity: 'Lyon' })).toBe(false);
  });
});
