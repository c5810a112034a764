/** The number that a person typed, with either decimal sign; NaN when it is none. */
export function readDecimal(value: unknown): number {
  const text = typeof value === 'string' ? value.trim().replace(',', '.') : value;
  return text === '' || text === null || text === undefined ? NaN : Number(text);
}
