/*
 * Follows an approver through the list and the details of trips, by button, by swipe and by link.
 * Most tests compare two things: the calls that the browser sends, collected by decisions() or a
 * listener of their own, and the trip's state in the back-end's world. A decision is framed by two
 * other calls, one that takes the traveller's record and one that releases it, and their order is
 * part of what is checked. Listeners and routes are set before the sign-in or navigation whose
 * calls they concern.
 */
import type { Page } from '@playwright/test';
import type { BackEnd } from '../back-end/app.ts';
import { changeAnswer, expect, test } from './fixture.ts';
import { swipe } from './gestures.ts';

const LIST = '/travel-controle/liste-voyages';
/**
 * Anchored at the end, so the pages below a trip do not pass for the trip itself.
 */
const DETAILS = /\/travel-controle\/details-voyage\/\d+$/;
const [WAITING, APPROVED, REFUSED] = [2, 3, 5];

const rows = (page: Page) => page.locator('app-voyage-controle-row');
const row = (page: Page, text: string) => rows(page).filter({ hasText: text });
const back = (page: Page) => page.getByRole('button', { name: 'Back' }).last();
/**
 * Restricted to the footer because the alert that follows has a button of the same name; answer()
 * finds that one.
 */
const footer = (page: Page, name: 'Approve' | 'Reject') =>
  page.locator('qel-decision-footer').getByRole('button', { name });
const answer = (page: Page, name: string) => page.locator('ion-alert').getByRole('button', { name });
const trip = ({ world }: BackEnd, purpose: string) => world.trips.find((each) => each.purpose === purpose)!;

/** The calls that take, decide and release, in their order. */
function decisions(page: Page): string[] {
  const calls: string[] = [];
  page.on('request', (request) => {
    const call = /(switchtomodulemetier\/\d+|validation|refus|clearusermodulemetier)$/.exec(request.url());
    if (call) calls.push(call[0]);
  });
  return calls;
}

test('a trip is found, read and approved once its alerts are known', async ({ backEnd, page, signIn }) => {
  const calls = decisions(page);
  const recruitment = trip(backEnd, 'Recruitment day');
  await signIn('bruno', LIST);
  await expect(rows(page)).toHaveCount(12);
  await page.getByRole('button', { name: 'Filter' }).click();
  await page.getByRole('button', { name: 'Traveller' }).click();
  await page.getByRole('searchbox').fill('CHLO');
  await page.locator('.pick-row').click();
  // Together with the traveller this makes two criteria, the number on the filter button. No trip
  // meets both; emptying the number leaves the traveller's single trip.
  await page.getByRole('textbox', { name: 'Trip number' }).fill('9');
  await page.getByRole('button', { name: 'Apply' }).click();
  await expect(page.getByText('No trips to approve')).toBeVisible();
  await expect(page.getByRole('button', { name: 'Filter 2' })).toBeVisible();
  await page.getByRole('button', { name: 'Filter 2' }).click();
  await page.getByRole('textbox', { name: 'Trip number' }).fill('');
  await page.getByRole('button', { name: 'Apply' }).click();
  await expect(rows(page)).toHaveCount(1);

  await rows(page).click();
  await expect(page).toHaveURL(DETAILS);
  // The first attempt must end in a notice and not in the confirmation, because an alert has not
  // been read.
  await footer(page, 'Approve').click();
  await expect(page.getByText('Please read the security alerts first.')).toBeVisible();
  await page.getByRole('button', { name: '1 security alert' }).click();
  await page.getByRole('button', { name: /Demonstrations/ }).click();
  // The tick takes effect with Close, after which the alert is marked as confirmed.
  await page.getByRole('checkbox').click();
  await page.getByRole('button', { name: 'Close' }).last().click();
  await expect(page.getByRole('button', { name: /Demonstrations/ })).toContainText('Confirmed');
  await back(page).click();

  // The way back tells nothing of the traveller, nor does a reload.
  await expect(footer(page, 'Approve')).toBeVisible();
  await page.reload();
  await footer(page, 'Approve').click();
  // Opening the confirmation sends none of the watched calls. The record is taken after the
  // answer, so a user who hesitates does not hold it.
  expect(calls).toEqual([]);
  await answer(page, 'Approve').click();
  await expect(page.getByText(`Trip no. ${recruitment.number} has been approved.`)).toBeVisible();
  await expect(page).toHaveURL(LIST);
  await expect(page.getByText('No trips to approve')).toBeVisible();
  // No way back leads to what is decided.
  await page.goBack();
  await expect(page).not.toHaveURL(DETAILS);
  // Take, decide, release, in this order and once each. The number in the first call is the trip's
  // owner, and recordHolders has no entry for him afterwards.
  expect(calls).toEqual([`switchtomodulemetier/${recruitment.owner}`, 'validation', 'clearusermodulemetier']);
  expect(recruitment.state).toBe(APPROVED);
  expect(backEnd.world.recordHolders[recruitment.owner]).toBeUndefined();
});

test('a trip is refused with a reason, from its row', async ({ backEnd, page, signIn }) => {
  const calls = decisions(page);
  const research = trip(backEnd, 'Joint research');
  await signIn('bruno', LIST);
  // A swipe to the right uncovers Reject, one to the left Approve. The reason goes into the alert
  // that opens.
  const refuse = async (reason: string) => {
    await swipe(row(page, research.purpose), 'right', 'Reject');
    await page.getByPlaceholder('Reason for rejection').fill(reason);
    await answer(page, 'Reject').click();
  };
  // An empty reason decides nothing and the trip goes on waiting, so the same row can be swiped
  // again.
  await refuse('');
  await expect(page.getByText('Please enter a reason for the rejection.')).toBeVisible();
  expect(research.state).toBe(WAITING);
  await refuse('Next year');
  await expect(page.getByText(`Trip no. ${research.number} has been rejected.`)).toBeVisible();
  await expect(row(page, research.purpose)).toHaveCount(0);
  expect([research.state, research.cause]).toEqual([REFUSED, 'Next year']);
  const take = `switchtomodulemetier/${research.owner}`;
  // The attempt without a reason took the record and gave it back with no "refus" between. The
  // second one has the decision between the two calls.
  expect(calls).toEqual([take, 'clearusermodulemetier', take, 'refus', 'clearusermodulemetier']);
});

test('a traveller whose record somebody else holds is left alone', async ({ backEnd, page, signIn }) => {
  const calls = decisions(page);
  await signIn('bruno', LIST);
  await expect(rows(page)).toHaveCount(12);
  // Brings the end of the list into view before the loop looks for its rows, as not every trip
  // need be among the first 12.
  await rows(page).last().scrollIntoViewIfNeeded();
  // Three ways in which a record can be held, each with its own wording. The const assertion keeps
  // the entries as pairs, so both halves are known to be strings.
  for (const [purpose, reason] of [
    ['Delivery of the optics', 'Leroy Benoît is working on this record.'],
    ['Warranty case', 'is processing this record in the travel service.'],
    ['Design review', 'Somebody is working on this record.'],
  ] as const) {
    await swipe(row(page, purpose), 'left', 'Approve');
    await answer(page, 'Approve').click();
    await expect(page.getByText(reason)).toBeVisible();
    expect(trip(backEnd, purpose).state).toBe(WAITING);
  }
  // No decision goes out, and no release either: whoever did not get the record must not clear it.
  expect(calls.every((call) => call.startsWith('switchtomodulemetier'))).toBe(true);
});

test.describe('a decision that gets no answer', () => {
  test.use({ expectFaults: true });

  test('leaves no record behind, and can be made again', async ({ backEnd, page, signIn }) => {
    const calls = decisions(page);
    const research = trip(backEnd, 'Joint research');
    // The first decision is cut off in the browser and never reaches the back-end; the second
    // passes, as the route ends after one use.
    await page.route('**/validation', (route) => route.abort(), { times: 1 });
    await signIn('bruno', LIST);
    await row(page, research.purpose).click();
    await footer(page, 'Approve').click();
    await answer(page, 'Approve').click();
    await expect(page.getByText('went wrong')).toBeVisible();
    // The release must follow a failed decision too, or the record would stay held and the next
    // attempt would meet it.
    expect(calls.at(-1)).toBe('clearusermodulemetier');
    await footer(page, 'Approve').click();
    await answer(page, 'Approve').click();
    await expect(page).toHaveURL(LIST);
    expect(research.state).toBe(APPROVED);
  });

  test('belongs to a trip that could be loaded', async ({ page, signIn }) => {
    await page.route('**/travel-controle-voyages/voyage/*', (route) => route.abort(), { times: 1 });
    await signIn('bruno', LIST);
    await row(page, 'Joint research').click();
    await expect(page.getByText('This trip could not be loaded.')).toBeVisible();
    // Without the trip's data the footer shows Reject disabled and no Approve. Both depend on the
    // trip, so Retry has to bring Approve back.
    await expect(footer(page, 'Reject')).toHaveAttribute('disabled');
    await expect(footer(page, 'Approve')).toHaveCount(0);
    await page.locator('ion-content').getByRole('button', { name: 'Retry' }).click();
    await expect(footer(page, 'Approve')).toBeVisible();
    await expect(page.locator('app-presta-card')).toHaveCount(2);
  });
});

test('the order of the trips and the row that was opened are found again', async ({ page, signIn }) => {
  // The bodies of the list's requests in the order sent. The first holds the order that the list
  // starts with.
  const orders: unknown[] = [];
  page.on('request', (request) => {
    if (request.url().endsWith('travel-controle-voyages/voyages')) orders.push(request.postDataJSON());
  });
  await signIn('bruno', LIST);
  const byNumber = page.getByRole('button', { name: 'number' });
  await byNumber.click();
  // Waits for the descending order to show before the second click turns it round. Number 2451
  // appears first in this check, and 2402 then leads the ascending list.
  await expect(row(page, 'no. 2451')).toBeVisible();
  await byNumber.click();
  await expect(rows(page).first()).toContainText('no. 2402');
  const tri = (champ: string, sens: string) => ({ tri: { champ, sens }, isForValidation: true, numPage: 1 });
  // By default the list is ordered by approval deadline, the earliest first.
  expect(orders[0]).toEqual(tri('dateLimiteApprobation', 'asc'));
  expect(orders).toContainEqual(tri('numero', 'desc'));
  // Compares the order alone and leaves numPage open, since a further page may have been asked for
  // by then.
  expect(orders.at(-1)).toMatchObject({ tri: { champ: 'numero', sens: 'asc' } });

  await rows(page).last().scrollIntoViewIfNeeded();
  await expect(row(page, 'no. 2443')).toContainText('To be approved by');
  await expect(row(page, 'First aid course')).not.toContainText('To be approved by');
  await row(page, 'no. 2451').click();
  await expect(page).toHaveURL(DETAILS);
  await back(page).click();
  // It is not enough that the row exists: it must be on the screen, so the list has to return to
  // its old position.
  await expect(row(page, 'no. 2451')).toBeInViewport();
  await page.reload();
  // The ascending order by number outlives the reload; otherwise the list would be back at the
  // deadlines.
  await expect(rows(page).first()).toContainText('no. 2402');
});

test('every page of a trip leads back to it, and a link to the list', async ({ backEnd, page, signIn }) => {
  const workshop = trip(backEnd, 'Customer workshop');
  // Opened by its address, without passing through the list.
  await signIn('bruno', `/travel-controle/details-voyage/${workshop.id}`);
  await page.locator('app-presta-card').first().click();
  await expect(page.getByText('Boarding deadline')).toBeVisible();
  await back(page).click();
  await page.getByRole('button', { name: 'See the appointment' }).click();
  await page.locator('app-controle-rendez-vous ion-content').getByRole('button').click();
  await expect(page.getByText('Source')).toBeVisible();
  // The phone's own way back closes the appointment first, like the button above.
  await page.goBack();
  await expect(page.getByText('My trip')).toBeVisible();
  await page.goBack();
  await expect(page).toHaveURL(DETAILS);

  // Here Reject opens no alert. It leads to the list with a notice that names the trip, and the
  // decision is left to be made there.
  await footer(page, 'Reject').click();
  await expect(page).toHaveURL(LIST);
  await expect(page.getByText(`Please decide on trip no. ${workshop.number}`)).toBeVisible();
  await expect(page.locator('ion-alert')).toHaveCount(0);
});

test('a back-end that says null for "none" hides no trip', async ({ page, signIn }) => {
  interface Trips {
    data: { numero: string; budgetVoyage: object | null }[];
  }
  // Inside this callback, page is the rest of the answer and hides the browser page of the same
  // name. It is put back unchanged round the altered data.
  await changeAnswer<Trips>(page, 'travel-controle-voyages/voyages', ({ data, ...page }) => {
    const [first, second, ...others] = data;
    return {
      ...page,
      data: [{ ...first, budgetVoyage: null }, { ...second, budgetVoyage: { montant: 81.5, devise: null } }, ...others],
    };
  });
  const nothing = { accompagnants: null, segments: null, listZu: null, budgetEstime: { montant: 81.5, devise: null } };
  await changeAnswer<object>(page, 'travel-controle-voyages/voyage/*', (trip) => ({ ...trip, ...nothing }));
  await signIn('bruno', LIST);
  await expect(rows(page).nth(1)).toContainText('€81.50');
  await rows(page).first().click();
  await page.locator('ion-segment-button[value=details]').click();
  await expect(page.locator('app-facts')).toContainText('€81.50');

  // Drops the altered answers so that the next route alone answers for the list. There data itself
  // is null, which must read as an empty list.
  await page.unrouteAll();
  await page.route('**/api/travel-controle-voyages/voyages', (route) =>
    route.fulfill({ json: { data: null, pagination: { nbRecordsTotal: 0 } } }),
  );
  await page.goto(LIST);
  await expect(page.getByText('No trips to approve')).toBeVisible();
});
