/*
 * Compares and converts dates with dayjs, registering the duration and UTC plugins that its
 * functions need. Most functions work in local time, while areEquals reads both values as UTC.
 */
import dayjs from 'dayjs';
import duration, { type Duration } from 'dayjs/plugin/duration';
import utc from 'dayjs/plugin/utc';

dayjs.extend(duration);
dayjs.extend(utc);

export type DateValue = Date | string | number;

const DAY = 86_400_000;

export const DateHelper = {
  /** Calendar days between two local dates, whatever their times. */
  dateDiffInDays(a?: DateValue | null, b?: DateValue | null): number {
    if (!a || !b) return 0;
    // Local days last 23 or 25 hours when the clocks change; rounding makes 23 / 24 = 0.96 count
    // as one day.
    return Math.round(Math.abs(dayjs(a).startOf('day').valueOf() - dayjs(b).startOf('day').valueOf()) / DAY);
  },

  isSameDate(a: DateValue, b: DateValue): boolean {
    return dayjs(a).isSame(b, 'day');
  },

  /** Only the day of the month counts. */
  isSameDay(a: DateValue, b: DateValue): boolean {
    return dayjs(a).date() === dayjs(b).date();
  },

  dateDiffDuration(from?: DateValue | null, to?: DateValue | null): Duration | undefined {
    return from && to ? dayjs.duration(dayjs(to).diff(from)) : undefined;
  },

  areEquals(a: DateValue, b: DateValue): boolean {
    const first = dayjs.utc(a);
    return first.isValid() && first.valueOf() === dayjs.utc(b).valueOf();
  },

  getDateWithoutTime(value?: DateValue | null, dropZ = false): Date | null {
    if (!value) return null;
    // Without its Z the text is read as local time, so '2026-03-05T23:30Z' stays on 5 March in
    // zones east of Greenwich.
    return dayjs(dropZ && typeof value === 'string' ? value.replace('Z', '') : value)
      .startOf('day')
      .toDate();
  },

  compareDate(a: DateValue, b: DateValue): number {
    return dayjs(a).valueOf() - dayjs(b).valueOf();
  },
};
