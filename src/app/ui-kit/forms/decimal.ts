import dayjs from 'dayjs';

/** The number that a person typed, with either decimal sign; NaN when it is none. */
export function readDecimal(value: unknown): number {
  const text = typeof value === 'string' ? value.trim().replace(',', '.') : value;
  return text === '' || text === null || text === undefined ? NaN : Number(text);
}

/** The number as the user would type it: every decimal, behind the sign of his language. */
export const writeDecimal = (value: number): string =>
  `${value}`.replace('.', (0.1).toLocaleString(dayjs.locale())[1]!);
