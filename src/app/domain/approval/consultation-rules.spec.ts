/*
 * Checks when the view of an expense offers its form and which second amount it shows. The rules
 * are called directly with partial expenses cast to the full type, so a rule that starts to read
 * another field needs that field added here.
 */
import type { User } from '@app/core/session/user';
import type { ConsultationFrais } from '@app/domain/notes/consultation-frais.records';
import { TypeAffichageNote } from '@app/domain/notes/notes.records';
import { exchanged, isEditable } from './consultation-rules';

const { NoteAuControle, NoteAuControleCalendaire, NoteAuControlFullScreen, NoteEnSaisie, NoteHistorique, NoteSoumise } =
  TypeAffichageNote;
const ordinary = { fraisLight: {} } as ConsultationFrais;
const perdiem = { ...ordinary, perdiem: {} } as ConsultationFrais;
const perso = { ...ordinary, fraisLight: { isDepensePerso: true } } as ConsultationFrais;

// A note in entry is editable whatever the right or the perdiem, as the first row shows. Elsewhere
// the view must be under control and the right at least 2, or 3 on the full screen, and a perdiem
// or personal expense stays closed even then.
it.each([
  { origin: NoteEnSaisie, model: perdiem, droitFrais: 0, expected: true },
  { origin: NoteSoumise, model: ordinary, droitFrais: 9, expected: false },
  { origin: NoteHistorique, model: ordinary, droitFrais: 9, expected: false },
  { origin: NoteAuControle, model: ordinary, droitFrais: 1, expected: false },
  { origin: NoteAuControle, model: ordinary, droitFrais: 2, expected: true },
  { origin: NoteAuControleCalendaire, model: perdiem, droitFrais: 2, expected: false },
  { origin: NoteAuControlFullScreen, model: ordinary, droitFrais: 2, expected: false },
  { origin: NoteAuControlFullScreen, model: ordinary, droitFrais: 3, expected: true },
  { origin: NoteAuControle, model: perso, droitFrais: 2, expected: false },
])(
  'offers the form in view $origin with the right $droitFrais: $expected',
  ({ origin, model, droitFrais, expected }) => {
    expect(isEditable(model, origin, { droitFrais } as User)).toBe(expected);
  },
);

// The amount is divided by the price and multiplied by the unit: 17 / 0.85 * 1 and 3200 / 16000 *
// 100 both give 20. A price of 0 gives null before any division, which the test reads as
// undefined.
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
  expect(exchanged({ frais } as ConsultationFrais, NoteAuControle)?.montant).toBe(expected);
});

// Only the currency codes are compared: with EUR on both sides the result is null, although the
// amounts 20 and 18 differ.
it.each([
  { code: 'USD', expected: 18 },
  { code: 'EUR', expected: undefined },
])("shows the company's amount beside one in $code when a note is reviewed", ({ code, expected }) => {
  const frais = { montantRemboursableDevSaisie: { montant: 20, devise: { code } } };
  const fraisLight = { montantRemboursableDevSociete: { montant: 18, devise: { code: 'EUR' } } };
  expect(exchanged({ frais, fraisLight } as ConsultationFrais, NoteAuControlFullScreen)?.montant).toBe(expected);
});
