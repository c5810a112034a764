/*
 * Runs the rules on real controls, mostly from one table whose rows give a rule, its error key,
 * values that pass and values that fail. Passing means exactly null and failing means exactly that
 * one key set to true, so an extra key breaks the row. Rules that have to be built by a call
 * first, or that look at a sibling control, do not fit the table and have their own tests below
 * it.
 */
import { FormControl, FormGroup, type ValidatorFn } from '@angular/forms';
import { FormValidators } from './form-validators';

const record = (member: string, value: unknown) => ({ [member]: value });

describe('FormValidators', () => {
  // Some rows hold cases that look odd. In the IBAN row 'abc' passes because texts under four
  // characters are not checked yet, and GB82 with 31 ones fails at 35 characters, past the 34 that
  // an IBAN may have. For positiveValueOnly, { montant: -5 } passes: `montant` is read only from
  // an object that also has a member `value`.
  it.each<[keyof typeof FormValidators, string, unknown[], unknown[]]>([
    ['typeNoteRequired', 'required', [null, '', { id: 5 }], [{ id: 0 }]],
    ['isOnlyWhiteSpaceRequiredFieldError', 'required', [' a '], [null, '', 0, '   ', '\n\t']],
    [
      'invitationsRequired',
      'required',
      [null, {}, record('invites', [{ id: 0, typeInvite: 2 }]), record('invites', [{ id: 3, typeInvite: 0 }])],
      [record('invites', []), record('invites', [{ id: 0, typeInvite: 0 }])],
    ],
    ['zuCarControleeRequired', 'required', [0, false, 'x'], [null, undefined, '']],
    [
      'isUnsignedIntegerUniteCours',
      'isUnsignedInteger',
      [null, { unite: 1.5 }, record('value', { unite: '12' })],
      [record('value', { unite: '1.5' }), record('value', { unite: '-1' })],
    ],
    [
      'uniteCoursRequired',
      'required',
      [
        { unite: 1, cours: 2 },
        record('value', { unite: '1', cours: 2 }),
        record('value', { unite: 1, cleanCours: '2.5' }),
      ],
      [null, { unite: 1, cours: 0 }, record('value', {}), record('value', { unite: 1, cleanCours: '' })],
    ],
    [
      'voyageDateMatchImputation',
      'voyageDateMatchImputation',
      [null, { id: 1 }, { isDateMissionMatch: true }],
      [{ isDateMissionMatch: false }],
    ],
    [
      'invalidEmailAddress',
      'invalidEmailAddress',
      [null, '', 'a.b+c@example.com', 'write to A@B.fr please', '"a b"@[192.168.0.1]'],
      ['a', 'a@b', '@example.com', 'a@-b-.'],
    ],
    [
      'invalidIbanFormat',
      'notAValidIbanFormatException',
      [null, '', 'abc', 'GB82WEST12345698765432', 'gb82west12345698765432', 'FR1420041010050500013M02606'],
      ['GB83WEST12345698765432', 'GB82 WEST12345698765432', `GB82${'1'.repeat(31)}`],
    ],
    [
      'invalidBicFormat',
      'notAValidBicFormatException',
      [null, 'abcdEF12', 'ABCDEF12XXX'],
      ['', 'ABCDEF12X', 'ABCDEF12XX', 'ABC1EF12', 'ABCDEF12-XX'],
    ],
    ['invalidBbanFormat', 'notAValidBbanFormatException', [null, 'a'.repeat(30)], ['', 'a'.repeat(31), 'a-b']],
    [
      'positiveValueOnly',
      'negativeValue',
      [null, 0, '12,5', 'abc', { montant: -5 }, { value: 1, montant: 5 }],
      [-1, '-1', '-12.5', '-12,5', { value: 1, montant: -5 }],
    ],
  ])('%s', (name, key, passing, failing) => {
    // The cast hides that the names also cover factories such as `min`: a row naming one compiles,
    // but the call answers a function and not null or an error.
    const rule = FormValidators[name] as ValidatorFn;
    for (const value of passing) expect(rule(new FormControl(value)), JSON.stringify(value)).toBeNull();
    for (const value of failing) expect(rule(new FormControl(value)), JSON.stringify(value)).toEqual({ [key]: true });
  });

  it('takes whole numbers without a sign', () => {
    const rule = FormValidators.isUnsignedInteger();
    // The filter keeps the values that break the expectation, so a failure prints them. Empty
    // values pass here, being the business of the required rule.
    expect(['12', 12, '', null].filter((value) => rule(new FormControl(value)))).toEqual([]);
    expect(['12.5', '-3', '7a'].filter((value) => !rule(new FormControl(value)))).toEqual([]);
  });

  it('reads the decimals behind a comma', () => {
    // Read only up to the comma, '500,5' would be 500 and within the limit, and '0,5' would be 0
    // and below 0.0001.
    expect(FormValidators.max(500)(new FormControl('500,5'))).not.toBeNull();
    expect(FormValidators.min(0.0001)(new FormControl('0,5'))).toBeNull();
  });

  it('asks for a receipt unless the expense is declared without one', () => {
    // The rule finds `noJustificatif` through the parent, so both controls need one group.
    const group = new FormGroup({
      justificatif: new FormControl<unknown>([], FormValidators.justificatifRequired),
      noJustificatif: new FormControl(false),
    });
    const isValid = (receipts: unknown, declared: boolean) => {
      group.setValue({ justificatif: receipts, noJustificatif: declared });
      // setValue fills `justificatif` first, so its rule ran while the sibling still held the
      // answer of the call before; this second run sees both new values.
      group.controls.justificatif.updateValueAndValidity();
      return group.valid;
    };
    expect([isValid([], false), isValid([[]], false)]).toEqual([false, false]);
    // null passes although nothing is declared, since only an array counts as a list of receipts.
    expect([isValid([], true), isValid([[]], true), isValid([{ id: 1 }], false), isValid(null, false)]).toEqual(
      Array(4).fill(true),
    );
    expect(FormValidators.justificatifRequired(new FormControl([]))).toBeNull();
  });
});
