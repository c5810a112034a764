/*
 * Tests the bank account from entry to sending: the checks on each field, the switch between kinds
 * of account, and the record made for the back-end. The forms are built by `formOf` with just the
 * properties these functions read. `FULL` serves as the loaded form; each of its fields holds its
 * own name, so a value that is kept or cleared is easy to recognise.
 */
import { type SaisieReferencesBancaires, TypeCompte } from '@app/domain/people/banque.records';
import type { SaisieInfoPerso } from '@app/domain/people/coordonnees.records';
import { checkBban, checkBic, checkIban, lacksAddress, problemsOf } from './bank-checks';
import { infosPersosOf } from './references-envoyees';
import { withTypeCompte } from './type-compte';

/**
 * The order matters: `asked` answers in it, and positions 3 to 7 are the five address lines that a
 * test cuts out.
 */
const NAMES = [
  'ibanField',
  'bbanField',
  'bicField',
  'adresseNumeroField',
  'adresseRueField',
  'adresseComplementaireField',
  'adresseCodePostalField',
  'adresseVilleField',
  'adressePaysField',
] as const;

type Values = Partial<Record<(typeof NAMES)[number], unknown>>;

/**
 * Fields that are not given hold null, and all are mandatory. The cast is needed because the other
 * properties of a form are left out.
 */
const formOf = (id: TypeCompte, values: Values): SaisieReferencesBancaires =>
  ({
    typeCompteField: { value: { id } },
    ...Object.fromEntries(NAMES.map((name) => [name, { value: values[name] ?? null, isObligatoire: true }])),
  }) as unknown as SaisieReferencesBancaires;

const FULL = formOf(TypeCompte.IbanEtBic, Object.fromEntries(NAMES.map((name) => [name, name])));
/**
 * Lists the visible fields, with "!" after the mandatory ones. `formOf` sets no visibility, so it
 * is meant for forms that went through `withTypeCompte`.
 */
const asked = (form: SaisieReferencesBancaires) =>
  NAMES.filter((name) => form[name].isVisible).map((name) => `${name}${form[name].isObligatoire ? '!' : ''}`);

describe('the bank form', () => {
  it.each([
    { check: checkIban, cases: [null, '', 'FR1'], error: 'fieldMandatory' },
    { check: checkIban, cases: ['FR14 2004', 'FR15', 'A'.repeat(35)], error: 'profilInfoPersoErreurIban' },
    { check: checkIban, cases: ['FR1420041010050500013M02606', 'fr1420041010050500013m02606'], error: undefined },
    { check: checkBic, cases: [null, ''], error: 'fieldMandatory' },
    { check: checkBic, cases: [' ', 'LUMN'], error: 'profilInfoPersoErreurBic' },
    { check: checkBban, cases: [null, ''], error: 'fieldMandatory' },
    { check: checkBban, cases: ['1 2'], error: 'profilInfoPersoErreurBban' },
  ])('says $error to $cases', ({ check, cases, error }) => {
    for (const value of cases) {
      expect(check(value, null), `${value}`).toBe(error);
      // Even an invalid value passes when it equals the loaded one; an empty value is left out,
      // since it stays an error either way.
      if (value) expect(check(value, value), `${value} on record`).toBeUndefined();
    }
  });

  it('asks for what the kind of account needs, and forgets the rest', () => {
    const to = (id: TypeCompte, form = FULL) => withTypeCompte(form, { id });
    expect(asked(to(TypeCompte.IbanEtBic))).toEqual(['ibanField!', 'bicField!']);
    expect(asked(to(TypeCompte.BbanEtBic))).toEqual(['bbanField!', 'bicField!']);
    // The address lines carry no "!" because they are visible but optional.
    expect(asked(to(TypeCompte.BbanEtAdresse))).toEqual(['bbanField!', ...NAMES.slice(3, 8), 'adressePaysField!']);
    expect(asked(to(TypeCompte.Aucun))).toEqual([]);

    const domestic = to(TypeCompte.BbanEtBic);
    // The IBAN is no longer asked for and becomes null, while the BIC is asked for by both kinds
    // and stays.
    expect([domestic.ibanField.value, domestic.bicField.value]).toEqual([null, 'bicField']);
    // The BIC belonged to the account number that is gone.
    expect(to(TypeCompte.IbanEtBic, domestic).bicField.value).toBe('');
    // Here the IBAN is still filled in, so its BIC is kept.
    expect(to(TypeCompte.IbanEtBic).bicField.value).toBe('bicField');
    expect([to(TypeCompte.BbanEtAdresse).bicField.value, to(TypeCompte.Aucun).bicField.value]).toEqual([null, '']);
  });

  it('checks only what the kind of account needs', () => {
    const empty = (id: TypeCompte) => Object.keys(problemsOf(formOf(id, {}), FULL));
    // Compares the keys, which are there even when a check finds nothing.
    expect([1, 2, 3, 0].map((id) => empty(id).join())).toEqual(['iban,bic', 'bban,bic', 'bban,pays', '']);
  });

  it.each([
    [{}, true],
    [{ adresseNumeroField: '40', adresseComplementaireField: 'B' }, true],
    [{ adresseCodePostalField: 'N1' }, false],
  ])('wants an address of the bank: %j', (values, isLacking) => {
    expect(lacksAddress(formOf(TypeCompte.BbanEtAdresse, values))).toBe(isLacking);
    // The same values never lack an address for a kind of account that does not ask for one.
    expect(lacksAddress(formOf(TypeCompte.BbanEtBic, values))).toBe(false);
  });

  it('tells the back-end what was changed', () => {
    // Answers every property with a field whose value is null, so no contact or home address has
    // to be written out.
    const info = new Proxy({}, { get: () => ({ value: null }) }) as SaisieInfoPerso;
    const sent = (form: SaisieReferencesBancaires) => infosPersosOf(info, form, FULL).referencesBancaires;
    // The IBAN equals that of `FULL`, the BIC differs, and the empty BBAN gives null rather than
    // true or false.
    expect(sent(formOf(1, { ibanField: 'ibanField', bicField: 'other', bbanField: '' }))).toMatchObject({
      typeCompte: 1,
      identifiantBancaire: 1,
      ibanModified: false,
      bicModified: true,
      bbanModified: null,
      pays: undefined,
    });
    const country = { adressePaysField: { code: 'GB' } };
    expect(sent(formOf(3, country))).toMatchObject({ typeCompte: 2, identifiantBancaire: 2, pays: 'GB' });
    expect(sent(formOf(2, {}))).toMatchObject({ typeCompte: 2, identifiantBancaire: 1 });
  });
});
