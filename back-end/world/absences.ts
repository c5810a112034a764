/*
 * Supplies sample absences, rebuilt on each call with dates counted from an offset, and turns one
 * into the record that is sent.
 */
import { day, saturday } from './days.ts';

const Reason = { absence: 1, dayOff: 2, publicHoliday: 3, other: 4, weekend: 17 } as const;
const HalfDays = { morning: 1, afternoon: 2, both: 3 } as const;

export interface Absence {
  owner: number;
  /**
   * Date only, ten characters: absenceRecord appends midnight itself, so a time left in here would
   * give a malformed timestamp.
   */
  date: string;
  reason: number;
  halfDays: number;
}

export const absences = (): Absence[] => [
  { owner: 1, date: day(-13).slice(0, 10), reason: Reason.dayOff, halfDays: HalfDays.both },
  { owner: 1, date: day(-24).slice(0, 10), reason: Reason.absence, halfDays: HalfDays.afternoon },
  { owner: 1, date: saturday(14), reason: Reason.weekend, halfDays: HalfDays.both },
];

/** As the badges and the calendar read them. */
export const absenceRecord = ({ date, reason, halfDays }: Absence) => ({
  absenceDate: `${date}T00:00:00`,
  reason,
  absenceType: halfDays,
});
