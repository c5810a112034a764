/** By the check digits of ISO 13616. The length that each country prescribes is left to the back-end. */
export function isIban(text: string): boolean {
  if (!/^[a-z0-9]{4,34}$/i.test(text)) return false;
  const digits = (part: string) => part.toUpperCase().replace(/[A-Z]/g, (letter) => `${letter.charCodeAt(0) - 55}`);
  // Compared as they should be: 00, 01 and 99 would leave the right remainder too.
  const expected = 98n - (BigInt(`${digits(text.slice(4) + text.slice(0, 2))}00`) % 97n);
  return text.slice(2, 4) === `${expected}`.padStart(2, '0');
}

/** The code of a bank, with or without that of its branch. */
export const isBic = (text: string): boolean => /^[a-z]{4}[a-z0-9]{4}([a-z0-9]{3})?$/i.test(text);

/** An account number as a country without IBAN writes it. */
export const isBban = (text: string): boolean => /^[a-z0-9]{1,30}$/i.test(text);
