/*
 * Turns the description of a field and the further rules of a screen into one Angular control. The
 * rules that follow from the description come first, then those of the screen in the order of
 * their keys. Each name is looked up among the synchronous validators and then among the
 * asynchronous ones.
 */
import { AsyncValidatorFn, FormControl, ValidatorFn, Validators } from '@angular/forms';
import type { FieldConfig } from '@app/core/forms/field-config';
import { FormAsyncValidators, type FormValidationService } from './form-validation.service';
import { FormValidators } from './form-validators';

/** Further rules of a field: true attaches the rule of that name, false none, anything else is the rule's argument. */
export type FieldRules = Readonly<Record<string, unknown>>;

/** The control that a description asks for. The order of the rules decides which error shows first. */
export function buildControl(config: FieldConfig, rules: FieldRules, service: FormValidationService): FormControl {
  const sync = ownRules(config);
  const async: AsyncValidatorFn[] = [];
  for (const [name, argument] of Object.entries(rules)) {
    // Only false switches a rule off: 0 is an argument, so { min: 0 } still attaches a minimum.
    if (argument === false) continue;
    const rule = (FormValidators as unknown as Record<string, unknown>)[name];
    if (typeof rule === 'function') {
      // With true the member itself is the validator; otherwise it is a factory, as { min: 0.0001
      // } calls min(0.0001).
      sync.push(argument === true ? (rule as ValidatorFn) : (rule as (argument: unknown) => ValidatorFn)(argument));
    } else if (FormAsyncValidators[name]) {
      // A locked field gets no question to the back-end, and no warning either, as the name is
      // known.
      if (config.isModifiable) async.push(FormAsyncValidators[name](service));
    } else {
      console.warn(`QEL Error: Le validateur ${name} n'a pas été trouvé.`);
    }
  }
  return new FormControl(
    { value: config.value, disabled: !config.isModifiable },
    { validators: sync, asyncValidators: async, updateOn: 'blur' },
  );
}

function ownRules({ value, ...config }: FieldConfig): ValidatorFn[] {
  const rules: ValidatorFn[] = [];
  if (config.isObligatoire) rules.push(Validators.required);
  // A missing or zero length sets no limit, and neither does a value such as the number 12.
  if (config.maxLength! > 0 && (!value || typeof value === 'string')) {
    rules.push(Validators.maxLength(config.maxLength!));
  }
  if (config.maxValue! > 0) rules.push(FormValidators.max(config.maxValue!));
  // Tests the type because 0 is a real minimum, whereas a maxValue of 0 means no limit.
  if (typeof config.minValue === 'number') rules.push(FormValidators.min(config.minValue));
  if (config.isUnsignedInteger) rules.push(FormValidators.isUnsignedInteger());
  return rules;
}
