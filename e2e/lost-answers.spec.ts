import type { Page } from '@playwright/test';
import type { BackEnd } from '../back-end/app.ts';
import type { AccountName } from '../back-end/world/world.ts';
import { expect, loseAnswer, test } from './fixture.ts';
import { swipe } from './gestures.ts';

interface Case {
  what: string;
  account?: AccountName;
  at: string;
  /** The call that is carried out, but whose answer never comes. */
  call: string;
  /** What the user does, and does again where he is told that it was not done. */
  act: (page: Page) => Promise<unknown>;
  /** What he sees then. */
  shows: (page: Page) => Promise<unknown>;
  /** How many there are of what it is about, and how many more afterwards. */
  count: (world: BackEnd['world']) => number;
  by: 1 | -1;
}

const CASES: Case[] = [
  {
    what: 'a report is deleted',
    at: '/expense-saisie/liste-notes/1',
    call: 'expense-saisie-notes/delete/*',
    act: async (page) => {
      await swipe(page.locator('app-note-row', { hasText: 'Visit to the Lyon plant' }), 'left', 'Delete');
      await page.locator('ion-alert').getByRole('button', { name: 'Delete' }).click();
    },
    shows: (page) => expect(page.getByText('The expense report has been deleted.')).toBeVisible(),
    count: ({ notes }) => notes.length,
    by: -1,
  },
];

for (const { what, account, at, call, act, shows, count, by } of CASES) {
  test(`${what}, and the answer is lost`, async ({ backEnd, page, signIn }) => {
    await signIn(account, at);
    await loseAnswer(page, call);
    const before = count(backEnd.world);
    await act(page);
    await shows(page);
    expect(count(backEnd.world)).toBe(before + by);
  });
}
