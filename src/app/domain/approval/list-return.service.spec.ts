/*
 * Checks that the point where a list was left is served once, by that list alone, and is forgotten
 * when another person takes over.
 */
import { TestBed } from '@angular/core/testing';
import { ContextService } from '@app/core/context/context.service';
import type { User } from '@app/core/session/user';
import { ListReturnService } from './list-return.service';

const point = { filtres: null, sort: { active: 'date', direction: 'desc' as const }, id: 28, page: 3, index: 3 };
/**
 * `userLog` stays 1 throughout, so the tests change only the person in `userUsed`.
 */
const user = (id: number) => ({ userLog: { id: 1 }, userUsed: { id } }) as User;

it('leads back to a list once, and never to that of another person', async () => {
  const context = TestBed.inject(ContextService);
  await context.setUser(user(1));
  const { historiqueAvances, historiqueNotes } = TestBed.inject(ListReturnService);
  historiqueAvances.leave(point);
  expect(historiqueNotes.take()).toBeNull();
  expect(historiqueAvances.take()).toEqual(point);
  expect(historiqueAvances.take()).toBeNull();

  historiqueNotes.leave(point);
  // A new object with the same ids must not count as a change of user, or the point would be
  // cleared here.
  await context.setUser(user(1));
  expect(historiqueNotes.take()).toEqual(point);
  historiqueNotes.leave(point);
  await context.setUser(user(2));
  expect(historiqueNotes.take()).toBeNull();
});
