const DAY = 86_400_000;

/** An instant counted from today: `day(-2, '08:30')` is half past eight, the day before yesterday, in UTC. */
export function day(offset: number, time = '00:00'): string {
  const date = new Date(Date.now() + offset * DAY).toISOString().slice(0, 10);
  return `${date}T${time}:00Z`;
}

export const isPast = (date: string) => Date.parse(date) < Date.now();

/** The order of dates, earliest first, for `sort`. */
export const byDate =
  <T>(date: (row: T) => string) =>
  (a: T, b: T) =>
    date(a).localeCompare(date(b));
