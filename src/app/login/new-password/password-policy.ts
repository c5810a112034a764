import type { PasswordPolicy } from '@app/core/session/login.records';
import type { TextKey } from '@app/core/texts/text-key';

/** A rule of the company's policy that the phone can judge while the password is typed. */
export interface PolicyRule {
  readonly name: keyof PasswordPolicy;
  readonly count: number;
  readonly one: TextKey;
  readonly many: TextKey;
  readonly isMet: boolean;
}

const count = (text: string, characters: RegExp): number => text.match(characters)?.length ?? 0;

const lower = (password: string) => count(password, /[a-zà-öø-ÿ]/g);
const upper = (password: string) => count(password, /[A-ZÀ-ÖØ-Þ]/g);
const digits = (password: string) => count(password, /[0-9]/g);

/** Counted as the back-end counts: whatever is none of the others is special, "ß", "œ" and Cyrillic included. */
const special = (password: string) => password.length - lower(password) - upper(password) - digits(password);

const COUNTED = [
  {
    name: 'pwdMinLength',
    one: 'nbMinimalTotalCaracSingulier',
    many: 'nbMinimalTotalCaracPluriel',
    measure: (password: string) => password.length,
  },
  {
    name: 'pwdMinLowercaseLetters',
    one: 'nbMinimalMinusculeSingulier',
    many: 'nbMinimalMinusculePluriel',
    measure: lower,
  },
  {
    name: 'pwdMinUppercaseLetters',
    one: 'nbMinimalMajusculeSingulier',
    many: 'nbMinimalMajusculePluriel',
    measure: upper,
  },
  { name: 'pwdMinDigits', one: 'nbMinimalChiffreSingulier', many: 'nbMinimalChiffrePluriel', measure: digits },
  {
    name: 'pwdMinSpecialCaracs',
    one: 'nbMinimalCaracSpeSingulier',
    many: 'nbMinimalCaracSpePluriel',
    measure: special,
  },
] as const satisfies { name: keyof PasswordPolicy; one: TextKey; many: TextKey; measure: unknown }[];

/** The rules in force, in the order of the checklist. Without a login, none can be contained. */
export function policyRules(
  policy: Partial<PasswordPolicy>,
  password: string,
  login: string | null | undefined,
): PolicyRule[] {
  const rules: PolicyRule[] = COUNTED.map(({ name, one, many, measure }) => ({
    name,
    count: policy[name] ?? 0,
    one,
    many,
    isMet: measure(password) >= (policy[name] ?? 0),
  }));
  rules.push({
    name: 'pwdMustNotContainLogin',
    count: policy.pwdMustNotContainLogin ? 1 : 0,
    one: 'noLoginPwd',
    many: 'noLoginPwd',
    isMet: !login || !password.toLowerCase().includes(login.toLowerCase()),
  });
  return rules.filter((rule) => rule.count > 0);
}

/** Why the back-end refuses a password; every other code means the policy as a whole. */
export enum ErreurPolitiqueMdp {
  InRecentHistory = 1,
  InvalidInDico = 10,
}
