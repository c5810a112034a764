import type { Page } from '@playwright/test';
import { becomeAndroid } from './android.ts';
import { expect, test } from './fixture.ts';

const CODE = '0123';
const MINUTE = 60_000;
const lock = (page: Page) => page.locator('app-code-secu');
const inside = (page: Page) => page.locator('ion-router-outlet');

/** Leaves the application, and comes back after so many milliseconds; a phone's clock may say less than none. */
async function leaveFor(page: Page, away: number): Promise<void> {
  const left = await page.evaluate(() => {
    window.phone.tell('appStateChange', { isActive: false });
    return Date.now();
  });
  await page.waitForTimeout(100);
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
      history.pushState(null, '', '/sos');
      dispatchEvent(new PopStateEvent('popstate'));
    }),
  'a link': (page) =>
    page.evaluate(() => window.phone.tell('appUrlOpen', { url: 'https://app.pelorin.example/profil/menu-profil' })),
  'a notification': (page) =>
    page.evaluate(() => {
      const data = { type: 'recapPaiementNdf' };
      window.phone.tell('pushNotificationActionPerformed', { notification: { data } });
    }),
};

test.beforeEach(async ({ backEnd, page, signIn }) => {
  Object.assign(backEnd.world.accounts.alice, { securityCodeRequired: true, securityCode: CODE });
  await becomeAndroid(page);
  await signIn('alice', '/home');
  await typeCode(page);
  await page.getByRole('button', { name: 'Create my report' }).click();
  await expect(page.locator('app-note-row').first()).toBeVisible();
});

test('who comes back late gets past the lock by no way, however slow the back-end is', async ({ page }) => {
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
    await page.waitForTimeout(200);
    await expect(inside(page), way).toBeHidden();
    expect(
      asked.filter((path) => path.startsWith('/api/')),
      way,
    ).toEqual(['/api/auth/restore']);
  }

  answer();
  await expect(lock(page)).toBeVisible();
  await expect(inside(page)).toBeHidden();
  await typeCode(page);
  // What came last of all that asked for a page.
  await expect(page).toHaveURL(/liste-notes\/2$/);
  await expect(inside(page)).toBeVisible();
});

for (const call of ['auth/restore', 'auth/cgu/check', 'common/profil/codesecu/saisie']) {
  test(`nor does he when ${call} fails on the way to the lock`, async ({ page }) => {
    await page.route(`**/api/${call}`, (route) => route.fulfill({ status: 500 }));
    await leaveFor(page, 2 * MINUTE);
    await expect(page).toHaveURL(/login-accueil$/);
    for (const [way, take] of Object.entries(WAYS)) {
      await take(page);
      await page.waitForTimeout(200);
      await expect(page.getByRole('button', { name: 'I know my login details' }), way).toBeVisible();
    }
  });
}

test('the pages that wait for the back-end lead back through the lock', async ({ backEnd, page }) => {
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
  await leaveFor(page, 2 * MINUTE);
  await page.getByRole('button', { name: 'Proceed' }).click();
  await page.getByRole('button', { name: 'Log me back in' }).click();
  await typeCode(page);
  await expect(page.locator('app-home')).toBeVisible();
});

test('the time of grace comes once, whatever the clock says', async ({ page }) => {
  await leaveFor(page, MINUTE / 2);
  await page.waitForTimeout(500);
  await expect(inside(page)).toBeVisible();
  await expect(lock(page)).toHaveCount(0);

  await leaveFor(page, 2 * MINUTE);
  await expect(lock(page)).toBeVisible();
  await leaveFor(page, -1.5 * MINUTE);
  await page.reload();
  await expect(lock(page)).toBeVisible();
});
