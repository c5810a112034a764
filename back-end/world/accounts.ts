import { randomInt, randomUUID } from 'node:crypto';
import type { Person } from './people.ts';

export type AccountName = 'alice' | 'bruno' | 'chloe';

export const POLICY = {
  pwdMinLength: 8,
  pwdMinUppercaseLetters: 1,
  pwdMinLowercaseLetters: 1,
  pwdMinDigits: 1,
  pwdMinSpecialCaracs: 0,
  pwdNbHistNotReuse: 3,
  pwdMustNotContainLogin: true,
  pwdNotInDictionary: true,
};

const DICTIONARY = ['password', 'motdepasse', 'azerty', 'qwerty', '12345678'];
const LOCK_MINUTES = 30;

/** A person who can sign in, and what keeps him from it. Tests and the demo page write these members. */
export class Account {
  passwords = ['Welcome1'];
  passwordExpired = false;
  termsAccepted = true;
  /** Whether the application asks for a code of four digits; "" until the user has chosen one. */
  securityCodeRequired = false;
  securityCode = '';
  failures = 0;
  lockedUntil = 0;
  mailedCode = '';

  constructor(
    readonly person: Person,
    readonly rights: { approver: boolean },
    readonly recovery: { mail: boolean; question?: string; answer?: string },
    public language: string,
  ) {}

  get password() {
    return this.passwords[0] ?? '';
  }

  isLocked() {
    return Date.now() < this.lockedUntil;
  }

  /** Five wrong passwords in a row close the account for half an hour. */
  accepts(password: unknown): boolean {
    if (this.isLocked()) return false;
    if (password === this.password) {
      this.failures = 0;
      return true;
    }
    if (++this.failures >= 5) {
      this.failures = 0;
      this.lockedUntil = Date.now() + LOCK_MINUTES * 60_000;
    }
    return false;
  }

  /** The codes of the rules that a new password breaks. */
  brokenRules(password: string): number[] {
    const count = (pattern: RegExp) => password.match(pattern)?.length ?? 0;
    const rules: [code: number, broken: boolean][] = [
      [1, this.passwords.slice(0, POLICY.pwdNbHistNotReuse).includes(password)],
      [2, password.length < POLICY.pwdMinLength],
      [3, count(/\p{Lu}/gu) < POLICY.pwdMinUppercaseLetters],
      [4, count(/\p{Ll}/gu) < POLICY.pwdMinLowercaseLetters],
      [5, count(/\d/g) < POLICY.pwdMinDigits],
      [9, password.toLowerCase().includes(this.person.code)],
      [10, DICTIONARY.some((word) => password.toLowerCase().includes(word))],
    ];
    return rules.filter(([, broken]) => broken).map(([code]) => code);
  }

  changePassword(password: string) {
    this.passwords.unshift(password);
    this.passwordExpired = false;
    this.failures = this.lockedUntil = 0;
  }

  mailCode() {
    this.mailedCode = String(randomInt(1_000_000)).padStart(6, '0');
  }
}

/** What the cookie stands for: who signed in, and whom he works for. */
export class Session {
  readonly id = randomUUID();
  used: Person;
  /** The note opened last, which the pages of the odometers mean. */
  noteId = 0;
  /** Set once the account is used on another device. */
  takenOver?: { nom: string; prenom: string; date: string; heure: string };

  constructor(
    readonly account: Account,
    readonly token: string,
  ) {
    this.used = account.person;
  }
}
