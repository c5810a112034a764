/*
 * Drives an approver through the list of reports, a report and its slide review, and checks the
 * outcome both on the screen and in the back-end's `world`. The locator helpers narrow a query to
 * the topmost page of the Ionic outlet, to the alert or to the active slide, so that the same
 * button name in two places stays unambiguous. The objects taken from `world` are live: tests
 * change them to play somebody else, and read them to see what a click has done. Such a reading
 * does not wait, so it belongs after an awaited message, row or URL.
 */
import type { Page } from '@playwright/test';
import { type Note, NoteState } from '../back-end/world/notes.ts';
import { expect, test } from './fixture.ts';
import { swipe } from './gestures.ts';

const LIST = '/expense-controle/liste-notes';

/**
 * Ionic keeps pages that were left in the outlet and hides them by class. While one page slides
 * over another neither is hidden, and the last one lies on top.
 */
const shown = (page: Page) => page.locator('ion-router-outlet > .ion-page:not(.ion-page-hidden)').last();
const rows = (page: Page) => shown(page).locator('app-note-controle-row');
const row = (page: Page, text: string) => rows(page).filter({ hasText: text });
/**
 * The match is exact because the filter button carries a count: 'Filter' would otherwise find
 * 'Filter 2' as well.
 */
const button = (page: Page, name: string) => shown(page).getByRole('button', { name, exact: true });
/**
 * Looked up from the whole page, since Ionic puts its overlays outside the router outlet.
 */
const alert = (page: Page) => page.locator('ion-alert');
const review = (page: Page) => page.locator('app-fullscreen');
const slide = (page: Page) => review(page).locator('section.is-active');

/**
 * Both steps stay inside the alert, because the page behind it has a 'Reject' button too. An empty
 * reason is a valid argument: it shows how the form answers to one.
 */
async function refuseWith(page: Page, reason: string) {
  await alert(page).getByRole('textbox').fill(reason);
  await alert(page).getByRole('button', { name: 'Reject' }).click();
}

/**
 * Returns only once the active slide shows its summary, so callers can read its text without
 * waiting themselves.
 */
async function openReview(page: Page) {
  await button(page, 'More').click();
  await page.getByText('Slide view').click();
  await expect(slide(page).locator('qel-frais-resume')).toBeVisible();
}

test('an approver finds a report, reviews it, rejects one expense and approves the rest', async ({
  backEnd: { world },
  page,
  signIn,
}) => {
  const note = world.note('Customer days');
  // Taken before anything is rejected; the later figures, such as `before - 1`, are all reckoned
  // from it.
  const before = world.expensesOf(note).length;
  await signIn('bruno', LIST);

  await button(page, 'Filter').click();
  await page.getByRole('switch', { name: 'With alerts' }).click();
  await page.getByRole('checkbox', { name: 'Duplicate expense' }).click();
  await expect(page.getByRole('checkbox', { name: 'Without alerts' })).not.toBeChecked();
  await page.getByRole('button', { name: 'Person' }).click();
  await page.locator('.pick-row', { hasText: 'Martin' }).click();
  await page.getByRole('button', { name: 'Apply' }).click();
  // The badge counts criteria, not clicks: the alert choice took a switch and a checkbox but
  // counts once, the person once more, which makes 2.
  await expect(button(page, 'Filter 2')).toBeVisible();
  await expect(rows(page)).toHaveCount(1);
  await row(page, 'Customer days').click();

  await openReview(page);
  const status = review(page).getByRole('status');
  await expect(status).toHaveText(`1/${before}`);
  const first = await slide(page).locator('qel-frais-resume').innerText();
  await slide(page).getByRole('button', { name: 'Reject' }).click();
  // An empty reason ends the dialog without a rejection. The world must still hold all expenses,
  // and 'Reject' has to be clicked again for a second try.
  await refuseWith(page, '');
  await expect(page.getByText('Please enter a reason for the rejection')).toBeVisible();
  expect(world.expensesOf(note)).toHaveLength(before);
  await slide(page).getByRole('button', { name: 'Reject' }).click();
  await refuseWith(page, 'Not on this trip');
  // The position stays 1 while the total falls: the next expense moves up into the place of the
  // rejected one, which the comparison with `first` confirms.
  await expect(status).toHaveText(`1/${before - 1}`);
  await expect(slide(page).locator('qel-frais-resume')).not.toHaveText(first);
  await review(page).getByRole('button', { name: 'Close' }).click();

  await expect(shown(page).getByText(`${before - 1} expenses`, { exact: true })).toBeVisible();
  // The second click must not open a second alert. With two of them the next line would match two
  // 'Approve' buttons, and Playwright refuses to click an ambiguous locator.
  await button(page, 'Approve').dblclick();
  await alert(page).getByRole('button', { name: 'Approve' }).click();
  await expect(page).toHaveURL(LIST);
  await expect(row(page, 'Customer days')).toHaveCount(0);
  expect(note.state).toBe(NoteState.approved);

  await shown(page).locator('ion-header').getByRole('button', { name: 'More' }).click();
  await page.getByText('Processed reports').click();
  await button(page, 'Number').click();
  await row(page, 'Customer days').click();
  await shown(page)
    .getByRole('button', { name: /compliant expense/ })
    .click();
  // The reason typed in the review must still be readable from the processed report.
  await shown(page).locator('qel-frais-row').filter({ hasText: 'Rejected' }).click();
  await expect(page.getByText('Not on this trip')).toBeVisible();
});

test('what the review shows is what gets rejected, also after others have gone', async ({
  backEnd: { world },
  page,
  signIn,
}) => {
  const note = world.note('Customer days');
  // What exceeds a limit is paid back in part, and shows so.
  for (const expense of world.expensesOf(note)) expense.amount = Math.min(expense.amount, 19);
  // A refusal remembers the report it came from, so rejected expenses are found by that and not
  // among the expenses of the report. Each call filters anew and returns a fresh array.
  const refused = () => world.expenses.filter(({ refusal }) => refusal?.noteId === note.id);
  await signIn('bruno', `/expense-controle/note/${note.id}`);
  await openReview(page);
  // With 11 expenses the first round swipes to 2/11 and leaves 10, the second swipes to 3/10 and
  // leaves 9, the third swipes to 4/9 and leaves 8.
  for (const count of [1, 2, 3]) {
    await review(page)
      .locator('qel-carousel > .track')
      .first()
      .evaluate((track) => track.scrollBy({ left: track.clientWidth, behavior: 'instant' }));
    // The swipe has arrived.
    await expect(review(page).getByRole('status')).toHaveText(`${count + 1}/${12 - count}`);
    // A snapshot from before the click. Afterwards the one expense that is not in it, compared by
    // identity, is what the back-end has really rejected.
    const before = refused();
    const amount = await slide(page).locator('qel-frais-resume .amount').first().innerText();
    await slide(page).getByRole('button', { name: 'Reject' }).click();
    await refuseWith(page, 'No');
    await expect(review(page).getByRole('status')).toContainText(`/${11 - count}`);
    expect(refused()).toHaveLength(count);
    // Its amount must be the one read from the slide before the click, written with two decimals:
    // 19 is looked for as 19.00.
    const rejected = refused().find((expense) => !before.includes(expense));
    expect(amount).toContain(rejected!.amount.toFixed(2));
  }
});

test('a report that somebody else has decided leaves the list, and no page stays behind', async ({
  backEnd: { world },
  page,
  signIn,
}) => {
  await signIn('bruno', LIST);
  await expect(row(page, 'Customer days')).toBeVisible();
  const [first, second] = [world.note('Customer days'), world.note('London office')];
  // Changes the report in the world without telling the page, which goes on showing it as
  // undecided until it next asks.
  const somebodyDecides = (note: Note, state: number) =>
    Object.assign(note, { state, decided: new Date().toISOString() });
  somebodyDecides(first, NoteState.approved);
  await swipe(row(page, 'Customer days'), 'right', 'Reject');
  await expect(page.getByText(/already/)).toBeVisible();
  await expect(row(page, 'Customer days')).toHaveCount(0);

  await row(page, 'London office').click();
  await expect(button(page, 'Approve')).toBeVisible();
  // This time the report is already open when the decision falls, so approving it has to fail and
  // still lead back to the list.
  somebodyDecides(second, NoteState.refused);
  await button(page, 'Approve').click();
  await alert(page).getByRole('button', { name: 'Approve' }).click();
  await expect(page).toHaveURL(LIST);
  // The late approval must not overwrite the decision that came first.
  expect(second.state).toBe(NoteState.refused);
});

test('the approver comes back to the row that he opened, in his order', async ({ page, signIn }) => {
  await signIn('bruno', LIST);
  await button(page, 'Amount').click();
  await expect(button(page, 'Amount')).toHaveAttribute('aria-pressed', 'true');
  // One scroll may bring only one more batch, so scrolling and counting are repeated together
  // until more than 24 rows are there.
  await expect(async () => {
    await rows(page).last().scrollIntoViewIfNeeded();
    expect(await rows(page).count()).toBeGreaterThan(24);
  }).toPass();
  const last = rows(page).last();
  // Read before the click, because `last` is evaluated anew at each use and could mean another row
  // after the return.
  const [id, text] = [await last.getAttribute('id'), await last.locator('.title').innerText()];
  await last.click();
  await button(page, 'Back').click();

  await expect(page.locator(`#${id}`)).toHaveClass(/highlight-retour/);
  await expect(page.locator(`#${id} .title`)).toHaveText(text);
  await expect(page.locator(`#${id}`)).toBeInViewport();
  await expect(button(page, 'Amount')).toHaveAttribute('aria-pressed', 'true');
  // The highlight is temporary. It has to be seen first and then seen to go; the other way round,
  // the check would pass before it appeared.
  await expect(page.locator(`#${id}`)).not.toHaveClass(/highlight-retour/);
});

test('the row that the approver comes back to stays in sight while the page above it loads', async ({
  page,
  signIn,
}) => {
  await signIn('bruno', LIST);
  await expect(async () => {
    await rows(page).last().scrollIntoViewIfNeeded();
    expect(await rows(page).count()).toBeGreaterThan(12);
  }).toPass();
  // Index 12 is the thirteenth row, so twelve rows have to come back above it after the return.
  const first = rows(page).nth(12);
  const id = await first.getAttribute('id');
  await first.click();
  await expect(button(page, 'Approve')).toBeVisible();

  // The page above comes while the row is on its way to the middle.
  await page.route('**/api/expense-controle-notes', async (route) => {
    // The delay is set up only after the row was opened, so that it slows the return and not the
    // first loading.
    await new Promise((resolve) => setTimeout(resolve, 300));
    await route.continue();
  });
  await button(page, 'Back').click();
  await expect(page.locator(`#${id}`)).toHaveClass(/highlight-retour/);
  // The row has its old index again only when the twelve above it are there; from then on it must
  // still be in the viewport, during the highlight and after it.
  await expect(rows(page).nth(12)).toHaveId(id!);
  await expect(page.locator(`#${id}`)).toBeInViewport();
  await expect(page.locator(`#${id}`)).not.toHaveClass(/highlight-retour/);
  await expect(page.locator(`#${id}`)).toBeInViewport();
});

test('a search without a match can be changed', async ({ page, signIn }) => {
  await signIn('bruno', LIST);
  await button(page, 'Filter').click();
  await page.getByLabel('Report number').fill('1');
  await page.getByRole('button', { name: 'Apply' }).click();
  await expect(shown(page).getByText('No reports to approve')).toBeVisible();
  await button(page, 'Filter 1').click();
  await page.getByRole('button', { name: 'Reset' }).click();
  await page.getByRole('button', { name: 'Back' }).last().click();
  // 'Reset' followed by 'Back' discards the change, so the old criterion still counts. Only
  // 'Apply' makes the reset take effect.
  await expect(button(page, 'Filter 1')).toBeVisible();
  await button(page, 'Filter 1').click();
  await page.getByRole('button', { name: 'Reset' }).click();
  await page.getByRole('button', { name: 'Apply' }).click();
  await expect(rows(page).first()).toBeVisible();
});

test('from the review to the expenses with the same receipt, and back to the report', async ({ page, signIn }) => {
  await signIn('bruno', '/expense-controle/note/2');
  await openReview(page);
  const twice = review(page).getByText('found a duplicate receipt');
  // Swipes on until a slide with the message exists. The short timeout keeps a round without a
  // match from using up the time for the next swipe.
  await expect(async () => {
    await review(page)
      .locator('qel-carousel > .track')
      .first()
      .evaluate((track) => track.scrollBy({ left: track.clientWidth, behavior: 'instant' }));
    await expect(twice.first()).toBeAttached({ timeout: 500 });
  }).toPass();
  await twice.first().click();
  await expect(page).toHaveURL('/expense-controle/doublons-justificatif');
  // The review lies over the pages, so it has to close by itself when the link inside it leads
  // elsewhere.
  await expect(review(page)).toHaveCount(0);
  await expect(shown(page).locator('app-doublon-card')).toHaveCount(3);
  await shown(page).getByRole('button', { name: 'Receipt preview' }).first().click();
  await expect(page.locator('app-zoom-picture')).toBeVisible();
  // The last 'Back' belongs to the enlarged picture; the next one belongs to the page under it and
  // returns to the report.
  await page.getByRole('button', { name: 'Back' }).last().click();
  await button(page, 'Back').click();
  await expect(page).toHaveURL('/expense-controle/note/2');
  await expect(button(page, 'Approve')).toBeVisible();
});
