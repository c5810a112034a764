import type { TextKey } from '@app/core/texts/text-key';
import type { LigneJourPerdiem, SousLigneJourPerdiem, ZonePerdiem } from '@app/domain/per-diem/per-diem.records';

// The legs of a day follow one another: each begins a minute after the one before has ended. Their times read "HH:mm".

type Legs = readonly SousLigneJourPerdiem[];
export type LegEnd = 'from' | 'to';

const LAST_MINUTE = 24 * 60 - 1;

export function later(time: string, minutes: number): string {
  const [hour = 0, minute = 0] = time.split(':').map(Number);
  const total = Math.min(LAST_MINUTE, Math.max(0, hour * 60 + minute + minutes));
  return [Math.floor(total / 60), total % 60].map((part) => String(part).padStart(2, '0')).join(':');
}

const withLeg = (leg: SousLigneJourPerdiem, { from, to }: { from?: string; to?: string }): SousLigneJourPerdiem => ({
  ...leg,
  heureDebutField: { ...leg.heureDebutField, value: from ?? leg.heureDebutField.value },
  heureFinField: { ...leg.heureFinField, value: to ?? leg.heureFinField.value },
});

const change = (legs: Legs, index: number, times: { from?: string; to?: string }) =>
  legs.map((leg, i) => (i === index ? withLeg(leg, times) : leg));

/** Sets one end of a leg, and with it that of its neighbour. */
export function setTime(legs: Legs, index: number, end: LegEnd, time: string): SousLigneJourPerdiem[] {
  return end === 'from'
    ? change(change(legs, index, { from: time }), index - 1, { to: later(time, -1) })
    : change(change(legs, index, { to: time }), index + 1, { from: later(time, 1) });
}

/** The earliest and the latest time for one end of a leg: every leg keeps a minute at least. */
export function timeBounds(legs: Legs, index: number, end: LegEnd): { min: string; max: string } {
  const startOf = (i: number) => legs[i]!.heureDebutField.value;
  // Only the leg before a new one may still be open.
  const endOf = (i: number) => legs[i]!.heureFinField.value || later(legs[i + 1]!.heureFinField.value, -2);
  return end === 'from'
    ? { min: later(startOf(index - 1), 2), max: later(endOf(index), -1) }
    : { min: later(startOf(index), 1), max: later(endOf(index + 1), -2) };
}

/** The new leg ends the day in the place of the last one. When the one becomes the other is still to be said. */
export function addLeg(legs: Legs): SousLigneJourPerdiem[] {
  return [...change(legs, legs.length - 1, { to: '' }), withLeg(legs.at(-1)!, { from: '' })];
}

/** Whether the last leg is complete, and long enough to become two. */
export function canAddLeg(legs: Legs): boolean {
  const { min, max } = timeBounds(addLeg(legs), legs.length, 'from');
  return !legFault(legs.slice(-1)) && min <= max;
}

export function removeLeg(legs: Legs): SousLigneJourPerdiem[] {
  return change(legs.slice(0, -1), legs.length - 2, { to: legs.at(-1)!.heureFinField.value });
}

/** What the first leg that is not complete lacks. */
export function legFault(legs: Legs): TextKey | null {
  for (const { destinationField, heureDebutField, heureFinField } of legs) {
    if (!heureDebutField.value || !heureFinField.value) return 'errDatesPerdiem';
    if (!destinationField.value?.nomZone) return 'errDestinationPerdiem';
  }
  return null;
}

/**
 * The destination of one leg goes on to those behind it: to all of them, or else to those that have none. There every
 * leg without a destination takes that of the one before it.
 */
export function chooseZone(
  days: readonly LigneJourPerdiem[],
  { day, leg }: { day: number; leg: number },
  zone: ZonePerdiem,
  toAll: boolean,
): LigneJourPerdiem[] {
  let before: ZonePerdiem | null = null;
  const zoneOf = (own: ZonePerdiem | null, d: number, i: number) => {
    if (d === day && i === leg) return zone;
    if (toAll) return d > day || (d === day && i > leg) ? zone : own;
    return own ?? before;
  };
  return days.map((each, d) => ({
    ...each,
    subLinesDuJour: each.subLinesDuJour.map((line, i) => {
      before = zoneOf(line.destinationField.value, d, i);
      return { ...line, destinationField: { ...line.destinationField, value: before } };
    }),
  }));
}
