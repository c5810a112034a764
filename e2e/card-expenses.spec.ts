/*
 * Drives the pages for card expenses and rejected expenses in a browser and checks both what they
 * show and what the back end then holds. The helpers at the top find rows, choose a card and swipe
 * a row open; the tests sign in at an address whose last part is a note id, or 0 when no note is
 * given. Results are often read straight from `backEnd.world`, so that a row gone from the screen
 * is not taken for one that was deleted. Faults and late answers are staged with `page.route`,
 * which has to be in place before the call it catches.
 */
import type { Page } from '@playwright/test';
import type { BackEnd } from '../back-end/app.ts';
import { expect, test } from './fixture.ts';

/**
 * Id of the note as addresses and the back end use it. The choice of notes shows the same note
 * under the text 3106, so the tests click that and then expect this id.
 */
const ROADSHOW = 6;

/**
 * More than one such button can match at a time, and Playwright refuses to click an ambiguous
 * locator; the last one in the document is taken.
 */
const back = (page: Page) => page.getByRole('button', { name: 'Back' }).last();
const lines = (page: Page) => page.locator('app-card-line');
const line = (page: Page, place: string) => lines(page).filter({ hasText: place });
const refused = (page: Page) => page.locator('app-frais-refuse-row');
const alert = (page: Page) => page.locator('ion-alert');

/**
 * The select presents its options in an `ion-alert`, the same element that the pages use for their
 * own messages. That is why the helper waits until it has gone: a later check on `alert` would
 * otherwise meet this one.
 */
async function chooseCard(page: Page, name: string) {
  await page.locator('ion-select').click();
  await alert(page).getByText(name).click();
  await alert(page).getByRole('button', { name: 'OK' }).click();
  await expect(alert(page)).toHaveCount(0);
}

async function swipe(page: Page, text: string) {
  const row = page.locator('qel-swipe-row').filter({ hasText: text }).first();
  // Into view, and once no veil lies over it any more.
  await row.hover();
  // The box is measured after the hover, which may have scrolled the row. Its coordinates count
  // from the viewport, as those of the mouse do.
  const { x, y, width } = (await row.boundingBox())!;
  await page.mouse.move(x + width / 2, y + 20);
  await page.mouse.down();
  // Drags 110 pixels to the left in five moves, so that the row sees a gesture under way and not a
  // single jump. The button clicked below belongs to the same row.
  await page.mouse.move(x + width / 2 - 110, y + 20, { steps: 5 });
  await page.mouse.up();
  await row.getByRole('button', { name: 'Delete' }).click();
}

const inNote = ({ world }: BackEnd, noteId: number) => world.expenses.filter((expense) => expense.noteId === noteId);

// The address ends in 0, so the user has to pick a note; the next test names the note in the
// address and gets no such question.
test('a card expense goes through the form into the note that the user picks', async ({ backEnd, page, signIn }) => {
  await signIn('alice', '/expense-saisie/frais-carte/0');
  // The second click of the pair must have no effect: a second choice of notes would make the next
  // locator ambiguous, and a second expense would break the count at the end.
  await line(page, 'LIBRAIRIE DU PORT').locator('.card').dblclick();
  await page.locator('app-pick-note').getByText('3106').click();
  await page.getByText('Without receipt').click();
  await page.getByRole('button', { name: 'Save' }).click();
  await expect(page).toHaveURL(`/expense-saisie/note/${ROADSHOW}`);
  expect(inNote(backEnd, ROADSHOW).filter(({ amount }) => amount === 23.9)).toHaveLength(1);
});

test('a private purchase on the company card goes into the note at once, and only once', async ({
  backEnd,
  page,
  signIn,
}) => {
  // The note may hold expenses already, so the test compares with the count from before.
  const before = inNote(backEnd, ROADSHOW).length;
  await signIn('alice', `/expense-saisie/frais-carte/${ROADSHOW}`);
  await chooseCard(page, 'Company card 9020');
  const flowers = line(page, 'FLEURS').locator('.card');
  // Both clicks happen within one script in the page, with no round trip between them. That is
  // tighter than `dblclick`: the second comes before any answer from the back end can arrive.
  await flowers.evaluate((row: HTMLElement) => {
    row.click();
    row.click();
  });
  await expect(page).toHaveURL(`/expense-saisie/note/${ROADSHOW}`);
  expect(inNote(backEnd, ROADSHOW)).toHaveLength(before + 1);
});

test('the way back leads to a report that was made for a card expense', async ({ page, signIn }) => {
  await signIn('alice', '/expense-saisie/frais-carte/0');
  await line(page, 'CHEZ COLETTE').locator('.card').click();
  await page.getByRole('button', { name: 'Create a report' }).click();
  await page.getByRole('button', { name: 'Save' }).click();
  // Neither of the receipts that match, nor an expense type: the user turns back.
  await page.locator('app-picker').getByRole('button', { name: 'Back' }).click();
  await page.locator('app-search-picker').getByRole('button', { name: 'Back' }).click();
  await page.getByRole('button', { name: 'Add an expense' }).click();
  await page.getByRole('button', { name: 'Manual entry' }).click();
  await expect(page).toHaveURL('/expense-saisie/saisie-frais');
  await page.goBack();
  // The id of the new note is not known beforehand, so any number will do. What counts is that
  // going back ends at a note and not at the list of card lines.
  await expect(page).toHaveURL(/\/expense-saisie\/note\/\d+$/);
});

test('what a line allows depends on the card', async ({ backEnd, page, signIn }) => {
  await signIn('alice', '/expense-saisie/frais-carte/0');
  await line(page, 'CINEMA').locator('.card').click();
  // While the line is still personal on this card, a click on it brings up neither a message nor a
  // dialog.
  await expect(page.locator('ion-toast, ion-modal, ion-alert')).toHaveCount(0);
  await line(page, 'CINEMA').getByRole('button', { name: 'Declare as professional' }).click();
  await expect(line(page, 'CINEMA').getByRole('button', { name: 'Declare as personal' })).toBeVisible();
  await swipe(page, 'CINEMA');
  await expect(line(page, 'CINEMA')).toHaveCount(0);
  expect(backEnd.world.cardLines.some(({ lieu }) => lieu.startsWith('CINEMA'))).toBe(false);

  // On the company card the back end's line stays: the swipe ends in an alert, which has to be
  // closed before the next card can be chosen.
  await chooseCard(page, 'Company card 9020');
  await swipe(page, 'RAIL EXPRESS');
  await expect(alert(page)).toContainText('cannot be deleted');
  await alert(page).getByRole('button', { name: 'Close' }).click();

  // A personal line on the advance card answers a click with a message, where the first card
  // stayed silent.
  await chooseCard(page, 'Advance card 3356');
  await line(page, 'DISQUES').locator('.card').click();
  await expect(page.getByText('A personal expense cannot be added')).toBeVisible();
  await chooseCard(page, 'Company card 7731');
  await expect(page.getByText('No card expenses')).toBeVisible();
});

test('the lines are those of the card chosen last', async ({ page, signIn }) => {
  // The executor of a promise runs at once, so `letGo` is set before anything can call it; the `!`
  // tells the compiler so.
  let letGo!: () => void;
  const released = new Promise<void>((resolve) => (letGo = resolve));
  await page.route('**/expense-saisie-releve-carte/frais/2', async (route) => {
    await released;
    // A page that has dropped the request makes `continue` reject. That is no failure here, so the
    // rejection is swallowed.
    await route.continue().catch(() => undefined);
  });
  await signIn('alice', '/expense-saisie/frais-carte/0');
  await chooseCard(page, 'Company card 9020');
  await chooseCard(page, 'Advance card 3356');
  await expect(line(page, 'STATION RELAIS')).toBeVisible();
  letGo();
  // A late answer that is rightly ignored leaves nothing to wait for, hence the fixed pause.
  // Afterwards the two lines of the second choice must still be the whole list.
  await page.waitForTimeout(300);
  await expect(lines(page)).toHaveCount(2);
});

test('without a card there is nothing to wait for', async ({ page, signIn }) => {
  await signIn('chloe', '/expense-saisie/frais-carte/0');
  await expect(page.getByText('Aucun frais carte')).toBeVisible();
});

test('opened by their address, both pages lead back to their note', async ({ page, signIn }) => {
  await signIn('alice', `/expense-saisie/frais-carte/${ROADSHOW}`);
  await back(page).click();
  await expect(page).toHaveURL(`/expense-saisie/note/${ROADSHOW}`);
  // A page opened by `goto` has no earlier page of the app to return to in its own navigation, so
  // the note has to come from the id in the address.
  await page.goto(`/expense-saisie/frais-refuses/${ROADSHOW}`);
  await back(page).click();
  await expect(page).toHaveURL(`/expense-saisie/note/${ROADSHOW}`);
});

test('a rejected expense goes into a note again', async ({ backEnd, page, signIn }) => {
  await signIn('alice', '/expense-saisie/frais-refuses/0');
  await refused(page).filter({ hasText: 'Your trip ended at noon' }).locator('.card').click();
  await expect(alert(page)).toContainText('cannot be added to a report again');
  await alert(page).getByRole('button', { name: 'OK' }).click();

  await refused(page).filter({ hasText: 'Is the breakfast included?' }).locator('.card').click();
  const modal = page.locator('ion-modal');
  await expect(modal).toContainText('€132.00');
  await modal.getByRole('button', { name: 'Add to a report' }).click();
  // Turned back from the choice, the expense is still open.
  await page.locator('app-pick-note').getByRole('button', { name: 'Back' }).click();
  await expect(modal).toHaveCount(1);
  await modal.getByRole('button', { name: 'Add to a report' }).click();
  await page.locator('app-pick-note').getByText('3106').click();
  await expect(page).toHaveURL('/expense-saisie/saisie-frais');
  await expect(modal).toHaveCount(0);
  // The expense is in the note as soon as the form opens, before anything is saved there, and it
  // is there once despite the first attempt that was broken off.
  expect(inNote(backEnd, ROADSHOW).filter(({ amount }) => amount === 132)).toHaveLength(1);
});

test('every rejected expense is within reach after a deletion', async ({ backEnd, page, signIn }) => {
  await signIn('alice', '/expense-saisie/frais-refuses/0');
  await expect(refused(page).first()).toBeVisible();
  // Taken from the back end, since the list loads in pages and may not show all its rows yet.
  const all = backEnd.world.refusedExpenses(backEnd.world.person(1)).length;

  // Its receipt would go with it: that asks first.
  await swipe(page, 'The name of the customer is missing.');
  await expect(alert(page)).toContainText('and its receipts');
  await alert(page).getByRole('button', { name: 'Delete' }).click();
  await expect(page.getByText('The expense has been deleted.')).toBeVisible();

  await refused(page).filter({ hasText: 'Who was the guest?' }).locator('.card').click();
  await page.locator('ion-modal').getByRole('button', { name: 'Delete' }).click();
  await expect(page.locator('ion-modal')).toHaveCount(0);
  // Scrolling to the end makes the list fetch what is left. Had the two deletions shifted the
  // pages without the list allowing for it, rows would be skipped and the count would fall short
  // of `all - 2`.
  await refused(page).last().scrollIntoViewIfNeeded();
  await expect(refused(page)).toHaveCount(all - 2);
});

test('the list stays sorted as it was left', async ({ page, signIn, store }) => {
  // The stored order is JSON that breaks off in the middle; the page has to open all the same.
  await store({ 'tri-frais-refuses': '{"montant":' });
  await signIn('alice', '/expense-saisie/frais-refuses/0');
  const amounts = page.getByRole('button', { name: 'amount' });
  // The first click puts the largest amount on top, the second the smallest, and the second order
  // is the one that must outlast the reload.
  await amounts.click();
  await expect(refused(page).first()).toContainText('€132.00');
  await amounts.click();
  await expect(refused(page).first()).toContainText('€6.40');
  await page.reload();
  await expect(refused(page).first()).toContainText('€6.40');
  await expect(amounts).toHaveAttribute('aria-pressed', 'true');
});

test.describe('when calls fail', () => {
  test.use({ expectFaults: true });

  test('no list passes for an empty one, and no note is offered in vain', async ({ page, signIn }) => {
    const fail = (path: string) => page.route(path, (route) => route.abort());
    await fail('**/expense-saisie-releve-carte/frais/1');
    await fail('**/fraisrefuse/filter-pagination');
    await signIn('alice', '/expense-saisie/frais-carte/0');
    // A locator is looked up afresh at each use, so this one also serves the other page further
    // down.
    const retry = page.getByRole('button', { name: 'Retry' }).last();
    await expect(retry).toBeVisible();
    await page.unroute('**/expense-saisie-releve-carte/frais/1');
    await retry.click();
    // Blocked only now, after the lines are there, so that the click fails on the notes and not on
    // the list.
    await fail('**/expense-common-notes/notes');
    await line(page, 'LIBRAIRIE DU PORT').locator('.card').click();
    await expect(page.getByText('Something went wrong')).toBeVisible();
    await expect(alert(page)).toHaveCount(0);

    await page.goto('/expense-saisie/frais-refuses/0');
    await expect(retry).toBeVisible();
    await page.unroute('**/fraisrefuse/filter-pagination');
    await retry.click();
    await expect(refused(page).first()).toBeVisible();
  });

  test('a rejected expense that could not be inserted stays open', async ({ page, signIn }) => {
    await page.route('**/insert-frais-refuse', (route) => route.abort());
    // With the note in the address, adding goes straight to the insertion that is made to fail.
    await signIn('alice', `/expense-saisie/frais-refuses/${ROADSHOW}`);
    await refused(page).first().locator('.card').click();
    await page.locator('ion-modal').getByRole('button', { name: 'Add to a report' }).click();
    await expect(page.getByText('The expense could not be created.')).toBeVisible();
    await expect(page.locator('ion-modal')).toHaveCount(1);
  });
});

test('a card named in markup is shown as it was typed, and nothing of it runs', async ({ backEnd, page, signIn }) => {
  // As markup this would be an image that cannot load, and its handler would leave `hasRun` on the
  // window.
  const name = '<img src="x" onerror="window.hasRun = true">';
  backEnd.world.cards[0]!.libelle = name;
  await signIn('alice', '/expense-saisie/frais-carte/0');
  await expect(page.locator('ion-select .select-text').getByText(name)).toBeVisible();
  // The name is shown in two places, the closed select and its list of options, and both have to
  // treat it as text.
  await page.locator('ion-select').click();
  await expect(alert(page).getByText(name)).toBeVisible();
  expect(await page.evaluate(() => 'hasRun' in window)).toBe(false);
});
