/*
 * Drives the pages for advances in a browser, as the requester and as the approver, and checks
 * what the back end keeps of it. Small locator functions find rows and buttons; fill and sign
 * build on them to bring a request to its approval steps and to choose a signatory. Between two
 * taps, tests change backEnd.world directly or intercept a route, which plays a colleague who was
 * quicker or a call that fails. Counters of requests show that a double tap sends one call and
 * that a closed group sends none.
 */
import type { Page } from '@playwright/test';
import { expect, test } from './fixture.ts';
import { swipe } from './gestures.ts';

const LIST = '/expense-controle/liste-avances';
const HISTORY = '/expense-controle/liste-historique-avances';

const button = (page: Page, name: string | RegExp) => page.getByRole('button', { name });
const entry = (page: Page, label: string) => page.getByRole('textbox', { name: label });
const alert = (page: Page) => page.locator('ion-alert');
const mine = (page: Page, text: string) => page.locator('app-avance-demandee-row', { hasText: text });
const waiting = (page: Page) => page.locator('app-avance-a-controler-row');
const decided = (page: Page) => page.locator('app-avance-controlee-row');
const step = (page: Page, label: string) => page.locator('qel-circuit-row', { hasText: label });

/** Counts the calls whose address ends like this. */
function count(page: Page, path: string) {
  // An object and not a bare number, so that the caller sees what the listener adds later.
  const calls = { number: 0 };
  // The end of the whole address is compared, so a call with a query string behind the path is not
  // counted.
  page.on('request', (request) => (calls.number += request.url().endsWith(path) ? 1 : 0));
  return calls;
}

/**
 * Needs a signed-in user. It returns only when the page of approval steps is open, so that sign
 * can follow at once.
 */
async function fill(page: Page, amount: string) {
  await page.goto('/expense-saisie/avance/0');
  await entry(page, 'Amount').fill(amount);
  await button(page, 'Submit for approval').dblclick();
  await expect(page).toHaveURL(/wkf-avance$/);
}

/**
 * A part of the name is enough, but it has to fit one row of the list, because a click on several
 * matches fails.
 */
async function sign(page: Page, name: string) {
  await step(page, 'Manager').getByRole('button').click();
  await page.locator('.pick-row', { hasText: name }).click();
}

test('an advance goes from its request through its signatories to a decision, and back to its requester', async ({
  backEnd,
  page,
  signIn,
}) => {
  // Both counters start before the sign-in, so they cover every call of the test.
  const [saves, submissions] = [count(page, '/saveDemandeAvance'), count(page, '/validation/workflow/save')];
  await signIn('alice', '/mes-demandes-avances');
  await button(page, 'Request an advance').click();
  await button(page, 'Submit for approval').click();
  await expect(page.getByText('Amount: this field is required.')).toBeVisible();
  await entry(page, 'Amount').fill('0');
  await entry(page, 'Remark').fill('Two taxis');
  await expect(page.getByText('Amount cannot be 0.')).toBeVisible();
  // Neither the empty amount nor the zero got as far as the server.
  expect(saves.number).toBe(0);

  // The comma is read as a decimal point: 340,5 is shown as £340.50 later and stands in the form
  // as 340.5 on the way back.
  await entry(page, 'Amount').fill('340,5');
  await button(page, /^Currency/).click();
  await page.getByRole('searchbox').fill('British');
  await page.locator('.pick-row').click();
  await button(page, /^Trip/).click();
  await page.locator('.pick-row').first().click();
  // The second click of the double tap must not save again, which the counter confirms once the
  // next page is there.
  await button(page, 'Submit for approval').dblclick();
  await expect(page.getByText('£340.50')).toBeVisible();
  expect(saves.number).toBe(1);

  // Back at the form, all is still there.
  await button(page, 'Back').click();
  // The address ends in 1, where a form for a new request ends in 0.
  await expect(page).toHaveURL(/avance\/1$/);
  await expect(entry(page, 'Amount')).toHaveValue('340.5');
  await expect(entry(page, 'Remark')).toHaveValue('Two taxis');
  await button(page, 'Submit for approval').click();
  await expect(step(page, 'Manager')).toBeVisible();

  await button(page, 'Submit for approval').click();
  await expect(page.getByText('Manager: this field is required.')).toBeVisible();
  // This choice makes the step of the head of department superfluous; the other choice below
  // brings it back, so the notice has to follow each change.
  await sign(page, 'Bruno Leroy');
  await expect(step(page, 'Head of department')).toContainText('This step will not be kept.');
  await sign(page, 'Hanna');
  await expect(page.getByText('This step will not be kept.')).toBeHidden();
  expect(submissions.number).toBe(0);
  await button(page, 'Submit for approval').dblclick();
  await expect(page.getByText('Your advance request of £340.50 has been submitted.')).toBeVisible();
  expect(submissions.number).toBe(1);

  await button(page, 'Pending').click();
  await mine(page, '£340.50').click();
  await expect(page.getByText('Two taxis')).toBeVisible();
  await page.locator('ion-segment-button', { hasText: 'Approval steps' }).click();
  // Texts are matched by part and without regard to case, so this also finds the row of the
  // advance manager; first() picks one of the two.
  await expect(step(page, 'Manager').first()).toContainText('Hanna');
  await expect(step(page, 'Advance manager')).toContainText('Advance desk');

  // The request just handed in stands last in the world, which gives its id without reading it
  // from a page.
  const { id } = backEnd.world.advances.at(-1)!;
  await signIn('bruno', `/expense-common/details-avance/${id}/1`);
  await expect(page.locator('ion-title', { hasText: 'Martin Alice' })).toBeVisible();
  await button(page, 'Approve').click();
  // The page and the alert both have a button of this name, so the search is limited to the alert.
  await alert(page).getByRole('button', { name: 'Approve' }).click();
  await expect(page.getByText('The advance request has been approved.')).toBeVisible();
  await expect(page).toHaveURL(LIST);
  // A row must be there first: while the list is still loading, the count of 0 below would hold
  // without proving anything.
  await expect(waiting(page).first()).toBeVisible();
  await expect(waiting(page).filter({ hasText: '£340.50' })).toHaveCount(0);
  await page.goBack();
  await expect(page).not.toHaveURL(/details-avance/);

  await signIn('alice', '/mes-demandes-avances');
  // The name also fits the button "Unavailable", hence first(); other tests use a pattern tied to
  // the start of the name.
  await button(page, 'Available').first().click();
  await expect(mine(page, '£340.50')).toContainText('Available amount');
});

test('a request that was refused is handed in again, whatever else is new', async ({ backEnd, page, signIn }) => {
  const { advances } = backEnd.world;
  await signIn();
  await fill(page, '75');
  await sign(page, 'Bruno');
  // Each of the two failures happens once, so the second attempt reaches the back end.
  await page.route('**/avances/saisie/liste*', (route) => route.abort(), { times: 1 });
  await page.route('**/validation/workflow/save', (route) => route.fulfill({ json: { success: false } }), { times: 1 });
  await button(page, 'Submit for approval').click();
  await expect(page.locator('ion-toast')).toBeVisible();
  // Another advance of the same person arrives between the attempts, so the newest one is not the
  // one being handed in. The length is taken after this push, so that the second attempt may add
  // exactly one.
  advances.push({ ...advances.find(({ owner }) => owner === 1)!, id: 9000 });
  const before = advances.length;
  await button(page, 'Submit for approval').click();
  await expect(page.getByText('Your advance request of €75.00 has been submitted.')).toBeVisible();
  expect(advances).toHaveLength(before + 1);
});

test('the form tells why it was refused, and counts nothing as missing that has come since', async ({
  page,
  signIn,
}) => {
  await signIn('alice', '/expense-saisie/avance/0');
  await page.route('**/saveDemandeAvance', (route) =>
    route.fulfill({ json: { success: false, errors: [{ code: 'demandeRefusee' }, { code: 'refusee' }] } }),
  );
  // The empty amount is reported first. Once it is filled in, the same button has to reach the
  // server, whose refusal then shows in the toast.
  await button(page, 'Submit for approval').click();
  await entry(page, 'Amount').fill('12');
  await button(page, 'Submit for approval').click();
  await expect(page.locator('ion-toast')).toContainText('Request rejected');
  // The refusing route has no limit of times, so it must be removed, under the same pattern,
  // before a save can succeed.
  await page.unroute('**/saveDemandeAvance');
  await button(page, 'Submit for approval').click();
  await expect(page).toHaveURL(/wkf-avance$/);
  // The browser's own way back leads to what was saved, too.
  await page.goBack();
  await expect(entry(page, 'Amount')).toHaveValue('12');
});

test('a step with one candidate can be filled, a closed one without any says why it cannot', async ({
  backEnd,
  page,
  signIn,
}) => {
  // The circuit is replaced before the request is filled in, because fill ends on the page that
  // shows its steps.
  backEnd.world.advanceCircuit = [
    { label: 'Manager', candidates: [{ person: 2 }] },
    { label: 'Board', candidates: [], fixed: true },
  ];
  await signIn();
  await fill(page, '20');
  await expect(step(page, 'Board')).toContainText('this required step has no approver');
  await expect(step(page, 'Board').getByRole('button')).toHaveCount(0);
  await sign(page, 'Bruno Leroy');
  await expect(step(page, 'Manager')).toContainText('Bruno Leroy');
  // With the only candidate chosen there is nothing else to choose, so the button goes.
  await expect(step(page, 'Manager').getByRole('button')).toHaveCount(0);
});

test('the requests of the user stand in groups, one open at a time and each asked for when it opens', async ({
  backEnd,
  page,
  signIn,
}) => {
  const searches = count(page, '/avance/filter');
  await signIn('alice', '/mes-demandes-avances');
  await expect(button(page, 'Pending')).toBeVisible();
  expect(searches.number).toBe(0);
  await button(page, 'Unavailable').click();
  await expect(mine(page, 'Sales training')).toContainText('Spent');
  await expect(mine(page, '€900.00')).toContainText('Rejected');
  await button(page, /^Available/).click();
  await expect(mine(page, 'A1042')).toContainText('€120.00');
  // Opening one group has closed the other, and its rows went with it.
  await expect(mine(page, 'Sales training')).toHaveCount(0);

  // The page is not told of this change, so only a new search on reopening can show the group as
  // empty.
  for (const advance of backEnd.world.advances) advance.available = 0;
  await button(page, /^Available/).click();
  await button(page, /^Available/).click();
  await expect(page.getByText('No advances')).toBeVisible();
  // One search for "Unavailable", one for "Available" and one for "Available" opened again; the
  // tap that closed it in between asks for nothing.
  expect(searches.number).toBe(3);
});

test('an approver narrows, sorts and decides his list', async ({ backEnd, page, signIn }) => {
  await signIn('bruno', LIST);
  await expect(waiting(page)).toHaveCount(7);
  await expect(waiting(page).first()).toContainText('€420.00');
  // The rows follow the bar, however quick the taps are.
  await button(page, 'amount').dblclick();
  await button(page, 'amount').click();
  await expect(waiting(page).first()).toContainText('€850.00');

  await button(page, 'Filter').click();
  await button(page, 'Lumen Optics').click();
  await button(page, 'Apply').click();
  await expect(waiting(page)).toHaveCount(2);
  await button(page, 'Filter 1').click();
  // Reset changes only the open filter: left by "Back" instead of "Apply", the list keeps its two
  // rows.
  await button(page, 'Reset').click();
  await button(page, 'Back').click();
  await expect(waiting(page)).toHaveCount(2);

  await swipe(waiting(page).first(), 'right', 'Reject');
  // Without a reason nothing is rejected, so the same row is still there to be swiped again.
  await alert(page).getByRole('button', { name: 'Reject' }).click();
  await expect(page.getByText('Please enter a reason for the rejection.')).toBeVisible();
  await swipe(waiting(page).first(), 'right', 'Reject');
  await expect(alert(page)).toContainText('Reject the advance request of Traoré Camille?');
  // The quotation marks must reach the stored comment unchanged.
  await alert(page).getByRole('textbox').fill('Use "the card"');
  await alert(page).getByRole('button', { name: 'Reject' }).click();
  await expect(waiting(page)).toHaveCount(1);
  expect(backEnd.world.advances.some(({ comment }) => comment === 'Use "the card"')).toBe(true);

  // Somebody else was quicker.
  for (const advance of backEnd.world.advancesToControl(backEnd.world.approver)) advance.state = 2;
  await swipe(waiting(page).first(), 'left', 'Approve');
  await alert(page).getByRole('button', { name: 'Approve' }).click();
  await expect(page.getByText('This request has already been decided.')).toBeVisible();
  // The refused decision leaves the row where it is; only the reload asks for the list again and
  // finds it empty, without a filter button.
  await expect(waiting(page)).toHaveCount(1);
  await page.reload();
  await expect(page.getByText('No advances to approve')).toBeVisible();
  await expect(button(page, 'Filter')).toHaveCount(0);
});

test('an approver finds his place in the history again', async ({ page, signIn }) => {
  await signIn('bruno', LIST);
  await page.locator('qel-history-button ion-button').click();
  await page.getByText('Processed advances').click();
  await expect(decided(page).first()).toBeVisible();
  await button(page, /^amount$/i).click();
  await expect(decided(page).first()).toContainText('€80.00');
  // Scrolling to the last row brings more of them, so this is repeated until there are over
  // twenty. The row opened below is the twenty-first, as nth counts from 0.
  await expect(async () => {
    await decided(page).last().scrollIntoViewIfNeeded();
    expect(await decided(page).count()).toBeGreaterThan(20);
  }).toPass();
  const opened = decided(page).nth(20);
  // The row is kept by its id and not by its position, which could mean another row after the
  // return.
  const row = page.locator(`#${await opened.getAttribute('id')}`);
  const name = await row.locator('strong').innerText();
  await row.click();
  await expect(page.locator('ion-title', { hasText: name })).toBeVisible();
  await button(page, 'Back').click();
  await expect(page).toHaveURL(HISTORY);
  await expect(row).toHaveClass(/highlight-retour/);
  await expect(row).toContainText(name);
  await expect(button(page, /^amount$/i)).toHaveAttribute('aria-pressed', 'true');
});

test('a list that could not be had says so, and is asked for again', async ({ page, signIn }) => {
  // The first call alone is cut off, so "Retry" gets the real list.
  await page.route('**/expense-controle-avances/avances', (route) => route.abort(), { times: 1 });
  await signIn('bruno', LIST);
  await button(page, 'Retry').click();
  await expect(waiting(page)).toHaveCount(7);
});
