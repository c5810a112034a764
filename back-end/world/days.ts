const DAY = 86_400_000;

/** An instant counted from today: `day(-2, '08:30')` is half past eight, the day before yesterday, in UTC. */
export function day(offset: number, time = '00:00'): string {
  const date = new Date(Date.now() + offset * DAY).toISOString().slice(0, 10);
  return `${date}T${time}:00Z`;
}

/** A day of an earlier month: `dayOfMonth(2, 9)` is the ninth of the month before last. */
export function dayOfMonth(monthsAgo: number, date: number): string {
  const now = new Date();
  return new Date(Date.UTC(now.getUTCFullYear(), now.getUTCMonth() - monthsAgo, date)).toISOString().slice(0, 10);
}

/** The last Saturday that is at least so many days ago. */
export function saturday(ago: number): string {
  const date = day(-ago);
  return day(-ago - ((new Date(date).getUTCDay() + 1) % 7)).slice(0, 10);
}

/** The Monday of a day's week. */
export function monday(date: string): string {
  const time = Date.parse(date);
  return new Date(time - ((new Date(time).getUTCDay() + 6) % 7) * DAY).toISOString().slice(0, 10);
}

export const isPast = (date: string) => Date.parse(date) < Date.now();

/** Days on the calendar until a date: 1 for any time of tomorrow. */
export const daysUntil = (date: string) => (Date.parse(date.slice(0, 10)) - Date.parse(day(0))) / DAY;

/** The order of dates, earliest first, for `sort`. */
export const byDate =
  <T>(date: (row: T) => string) =>
  (a: T, b: T) =>
    date(a).localeCompare(date(b));
