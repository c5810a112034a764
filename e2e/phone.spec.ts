/*
 * Runs the application as if inside an Android phone and checks links, notifications, the lock and
 * the status bar. A test turns the page into a phone before signing in, then plays the system's
 * part by opening a link or by telling the application of events through window.phone. It ends by
 * checking which page is open and whether windows or questions are left over. Where the session is
 * cleared in the back-end, the wait for the check call is registered before the event that starts
 * the application's way to a new session.
 */
import { becomeAndroid, openWith } from './android.ts';
import { expect, test } from './fixture.ts';

const LINK = 'https://app.pelorin.example/justifs';

test('a link opens its page, and the signs on the system’s bars suit the page', async ({ backEnd, page, signIn }) => {
  await becomeAndroid(page);
  await signIn('alice', '/home');
  await expect(page.locator('app-home')).toBeVisible();
  // A new session otherwise begins on the home page.
  backEnd.world.sessions.clear();
  const launched = page.waitForResponse('**/api/auth/cgu/check');
  await openWith(page, LINK);
  await launched;
  // Rows marked blank do not count, so this waits for the three real receipts.
  await expect(page.locator('app-justif-row:not(.blank)')).toHaveCount(3);
  await expect(page).toHaveURL('/justifs');

  const colors = () => page.evaluate(() => [getComputedStyle(document.body).backgroundColor, window.phone.statusBar]);
  expect(await colors()).toEqual(['rgb(246, 248, 254)', { style: 'LIGHT' }]);
  // The theme is changed in storage behind the application's back, so it takes a reload to apply
  // it. The colors are then polled, as they may settle some time after the load.
  await page.evaluate(() => localStorage.setItem('capacitor-storage_theme', 'sombre'));
  await page.reload();
  await expect.poll(colors).toEqual(['rgb(0, 0, 0)', { style: 'DARK' }]);
});

test('a link that starts the application opens its page once there is a session', async ({ page, signIn }) => {
  // Here the link is there from the start, whereas openWith hands it to an application already
  // running.
  await becomeAndroid(page, LINK);
  await signIn('alice', '/');
  await expect(page.locator('app-justif-row:not(.blank)')).toHaveCount(3);
  await expect(page).toHaveURL('/justifs');
});

test('a tapped notification opens what it tells of, also over a window and after the session', async ({
  backEnd,
  page,
  signIn,
}) => {
  const note = backEnd.world.notes.find(({ state }) => state === 2)!;
  await becomeAndroid(page);
  await signIn('bruno', '/expense-saisie/saisie-note/0');
  // Opens a picker over the page, which the notification has to get past; at the end it must be
  // gone.
  await page.locator('qel-form-field[name=typeNote]').click();
  await expect(page.locator('app-search-picker .pick-row').first()).toBeVisible();
  backEnd.world.sessions.clear();
  const launched = page.waitForResponse('**/api/auth/cgu/check');
  await page.evaluate((idNote) => {
    // Going to the background and coming back, with the session already cleared, comes before the
    // tap on the notification.
    window.phone.tell('appStateChange', { isActive: false });
    window.phone.tell('appStateChange', { isActive: true });
    const data = { type: 'noteFrais', idNote: String(idNote) };
    window.phone.tell('pushNotificationActionPerformed', { notification: { data } });
  }, note.id);
  await launched;
  await expect(page).toHaveURL(`/expense-controle/note/${note.id}`);
  await expect(page.locator('app-search-picker')).toHaveCount(0);
});

test('the lock comes before what a notification asks for, which follows once', async ({ backEnd, page, signIn }) => {
  const { bruno } = backEnd.world.accounts;
  const note = backEnd.world.notes.find(({ state }) => state === 2)!;
  const journeys = backEnd.world.notes.find(({ owner, state }) => owner === bruno.person.id && state === 1)!;
  await becomeAndroid(page);
  await signIn('bruno', `/expense-saisie/saisie-trajets/${journeys.id}`);
  await expect(page.getByRole('button', { name: 'Add a journey' })).toBeVisible();
  // Set after signing in, so the code is first asked for on return to the application.
  Object.assign(bruno, { securityCodeRequired: true, securityCode: '0123' });
  await page.evaluate(() => window.phone.tell('appStateChange', { isActive: false }));
  await page.waitForTimeout(100);
  // Puts the page's clock two minutes ahead, so that the application seems to have been away that
  // long without the test waiting.
  await page.clock.setSystemTime(Date.now() + 120_000);
  await page.evaluate((idNote) => {
    const data = { type: 'noteFrais', idNote: String(idNote) };
    // The notification is told before the application becomes active, the reverse of the test
    // above. Its request has to be kept until the code is entered.
    window.phone.tell('pushNotificationActionPerformed', { notification: { data } });
    window.phone.tell('appStateChange', { isActive: true });
  }, note.id);

  const code = page.locator('app-code-input input');
  await expect(code).toBeVisible();
  // The question about leaving the unsaved journeys must wait behind the lock; it is answered
  // after unlocking.
  await expect(page.locator('ion-alert')).toHaveCount(0);
  await code.fill('0123');
  await page.getByRole('button', { name: 'Unlock' }).click();
  await page.getByRole('button', { name: 'Leave without saving' }).click();
  await expect(page).toHaveURL(`/expense-controle/note/${note.id}`);
  // Time for a second question to appear, as a count of 0 would otherwise pass right after the
  // first was answered.
  await page.waitForTimeout(500);
  await expect(page.locator('ion-alert'), 'nor is it asked for again').toHaveCount(0);
});

test('a link is followed over the question for the day of a journey', async ({ backEnd, page, signIn }) => {
  await becomeAndroid(page);
  await signIn(
    'alice',
    `/expense-saisie/note/${backEnd.world.notes.find(({ owner, state }) => owner === 1 && state === 1)!.id}`,
  );
  await page.getByRole('button', { name: 'Add an expense' }).click();
  await page.getByRole('button', { name: 'Mileage' }).click();
  // The window that asks for the day has to be open before the link arrives, since the link must
  // get past it.
  await expect(page.locator('saisie-frais-indem-kilo ion-datetime')).toBeVisible();
  await openWith(page, LINK);
  await expect(page.locator('app-justif-row:not(.blank)').first()).toBeVisible();
  await expect(page).toHaveURL('/justifs');
});

// The user agent names a web view on Android 9, and the tests in this group differ from the others
// by that alone.
test.describe('with a web view that ends at the system’s bars', () => {
  test.use({
    userAgent: 'Mozilla/5.0 (Linux; Android 9; wv) AppleWebKit/537.36 Chrome/138.0.0.0 Mobile Safari/537.36',
  });

  test('their signs stay dark over a dark page', async ({ page, signIn, store }) => {
    await becomeAndroid(page);
    await store({ theme: 'sombre' });
    await signIn('alice', '/home');
    await expect(page.locator('body')).toHaveClass(/dark-theme/);
    // In Capacitor the style LIGHT means dark signs for a light background. The page is dark here,
    // yet the bar keeps that style, where the first test expects DARK for the same theme.
    await expect.poll(() => page.evaluate(() => window.phone.statusBar)).toEqual({ style: 'LIGHT' });
  });
});
