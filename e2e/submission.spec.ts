/*
 * Drives the submission of expense notes in a browser and checks the result both on the page and
 * in the back-end's world, which the tests change directly to set up a case. Most journeys go
 * through start(), which opens a note by its description and submits it, and then through the
 * steps shown: limits, advances, approvers. The locator helpers look for the button, footer or
 * alert of the page on show, so the same call serves at every step. Changes to the world must come
 * before the page reads them, and a counter of submissions before the calls it has to count.
 */
import type { Page } from '@playwright/test';
import type { BackEnd } from '../back-end/app.ts';
import { AccountKind } from '../back-end/world/profiles.ts';
import type { AccountName } from '../back-end/world/world.ts';
import { expect, loseAnswer, test } from './fixture.ts';

const CONTROL = 2;
const [EUROS, DOLLARS] = ['A1042 - Travel advance', 'A1044 - Cash for New York'];

/**
 * Earlier pages and an open window can each hold a Back button, so the last one in the document is
 * taken. It is the page's own button again once a window has gone.
 */
const back = (page: Page) => page.getByRole('button', { name: 'Back' }).last();
/**
 * The :not(.ion-page-hidden) part leaves out pages that Ionic keeps in the document behind the
 * current one. The pattern allows one leading space and anything after "Submit", so a longer label
 * matches too.
 */
const submit = (page: Page) =>
  page.locator('.ion-page:not(.ion-page-hidden) > * ion-button', { hasText: /^ ?Submit/ }).last();
const foot = (page: Page) => page.locator('.ion-page:not(.ion-page-hidden) > * ion-footer').last();
/** Beside the button, where a thumb lands too. */
const EDGE = { x: 3, y: 3 };
const alert = (page: Page) => page.locator('ion-alert');
const step = (page: Page, text: string) => page.locator('qel-step-title', { hasText: text }).last();

/** Counts the calls that hand a note in. */
function countSubmissions(page: Page) {
  const calls = { number: 0 };
  page.on('request', (request) => (calls.number += request.url().endsWith('/expense-saisie-workflow/save') ? 1 : 0));
  return calls;
}

/** Opens a note in entry and submits it, in a hurry. */
async function start(page: Page, { world }: BackEnd, description: string) {
  await page.goto(`/expense-saisie/note/${world.note(description).id}`);
  await expect(page.locator('qel-frais-row').first()).toBeVisible();
  await submit(page).dblclick();
}

test('a note goes through every step to its approvers, once', async ({ backEnd, page, signIn }) => {
  const { world } = backEnd;
  const submissions = countSubmissions(page);
  const note = world.note('Sales conference');
  // Moves one expense of another note into this one. It has no receipt yet, which makes it the
  // blocking expense that the first step reports.
  const supplies = world.expensesOf(world.note('New laboratory'))[0]!;
  supplies.noteId = note.id;
  world.advanceMode = 2;

  await signIn();
  await start(page, backEnd, 'Sales conference');
  await expect(step(page, 'Required receipts')).toBeVisible();
  // The corner of the footer lies beside the button itself. A tap there still has to explain what
  // blocks the note.
  await foot(page).click({ position: EDGE });
  await expect(alert(page)).toContainText('1 blocking expense');
  await alert(page).getByRole('button', { name: 'OK' }).click();
  await back(page).click();

  // Clears the obstacle in the back-end while the note is open. The next submit gets past the
  // receipts and stops at the limits, which shows that the check is made again and not remembered.
  supplies.noReceipt = false;
  supplies.receipts = [101];
  await submit(page).dblclick();
  await expect(step(page, '1 cumulative limit')).toBeVisible();
  await page.getByRole('button', { name: /Meals - All/ }).dblclick();
  await expect(page.getByText('Recommended limit exceeded (Meals)')).toBeVisible();
  await back(page).click();
  await submit(page).dblclick();

  // The double click before this must leave the window open: its second half may not pick an
  // answer for the user.
  await alert(page).getByRole('button', { name: 'Edit' }).click();
  await page.getByRole('checkbox', { name: EUROS }).click();
  // The travel advance is worth 120 euros, so of the note's 810.60 there remain 810.60 - 120 =
  // 690.60.
  await expect(page.locator('.summary')).toContainText('€690.60');
  await submit(page).dblclick();

  await expect(page.getByText('this field is required')).toBeVisible();
  await expect(submit(page)).toHaveAttribute('aria-disabled', 'true');
  await foot(page).click({ position: EDGE });
  // Nothing may have been handed in so far, in spite of all the double clicks and the tap beside
  // the disabled button.
  expect(submissions.number).toBe(0);
  // Positions count from 0, so this is the third approver, the one still to be chosen. The choice
  // comes back as the third name in note.signatories below.
  await page.getByRole('listitem').nth(2).getByRole('button').dblclick();
  await page.getByRole('searchbox').fill('FERRARI');
  await expect(page.locator('.pick-row')).toHaveCount(1);
  await page.locator('.pick-row').click();
  await page.getByRole('switch').first().click();
  await submit(page).dblclick();

  await expect(page.getByText(/Your report of €810.60 has been submitted/)).toBeVisible();
  await expect(page).toHaveURL(/liste-notes\/3$/);
  await expect(page.locator('app-note-row', { hasText: '3107' })).toBeVisible();
  // The last button was double clicked as well, yet the note is handed in once.
  expect(submissions.number).toBe(1);
  expect(note.state).toBe(CONTROL);
  expect(note.signatories?.map(({ libelle }) => libelle)).toEqual(['Bruno Leroy', 'Training desk', 'Grace Ferrari']);
  // The 120 euros are used up, so nothing of this advance is left for another note.
  expect(world.advances.find(({ number }) => number === 'A1042')?.available).toBe(0);

  // The steps are behind the user for good.
  await page.goBack();
  await expect(page).toHaveURL(/liste-notes$/);
  await page.goto(`/expense-saisie/note/${note.id}`);
  await page.getByRole('button', { name: 'Approval steps' }).dblclick();
  await expect(page.getByText('Waiting for 0 day')).toBeVisible();
  await expect(page.locator('app-workflow-control').getByRole('listitem')).toHaveCount(4);
});

/**
 * Notes that must not leave their owner. A string in says is looked for as part of the message, a
 * RegExp is matched against it; before, where given, changes the world ahead of the sign-in.
 */
const STOPS: {
  account: AccountName;
  note: string;
  says: string | RegExp;
  before?: (world: BackEnd['world']) => void;
}[] = [
  { account: 'bruno', note: 'Customer round', says: 'Odometer readings missing' },
  { account: 'bruno', note: 'Site visits', says: /DK-915-VS is not insured/ },
  {
    account: 'alice',
    note: 'Visit to the Lyon plant',
    says: /bank/,
    before: (world) => (world.profile(world.accounts.alice.person).bank.kind = AccountKind.none),
  },
];
// Registers a separate test for each entry, with the note's description in its title, so one
// failing case does not hide the others.
for (const { account, note, says, before } of STOPS) {
  test(`"${note}" stays with its owner, who learns why`, async ({ backEnd, page, signIn }) => {
    before?.(backEnd.world);
    await signIn(account);
    await start(page, backEnd, note);
    // One message in all, alert or toast: the double click in start() must not raise a second. The
    // text check on the next line also needs a single match, as Playwright refuses a locator that
    // finds several.
    await expect(page.locator('ion-alert, ion-toast')).toHaveCount(1);
    await expect(page.locator('ion-alert, ion-toast')).toContainText(says);
    // The pattern ends after the digits, so an address with a further step behind the note's
    // number would fail.
    await expect(page).toHaveURL(/\/note\/\d+$/);
  });
}

test('the odometers can be read on the way', async ({ backEnd, page, signIn }) => {
  await signIn('bruno');
  await start(page, backEnd, 'Customer round');
  // The last button of the alert leads on to the odometer page instead of just closing the
  // message.
  await alert(page).getByRole('button').last().click();
  await expect(page).toHaveURL(/note-context-compteurs-vehicules-societes\/erreur\/1$/);
});

test('the way back leads through what was shown, and keeps what was chosen', async ({ backEnd, page, signIn }) => {
  backEnd.world.advanceMode = 2;
  await signIn();
  await start(page, backEnd, 'Sales conference');
  await expect(step(page, '1 cumulative limit')).toBeVisible();
  await submit(page).click();
  await alert(page).getByRole('button', { name: 'Edit' }).click();
  // Locators are looked up anew at each use, so these two still work after the page has been left
  // and opened again.
  const [euros, dollars] = [EUROS, DOLLARS].map((name) => page.getByRole('checkbox', { name }));
  await euros!.click();
  await submit(page).click();
  await expect(step(page, 'List of approvers')).toBeVisible();

  await back(page).click();
  await alert(page).getByRole('button', { name: 'Edit' }).click();
  // The tick was set before going on to the approvers and has to survive the way back.
  await expect(euros!).toBeChecked();
  // Not where the window's button was: that would be the second half of a double tap.
  await dollars!.click({ position: { x: 5, y: 5 } });
  // Both advances together: 120 + 227.27 = 347.27. Taking the euros away again leaves the 227.27
  // of the dollar advance.
  await expect(page.locator('.summary')).toContainText('€347.27');
  await euros!.click();
  await expect(page.locator('.summary')).toContainText('€227.27');

  await back(page).click();
  await expect(step(page, '1 cumulative limit')).toBeVisible();
  await back(page).click();
  await expect(page).toHaveURL(/\/note\/\d+$/);
  // The back-end is asked repeatedly because the address can change before the call that empties
  // the list has been handled. Leaving the steps backwards must not leave a deduction on the note.
  await expect.poll(() => backEnd.world.note('Sales conference').advances).toEqual([]);
});

test('amounts are typed in either currency, and never more than there is', async ({ backEnd, page, signIn }) => {
  backEnd.world.advanceMode = 5;
  await signIn();
  await start(page, backEnd, 'Sales conference');
  await expect(step(page, '1 cumulative limit')).toBeVisible();
  await submit(page).click();
  await alert(page).getByRole('button', { name: 'Edit' }).click();
  const [euros, dollars] = [0, 1].map((i) => page.getByRole('textbox', { name: 'To deduct' }).nth(i));
  // A comma counts as the decimal sign. Filling the second field takes the focus from this one,
  // after which it shows 12.5.
  await euros!.fill('12,50');
  await dollars!.fill('1000');
  await expect(euros!).toHaveValue('12.5');
  await dollars!.blur();
  // 1000 is more than the advance holds, so leaving the field brings it down to the 227.27 euros
  // available. In dollars, chosen next, the same limit reads 250.
  await expect(dollars!).toHaveValue('227.27');
  await page.locator('ion-select').click();
  await alert(page).getByRole('radio', { name: /\$/ }).click();
  await alert(page).getByRole('button', { name: 'Confirm' }).click();
  await expect(dollars!).toHaveValue('250');
  // With the amount before it, the note would go on with what nobody wants.
  await dollars!.fill('15 or 16');
  await submit(page).click();
  // The text cannot be read as an amount, so the step stays, puts the focus on the field and
  // scrolls its message into view.
  await expect(dollars!).toBeFocused();
  await expect(page.getByText('the format is not valid')).toBeInViewport();
  await dollars!.fill('-3');
  // The tap on the button also ends the entry.
  await submit(page).click();
  await expect(step(page, 'List of approvers')).toBeVisible();
  // toMatchObject also compares the length of an array, so the list holds the euro deduction
  // alone: -3 ends as no deduction at all.
  expect(backEnd.world.note('Sales conference').advances).toMatchObject([{ amount: 12.5 }]);
});

test('after a reload the user starts from his notes', async ({ backEnd, page, signIn }) => {
  await signIn();
  await start(page, backEnd, 'Sales conference');
  await expect(step(page, '1 cumulative limit')).toBeVisible();
  // Reloads in the middle of the steps; the list of notes must appear and not the step that was
  // open.
  await page.reload();
  await expect(page.locator('app-note-row').first()).toBeVisible();
});

test.describe('a note that the back-end', () => {
  test.use({ expectFaults: true });
  const SAVE = '**/expense-saisie-workflow/save';

  // Brings the note to its last step before each test, so a route set in a test meets the calls
  // from there on.
  test.beforeEach(async ({ backEnd, page, signIn }) => {
    await signIn();
    await start(page, backEnd, 'Visit to the Lyon plant');
    await expect(step(page, 'List of approvers')).toBeVisible();
  });

  test('refuses is not announced as submitted', async ({ page }) => {
    // The refusal comes with HTTP status 200, the default of fulfill, so the page has to read
    // success in the body and cannot rely on the status.
    await page.route(SAVE, (route) => route.fulfill({ json: { success: false, errorCode: 'errRemiseCtrl' } }));
    await submit(page).dblclick();
    await expect(alert(page)).toContainText('The report could not be submitted.');
    await alert(page).getByRole('button').click();
    await expect(page.getByText('has been submitted')).toHaveCount(0);
    await expect(page).toHaveURL(/signataires$/);
  });

  test('took over in a long tunnel is not sent again', async ({ backEnd, page }) => {
    const submissions = countSubmissions(page);
    // The back-end does take the note, as its state shows below, but the page never hears of it.
    // With the note's details cut off as well, the page cannot find out and has to say that no
    // answer came.
    await loseAnswer(page, 'expense-saisie-workflow/save');
    await page.route('**/expense-saisie-details-note/1', (route) => route.abort());
    await submit(page).click();
    await expect(page.getByText('No answer came.')).toBeVisible();
    expect(backEnd.world.note('Visit to the Lyon plant').state).toBe(CONTROL);
    await page.unroute('**/expense-saisie-details-note/1');
    // Now the details can be read again, and the second tap ends in the message of success without
    // another save: the counter stays at 1.
    await submit(page).click();
    await expect(page.getByText('has been submitted for approval')).toBeVisible();
    expect(submissions.number).toBe(1);
  });

  test('cannot find approvers for leaves a way on', async ({ page }) => {
    await back(page).click();
    // times: 1 makes the first call for the approvers fail and lets the one behind Retry through.
    // The step back before it makes the page ask for them again.
    await page.route('**/expense-saisie-workflow/signataires/**', (route) => route.abort(), { times: 1 });
    await submit(page).click();
    await page.getByRole('button', { name: 'Retry' }).click();
    await expect(page.getByRole('listitem').filter({ hasText: 'Bruno Leroy' })).toBeVisible();
  });
});

test('a link submits a note on one page', async ({ backEnd, page, signIn }) => {
  const { world } = backEnd;
  const submissions = countSubmissions(page);
  const note = world.note('Atlas installation');
  world.advanceMode = 3;
  await signIn('alice', `/expense-saisie/workflow/${note.id}`);
  await submit(page).click();
  await expect(alert(page)).toContainText('1 blocking limit');
  await alert(page).getByRole('button').click();

  const meal = world.expensesOf(note)[0]!;
  // Lowers the amount so that the limit no longer blocks. The reload makes the page read the
  // changed expense.
  meal.amount = 20;
  await page.reload();
  // The second half of the tap must not hand in what nobody has seen.
  await submit(page).dblclick();
  await expect(step(page, 'List of approvers')).toBeVisible();
  await expect(alert(page)).toHaveCount(0);
  await back(page).click();
  await expect(step(page, 'cumulative limits')).toBeVisible();
  // Enter goes to the native button inside ion-button. A key press is not taken for the second
  // half of a double tap, as a click so soon might be.
  await submit(page).getByRole('button').press('Enter');
  await submit(page).dblclick();
  await alert(page).getByRole('button', { name: 'Proceed' }).dblclick();
  await expect(page).toHaveURL(/liste-notes\/3$/);
  expect([submissions.number, note.state]).toEqual([1, CONTROL]);
  // Both advances are on the note although the test ticked none of them.
  expect(note.advances).toHaveLength(2);
});

test('an expense tells of every limit that it exceeds', async ({ backEnd, page, signIn }) => {
  const { world } = backEnd;
  const note = world.note('Atlas installation');
  const hotel = world.expensesOf(note).find(({ nature }) => nature?.code === 'HOT')!;
  const path = `/expense-saisie/note/${note.id}/frais/${hotel.id}/0`;
  await signIn('alice', path);
  await page.locator('qel-alert', { hasText: '2 cumulative limits' }).getByRole('button').dblclick();
  await expect(page.getByText('2 limits exceeded')).toBeVisible();
  await page.getByRole('button', { name: /Hotel nights/ }).dblclick();
  await expect(page.getByText('Recommended limit exceeded (Hotel nights)')).toBeVisible();
  await back(page).click();
  // Waits until the window has left the document; before that, back() would still find the
  // window's button.
  await expect(page.locator('ion-modal')).toHaveCount(0);
  // With a finger, so soon, it would count as the second half of a double tap.
  await back(page).press('Enter');
  await expect(page).toHaveURL(path);

  await page.goto('/expense-common/liste-limites-cumul');
  // Opened by its address, this page has no expense to return to, so Back leads home.
  await back(page).click();
  await expect(page).toHaveURL(/home$/);
});
