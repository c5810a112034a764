/*
 * Checks the three bank formats against texts that must pass and texts that must not, then the
 * check digits that the remainder alone would let through. "GB18" passes as the shortest IBAN: G,
 * B and 00 give 161100, which leaves 80 modulo 97, and 98 - 80 is 18.
 */
import { isBban, isBic, isIban } from './bank-identifiers';

describe('bank identifiers', () => {
  it.each([
    {
      check: isIban,
      valid: ['GB82WEST12345698765432', 'gb82west12345698765432', 'FR1420041010050500013M02606', 'GB18'],
      invalid: [
        'GB82WEST12345698765433',
        'GB28WEST12345698765432',
        'GB82 WEST 1234 5698 7654 32',
        'GB82WEST12345698765432\n',
        `GB82${'1'.repeat(31)}`,
        'GB8',
        'GBÉ2WEST12345698765432',
      ],
    },
    {
      check: isBic,
      valid: ['LUMNFRPP', 'lumnfrpp', 'LUMNFRPPXXX', 'LUMN1234'],
      invalid: ['', 'LUMNFRP', 'LUMNFRPPX', 'LUMNFRPPXX', 'LUM1FRPP', 'LUMNFRPP-XX', 'LUMNFRPPXXXX', 'LUMNFRPP\n'],
    },
    {
      check: isBban,
      valid: ['1', 'a'.repeat(30)],
      invalid: ['', 'a'.repeat(31), '12 34', '12-34', 'é', '12\n'],
    },
  ])('$check.name', ({ check, valid, invalid }) => {
    // Filtering leaves the offending texts in the failure message, where a plain true or false
    // would not name them.
    expect(valid.filter((text) => !check(text))).toEqual([]);
    expect(invalid.filter((text) => check(text))).toEqual([]);
  });

  /** For each of these the whole leaves 1 modulo 97, as a valid one does. */
  it('refuses the check digits that no bank gives out', () => {
    const remainder = (iban: string) =>
      BigInt((iban.slice(4) + iban.slice(0, 4)).replace(/[A-Z]/g, (letter) => `${letter.charCodeAt(0) - 55}`)) % 97n;
    const found = ['00', '01', '99'].map((digits) => {
      for (let account = 0; ; account++) if (remainder(`FR${digits}${account}`) === 1n) return `FR${digits}${account}`;
    });
    // 98 less a remainder of 0 to 96 lies between 2 and 98, so none of the three can match.
    expect(found.map(isIban)).toEqual([false, false, false]);
  });
});
