/*
 * Pins down which fields of the request form are reported as wrong, and what is sent of it. The
 * cases start from one complete form and replace single fields, so each shows the effect of its
 * own change.
 */
import type { SaisieAvance } from '@app/domain/advances/advances.records';
import { CHAMPS, demandeOf, problemOf } from './demande-rules';

const field = <T>(value: T, isObligatoire = true, isVisible = true) => ({
  value,
  isObligatoire,
  isVisible,
  isModifiable: true,
  libelleField: '',
});
/**
 * The remark is a single space on purpose: the first test expects no problem with it, so a blank
 * text counts as filled in.
 */
const form = (members: Partial<SaisieAvance> = {}): SaisieAvance => ({
  date: field('2026-03-05'),
  mission: field({ id: 4, libelleAff: 'Lyon', unknown: true }),
  devise: field({ id: 1, code: 'EUR', libelle: 'Euro', nbDecimales: 2, isFavorite: false }),
  montant: field<number | null>(80),
  modeReglement: field({ id: 1, libelle: 'Cash' }),
  remarque: field<string | null>(' '),
  allowedModeReglement: [],
  ...members,
});
/**
 * The results stand in the order of CHAMPS: mission, amount, payment mode, remark.
 */
const problems = (members?: Partial<SaisieAvance>) => CHAMPS.map((champ) => problemOf(form(members), champ));

it('asks for every mandatory field, and for no other', () => {
  const [missing, optional] = [field(null), field(null, false)];
  const all = (nothing: typeof missing) => ({
    mission: nothing,
    montant: nothing,
    modeReglement: nothing,
    remarque: nothing,
  });
  expect(problems()).toEqual([null, null, null, null]);
  expect(problems(all(missing))).toEqual(Array(4).fill('fieldMandatory'));
  expect(problems(all(optional))).toEqual([null, null, null, null]);
});

it('asks for nothing that is not on the screen, where the amount always is', () => {
  // Both fields are hidden, mandatory and empty. The mission is passed over, and the amount is
  // still reported.
  const hidden = field(null, true, false);
  expect(problems({ mission: hidden, montant: hidden })).toEqual([null, 'fieldMandatory', null, null]);
});

// Zero and negative amounts are refused just when the amount is mandatory, but NaN is refused even
// when it is optional.
it.each([
  [0, true, 'leChampNePeutPas0'],
  [-5, true, 'leChampNePeutPas0'],
  [0, false, null],
  [-5, false, null],
  [NaN, false, 'invalidFieldFormat'],
])('checks the amount %d (mandatory: %s)', (montant, isObligatoire, expected) => {
  expect(problemOf(form({ montant: field(montant, isObligatoire) }), 'montant')).toBe(expected);
});

it('sends records as they came, and no date', () => {
  const model = form({ montant: field(null, false) });
  // A date in the result would make this fail, and so would a mission stripped of its unknown
  // member.
  expect(demandeOf(model)).toEqual({
    deviseDemande: model.devise.value,
    mission: { id: 4, libelleAff: 'Lyon', unknown: true },
    modeReglement: { id: 1, libelle: 'Cash' },
    montant: null,
    remarque: ' ',
  });
});
