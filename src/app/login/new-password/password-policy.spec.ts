/*
 * Checks policyRules at its borders: which characters count for which rule, when the login is
 * refused, and which rules are listed at all.
 */
import type { PasswordPolicy } from '@app/core/session/login.records';
import { policyRules } from './password-policy';

/**
 * Names of the rules in force that the password fails, in the order of the checklist.
 */
const missing = (policy: Partial<PasswordPolicy>, password: string, login?: string | null) =>
  policyRules(policy, password, login)
    .filter(({ isMet }) => !isMet)
    .map(({ name }) => name);

it.each<[Partial<PasswordPolicy>, met: string, missed: string]>([
  [{ pwdMinLength: 8 }, '12345678', '1234567'],
  [{ pwdMinLowercaseLetters: 2 }, 'éà', 'éÉ'],
  [{ pwdMinUppercaseLetters: 1 }, 'É', 'Œ'],
  [{ pwdMinDigits: 1 }, 'a1', 'a²'],
  [{ pwdMinSpecialCaracs: 1 }, 'ß', 'ÿ'],
  [{ pwdMinSpecialCaracs: 1 }, 'a b', 'ab'],
  [{ pwdMinSpecialCaracs: 1 }, 'Ж', 'Z'],
  [{ pwdMinSpecialCaracs: 1 }, '÷', '7'],
])('%j accepts "%s", not "%s"', (policy, met, missed) => {
  expect(missing(policy, met)).toEqual([]);
  // Each row sets one rule, so its only key is the whole expected list. "éÉ", for instance, has
  // one lowercase letter where two are asked.
  expect(missing(policy, missed)).toEqual(Object.keys(policy));
});

it('refuses the login in any case of letters, and nobody without a login', () => {
  const policy = { pwdMustNotContainLogin: true };
  expect(missing(policy, 'my-ALICE-1', 'Alice')).toEqual(['pwdMustNotContainLogin']);
  for (const login of ['', null, undefined]) expect(missing(policy, 'my-alice-1', login)).toEqual([]);
});

it('lists only the rules in force', () => {
  const policy = { pwdMinDigits: 1, pwdMinLength: 8, pwdMinSpecialCaracs: 0, pwdMustNotContainLogin: false };
  // The digits stand first in the policy, yet the length leads the result: the order is that of
  // the checklist. The 0 and the false drop out.
  expect(policyRules(policy, '', null).map(({ name, count }) => [name, count])).toEqual([
    ['pwdMinLength', 8],
    ['pwdMinDigits', 1],
  ]);
});
