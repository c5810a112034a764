import { numberLocale } from '@app/core/texts/languages';

/** Thousands in groups of three, all with one separator, before the decimals behind one of the two signs. */
const GROUPED = /^([+-]?)(\d{1,3}(?:([\s'’.,])\d{3})(?:\3\d{3})*)(?:([.,])(\d*))?$/;
const PLAIN = /^[+-]?(?:\d+[.,]?\d*|[.,]\d+)$/;

const written = (value: number): string => value.toLocaleString(numberLocale());

/** In the user's language. */
export const decimalSign = (): string => written(0.1)[1]!;

/** Whether "1,250" is nearer to that number, by their ratio, as 1.25 than as 1250. */
const isNearerAsDecimal = (whole: string, near: number): boolean =>
  near > 0 && near * Math.sqrt(1000) < Number(whole.replace(/\D/g, ''));

/**
 * What a person typed as plain digits behind a decimal point, "" for nothing, null for what is no number. "1,250" is a
 * thousand and more only for those whose language writes it so, and not where it takes the place of a number that is
 * `near` to 1.25.
 */
export function plainDecimal(typed: string, near = 0): string | null {
  const text = typed.trim().replace(/[−–]/, '-');
  if (!text) return '';
  const [, sign, whole, separator, point, decimals] = GROUPED.exec(text) ?? [];
  if (whole && separator !== point) {
    const isOneGroup = !point && whole.split(separator!).length === 2;
    const isDecimal =
      isOneGroup &&
      /[.,]/.test(separator!) &&
      (separator !== written(10000)[2] || whole.startsWith('0') || isNearerAsDecimal(whole, near));
    if (!isDecimal) return `${sign}${whole.replace(/\D/g, '')}${decimals ? `.${decimals}` : ''}`;
  }
  return PLAIN.test(text) ? text.replace(',', '.') : null;
}

/** The number that a person typed; NaN when it is none. */
export function readDecimal(value: unknown): number {
  const text = typeof value === 'string' ? plainDecimal(value) : value;
  return text === '' || text === null || text === undefined ? NaN : Number(text);
}

/** The number as the user would type it: every decimal, behind the sign of his language. */
export function writeDecimal(value: number): string {
  // The smallest come as "8e-7".
  const [digits = '', exponent] = `${value}`.split('e-');
  const plain = exponent ? value.toFixed(Number(exponent) + digits.replace(/\D/g, '').length - 1) : digits;
  return plain.replace('.', decimalSign());
}
