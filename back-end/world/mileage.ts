import { distance, type Address } from './addresses.ts';
import { round } from './currencies.ts';
import type { Expense } from './expenses.ts';

const KILOMETRE_RATE = 0.5;

export interface Journey {
  from?: Address;
  to?: Address;
  roundTrip?: boolean;
}

/** Where the driver lives and works. */
export interface Places {
  home: { place: Address | null };
  work: { place: Address | null };
}

export const isSamePlace = (a?: Address | null, b?: Address | null) =>
  !!a?.geoPoint && a.geoPoint.latitude === b?.geoPoint?.latitude && a.geoPoint.longitude === b.geoPoint.longitude;

/** A journey between home and anywhere but work saves the way to work, which is nobody's expense. */
export function measure({ from, to, roundTrip }: Journey, { home, work }: Places) {
  if (!from || !to) return { km: 0, commute: 0 };
  const ways = roundTrip ? 2 : 1;
  const km = distance(from, to) * ways;
  const ends = [from, to];
  const isDetour =
    ends.some((end) => isSamePlace(end, home.place)) && !ends.some((end) => isSamePlace(end, work.place));
  const commute = isDetour && home.place && work.place ? distance(home.place, work.place) * ways : 0;
  return { km, commute: Math.min(km, commute) };
}

/** What a mileage expense was driven for. A usual journey has its own length, and the way to work is no part of it. */
export function wayOf(expense: Expense, places: Places) {
  const { trajetType, trajetTypeReturn } = expense.values;
  const usual = trajetType as { km: number } | null | undefined;
  return usual ? { km: usual.km * (trajetTypeReturn ? 2 : 1), commute: 0 } : measure(expense, places);
}

export const allowanceFor = (km: number) => round(km * KILOMETRE_RATE);
