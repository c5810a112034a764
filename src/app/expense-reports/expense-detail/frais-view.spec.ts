import type { User } from '@app/core/session/user';
import type { ConsultationFrais } from '@app/domain/notes/consultation-frais.records';
import { EtatNote, TypeAffichageNote } from '@app/domain/notes/notes.records';
import { exchanged, isDuplicable, isEditable } from './frais-view';

const { NoteAuControle, NoteAuControleCalendaire, NoteEnSaisie, NoteHistorique, NoteSoumise } = TypeAffichageNote;
const ordinary = { etatNote: EtatNote.EnSaisie, fraisLight: {} } as ConsultationFrais;
const perdiem = { ...ordinary, perdiem: {} } as ConsultationFrais;
const perso = { ...ordinary, fraisLight: { isDepensePerso: true } } as ConsultationFrais;

it.each([
  { origin: NoteEnSaisie, model: perdiem, droitFrais: 0, expected: true },
  { origin: NoteSoumise, model: ordinary, droitFrais: 9, expected: false },
  { origin: NoteHistorique, model: ordinary, droitFrais: 9, expected: false },
  { origin: NoteAuControle, model: ordinary, droitFrais: 1, expected: false },
  { origin: NoteAuControle, model: ordinary, droitFrais: 2, expected: true },
  { origin: NoteAuControleCalendaire, model: perdiem, droitFrais: 2, expected: false },
  { origin: NoteAuControle, model: perso, droitFrais: 2, expected: false },
])(
  'offers the form in view $origin with the right $droitFrais: $expected',
  ({ origin, model, droitFrais, expected }) => {
    expect(isEditable(model, origin, { droitFrais } as User)).toBe(expected);
  },
);

it('duplicates only what was entered by hand, in a note in entry', () => {
  expect(isDuplicable(ordinary, NoteEnSaisie)).toBe(true);
  expect(isDuplicable(ordinary, NoteAuControle)).toBe(false);
  expect(isDuplicable({ ...ordinary, etatNote: EtatNote.AuControle }, NoteSoumise)).toBe(false);
  expect(isDuplicable(perdiem, NoteEnSaisie)).toBe(false);
  for (const flag of [
    'isDepensePerso',
    'isFraisCarte',
    'isFraisCartePerso',
    'isFraisCarteSociete',
    'isFromFraisRefuse',
  ])
    expect(isDuplicable({ ...ordinary, fraisLight: { [flag]: true } } as never, NoteEnSaisie), flag).toBe(false);
});

it.each([
  { unit: 1, price: 0.85, amount: 17, expected: 20 },
  { unit: 100, price: 16_000, amount: 3200, expected: 20 },
  { unit: 1, price: 0, amount: 17, expected: undefined },
])('exchanges $amount at $price for $unit', ({ unit, price, amount, expected }) => {
  const uniteCours = {
    uniteValeur: unit,
    uniteDevise: { code: 'EUR' },
    coursValeur: price,
    coursDevise: { code: 'X' },
  };
  const frais = { montantRemboursableDevSaisie: { montant: amount }, uniteCours };
  expect(exchanged({ frais } as ConsultationFrais)?.montant).toBe(expected);
});
