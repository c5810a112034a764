/*
 * Maps the key of a validation error to a function that makes a text key and its arguments from
 * the field's description. A small factory builds these functions once; they read the description
 * only when a message is due, so label and limits are those of the moment.
 */
import type { FieldConfig } from '@app/core/forms/field-config';
import type { TextKey } from '@app/core/texts/text-key';

export interface FormError {
  key: TextKey;
  args?: unknown[];
}

const label = ({ libelleField }: FieldConfig) => [libelleField];

/**
 * With the label 'Town' and a maxLength of 30, the `maxlength` entry gives args ['Town', 30]; an
 * entry without an `args` function leaves them undefined.
 */
const error =
  (key: TextKey, args?: (config: FieldConfig) => unknown[]) =>
  (config: FieldConfig): FormError => ({ key, args: args?.(config) });

/** What a field says about the first rule that it breaks, by the rule's error. */
export const FORM_ERRORS: Readonly<Record<string, (config: FieldConfig) => FormError>> = {
  min: error('errorUnsignedInteger'),
  max: error('errorMessageMaxExceeded', ({ libelleField, maxValue }) => [libelleField, maxValue]),
  required: error('fieldMandatory', label),
  maxlength: error('errorMessageMaxLenghtExceededSimple', ({ libelleField, maxLength }) => [libelleField, maxLength]),
  notAValidMonthYearShortDateException: error('monthYearDateInvalide'),
  isUnsignedInteger: error('errorUnsignedInteger'),
  voyageDateMatchImputation: error('createNoteErrorDateInputationMission'),
  invalidEmailAddress: error('invalidFieldFormat', label),
  notAValidIbanFormatException: error('ProfilInfoPersoErreurIban'),
  notAValidBicFormatException: error('ProfilInfoPersoErreurBic'),
  notAValidBbanFormatException: error('ProfilInfoPersoErreurBban'),
  validateNif: error('invalidFieldFormat', label),
  notANumber: error('invalidFieldFormat', label),
  isNegativeNumber: error('10160', label),
  negativeValue: error('champMontantNegatif'),
};
