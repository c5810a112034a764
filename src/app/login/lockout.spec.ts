/*
 * Checks the minutes and the list that `countLock` returns, with each lock's end given in seconds
 * from a fixed time.
 */
import { countLock } from './lockout';

const NOW = Date.parse('2026-03-02T08:00:00.000Z');
const iso = (seconds: number) => new Date(NOW + 1000 * seconds).toISOString();

it.each([
  { left: 29 * 60 + 59, minutes: 29 },
  { left: 119, minutes: 1 },
  { left: 30, minutes: 0 },
  { left: -59, minutes: 0 },
  { left: -60, minutes: 30, why: 'a lock that is over for a minute is a new one' },
])('shows $minutes minutes $left seconds before the end', ({ left, minutes, why }) => {
  const counted = countLock('alice', [['alice', iso(left)]], NOW);
  // Compared as text: -59 seconds truncate to -0 minutes, which `toBe` would tell apart from 0.
  expect(`${counted.minutes}`, why).toBe(`${minutes}`);
  expect(counted.list).toEqual([['alice', minutes === 30 ? iso(1800) : iso(left)]]);
});

it('counts for each login as it was typed', () => {
  expect(countLock('Alice', [['alice', iso(60)]], NOW)).toEqual({
    minutes: 30,
    list: [
      ['alice', iso(60)],
      ['Alice', iso(1800)],
    ],
  });
});
