/*
 * Drives the application in a browser to check how windows, menus and messages get along with the
 * browser's history, with hurried double taps and with the focus. A test signs in through the
 * fixture, opens something over the page, closes it or taps twice, and then compares the address
 * and the number of windows left. Routes and listeners are set up before the action that triggers
 * them, since a request or event that came earlier would be missed. A count is satisfied as soon
 * as it is met once, so a fixed pause comes first where a late second effect has to be ruled out.
 */
import type { Page } from '@playwright/test';
import { expect, test } from './fixture.ts';

/**
 * A plain string matches any accessible name that contains it, whatever its case; a regular
 * expression such as /^Sort/ pins the start.
 */
const button = (page: Page, name: string | RegExp) => page.getByRole('button', { name });
const picker = (page: Page) => page.locator('app-search-picker');

/** Two taps of a hurried finger at the same place, so many milliseconds apart, however busy the machine is. */
async function tapTwice(page: Page, name: string | RegExp, pause: number): Promise<void> {
  // Measured once, before the first tap. The second tap then lands on the same spot even if a
  // window has covered the button by then, which a locator's click would refuse to do.
  const box = await button(page, name).boundingBox();
  if (!box) throw new Error('nothing to tap');
  const spot = { x: box.x + box.width / 2, y: box.y + box.height / 2, button: 'left', clickCount: 1 } as const;
  // Raw input events go through the DevTools protocol, which ties this helper to Chromium. They
  // skip the checks that Playwright makes before a click.
  const finger = await page.context().newCDPSession(page);
  const start = Date.now();
  // Both moments are counted from one start, so the time spent on sending the first tap is not
  // added to the pause. If the machine is already late, the wait becomes 0 and the event still
  // carries its planned time. The protocol wants seconds: with a pause of 150 the two timestamps
  // differ by 0.15.
  for (const at of [start, start + pause]) {
    await page.waitForTimeout(Math.max(0, at - Date.now()));
    for (const type of ['mousePressed', 'mouseReleased'] as const)
      await finger.send('Input.dispatchMouseEvent', { ...spot, type, timestamp: at / 1000 });
  }
}

/** Home, assistance, and home again: there is a page to go back to. */
async function openHomeAfterSos(page: Page): Promise<void> {
  await button(page, 'SOS').click();
  await expect(page).toHaveURL('/sos');
  await button(page, 'Back').click();
  await expect(page).toHaveURL(/\/home/);
  // A click by role fails when several elements match, so the callers can go on only once a single
  // More button is left.
  await expect(button(page, 'More')).toHaveCount(1);
}

test('back closes a window, and the next one leaves the page', async ({ page, signIn }) => {
  await signIn('alice');
  await openHomeAfterSos(page);
  const menu = button(page, 'Reorder');

  // The second round shows that going back used up the step of the first window and that another
  // window gets a step of its own.
  for (let times = 0; times < 2; times++) {
    await button(page, 'More').click();
    await expect(menu).toBeVisible();
    await expect(page.getByRole('dialog', { name: 'More' })).toBeVisible();
    await page.goBack();
    await expect(menu).toHaveCount(0);
    await expect(page).toHaveURL(/\/home/);
  }
  // Forward again there is nothing; and a window closed by a tap leaves no step behind.
  await page.goForward();
  await button(page, 'More').click();
  await expect(menu).toBeVisible();
  // A click aims at the middle of an element unless told otherwise; this one goes to a point 20
  // pixels below the top edge of the backdrop.
  await page.locator('ion-modal ion-backdrop').click({ position: { x: 200, y: 20 } });
  await expect(menu).toHaveCount(0);
  // One step must be enough to reach the assistance page. A step left behind by the window closed
  // with a tap would keep the test on the home page.
  await page.goBack();
  await expect(page).toHaveURL('/sos');
  await expect(page.getByRole('link', { name: '+33 1 55 00 12 34' })).toBeVisible();
});

test('back closes one window after the other, from the top', async ({ page, signIn }) => {
  await signIn('alice', '/composants/pickers');
  await button(page, 'Approver').click();
  await page.locator('qel-contact-button').first().click();
  await expect(page.locator('ion-popover')).toBeVisible();
  // The popover lies over the picker, so the first step back may take the popover alone; the
  // picker's dialog has to survive it.
  await page.goBack();
  await expect(page.locator('ion-popover')).toHaveCount(0);
  await expect(page.getByRole('dialog', { name: 'Approver' })).toBeVisible();
  await page.goBack();
  await expect(picker(page)).toHaveCount(0);
  // Closing the picker by going back reaches the page with the same word, "backdrop", in its
  // result, and the address has not moved after two steps.
  await expect(page.getByTestId('result')).toContainText('backdrop');
  await expect(page).toHaveURL('/composants/pickers');
});

test('a reload under an open window leaves the page and the way back as they were', async ({ page, signIn }) => {
  await signIn('alice');
  await openHomeAfterSos(page);
  await button(page, 'More').click();
  await expect(button(page, 'Reorder')).toBeVisible();
  // The window was open when the page was loaded again, so its step is still part of the browser's
  // history. The window itself must not return, and a single step back must still lead to the
  // assistance page.
  await page.reload();
  await expect(button(page, 'More')).toHaveCount(1);
  await expect(button(page, 'Reorder')).toHaveCount(0);
  await page.goBack();
  await expect(page).toHaveURL('/sos');
  await expect(page.getByRole('link', { name: '+33 1 55 00 12 34' })).toBeVisible();
  await page.goForward();
  await expect(page).toHaveURL(/\/home/);
  await expect(button(page, 'More')).toHaveCount(1);
});

test('a page opened from a window is one step away from the page below it', async ({ page, signIn }) => {
  await signIn('alice');
  await button(page, 'More').click();
  // The profile is opened from inside the menu. If the menu's own step stayed between the two
  // pages, the next step back would not bring the home page with its button.
  await page.locator('ion-modal').getByText('My profile').click();
  await expect(page).toHaveURL(/profil/);
  await page.goBack();
  await expect(page).toHaveURL(/\/home/);
  await expect(button(page, 'More')).toHaveCount(1);
});

// With 0 the second tap follows as fast as it can be sent; with 150 the menu has had time to start
// opening under the finger.
for (const pause of [0, 150]) {
  test(`two taps ${pause} ms apart open one menu and touch nothing in it`, async ({ page, signIn }) => {
    await signIn('alice');
    await tapTwice(page, 'More', pause);
    await expect(button(page, 'Reorder')).toBeVisible();
    // Gives the second tap time to do harm. Without the pause the count of 1 would pass before a
    // second menu could appear, and the address before an entry of the menu could lead elsewhere.
    await page.waitForTimeout(500);
    await expect(page.locator('ion-modal')).toHaveCount(1);
    await expect(page).toHaveURL('/home');
  });
}

test('two taps log out once', async ({ page, signIn }) => {
  let calls = 0;
  await page.route('**/api/auth/logout', (route) => {
    calls++;
    // The first call goes on to the usual handling. A second one would get a 500, so that it shows
    // in the counter and can also show as a message on the page.
    return calls > 1 ? route.fulfill({ status: 500 }) : route.fallback();
  });
  await signIn('alice');
  await button(page, 'More').click();
  // Both clicks happen in one turn of the page's event loop, so no answer from the server can
  // arrive between them.
  await button(page, 'Log out').evaluate((element: HTMLElement) => {
    element.click();
    element.click();
  });
  await expect(page).toHaveURL('/login/login-accueil');
  await page.waitForTimeout(300);
  expect(calls).toBe(1);
  await expect(page.locator('ion-toast')).toHaveCount(0);
});

test('a part of the application opened by two taps is explained once', async ({ page, signIn, store }) => {
  await signIn('alice');
  await store({ firstTimeMesJustifs: 'true' });
  await page.goto('/home');
  await button(page, 'My receipts').evaluate((element: HTMLElement) => {
    element.click();
    // A click made by script reaches the button whatever covers it, so the second one, 60 ms
    // later, is not stopped by a card or veil on top.
    setTimeout(() => element.click(), 60);
  });
  await expect(page.locator('qel-onboard-card')).toBeVisible();
  await page.waitForTimeout(500);
  await expect(page.locator('qel-onboard-card')).toHaveCount(1);
});

test('announcements that arrive together are each shown, and reported with their own answer', async ({
  page,
  signIn,
}) => {
  const infos = [{ id: 1 }, { id: 2 }];
  await page.route('**/api/pushinfo/aafficher', (route) => route.fulfill({ json: { token: '', infos } }));
  await page.route('**/infos/detailedpelorin/*', async (route) => {
    const id = Number(route.request().url().split('/').at(-1));
    // The answer for 1 is held back by 40 ms, so 2 is shown first and 1 comes to lie over it. This
    // fixes the order that the next check relies on.
    if (id === 1) await new Promise((resolve) => setTimeout(resolve, 40));
    return route.fulfill({ json: { id, cultures: [{ pages: [{ titre: `News ${id}`, corps: 'Text' }] }] } });
  });
  // The wait starts before signing in, because the report could otherwise be sent before anyone
  // listens. It is awaited only after both announcements are closed.
  const report = page.waitForRequest('**/api/pushinfo/majinfos/');
  await signIn('alice');
  // The last to arrive lies on top.
  await expect(page.locator('app-pushinfo')).toHaveText([/News 2/, /News 1/]);
  for (const left of [1, 0]) {
    await page.locator('app-pushinfo').last().getByRole('button').click();
    await expect(page.locator('app-pushinfo')).toHaveCount(left);
    // The next lies under the same finger, which must not close it unread.
    await page.waitForTimeout(500);
  }
  const answers = (await report).postDataJSON() as { item1: number }[];
  // Sorted, since the order of the answers in the report does not matter; what counts is that 1
  // and 2 are each in it once.
  expect(answers.map(({ item1 }) => item1).sort()).toEqual([1, 2]);
});

test('a question asks for a text, once for two taps', async ({ page, signIn }) => {
  await signIn('alice', '/composants/pickers');
  const ask = () =>
    button(page, 'Reason').evaluate((element: HTMLElement) => {
      element.click();
      element.click();
    });
  await ask();
  await page.getByPlaceholder('Memo').fill(' too late ');
  await expect(page.getByRole('alertdialog', { name: 'Why?' })).toHaveCount(1);
  await button(page, 'Delete').click();
  // The result is printed in quotes, which makes the outer spaces of the answer visible: the text
  // comes back untrimmed. Cancelling further down gives null although a text had been typed.
  await expect(page.getByTestId('result')).toHaveText('" too late "');
  await ask();
  await page.getByPlaceholder('Memo').fill('too late');
  await button(page, 'Cancel').click();
  await expect(page.locator('ion-alert')).toHaveCount(0);
  await expect(page.getByTestId('result')).toHaveText('null');
});

test('two windows that come at the same moment leave each other the focus', async ({ page, signIn }) => {
  // They meet while they rise.
  await page.addInitScript(() => sessionStorage.removeItem('ionic-persist-config'));
  await signIn('alice');
  await page.evaluate(() => localStorage.removeItem('capacitor-storage_firstTimeMesJustifs'));
  // The place of the button is taken before the first window opens. The later click by coordinates
  // does not wait for the button to be uncovered, so it can fall 80 ms into the opening of the
  // other window.
  const more = await button(page, 'More').boundingBox();
  await page.locator('qel-nav-bar').getByRole('button', { name: 'Receipts' }).click();
  await page.waitForTimeout(80);
  await page.mouse.click(more!.x + more!.width / 2, more!.y + more!.height / 2);
  await expect(page.locator('ion-modal.show-modal')).toHaveCount(2);
  await page.waitForTimeout(500);
});

test('a menu of the page that comes with a window leaves it the focus', async ({ page, signIn }) => {
  await page.addInitScript(() => sessionStorage.removeItem('ionic-persist-config'));
  await signIn('alice', '/justifs');
  const sort = await button(page, 'Sort').boundingBox();
  await button(page, 'More').click();
  await page.mouse.click(sort!.x + sort!.width / 2, sort!.y + sort!.height / 2);
  await expect(button(page, 'Reorder')).toBeVisible();
  await page.waitForTimeout(700);
});

test.describe('with animations', () => {
  test.beforeEach(({ page }) => page.addInitScript(() => sessionStorage.removeItem('ionic-persist-config')));

  test('a veil takes every tap until it has gone', async ({ page, signIn }) => {
    await signIn('alice', '/justifs');
    await expect(page.locator('app-justif-row:not(.blank)').first()).toBeVisible();
    // Not awaited here: the listener has to be in place before the choice in the popover brings up
    // the veil. The promise is read at the end.
    const reached = page.evaluate(
      () =>
        new Promise((resolve) => {
          // Looks 50 ms after the veil has begun to leave and asks which element a tap at 200, 400
          // would hit. A veil that still takes taps gives ION-LOADING; one that lets them through
          // would give ION-APP.
          document.addEventListener('ionLoadingWillDismiss', () =>
            setTimeout(
              () => resolve(document.elementFromPoint(200, 400)?.closest('ion-loading, ion-app')?.tagName),
              50,
            ),
          );
        }),
    );
    await button(page, /^Sort/).click();
    await page.locator('ion-popover').getByRole('button').nth(1).click();
    expect(await reached).toBe('ION-LOADING');
  });
});
