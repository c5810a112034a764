/** Login as typed, and the end of its lock as ISO text. */
export type LockedUser = [login: string, end: string];

const MINUTE = 60_000;
const LOCK_MINUTES = 30;

/**
 * The back-end says that a login is locked, not for how long: the phone counts from the first such answer. Gives the
 * whole minutes left, and the list to keep.
 */
export function countLock(
  login: string,
  list: readonly LockedUser[],
  now: number,
): { minutes: number; list: LockedUser[] } {
  const known = list.find(([user]) => user === login);
  const minutes = known ? Math.trunc((Date.parse(known[1]) - now) / MINUTE) : -1;
  if (known && minutes >= 0) return { minutes, list: [...list] };
  const renewed: LockedUser = [login, new Date(now + LOCK_MINUTES * MINUTE).toISOString()];
  return { minutes: LOCK_MINUTES, list: [...list.filter(([user]) => user !== login), renewed] };
}
