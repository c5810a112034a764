import { AbstractControl, ValidationErrors, ValidatorFn, Validators } from '@angular/forms';
import { isBban, isBic, isIban } from '@app/domain/people/bank-identifiers';
import { plainDecimal, readDecimal } from './decimal';

type Rule = (control: AbstractControl<unknown>) => ValidationErrors | null;

const fails = (key: string, failed: boolean): ValidationErrors | null => (failed ? { [key]: true } : null);
const member = (value: unknown, name: string): unknown => (value as Record<string, unknown> | null | undefined)?.[name];
const isEmpty: Rule = (control) => Validators.required(control);

/** With its comma read as a point: the platform's own limits stop reading there. */
const asDecimal = (rule: ValidatorFn): Rule => {
  return (control) => rule({ value: isEmpty(control) ? null : readDecimal(control.value) } as AbstractControl);
};

/** The address pattern of RFC 5322, found anywhere in the text. */
const EMAIL = (() => {
  const atom = "[a-z0-9!#$%&'*+/=?^_`{|}~-]+";
  const quoted = String.raw`"(?:[\x01-\x21\x23-\x5b\x5d-\x7f]|\\[\x01-\x09\x0b\x0c\x0e-\x7f])*"`;
  const label = '[a-z0-9](?:[a-z0-9-]*[a-z0-9])?';
  const byte = '(?:25[0-5]|2[0-4][0-9]|[01]?[0-9]?[0-9])';
  const tagged = String.raw`[a-z0-9-]*[a-z0-9]:(?:[\x01-\x08\x0b\x0c\x0e-\x1f\x21-\x5a\x5e-\x7f]|\\[\x01-\x09\x0b\x0c\x0e-\x7f])+`;
  const domain = String.raw`(?:${label}\.)+${label}|\[(?:(?:${byte}\.){3}${byte}|${tagged})\]`;
  return new RegExp(String.raw`(?:${atom}(?:\.${atom})*|${quoted})@(?:${domain})`, 'i');
})();

/**
 * The rules that screens attach to fields by name, beside the platform's own. Each reads one control and answers
 * nothing, or one error whose text is in FORM_ERRORS.
 */
export class FormValidators extends Validators {
  static override min(min: number): ValidatorFn {
    return asDecimal(Validators.min(min));
  }

  static override max(max: number): ValidatorFn {
    return asDecimal(Validators.max(max));
  }

  /** A note type with the id 0 stands for none. */
  static typeNoteRequired: Rule = (control) =>
    fails('required', !isEmpty(control) && member(control.value, 'id') === 0);

  static isOnlyWhiteSpaceRequiredFieldError: Rule = ({ value }) =>
    fails('required', !value || (typeof value === 'string' && !value.trim()));

  /** No receipt, and no declaration that there is none. */
  static justificatifRequired: Rule = ({ value, parent }) => {
    const isWithout = Array.isArray(value) && (!value.length || (Array.isArray(value[0]) && !value[0].length));
    const declared = parent?.get('noJustificatif');
    return fails('required', isWithout && !!declared && !declared.value);
  };

  /** Rows that were opened but not filled are no guests. */
  static invitationsRequired: Rule = ({ value }) => {
    const invites = member(value, 'invites') as { id: number; typeInvite: number }[] | null | undefined;
    return fails('required', !!invites && !invites.some((invite) => invite.id !== 0 || invite.typeInvite !== 0));
  };

  static zuCarControleeRequired: Rule = ({ value }) =>
    fails('required', value === null || value === undefined || value === '');

  static isUnsignedInteger(): ValidatorFn {
    return (control) => fails('isUnsignedInteger', !isEmpty(control) && !isDigits(control.value));
  }

  static isUnsignedIntegerUniteCours: Rule = (control) => {
    const edited = isEmpty(control) ? undefined : member(control.value, 'value');
    return fails('isUnsignedInteger', edited !== undefined && !isDigits(member(edited, 'unite')));
  };

  /** A pair that was just edited is in the change that the control holds until the answer. */
  static uniteCoursRequired: Rule = ({ value }) => {
    const pair = member(value, 'value') ?? value;
    const cours = member(pair, 'cleanCours') ?? member(pair, 'cours');
    return fails('required', !Number(member(pair, 'unite')) || !Number(cours));
  };

  static voyageDateMatchImputation: Rule = ({ value }) =>
    fails('voyageDateMatchImputation', member(value, 'isDateMissionMatch') === false);

  static invalidEmailAddress: Rule = ({ value }) => fails('invalidEmailAddress', !!value && !EMAIL.test(text(value)));

  static invalidIbanFormat: Rule = ({ value }) =>
    fails('notAValidIbanFormatException', typeof value === 'string' && value.length >= 4 && !isIban(value));

  static invalidBicFormat: Rule = ({ value }) =>
    fails('notAValidBicFormatException', isPresent(value) && !isBic(text(value)));

  static invalidBbanFormat: Rule = ({ value }) =>
    fails('notAValidBbanFormatException', isPresent(value) && !isBban(text(value)));

  /** Takes an amount or a record with one. */
  static positiveValueOnly: Rule = ({ value }) => {
    const isRecord = typeof value === 'object' && value !== null && 'value' in value;
    return fails('negativeValue', readDecimal(isRecord ? member(value, 'montant') : value) < 0);
  };
}

const isPresent = (value: unknown): boolean => value !== null && value !== undefined;
const text = (value: unknown): string => (typeof value === 'string' ? value : '');
const isDigits = (value: unknown): boolean => /^\d+$/.test(plainDecimal(`${value as string}`) ?? '');
