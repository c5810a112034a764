/*
 * Covers the traveller's side of a trip: submitting it for approval, its attachments and the
 * bookings of a group, with a look at the same pages from the approver's side. The tests open
 * trips by number and read the outcome from the page and from the back-end's world. Submitting has
 * up to two stages, since a button on the trip's page can open a window with a button of the same
 * name. The tests therefore wait for that window, or for its question, before they press on.
 * Altered answers are put in place ahead of the call that they replace.
 */
import type { Page } from '@playwright/test';
import type { BackEnd } from '../back-end/app.ts';
import { expect, test } from './fixture.ts';

const WAITING = 2;

const trip = ({ world }: BackEnd, id: number) => world.trips.find((each) => each.id === id)!;
const back = (page: Page) => page.getByRole('button', { name: 'Back' }).last();
/** On the trip's page, and in the window that it opens. */
const submit = (page: Page) => page.getByRole('button', { name: 'Submit for approval' }).last();
const modal = (page: Page) => page.locator('ion-modal').last();

/** Counts the calls to an address. */
function count(page: Page, path: string) {
  const calls = { number: 0 };
  page.on('request', (request) => (calls.number += request.url().includes(path) ? 1 : 0));
  return calls;
}

test('a trip goes to the approver chosen for it once its alerts are read', async ({ backEnd, page, signIn }) => {
  const [readings, submissions] = [count(page, 'confirmation-lecture'), count(page, 'remiseauworkflow')];
  await signIn('alice', '/travel-saisie/details-voyage/6');
  await page.getByRole('button', { name: 'Read the security alerts' }).click();
  const alert = page.getByRole('button', { name: /Earthquake/ });
  await alert.click();
  await page.getByRole('checkbox').click();
  // Leaving with Back drops the tick: the alert stays unconfirmed and nothing is sent. Close is
  // what confirms, and a double click on it sends a single call.
  await back(page).click();
  await expect(alert).toContainText('Not yet confirmed');
  expect(readings.number).toBe(0);

  await alert.click();
  await page.getByRole('checkbox').click();
  await page.getByRole('button', { name: 'Close' }).dblclick();
  await expect(alert).toContainText('Confirmed as read on');
  expect(readings.number).toBe(1);
  await alert.click();
  // A confirmed reading is final, so its box can no longer be changed.
  await expect(page.getByRole('checkbox')).toBeDisabled();
  await page.getByRole('button', { name: 'Close' }).click();
  await back(page).click();

  await expect(page.getByText('This trip cannot be submitted')).toBeHidden();
  // Some back-ends send a record with the number 0 for nobody.
  await page.route('**/travel/workflow/voyage/6', async (route) => {
    const response = await route.fetch();
    const text = (await response.text()).replaceAll('"signataireParDefault":null', '"signataireParDefault":{"id":0}');
    await route.fulfill({ response, body: text });
  });
  await submit(page).click();
  await expect(page.getByRole('heading', { name: 'Approval request' })).toBeVisible();
  await submit(page).click();
  await expect(page.getByText('Choose somebody for each approval.')).toBeVisible();
  // One field is complained of, the approver numbered 0. Had that record counted as a person, no
  // field would be missing.
  await expect(page.getByText('this field is required')).toHaveCount(1);
  // Of the first approver alone: the second is nobody yet, the third a group.
  await expect(page.locator('qel-contact-button')).toHaveCount(1);
  // The second approver, as nth counts from 0.
  const owner = page.getByRole('button', { name: /^Approver/ }).nth(1);
  await owner.click();
  await page.getByRole('searchbox').fill('CLARA');
  await expect(page.locator('.pick-row')).toHaveCount(1);
  await page.locator('.pick-row').click();
  await expect(owner).toContainText('Benali Clara');
  await expect(page.getByText('this field is required')).toBeHidden();

  await submit(page).dblclick();
  await expect(page.getByText('Trip no. 2406 (Visit to the distributor) has been submitted')).toBeVisible();
  await expect(page).toHaveURL(/liste-voyages$/);
  await expect(page.locator('ion-modal')).toHaveCount(0);
  // Counts the whole test, not just the last button: two requests in all, with none added by the
  // second half of the double click.
  expect(submissions.number).toBe(2);
  expect(trip(backEnd, 6).state).toBe(WAITING);
  // The first member of each step in order. The middle one, 41, belongs to the step that had
  // nobody until the choice above; the others kept their approvers.
  expect(trip(backEnd, 6).steps.map(({ signatory }) => signatory.members[0])).toEqual([2, 41, 2]);
});

test.describe('a trip that is not taken', () => {
  test.use({ expectFaults: true });

  // Two kinds of failure: an answer with HTTP status 200 whose body reports a status but no
  // message to show, and a plain 500. Both must end in the general error text.
  for (const [why, answer] of [
    ['without a reason', { json: { status: 1, messages: [] } }],
    ['because the back-end is down', { status: 500 }],
  ] as const) {
    test(`${why} is not announced as submitted`, async ({ page, signIn }) => {
      await page.route('**/remiseauworkflow', (route) => route.fulfill(answer));
      await signIn('alice', '/travel-saisie/details-voyage/1');
      await submit(page).click();
      await page.getByRole('heading', { name: 'Approval request' }).waitFor();
      await submit(page).click();
      await expect(page.locator('ion-toast')).toContainText('went wrong');
      // The window stays open, so the user can try again from where he was. With the route
      // removed, the same button succeeds.
      await expect(page.getByRole('heading', { name: 'Approval request' })).toBeVisible();
      await expect(page).toHaveURL(/details-voyage\/1$/);

      await page.unroute('**/remiseauworkflow');
      await submit(page).click();
      await expect(page).toHaveURL(/liste-voyages$/);
    });
  }
});

test('a trip that needs no choice goes after a question, or asks for the choice after all', async ({
  backEnd,
  page,
  signIn,
}) => {
  await signIn('alice', '/travel-saisie/details-voyage/8');
  await submit(page).click();
  // Cancel leaves the trip as it was, and the question can be asked again.
  await page.getByRole('button', { name: 'Cancel' }).click();
  await submit(page).click();
  await page.getByRole('button', { name: 'Proceed' }).click();
  await expect(page).toHaveURL(/liste-voyages$/);
  expect(trip(backEnd, 8).state).toBe(WAITING);

  await page.goto('/travel-saisie/details-voyage/9');
  await submit(page).click();
  // For this trip the answer is not enough: after Proceed the window for choosing approvers opens,
  // with its complaint already shown.
  await page.getByRole('button', { name: 'Proceed' }).click();
  await expect(page.getByText('Choose somebody for each approval.')).toBeVisible();
  await expect(page.getByRole('heading', { name: 'Approval request' })).toBeVisible();

  // Nothing is booked for this one, which its traveller may have forgotten.
  await page.goto('/travel-saisie/details-voyage/7');
  await submit(page).click();
  await expect(page.getByText('Nothing has been booked for this trip yet.')).toBeVisible();
  await page.getByRole('button', { name: 'Cancel' }).click();
  await expect(page.locator('ion-modal')).toHaveCount(0);
});

test('attachments are added, opened and removed', async ({ backEnd, page, signIn }) => {
  const choose = async (name: string, content: string) => {
    // The event is awaited before the click and its promise kept, because a file chooser that
    // opens before anybody listens would be missed. The content goes into the file's bytes, so two
    // calls with the same content differ in name alone.
    const opened = page.waitForEvent('filechooser');
    await page.getByRole('button', { name: 'Add a document' }).click();
    await (await opened).setFiles({ name, mimeType: 'application/pdf', buffer: Buffer.from(`%PDF-1.4 ${content}`) });
  };
  await signIn('alice', '/travel-saisie/details-voyage/3');
  await page.getByRole('button', { name: 'Add an attachment' }).click();
  await choose('Badge.pdf', 'badge');
  await page.getByRole('button', { name: /2\s*Attachments/ }).click();

  const files = modal(page).getByRole('listitem');
  // The new file is listed in lower case, "Badge.pdf" as "badge.pdf". An array in toHaveText also
  // fixes the number of entries and their order.
  await expect(files).toHaveText(['Exhibitor guide.pdf', 'badge.pdf']);
  await modal(page).getByRole('button', { name: 'Add an attachment' }).click();
  // Same content under another name: the page mentions "again.pdf", yet the list stays at two
  // files.
  await choose('Again.pdf', 'badge');
  await expect(page.getByText('again.pdf')).toBeVisible();
  await expect(files).toHaveCount(2);

  const download = page.waitForEvent('download');
  await files.nth(1).getByRole('button', { name: 'badge.pdf' }).click();
  expect((await download).suggestedFilename()).toBe('badge.pdf');

  // The values are the files left after each round. Waiting for that count before the next round
  // matters, because first() would otherwise find the entry that is just going.
  for (const left of [1, 0]) {
    await files.first().getByRole('button', { name: 'Delete' }).click();
    await page.locator('ion-alert').getByRole('button', { name: 'Delete' }).click();
    await expect(files).toHaveCount(left);
  }
  expect(trip(backEnd, 3).attachments).toEqual([]);
  await page.getByRole('button', { name: 'Back to the trip' }).click();
  await expect(page.getByRole('button', { name: /0\s*Attachment/ })).toBeVisible();
});

test('the travellers of a group look into one another’s bookings', async ({ page, signIn }) => {
  await signIn('alice', '/travel-saisie/details-voyage/18');
  await page.getByRole('button', { name: '5 travellers' }).click();
  const rows = page.locator('app-liste-voyageurs-voyage ion-item');
  await expect(rows).toHaveCount(5);

  // His own bookings are on the trip's page.
  await rows.filter({ hasText: 'Alice' }).click();
  await rows.filter({ hasText: 'Béatrice' }).click();
  // A traveller without bookings gets a message over the list instead of an empty page.
  await page.getByText('This traveller has no bookings').waitFor();
  await page.getByRole('button', { name: 'OK' }).click();

  await rows.filter({ hasText: 'Camille' }).click();
  await expect(page.getByText('Trip of Camille Traoré')).toBeVisible();
  await expect(page.locator('app-detail-voyageur-groupe article')).toHaveCount(3);
  await expect(page.getByText('Aéroport Saint-Exupéry, 69125')).toBeVisible();
  await back(page).click();
  await rows.filter({ hasText: 'Benoît' }).dblclick();
  const cards = page.locator('app-detail-voyageur-groupe article');
  await expect(cards).toHaveCount(2);
  await expect(cards.first()).toContainText('FX-118-RT');
  // The page must know its traveller after a reload as well, and Back must still find the list and
  // then the trip.
  await page.reload();
  await expect(page.getByText('Trip of Benoît Leroy')).toBeVisible();
  await back(page).click();
  await expect(rows).toHaveCount(5);
  await back(page).click();
  await expect(page).toHaveURL(/travel-saisie\/details-voyage\/18$/);
});

test('who comes by a link finds his way, the approver on his own side', async ({ page, signIn }) => {
  // The address names a trip but no traveller, so the user is sent to the list of its travellers.
  await signIn('alice', '/travel-common/detail-voyageur-groupe/18');
  await expect(page).toHaveURL(/liste-voyageurs-voyage\/18\/0$/);

  // The last part of the address, 1 here and 0 above, goes with the approver's side: Back leads to
  // travel-controle, and the rows hold no buttons to open anybody's bookings.
  await signIn('bruno', '/travel-common/liste-voyageurs-voyage/3/1');
  const rows = page.locator('app-liste-voyageurs-voyage ion-item');
  await expect(rows).toHaveText([/Alice Martin/, /Chloé Petit/]);
  await expect(rows.getByRole('button')).toHaveCount(0);
  await back(page).click();
  await expect(page).toHaveURL(/travel-controle\/details-voyage\/3$/);

  // The security alerts follow the same rule. The approver can confirm them from a link too and
  // returns to his own page of the trip.
  await page.goto('/travel-common/liste-alertes-securite-voyage/3/1');
  await page.getByRole('button', { name: /Demonstrations/ }).click();
  await page.getByRole('checkbox').click();
  await page.getByRole('button', { name: 'Close' }).click();
  await expect(page.getByRole('button', { name: /Demonstrations/ })).toContainText('Confirmed');
  await back(page).click();
  await expect(page).toHaveURL(/travel-controle\/details-voyage\/3$/);
});
