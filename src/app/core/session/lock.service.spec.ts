/*
 * Runs LockService on a store kept in a map and a clock that stands still until a case sets it.
 * Each call of start builds a fresh injector, so a second call acts as a restart: what the service
 * held in memory is gone, while the map still has what the earlier run wrote. Map and clock are
 * renewed before each case.
 */
import { TestBed } from '@angular/core/testing';
import { ContextService } from '@app/core/context/context.service';
import { SecureStorageService } from '@app/phone/secure-storage.service';
import { LockService } from './lock.service';
import type { User } from './user';

const NOW = Date.parse('2026-03-02T08:00:00.000Z');
const SECOND = 1000;

let stored: Map<string, string>;

/** A run of the application, for a user whose company asks for a code, or not, or before anybody is known. */
function start(user: Partial<User> | null = { activeCodeSecu: true }): LockService {
  TestBed.resetTestingModule();
  const phone = {
    get: (key: string) => Promise.resolve(stored.get(key) ?? null),
    set: (key: string, value: string) => Promise.resolve(stored.set(key, value)),
    remove: (key: string) => Promise.resolve(stored.delete(key)),
  };
  TestBed.configureTestingModule({ providers: [{ provide: SecureStorageService, useValue: phone }] });
  if (user) TestBed.inject(ContextService).set({ user: user as User });
  return TestBed.inject(LockService);
}

beforeEach(() => {
  stored = new Map();
  vi.useFakeTimers({ now: NOW, toFake: ['Date'] });
});
afterEach(() => vi.useRealTimers());

it.each([
  ['nobody is known yet', null, true],
  ['his company asks for a code', { activeCodeSecu: true }, true],
  ['it asks for none', { activeCodeSecu: false }, false],
  ['it says nothing of codes', {}, false],
])('is closed at a start when %s: %s', (_, user, isClosed) => {
  expect(start(user).isClosed()).toBe(isClosed);
});

// 59000 ms is below the limit of 60000, 60000 itself is not. A negative time, from a clock set
// back, counts as too long.
it.each([
  { away: 59 * SECOND, isClosed: false },
  { away: 60 * SECOND, isClosed: true },
  { away: -SECOND, isClosed: true },
])('after $away ms away it is closed at once: $isClosed', async ({ away, isClosed }) => {
  const lock = start();
  lock.open();
  await lock.leave();
  vi.setSystemTime(NOW + away);
  // Not awaited: close sets the signal before it waits for the store, so the next line already
  // sees the result.
  lock.comeBack();
  expect(lock.isClosed()).toBe(isClosed);
});

it('is closed once the code is due, although nobody has left', async () => {
  const lock = start();
  lock.open();
  // open alone notes no time of leaving, and the map has none either.
  expect(await lock.isWithinGrace()).toBe(false);
  expect(lock.isClosed()).toBe(true);
});

it('gives the time of grace once, also to the next start', async () => {
  const lock = start();
  lock.open();
  await lock.leave();
  expect(await start().isWithinGrace()).toBe(true);

  vi.setSystemTime(NOW + 90 * SECOND);
  lock.comeBack();
  // 30 s after leaving would be within the grace, but coming back at 90 s has set the time in
  // memory to 0 and removed the stored one, so neither run finds it again.
  vi.setSystemTime(NOW + 30 * SECOND);
  expect(await lock.isWithinGrace()).toBe(false);
  expect(await start().isWithinGrace()).toBe(false);
});
