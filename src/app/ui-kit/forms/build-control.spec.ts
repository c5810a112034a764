/*
 * Checks the controls that buildControl makes by their errors, their status and the warning for an
 * unknown rule. The table builds a control from a description and rules, gives it a value and
 * compares the names of the errors. The other tests cover the rule that asks the back-end and the
 * name that has no rule.
 */
import type { FieldConfig } from '@app/core/forms/field-config';
import { type FieldRules, buildControl } from './build-control';
import type { FormValidationService } from './form-validation.service';

describe('buildControl', () => {
  // Refuses every number, but through a promise, so that the control can be seen while it waits.
  const service = { validateNif: () => Promise.resolve(false) } as unknown as FormValidationService;
  // An empty, optional field that can be changed; a case names only what differs.
  const build = (config: Partial<FieldConfig>, rules: FieldRules = {}) =>
    buildControl(
      { value: '', libelleField: '', isVisible: true, isObligatoire: false, isModifiable: true, ...config },
      rules,
      service,
    );

  // What the description and the screen ask for, a value, and the errors in the order in which they are found.
  it.each<[Partial<FieldConfig>, FieldRules, unknown, string[]]>([
    [{}, {}, '', []],
    [{ isObligatoire: true }, {}, '', ['required']],
    [{ isObligatoire: true }, { isOnlyWhiteSpaceRequiredFieldError: true }, ' ', ['required']],
    [{ isObligatoire: true, isModifiable: false }, {}, '', []],
    [{ maxLength: 2 }, {}, 'abc', ['maxlength']],
    [{ maxLength: 2, value: 12 }, {}, 'abc', []],
    [{ maxLength: 0 }, {}, 'abc', []],
    [{ maxValue: 100 }, {}, 150, ['max']],
    [{ maxValue: 0 }, {}, 150, []],
    [{ minValue: 0 }, {}, -1, ['min']],
    [{ minValue: 0, isUnsignedInteger: true }, {}, '-1,5', ['min', 'isUnsignedInteger']],
    [{}, { min: 0.0001 }, 0, ['min']],
    [{}, { min: 0 }, 0, []],
    [{}, { invitationsRequired: false }, { invites: [] }, []],
    [{}, { invitationsRequired: true }, { invites: [] }, ['required']],
  ])('%o with %o', (config, rules, value, errors) => {
    // The rules follow the value in the description, not the one set afterwards: with maxLength 2
    // and the value 12, "abc" passes because a number gets no length rule.
    const control = build(config, rules);
    control.setValue(value);
    // The keys keep the order in which the rules ran, so the order is compared too. A locked
    // control has no errors at all, hence the fallback.
    expect(Object.keys(control.errors ?? {})).toEqual(errors);
  });

  it('asks the back-end about what the user can change only', async () => {
    const open = build({ value: 'x' }, { validateNif: true });
    const locked = build({ value: 'x', isModifiable: false }, { validateNif: true });
    expect([open.status, locked.status]).toEqual(['PENDING', 'DISABLED']);
    // One turn of the event loop lets the promise settle and its error reach the control.
    await new Promise((resolve) => setTimeout(resolve));
    expect(open.errors).toEqual({ validateNif: true });
  });

  it('goes on without a rule that nobody knows', () => {
    const warn = vi.spyOn(console, 'warn').mockReturnValue();
    expect(build({}, { unheard: true }).valid).toBe(true);
    expect(warn).toHaveBeenCalledWith("QEL Error: Le validateur unheard n'a pas été trouvé.");
  });
});
