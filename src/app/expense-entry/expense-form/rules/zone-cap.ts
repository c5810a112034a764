import { type Zone, ZoneType } from '@app/domain/expense-form/champs.records';

const HIGHEST = 999_999_999;

/** The most that a numeric zone takes, where the value goes beyond, and how to write it. */
export function exceededCap({ type, maxValue = 0 }: Zone, value: unknown): { cap: number; text: string } | null {
  if (type !== ZoneType.Number) return null;
  const isOwn = maxValue > 0 && maxValue < HIGHEST;
  const cap = isOwn ? maxValue : HIGHEST;
  // The value is on its way to the back-end: whatever the language, its comma is a decimal one.
  return Number(`${value as string}`.replace(',', '.')) > cap ? { cap, text: isOwn ? `${cap}` : '999 999 999' } : null;
}
