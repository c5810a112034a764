/*
 * Tests the rules, the checks and the record of a personal vehicle as plain functions, without
 * Angular or a back-end. Each test starts from the filled form that form() builds, with some
 * values replaced. Changes are then judged through look(), which puts the visibility and the
 * mandatory flag of the dependent fields into one line of text. The checks are judged by the names
 * of the fields they report, and the record by the values it would send.
 */
import type { FieldConfig } from '@app/core/forms/field-config';
import {
  GenreVehicule,
  type SaisieVehiculePersonnel,
  TypeReception,
} from '@app/domain/vehicles/vehicule-personnel.records';
import { lacksSize, problemsOf } from './vehicle-checks';
import { vehiculeOf } from './vehicle-record';
import { withDateCirculation, withGenre, withPasTauxCO2Renseigne, withTypeReception } from './vehicle-rules';

type Form = SaisieVehiculePersonnel;
const { Voiture, Moto, Autres } = GenreVehicule;
const { Aucune, Nationale, Communautaire } = TypeReception;

/**
 * A field is in sight, open to change and not mandatory unless told otherwise, so any other state
 * in a result comes from the rule under test.
 */
const field = (value: unknown, isObligatoire = false): FieldConfig => ({
  value,
  libelleField: '',
  isVisible: true,
  isObligatoire,
  isModifiable: true,
});
/**
 * The code under test reads nothing but the id of a choice. The cast to never lets the same stub
 * stand for a kind, a fuel, a power or a type approval.
 */
const id = <T>(number: T) => ({ id: number }) as never;

/** A recent car of a European type, with all fields filled in, and what a test says of it. */
const form = (values: Partial<Record<keyof Form, unknown>> = {}): Form => {
  // The fuel has id 0 and the rate is 0. Both are values and not gaps, so this form passes
  // problemsOf without a problem.
  const filled = {
    numPlaqueField: 'AB-123-CD',
    dateCirculationField: '2020-05-04T00:00:00',
    marqueField: 'Solenne',
    typeField: 'Aria',
    genreField: id(Voiture),
    cylindreeField: 1199,
    typeCarburantField: id(0),
    puissanceFiscaleField: id(5),
    puissanceFiscaleMotoField: null,
    tauxCo2Field: 0,
    typeReceptionField: id(Communautaire),
    affPersonnesField: [],
    pasTauxCO2RenseigneField: false,
    bInmOuUtilFranceField: true,
    assureVoyageField: false,
    dateSortieField: null,
    certificatImmatriculationField: null,
    ...values,
  };
  // The flags are the same for every field, whatever the values say: even the motorbike power
  // starts in sight on a car. A rule shows its effect only on the fields it touches.
  return Object.fromEntries(Object.entries(filled).map(([name, value]) => [name, field(value)])) as unknown as Form;
};

/** What the user sees of the fields that depend on others. */
function look({ tauxCo2Field, pasTauxCO2RenseigneField: box, puissanceFiscaleField, puissanceFiscaleMotoField }: Form) {
  // Being out of sight wins over being mandatory, and a field that the form lacks counts as
  // hidden.
  const of = (config?: FieldConfig) =>
    !config?.isVisible ? 'hidden' : config.isObligatoire ? 'mandatory' : 'optional';
  // The order of these parts is fixed. The tables expect a piece of this line, so a piece must
  // name neighbouring parts in the same order.
  return [
    `co2 ${of(tauxCo2Field)}`,
    `box ${box.isVisible ? (box.value ? 'ticked' : 'shown') : 'hidden'}`,
    `power ${of(puissanceFiscaleField)}`,
    `moto ${of(puissanceFiscaleMotoField)}`,
  ].join(', ');
}

/**
 * These four turn a rule and its argument into a function from form to form. That lets a rule
 * stand in a table row, or be applied to the result of another, as in
 * approved(Nationale)(kind(Voiture)(form())).
 */
const dated = (date: string | null) => (before: Form) => withDateCirculation(before, date);
const kind = (genre: GenreVehicule) => (before: Form) => withGenre(before, id(genre));
const approved = (type: TypeReception) => (before: Form) => withTypeReception(before, id(type));
const ticked = (isTicked: boolean) => (before: Form) => withPasTauxCO2Renseigne(before, isTicked);

/**
 * What look() says of a form on which no flag was changed.
 */
const UNTOUCHED = 'co2 optional, box shown, power optional, moto optional';
/**
 * Starts a form with the box ticked, to show whether a rule takes the tick away.
 */
const box = { pasTauxCO2RenseigneField: true };

// Each row gives a title, the form before, the change and a piece of the look after it. The first
// two rows sit on both sides of the cut-off: 2004-06-01 is not yet recent, so the rate is hidden
// and the box shown, while 2004-06-02 makes the rate mandatory and also removes the tick that was
// set.
it.each<[string, Form, (form: Form) => Form, string]>([
  ['first driven on the last day without a rate', form(), dated('2004-06-01T00:00:00'), 'co2 hidden, box shown'],
  ['first driven a day later', form(box), dated('2004-06-02T00:00:00'), 'co2 mandatory, box hidden'],
  ['without a date', form(), dated(null), UNTOUCHED],
  ['of a national type, with a date', form({ typeReceptionField: id(Nationale) }), dated('2020-01-01'), UNTOUCHED],
  ['a motorbike with a date', form({ genreField: id(Moto) }), dated('2020-01-01'), UNTOUCHED],

  ['now a car', form(box), kind(Voiture), 'co2 mandatory, box shown, power mandatory, moto hidden'],
  [
    'now a car of a national type',
    form({ ...box, typeReceptionField: id(Nationale) }),
    kind(Voiture),
    'co2 hidden, box ticked, power mandatory, moto hidden',
  ],
  ['now a car without a date', form({ dateCirculationField: null }), kind(Voiture), 'co2 hidden, box shown'],
  ['now a motorbike', form(), kind(Moto), 'co2 optional, box shown, power hidden, moto mandatory'],
  ['now something else', form(), kind(Autres), 'co2 optional, box shown, power mandatory, moto hidden'],

  ['now of a European type', form(box), approved(Communautaire), 'co2 optional, box hidden, power mandatory'],
  [
    'an old one now of a European type',
    form({ dateCirculationField: '2001-01-01' }),
    approved(Communautaire),
    UNTOUCHED,
  ],
  [
    'now of a national type, without a rate',
    kind(Voiture)(form({ tauxCo2Field: null, typeReceptionField: id(Nationale) })),
    approved(Nationale),
    'co2 optional, box shown, power optional, moto hidden',
  ],
  [
    'now of a national type, with a rate',
    kind(Voiture)(form()),
    approved(Nationale),
    'co2 optional, box shown, power mandatory',
  ],

  ['whose document names no rate', form(), ticked(true), 'co2 hidden, box ticked'],
  ['whose document names one after all', form(box), ticked(false), 'co2 mandatory, box shown'],
  ['a motorbike whose document may name one', form({ genreField: id(Moto) }), ticked(false), 'co2 optional, box shown'],
])('%s', (_, before, change, after) => {
  // Only the named piece is compared, so a row says nothing about the parts it leaves out.
  expect(look(change(before))).toContain(after);
});

// The order of the two choices matters. The type approval leaves the rate optional; choosing the
// kind afterwards finds a European car of 2020 and makes it mandatory.
it('makes the rate mandatory once the kind is chosen again after the type', () => {
  const european = approved(Communautaire)(form());
  expect(look(european)).toContain('co2 optional');
  expect(look(kind(Voiture)(european))).toContain('co2 mandatory');
});

// A form may come without the rate field. The rules must not create it, and the checks must not
// ask for it.
it('knows no rate where the company does not ask for it', () => {
  const before = form();
  delete before.tauxCo2Field;
  expect(kind(Voiture)(before).tauxCo2Field).toBeUndefined();
  expect(problemsOf(before)).toEqual({});
});

/**
 * Makes one field mandatory with the given value and leaves the rest of the full form alone, so a
 * problem found can be traced to that field.
 */
const mandatory = (name: keyof Form, value: unknown, isVisible = true): Form => ({
  ...form(),
  [name]: { ...field(value, true), isVisible },
});

// The expected names are compared in order, so the kind must be reported before the fuel. A
// mandatory power out of sight is not asked for, yet a missing type approval is reported even when
// hidden.
it.each<[string, Form, (keyof Form)[]]>([
  ['a full form', form(), []],
  ['a plate that was never typed', mandatory('numPlaqueField', null), ['numPlaqueField']],
  ['a plate that was erased', mandatory('numPlaqueField', ''), ['numPlaqueField']],
  ['no date', mandatory('dateCirculationField', null), ['dateCirculationField']],
  ['no power', mandatory('puissanceFiscaleField', null), ['puissanceFiscaleField']],
  ['no power where none is asked for', mandatory('puissanceFiscaleField', null, false), []],
  ['a rate of 0', mandatory('tauxCo2Field', 0), []],
  ['no rate', mandatory('tauxCo2Field', ''), ['tauxCo2Field']],
  ['a rate that is no number', form({ tauxCo2Field: 'n/a' }), ['tauxCo2Field']],
  ['an engine size that is no number', form({ cylindreeField: 'abc' }), ['cylindreeField']],
  [
    'no type approval, even out of sight',
    { ...form(), typeReceptionField: { ...field(null), isVisible: false } as never },
    ['typeReceptionField'],
  ],
  ['an unknown type approval', form({ typeReceptionField: id(Aucune) }), ['typeReceptionField']],
  ['neither kind nor fuel', form({ genreField: null, typeCarburantField: null }), ['genreField', 'typeCarburantField']],
])('finds what is missing with %s', (_, checked, names) => {
  expect(Object.keys(problemsOf(checked))).toEqual(names);
});

// Either figure is enough for a national approval, and an empty string counts as none. A European
// approval needs neither.
it.each([
  [Nationale, null, '', true],
  [Nationale, null, 124, false],
  [Nationale, id(5), null, false],
  [Communautaire, null, null, false],
])('with type approval %s, power %o and capacity %o lacks one: %s', (type, power, capacity, lacks) => {
  const values = { typeReceptionField: id(type), puissanceFiscaleField: power, cylindreeField: capacity };
  expect(lacksSize(form(values))).toBe(lacks);
});

it('sends what is out of sight, and numbers for what is empty', () => {
  // The tick hides the rate, but the typed "0" must still go out as the number 0. The empty engine
  // size becomes 0 too.
  const electric = form({ typeCarburantField: id(4), tauxCo2Field: '0', cylindreeField: '' });
  expect(vehiculeOf(7, ticked(true)(electric), { fileName: 'card.pdf', idDocGed: 3, token: 'x' })).toMatchObject({
    id: 7,
    cylindree: 0,
    tauxCo2: 0,
    typeCarburant: 4,
    puissanceFiscaleMoto: 0,
    dateSortie: null,
    pasTauxCO2Renseigne: true,
    fichierCertificatImmatriculation: { fileName: 'card.pdf', data: null, deleted: false },
  });
  // An empty rate is sent as -1, which keeps it apart from a real rate of 0. Without a
  // registration document the file name is null.
  expect(vehiculeOf(7, form({ tauxCo2Field: '' }))).toMatchObject({
    tauxCo2: -1,
    fichierCertificatImmatriculation: { fileName: null },
  });
});
