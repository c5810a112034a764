/*
 * Tests the lock that asks for a security code when the application comes back after a longer
 * absence. The phone is played by window.phone, which tells the page that it leaves or returns,
 * and by a clock that is set forward or back. Before each test Alice signs in, unlocks and opens
 * her list of notes, so there is a page behind the lock that must stay hidden. The tests then hold
 * back, break or refuse calls during the return, and check that the page is not seen before the
 * code is typed.
 */
import type { Page } from '@playwright/test';
import { becomeAndroid } from './android.ts';
import { expect, test } from './fixture.ts';

/**
 * Kept as text, since a number would lose the leading zero.
 */
const CODE = '0123';
const MINUTE = 60_000;
const lock = (page: Page) => page.locator('app-code-secu');
/**
 * The outlet holds the pages, while the lock is drawn outside it; so one can be hidden while the
 * other is visible.
 */
const inside = (page: Page) => page.locator('ion-router-outlet');

/** Leaves the application, and comes back after so many milliseconds; a phone's clock may say less than none. */
async function leaveFor(page: Page, away: number): Promise<void> {
  // The time is read in the page and not in the test, because the page has a clock of its own that
  // earlier calls may have moved.
  const left = await page.evaluate(() => {
    window.phone.tell('appStateChange', { isActive: false });
    return Date.now();
  });
  await page.waitForTimeout(100);
  // Sets the date without running timers. Two minutes away puts it 120,000 ms after the leaving,
  // and a negative value puts it before.
  await page.clock.setSystemTime(left + away);
  await page.evaluate(() => window.phone.tell('appStateChange', { isActive: true }));
}

async function typeCode(page: Page): Promise<void> {
  await page.locator('app-code-input input').fill(CODE);
  await page.getByRole('button', { name: 'Unlock' }).click();
}

/** Every way into the application that somebody may try who finds the phone. */
const WAYS: Record<string, (page: Page) => Promise<unknown>> = {
  'a button': (page) => page.mouse.click(200, 400),
  'the way back of the browser': (page) => page.evaluate(() => history.back()),
  'the way back of the phone': (page) => page.evaluate(() => window.phone.tell('backButton', {})),
  'an address': (page) =>
    page.evaluate(() => {
      // A new entry in the history raises no event by itself, so the event that a router listens
      // to is sent by hand.
      history.pushState(null, '', '/sos');
      dispatchEvent(new PopStateEvent('popstate'));
    }),
  'a link': (page) =>
    page.evaluate(() => window.phone.tell('appUrlOpen', { url: 'https://app.pelorin.example/profil/menu-profil' })),
  'a notification': (page) =>
    page.evaluate(() => {
      // This way must stay the last of the table: the first test takes them in order and expects
      // the page of the last one after unlocking.
      const data = { type: 'recapPaiementNdf' };
      window.phone.tell('pushNotificationActionPerformed', { notification: { data } });
    }),
};

test.beforeEach(async ({ backEnd, page, signIn }) => {
  // Set before signing in, so that the code is already required at the first start.
  Object.assign(backEnd.world.accounts.alice, { securityCodeRequired: true, securityCode: CODE });
  await becomeAndroid(page);
  await signIn('alice', '/home');
  await typeCode(page);
  // The last that the page asks for; the one before asks for it too.
  const asked = page.waitForRequest(
    (request) => page.url().includes('liste-notes') && request.url().endsWith('fraisrefuse/count'),
  );
  await page.getByRole('button', { name: 'Create my report' }).click();
  await expect(page.locator('app-note-row').first()).toBeVisible();
  // A late request of this page would otherwise be mixed with those that a test records after the
  // return.
  await asked;
});

test('who comes back late gets past the lock by no way, however slow the back-end is', async ({ page }) => {
  // A placeholder until the promise hands over its own resolve function; calling answer then lets
  // the held requests go.
  let answer = () => undefined as void;
  const silence = new Promise<void>((resolve) => (answer = resolve));
  await page.route('**/api/**', async (route) => {
    await silence;
    await route.continue();
  });
  const asked: string[] = [];
  page.on('request', (request) => asked.push(new URL(request.url()).pathname));
  await leaveFor(page, 2 * MINUTE);
  for (const [way, take] of Object.entries(WAYS)) {
    await take(page);
    // Hidden is already true at the start, so without a pause a page that flashes up a moment
    // later would go unnoticed.
    await page.waitForTimeout(200);
    await expect(inside(page), way).toBeHidden();
    // One single call in all, however many ways were tried: none starts a second restore, and no
    // page asks for its data behind the lock.
    expect(
      asked.filter((path) => path.startsWith('/api/')),
      way,
    ).toEqual(['/api/auth/restore']);
  }

  answer();
  await expect(lock(page)).toBeVisible();
  // The answer alone opens nothing: the lock is shown now, and the pages stay hidden until the
  // code is typed.
  await expect(inside(page)).toBeHidden();
  await typeCode(page);
  // What came last of all that asked for a page.
  await expect(page).toHaveURL(/liste-notes\/2$/);
  await expect(inside(page)).toBeVisible();
});

// One test for each call on the way to the lock, so that a failure names the step that lets
// somebody through.
for (const call of ['auth/restore', 'auth/cgu/check', 'common/profil/codesecu/saisie']) {
  test(`nor does he when ${call} fails on the way to the lock`, async ({ page }) => {
    await page.route(`**/api/${call}`, (route) => route.fulfill({ status: 500 }));
    await leaveFor(page, 2 * MINUTE);
    const retry = page.getByRole('button', { name: 'Retry' });
    await expect(retry).toBeVisible();
    for (const [way, take] of Object.entries(WAYS)) {
      await take(page);
      await page.waitForTimeout(200);
      await expect(inside(page), way).toBeHidden();
    }
    // The pattern must be the same text as above, or the route would stay and Retry would fail
    // again.
    await page.unroute(`**/api/${call}`);
    await retry.click();
    await typeCode(page);
    await expect(inside(page)).toBeVisible();
  });
}

test('the page of a session that was refused meanwhile is not seen again', async ({ backEnd, page }) => {
  let answer = () => undefined as void;
  const silence = new Promise<void>((resolve) => (answer = resolve));
  await page.route('**/api/auth/restore', (route) => silence.then(() => route.continue()));
  // The back-end no longer knows the token, so the held restore will be refused as soon as it is
  // let go.
  backEnd.world.tokens.clear();
  await leaveFor(page, 2 * MINUTE);
  await expect(inside(page)).toBeHidden();
  // Not awaited here: the watch must already be running in the page when the answer comes.
  const glimpses = page.evaluate(async () => {
    let count = 0;
    // Looks once per frame until the welcome page lies on top at this point, and counts the frames
    // in which the list of notes could be seen.
    while (!document.elementFromPoint(200, 400)?.closest('app-login-accueil')) {
      await new Promise(requestAnimationFrame);
      // Without this option an element with visibility: hidden would count as visible.
      if (document.querySelector('app-liste-notes')?.checkVisibility({ visibilityProperty: true })) count++;
    }
    return count;
  });
  answer();
  expect(await glimpses).toBe(0);
});

test('a start without an answer is tried again from the welcome page, as long as there is a session', async ({
  page,
}) => {
  const retry = page.getByRole('button', { name: 'Retry' });
  const startLate = async () => {
    await page.evaluate(() => localStorage.removeItem('capacitor-storage_last-background'));
    // Two calls are cut off: the one of the reload and the one of the first Retry. The second
    // Retry gets through.
    await page.route('**/api/auth/restore', (route) => route.abort(), { times: 2 });
    await page.reload();
    await retry.click();
    // The button can be pressed again once the failed attempt is over; that is the sign for the
    // next one.
    await expect(retry).toBeEnabled();
    await retry.click();
  };
  await startLate();
  await typeCode(page);
  await expect(page.locator('app-home')).toBeVisible();

  await startLate();
  await lock(page).getByRole('button', { name: 'Back' }).click();
  await expect(lock(page)).toHaveCount(0);
  // Back on the lock gives up the session, so the welcome page has nothing left to try again.
  await expect(retry).toHaveCount(0);
});

test('the pages that wait for the back-end lead back through the lock', async ({ backEnd, page }) => {
  // Switched on before the return, so the first thing the page meets is a back-end that is closed.
  backEnd.world.maintenance = true;
  await leaveFor(page, 2 * MINUTE);
  const retry = page.getByRole('button', { name: 'Retry' });
  await expect(retry).toBeVisible();
  backEnd.world.maintenance = false;
  await retry.click();
  await typeCode(page);

  await expect(page.locator('app-home')).toBeVisible();
  backEnd.world.takeOver(backEnd.world.accounts.alice);
  // Any page that asks the back-end for something.
  await page.evaluate(() => {
    history.pushState(null, '', '/home/1');
    dispatchEvent(new PopStateEvent('popstate'));
  });
  await expect(page.getByRole('button', { name: 'Proceed' })).toBeVisible();
  // An absence that begins on this page counts too: the way on from it must ask for the code
  // again.
  await leaveFor(page, 2 * MINUTE);
  await page.getByRole('button', { name: 'Proceed' }).click();
  await page.getByRole('button', { name: 'Log me back in' }).click();
  await typeCode(page);
  await expect(page.locator('app-home')).toBeVisible();
});

test('what she set going before she left ends on its page, behind the lock', async ({ page }) => {
  await page.getByRole('button', { name: 'Create a report' }).click();
  let answer = () => undefined as void;
  const silence = new Promise<void>((resolve) => (answer = resolve));
  await page.route('**/api/expense-saisie-notes/save', async (route) => {
    await silence;
    await route.continue();
  });
  const isSent = page.waitForRequest('**/api/expense-saisie-notes/save');
  await page.getByRole('button', { name: 'Save' }).last().click();
  // The save must be on its way before she leaves, or the test would not show what happens to work
  // already begun.
  await isSent;
  await leaveFor(page, 2 * MINUTE);
  await expect(lock(page)).toBeVisible();
  answer();
  // The address changes to the new note while the lock is still shown, and the next line makes
  // sure that the note itself is not.
  await expect(page).toHaveURL(/expense-saisie\/note\/\d+$/);
  await expect(inside(page)).toBeHidden();
  await typeCode(page);
  await expect(page.locator('qel-details-note-actions')).toBeVisible();
});

test('a connection that drops on the way back takes nothing from the page', async ({ context, page }) => {
  await page.getByRole('button', { name: 'Create a report' }).click();
  await page.getByRole('textbox', { name: 'Description' }).fill('Fair');
  const offline = page.locator('app-information-offline');
  const reconnect = async () => {
    await expect(offline).toBeVisible();
    await context.setOffline(false);
    await offline.locator('ion-button').click();
    await expect(lock(page)).toBeVisible();
  };
  // The connection breaks in the middle of the restore, and once only, so the attempt after
  // reconnecting can succeed.
  await page.route('**/api/auth/restore', (route) => context.setOffline(true).then(() => route.abort()), { times: 1 });
  await leaveFor(page, 2 * MINUTE);
  await reconnect();
  // Cut off a second time, now with the lock already on the screen; it must be there again after
  // reconnecting.
  await context.setOffline(true);
  await reconnect();
  await typeCode(page);
  await expect(inside(page)).toBeVisible();
  await expect(lock(page)).toHaveCount(0);
  // The text was never saved, so it can be there only if the page was kept behind the lock and not
  // built anew.
  await expect(page.getByRole('textbox', { name: 'Description' })).toHaveValue('Fair');
});

test('terms that were long in reading are accepted with the code', async ({ backEnd, page }) => {
  backEnd.world.accounts.alice.termsAccepted = false;
  await page.reload();
  await expect(page).toHaveURL(/login-cgu$/);
  // The absence happens on the page of the terms, before they are accepted; accepting them must
  // not lead past the code.
  await leaveFor(page, 2 * MINUTE);
  await page.getByRole('radio', { name: 'I accept' }).click();
  await typeCode(page);
  await expect(page.locator('app-home')).toBeVisible();
});

test('the time of grace comes once, whatever the clock says', async ({ page }) => {
  // Half a minute lies within the time of grace, two minutes lie beyond it.
  await leaveFor(page, MINUTE / 2);
  // Gives a lock that comes late the time to appear before its absence is checked.
  await page.waitForTimeout(500);
  await expect(inside(page)).toBeVisible();
  await expect(lock(page)).toHaveCount(0);

  await leaveFor(page, 2 * MINUTE);
  await expect(lock(page)).toBeVisible();
  // Set back by 1.5 minutes, the clock stands half a minute after the previous leaving (2 - 1.5 =
  // 0.5), which alone would pass for a short absence. A lock that is already shown must stay, even
  // after a reload.
  await leaveFor(page, -1.5 * MINUTE);
  await page.reload();
  await expect(lock(page)).toBeVisible();
});
