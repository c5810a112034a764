/*
 * Drives the built application in a browser against the back-end that the fixture starts for the
 * one test, and compares what is drawn with what `backEnd.world` holds. Data that a test needs for
 * itself is written to the world before `signIn`, which opens the session and loads the page. The
 * helpers below return locators, which look the page up afresh at each use. Reads of the world do
 * not wait, so they follow an expectation that does.
 */
import type { Locator, Page } from '@playwright/test';
import type { BackEnd } from '../back-end/app.ts';
import { newNote } from '../back-end/world/notes.ts';
import { expect, test } from './fixture.ts';
import { swipe } from './gestures.ts';

const ALICE = 1;
const LYON = 'Visit to the Lyon plant';
/**
 * The 6 has to agree with the `noteEtFrais/6` call that the last test makes fail for this page.
 */
const ROADSHOW = '/expense-saisie/note/6';

const notes = (page: Page) => page.locator('app-note-row');
const expenses = (page: Page) => page.locator('qel-frais-row');
/**
 * A page that was left may still be in the DOM with its own Back button, and the fixture's `click`
 * insists on exactly one match. `last()` takes the page on top; passing a locator narrows the
 * search to one panel.
 */
const back = (page: Page | Locator) => page.getByRole('button', { name: 'Back' }).last();
const add = async (page: Page, way: string) => {
  await page.getByRole('button', { name: 'Add an expense' }).click();
  await page.getByRole('button', { name: way }).click();
};
/**
 * Fits English labels only: the test signed in as chloe meets "Supprimer" and spells the step out.
 */
const confirmDeletion = (page: Page) => page.locator('ion-alert').getByRole('button', { name: 'Delete' }).click();
const inNote = ({ world }: BackEnd, id: number) => world.expenses.filter(({ noteId }) => noteId === id);

test('from the home page to a report with expenses of every source', async ({ backEnd, page, signIn }) => {
  await signIn();
  await page.getByRole('button', { name: 'Create my report' }).click();
  await expect(notes(page).first()).toBeVisible();
  await page.getByRole('button', { name: 'Create a report' }).click();
  await page.getByRole('textbox', { name: 'Description' }).fill('Book fair');
  await page.getByRole('button', { name: 'Save' }).click();
  await page.getByRole('button', { name: 'Got it' }).click();
  await expect(page.getByText('No expenses')).toBeVisible();
  const { id } = backEnd.world.note('Book fair');

  await add(page, 'Card expenses');
  await page.locator('app-card-line', { hasText: 'LIBRAIRIE DU PORT' }).locator('.card').click();
  await page.getByText('Without receipt').click();
  await page.getByRole('button', { name: 'Save' }).click();
  // An array checks the number of rows and their order as well as their text, so this also says
  // that there is just one expense.
  await expect(expenses(page)).toHaveText([/23\.90/]);

  await add(page, 'My receipts');
  await page.locator('app-picker .pick-row').first().click();
  await page.getByRole('button', { name: 'No match' }).click();
  await page.getByRole('button', { name: 'Save' }).click();
  await expect(expenses(page)).toHaveText([/23\.90/, /48\.60.*1 Receipt/]);
  expect(inNote(backEnd, id)).toHaveLength(2);

  await expenses(page).last().click();
  await expect(page).toHaveURL(/note\/\d+\/frais\/\d+\/0/);
  await back(page).click();
  await page.getByRole('button', { name: 'Sort' }).click();
  await page.getByRole('button', { name: 'Amount' }).click();
  // The first press puts the larger amount on top, the second turns the order round. That second
  // order is also the one before any sorting, so without this check in between a dead button would
  // pass.
  await expect(expenses(page)).toHaveText([/48\.60/, /23\.90/]);
  await page.getByRole('button', { name: 'Amount' }).click();
  await expect(expenses(page)).toHaveText([/23\.90/, /48\.60/]);
  await page.keyboard.press('Escape');

  await swipe(expenses(page).first(), 'left', 'Delete');
  await confirmDeletion(page);
  await expect(expenses(page)).toHaveText([/48\.60/]);
  await expect(page.locator('.total')).toHaveText('€48.60');
  expect(inNote(backEnd, id)).toHaveLength(1);

  await page.getByRole('button', { name: 'More' }).click();
  await page.locator('app-menu-note').getByText('Delete').click();
  await confirmDeletion(page);
  await expect(notes(page).first()).toBeVisible();
  // Zero matches would also hold for a list not drawn yet, hence the wait for a first note before
  // it.
  await expect(page.getByText('Book fair')).toHaveCount(0);
});

test('every note is within reach after a deletion, once', async ({ backEnd, page, signIn }) => {
  const { world } = backEnd;
  const description = (i: number) => `Note ${String(i).padStart(2, '0')}`;
  // One note more than the 20 rows first shown. Once one is deleted, the note that had not been
  // loaded must move up, neither skipped nor drawn twice.
  world.notes = Array.from({ length: 21 }, (_, i) => newNote(ALICE, { id: i + 1, description: description(i) }));
  await signIn('alice', '/expense-saisie/liste-notes');
  await expect(notes(page)).toHaveCount(20);
  await swipe(notes(page).nth(2), 'left', 'Delete');
  await confirmDeletion(page);
  await expect(page.getByText('The expense report has been deleted')).toBeVisible();
  // The count is 20 before the deletion (of 21) and after it (of 20), so it proves little alone:
  // the message above marks the deletion as done, and the comparison below names the notes.
  await expect(notes(page)).toHaveCount(20);
  const left = world.notes.map((note) => note.description).sort();
  expect((await notes(page).allTextContents()).map((text) => /Note \d+/.exec(text)?.[0]).sort()).toEqual(left);
});

test('the last note in entry gone, a user with one note at a time can create one', async ({
  backEnd,
  page,
  signIn,
}) => {
  const create = page.getByRole('button', { name: 'Créer une note' });
  await signIn('chloe', '/expense-saisie/liste-notes/1');
  await expect(notes(page)).toHaveCount(1);
  await expect(create).toHaveCount(0);
  await swipe(notes(page).first(), 'left', 'Supprimer');
  await page.locator('ion-alert').getByRole('button', { name: 'Supprimer' }).click();
  await expect(create).toBeVisible();
  expect(backEnd.world.notes.filter(({ owner, state }) => owner === 3 && state === 1)).toEqual([]);
});

test('a submitted note leads to its list, its approval and its calendar, and back', async ({
  backEnd,
  page,
  signIn,
}) => {
  await signIn('alice', '/expense-saisie/liste-notes');
  await page.locator('ion-segment-button', { hasText: 'Awaiting approval' }).click();
  await notes(page).filter({ hasText: 'Customer days' }).click();
  // The fixture slows down `click` but not `dblclick`, so both taps come at once, and the second
  // must not open another panel.
  await page.getByRole('button', { name: 'Approval steps' }).dblclick();
  await expect(page.locator('app-workflow-control')).toHaveCount(1);
  await back(page.locator('app-workflow-control')).click();
  await page.getByRole('button', { name: 'More' }).click();
  await page.getByText('Calendar view').click();
  await expect(page).toHaveURL(/calendaire\/2\/6/);
  await back(page).click();
  await expenses(page).first().click();
  await expect(page).toHaveURL(/frais\/\d+\/1$/);
  await back(page).click();
  // Reloading drops what the page held in memory: the note has to come back from its address
  // alone, and Back must still find the list it belongs to.
  await page.reload();
  await expect(expenses(page)).toHaveCount(inNote(backEnd, backEnd.world.note('Customer days').id).length);
  await back(page).click();
  await expect(page).toHaveURL(/liste-notes\/3$/);
  await expect(notes(page).filter({ hasText: 'Customer days' })).toBeVisible();
});

test('a report of 500 expenses is drawn where the user looks', async ({ backEnd, page, signIn }) => {
  const note = backEnd.world.note(LYON);
  // The page then counts 500, the note's own two expenses included.
  backEnd.world.fillNote(note, 498);
  await signIn('alice', `/expense-saisie/note/${note.id}`);
  await expect(page.getByText('500 expenses')).toBeVisible();
  // Rows out of sight are not in the DOM, so the count stays far below 500.
  expect(await expenses(page).count()).toBeLessThan(40);

  const scroll = (to: 'top' | 'end') =>
    page.locator('app-details-note ion-content').evaluate(async (content, end) => {
      // `ion-content` scrolls an inner element, which it hands out through this method; setting
      // `scrollTop` on the host would move nothing.
      const list = await (content as unknown as { getScrollElement(): Promise<HTMLElement> }).getScrollElement();
      list.scrollTop = end ? list.scrollHeight : 0;
    }, to === 'end');
  const last = backEnd.world.expensesOf(note).at(-1)!;
  // What was not yet drawn may be higher than its room.
  await expect(async () => {
    // Scrolling is part of each attempt because the list's height can change as rows are drawn.
    // The short timeouts let a failed attempt give way to the next one quickly.
    await scroll('end');
    await expect(expenses(page).last()).toBeInViewport({ timeout: 500 });
    // The last row in the DOM need not be the last expense, so its amount is compared too.
    await expect(expenses(page).last()).toContainText(last.amount.toFixed(2), { timeout: 500 });
  }).toPass();
  await scroll('top');
  await expect(expenses(page).first()).toBeInViewport();
  await expect(expenses(page).first()).toContainText('71.35');
});

test.describe('without an answer', () => {
  // Keeps the fixture from failing the test over the back-end faults and page errors provoked
  // here.
  test.use({ expectFaults: true });

  test('nothing passes for empty, and all can be asked for again', async ({ page, signIn }) => {
    const failed = page.getByText(/This list could not be loaded|Something went wrong/).last();
    const retry = page.getByRole('button', { name: 'Retry' }).last();
    await page.route('**/expense-common-notes/notes', (route) => route.abort());
    await signIn('chloe', '/expense-saisie/liste-notes/1');
    await expect(page.getByText('Réessayer')).toBeVisible();
    // A failed call must not look like an empty list, which would offer chloe a second note.
    await expect(page.getByText('Créer une note')).toHaveCount(0);

    // The route is still in force, so alice's list fails too; her session cookie replaces chloe's,
    // having the same name and address.
    await signIn('alice', '/expense-saisie/liste-notes/1');
    await expect(failed).toBeVisible();
    await page.unroute('**/expense-common-notes/notes');
    await retry.click();
    await expect(notes(page).first()).toBeVisible();

    for (const [path, call] of [
      [ROADSHOW, '**/noteEtFrais/6'],
      ['/expense-saisie/note-readonly/2', '**/expense-saisie-details-note/2/frais'],
    ] as const) {
      // Set before the page is opened, so that its first call already fails, and removed before
      // the retry, which then gets a real answer.
      await page.route(call, (route) => route.abort());
      await page.goto(path);
      await expect(failed).toBeVisible();
      await page.unroute(call);
      await retry.click();
      await expect(expenses(page).first()).toBeVisible();
    }
  });
});
