/*
 * Follows photos from the camera, the file chooser or another application into the list of
 * receipts, and checks both the rows on the page and the receipts in `backEnd.world`. Uploads are
 * steered by routes on one address: `holdUpload` keeps one of them waiting, other routes drop or
 * falsify the answer. Photos that did not get through stay on the device with a Retry button, and
 * much here is about who sees them and when. The first account starts with three receipts waiting,
 * so a count of four means that exactly one was added.
 */
import { readFileSync } from 'node:fs';
import type { Page } from '@playwright/test';
import type { BackEnd } from '../back-end/app.ts';
import { becomeAndroid, openWith } from './android.ts';
import { expect, test } from './fixture.ts';

/**
 * Rows with the class `blank` are left out so that they do not enter the counts.
 */
const rows = (page: Page) => page.locator('app-justif-row:not(.blank)');
/**
 * Receipts that have a `noteId` are skipped; the length is compared with the rows that the page
 * shows.
 */
const waiting = ({ world }: BackEnd) => world.receipts.of(1).filter(({ noteId }) => !noteId);
/**
 * Ionic can keep earlier pages in the DOM, each with its own Back button; the last one belongs to
 * the page on top.
 */
const back = (page: Page) => page.getByRole('button', { name: 'Back' }).last();

/** A receipt of the demo company with other bytes than any before it. */
let copies = 0;
/**
 * One extra byte after the end of the JPEG changes the file but not its picture, so it is not
 * refused as already added. A byte keeps the low eight bits of the counter: 256 copies in a row
 * differ, and the 257th ends in 1 again.
 */
const photo = (file = 'tea-room.jpg') => ({
  name: file,
  mimeType: 'image/jpeg',
  buffer: Buffer.concat([
    readFileSync(new URL(`../back-end/world/receipts/${file}`, import.meta.url)),
    Buffer.from([++copies]),
  ]),
});

/** Keeps the upload of that number on its way until the test lets it go; tells how many have been sent. */
async function holdUpload(page: Page, number: number) {
  let letGo!: () => void;
  const released = new Promise<void>((resolve) => (letGo = resolve));
  const upload = { sent: 0, letGo };
  await page.route('**/api/ged/create', async (route) => {
    // Counts first and compares after, so the held upload is already part of `sent`. With the
    // number 2, the first upload passes, the second waits and a third would pass.
    if (++upload.sent === number) await released;
    await route.continue();
  });
  return upload;
}

test('a photo becomes a receipt that can be looked into, annotated and deleted', async ({ backEnd, page, signIn }) => {
  // The first upload waits, otherwise the row might show its amount before "Scan in progress"
  // could be seen.
  const upload = await holdUpload(page, 1);
  await signIn();
  await page.getByRole('button', { name: 'Camera button' }).click();
  await expect(page.getByRole('dialog', { name: 'Take a photo' })).toBeVisible();
  await page.getByRole('button', { name: 'Take a photo' }).click();
  await page.getByRole('button', { name: 'Rotate' }).click();
  await page.getByRole('button', { name: 'Confirm' }).click();

  const first = rows(page).first();
  await expect(first).toContainText('Scan in progress');
  // While the photo is on its way its row shows the picture from the page itself, as a data
  // address.
  await expect(first.locator('img')).toHaveAttribute('src', /^data:image\/jpeg/);
  upload.letGo();
  await expect(first).toContainText('14.40');
  await expect(rows(page)).toHaveCount(4);

  await first.click();
  await page.getByRole('button', { name: 'Show what was read' }).click();
  await expect(page.locator('app-zoom-picture canvas')).not.toHaveAttribute('width', '');
  await back(page).click();
  await page.getByRole('button', { name: 'Add a memo' }).click();
  await page.getByRole('textbox', { name: 'Memo' }).fill('Parking at the station');
  await page.getByRole('button', { name: 'Done' }).click();
  await expect(page.getByRole('button', { name: 'View memo' })).toBeVisible();
  await back(page).click();

  // The list knows the memo: it is neither lost nor written over.
  await first.click();
  await page.getByRole('button', { name: 'View memo' }).click();
  await expect(page.getByRole('textbox', { name: 'Memo' })).toHaveValue('Parking at the station');
  await page.getByRole('button', { name: 'Cancel' }).click();
  await page.getByRole('button', { name: 'Delete' }).click();
  // Limited to the alert, because the page beneath has a Delete button too.
  await page.locator('ion-alert').getByRole('button', { name: 'Delete' }).click();
  await expect(page.getByText('The receipt has been deleted.')).toBeVisible();
  await expect(rows(page)).toHaveCount(3);
  expect(waiting(backEnd)).toHaveLength(3);
});

test('without a camera the way back is still there', async ({ page, signIn }) => {
  // Init scripts run before those of the page, but only from the next load on, so this has to come
  // before the sign-in.
  await page.addInitScript(() => {
    navigator.mediaDevices.getUserMedia = () => Promise.reject(new Error('no camera'));
  });
  await signIn('alice', '/justifs');
  await page.getByRole('button', { name: 'Add receipts' }).click();
  await page.getByRole('button', { name: 'Take a photo' }).click();
  await expect(page.getByText('The camera cannot be used.')).toBeVisible();
  await page.getByRole('button', { name: 'Close' }).click();
  await expect(rows(page).first()).toBeVisible();
});

test('a photo that could not be sent is kept and sent again, once', async ({ backEnd, page, signIn }) => {
  await signIn('alice', '/justifs');
  await page.getByRole('button', { name: 'Add receipts' }).click();
  await page.getByRole('button', { name: 'Take a photo' }).click();
  // Two buttons bear this name: the first opened the camera, and the last one, on top, takes the
  // picture.
  await page.getByRole('button', { name: 'Take a photo' }).last().click();

  // The photo arrives, its answer does not.
  await page.route('**/api/ged/create', async (route) => {
    // The request really reaches the back-end, which stores the photo; only then is the connection
    // cut. The page cannot tell whether it arrived and must keep it.
    await route.fetch();
    await route.abort('connectionreset');
  });
  await page.getByRole('button', { name: 'Confirm' }).click();
  await expect(page.getByText('This photo may not have arrived.')).toBeVisible();
  await expect(page.getByText('Scan in progress')).toHaveCount(0);

  await page.unroute('**/api/ged/create');
  // The kept photo has to survive a reload, so it cannot live in the memory of the page alone.
  await page.reload();
  // A double tap must raise one question only: Cancel is pressed once, and Retry has to be within
  // reach afterwards.
  await page.locator('app-unsent-photos').getByRole('button', { name: 'Delete' }).dblclick();
  await page.locator('ion-alert').getByRole('button', { name: 'Cancel' }).click();
  await page.getByRole('button', { name: 'Retry' }).click();
  // The back-end has had the photo since the first attempt. That answer settles the matter: three
  // receipts and one more make four, not five.
  await expect(page.getByText('This document has already been added.')).toBeVisible();
  await expect(rows(page)).toHaveCount(4);
  // A second load shows that the photo has also left the store of unsent ones and is not merely
  // hidden.
  await page.reload();
  await expect(rows(page)).toHaveCount(4);
  await expect(page.getByText('This photo may not have arrived.')).toHaveCount(0);
  expect(waiting(backEnd)).toHaveLength(4);
});

/**
 * Takes the last match, the one on the page or window on top, when those beneath have a button of
 * the same name.
 */
const tap = (page: Page, name: string) => page.getByRole('button', { name }).last().click();

/** Where a photo is taken: the taps that lead to the camera, and how many pages back the receipts can be opened. */
for (const [where, path, taps, pages] of [
  ['on the home page', '/home', ['Camera button'], 0],
  ['in a report', '/expense-saisie/note/1', ['Add an expense', 'Take a photo'], 1],
  ['in an expense', '/expense-saisie/note/1', ['Add an expense', 'Manual entry', 'With a receipt', 'Take a photo'], 2],
] as const) {
  test(`a photo taken ${where} is kept when the store fails`, async ({ backEnd, page, signIn }) => {
    const { world } = backEnd;
    // From the home page it goes into a report too.
    world.settings(world.person(1)).actionPhoto = 1;
    // The status is 200 and only the body reports the error. It happens once, so the retry below
    // succeeds.
    await page.route('**/api/ged/create', (route) => route.fulfill({ json: { status: 'error' } }), { times: 1 });
    await signIn('alice', path);
    // After the taps that lead to the camera come the two in the camera itself, which are the same
    // everywhere.
    for (const button of [...taps, 'Take a photo', 'Confirm']) await tap(page, button);
    await expect(page.getByText('You will find the photo under “My receipts”.')).toBeVisible();

    for (let i = 0; i < pages; i++) {
      // The path is noted before the tap and the loop waits until it has changed; a second tap
      // made too early would hit the page that is just leaving.
      const { pathname } = new URL(page.url());
      await back(page).click();
      await page.waitForURL((url) => url.pathname !== pathname);
    }
    await tap(page, 'My receipts');
    await tap(page, 'Retry');
    await expect(rows(page).first()).toContainText('14.40');
    expect(waiting(backEnd).length).toBe(4);
  });
}

test('a receipt is swiped by its picture, with the mouse too', async ({ page, signIn }) => {
  // Opened by its address, the import has no tap that would let it ask for photos.
  await signIn('alice', '/import');
  await expect(page).toHaveURL(/justifs/);
  const picture = rows(page).first().locator('img');
  // It must lie still before its place is taken.
  await picture.hover();
  const { x, y } = (await picture.boundingBox())!;
  await page.mouse.move(x + 30, y + 20);
  await page.mouse.down();
  // From 30 pixels inside the picture to 80 pixels left of it, 110 in all. The steps send moves in
  // between, so that the page sees a swipe and not a single jump.
  await page.mouse.move(x - 80, y + 20, { steps: 6 });
  await page.mouse.up();
  await expect(rows(page).first().getByRole('button', { name: 'Delete' })).toBeVisible();
});

test('photos chosen together are sent one by one, and those that fail are named', async ({ page, signIn }) => {
  await signIn('alice', '/justifs');
  await page.getByRole('button', { name: 'Add receipts' }).click();
  const upload = await holdUpload(page, 2);
  // The wait for the chooser starts before the tap that opens it, or the event could be missed.
  const opened = page.waitForEvent('filechooser');
  await page.getByRole('button', { name: 'Import' }).click();
  const known = photo();
  const broken = { name: 'broken.jpg', mimeType: 'image/jpeg', buffer: Buffer.from('no picture') };
  // The same file twice, one that is no picture and a new one: the first and the last succeed, the
  // other two are named as errors. Three receipts and two make the five rows below.
  await (await opened).setFiles([known, known, broken, photo()]);

  await expect(page.getByText('Importing 4 photos')).toBeVisible();
  await expect(page.getByText('2/4')).toBeVisible();
  // While the second upload is held the count must stay at two: a third one sent meanwhile would
  // mean that they do not go one by one.
  await expect.poll(() => upload.sent).toBe(2);
  upload.letGo();
  const errors = page.locator('qel-import-error li');
  await expect(errors).toHaveText([/already been added/, /could not store the photo/]);
  await back(page).click();
  await expect(rows(page)).toHaveCount(5);
});

test('who chooses too many photos is told how many are imported', async ({ page, signIn }) => {
  await signIn('alice', '/justifs');
  await page.getByRole('button', { name: 'Add receipts' }).click();
  // Holding the first upload keeps the progress on the page long enough to be read.
  const upload = await holdUpload(page, 1);
  const opened = page.waitForEvent('filechooser');
  await page.getByRole('button', { name: 'Import' }).click();
  // One more than the limit; each file has its own bytes, so none is a duplicate. The first 20 or
  // any other choice aside, the number imported has to be 20.
  await (await opened).setFiles(Array.from({ length: 21 }, () => photo()));
  await expect(page.getByText('You can choose up to 20 photos.')).toBeVisible();
  await page.getByRole('button', { name: 'OK' }).click();
  await expect(page.getByText('Importing 20 photos')).toBeVisible();
  upload.letGo();
});

test('photos stay with the person for whom their import was begun', async ({ backEnd, page, signIn }) => {
  const { world } = backEnd;
  const ofChloé = world.receipts.of(3).length;
  await signIn('alice', '/delegations-travailler-pour/travailler-pour');
  await page.getByRole('button', { name: 'My receipts' }).click();
  await page.getByRole('button', { name: 'Add receipts' }).click();
  const upload = await holdUpload(page, 1);
  const opened = page.waitForEvent('filechooser');
  await page.getByRole('button', { name: 'Import' }).click();
  // Started before the files are handed over; awaited below, it makes sure that the first photo is
  // on its way when the page is left.
  const sent = page.waitForRequest('**/api/ged/create');
  await (await opened).setFiles([photo(), photo(), photo()]);
  await expect(page.getByText('Importing 3 photos')).toBeVisible();
  await sent;

  await page.goBack();
  await page.locator('app-collaborateur-row', { hasText: 'PETIT Chloé' }).click();
  await page.getByRole('alertdialog').getByRole('button', { name: 'Work for' }).click();
  // The change of person may not happen while a photo is being sent, so the page has to keep
  // waiting here.
  await expect(page.locator('ion-loading')).toBeVisible();
  // From here on the change waits.
  await page.waitForTimeout(1000);
  upload.letGo();
  // Of the three photos the first was under way and is finished; the other two must not be sent
  // once the person changes.
  await expect(page.getByText('2 photo(s) could not be imported.')).toBeVisible();
  await expect(page).toHaveURL(/home/);
  // The first photo went to the person who began the import, three and one making four; the other
  // person has as many receipts as before.
  expect([waiting(backEnd), world.receipts.of(3)].map(({ length }) => length)).toEqual([4, ofChloé]);

  await page.getByRole('button', { name: '0 receipt available' }).click();
  await expect(page.getByText('No receipts')).toBeVisible();
  const retry = page.getByRole('button', { name: 'Retry' });
  // The two photos left over belong to somebody else's receipts and must not be offered here.
  await expect(retry).toHaveCount(0);
  await page.getByRole('button', { name: 'Back to my own account' }).click();
  await expect(page.getByRole('heading', { name: 'Alice' })).toBeVisible();
  await page.getByRole('button', { name: 'My receipts' }).click();
  await expect(rows(page)).toHaveCount(4);
  await retry.first().click();
  await expect(rows(page)).toHaveCount(5);
  // One of the two has been sent and makes the fifth row; the other is still waiting.
  await expect(retry).toHaveCount(1);
});

for (const [what, leave] of [
  ['the application ends', (page: Page) => page.reload()],
  [
    'he goes on in another window, and comes back',
    async (page: Page) => {
      // A page of the same browser context shares cookies and storage with the first, as a second
      // window of the same user would.
      await (await page.context().newPage()).goto('/home');
      await tap(page, 'Continue here');
    },
  ],
] as const) {
  test(`photos on their way wait for the user when ${what}`, async ({ page, signIn }) => {
    await signIn('alice', '/justifs');
    await tap(page, 'Add receipts');
    // This upload is never let go: the photo stays under way until the page is left.
    await holdUpload(page, 1);
    const opened = page.waitForEvent('filechooser');
    const sent = page.waitForRequest('**/api/ged/create');
    await tap(page, 'Import');
    await (await opened).setFiles([photo(), photo()]);
    await sent;
    // The phone has to write them first.
    await page.waitForTimeout(1000);
    await leave(page);
    const retry = page.getByRole('button', { name: 'Retry' });
    // Both photos wait: the one that was under way, because no answer came, and the one whose turn
    // had not come.
    await expect(retry).toHaveCount(2);
    await page.unroute('**/api/ged/create');
    await retry.first().click();
    await expect(rows(page)).toHaveCount(4);
    await expect(retry).toHaveCount(1);
  });
}

test('a photo on its way stays with who took it, whoever signs in next', async ({ backEnd, page, signIn }) => {
  const { world } = backEnd;
  const upload = await holdUpload(page, 1);
  await signIn('alice', '/justifs');
  for (const button of ['Add receipts', 'Take a photo', 'Take a photo', 'Confirm']) await tap(page, button);
  await expect(page.getByText('Scan in progress')).toBeVisible();
  // Signs out and in again through the pages, without a fresh load, so that whatever the
  // application keeps in memory is put to the test as well.
  const comeAfter = async (name: string) => {
    await tap(page, 'More');
    await tap(page, 'Log out');
    await tap(page, 'I know my login details');
    // The customer code is remembered from the sign-in before; it must be in the field before
    // "Next" is pressed.
    await expect(page.getByRole('textbox', { name: 'Customer code' })).toHaveValue('demo');
    await tap(page, 'Next');
    await page.getByRole('textbox', { name: 'Username' }).fill(name);
    await page.getByRole('textbox', { name: 'Password' }).fill('Welcome1');
    await tap(page, 'Log in to Pelorin');
    await tap(page, 'My receipts');
  };
  await comeAfter('bruno');
  // Let go only when the next person is signed in, the moment at which the photo could end up with
  // the wrong account.
  upload.letGo();
  await expect(page.getByText('No receipts')).toBeVisible();
  const retry = page.getByRole('button', { name: 'Retry' });
  await expect(retry).toHaveCount(0);
  await comeAfter('alice');
  await retry.click();
  await expect(rows(page)).toHaveCount(4);
  expect(world.receipts.of(2)).toHaveLength(0);
});

test('a file from another application goes to the receipts, or to a trip', async ({ backEnd, page, signIn }) => {
  // Has to come before the sign-in, so that the application starts as it would on Android.
  await becomeAndroid(page);
  const share = async () => {
    // Each call brings a photo with new bytes, so the second file is not taken for the first.
    await openWith(page, 'content://mail/attachment/1', photo().buffer);
    await page.waitForURL('**/import/doc');
  };

  await signIn('alice', '/expense-saisie/saisie-note/0');
  await page.locator('qel-form-field[name=typeNote]').click();
  const picker = page.locator('app-search-picker');
  // A picker is left open on purpose: the shared file changes the page beneath it, and the window
  // has to go with its page.
  await expect(picker).toBeVisible();
  await share();
  await expect(picker, 'a window of the page before').toHaveCount(0);
  await page.getByText('My receipts').last().click();
  await expect(rows(page)).toHaveCount(4);

  await share();
  await page.getByText('To a trip').click();
  let attached = 0;
  // Number turns the test on the address into 0 or 1, so `attached` counts the uploads to a trip
  // and no other requests.
  page.on('request', (request) => (attached += Number(request.url().includes('createPJToVoyage'))));
  await page.locator('app-import-list-voyage ion-item').first().dblclick();
  await page.waitForURL('**/travel-saisie/details-voyage/*');
  expect(attached, 'uploads after a double tap').toBe(1);
  // The file sent to the trip must not turn up among the receipts: there are still four, with the
  // first shared file.
  expect(waiting(backEnd)).toHaveLength(4);
});
