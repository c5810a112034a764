/*
 * Tests the home page and what is reached from it: cards, navigation bar, menu, explanations and
 * the camera. The tests steer both ends. They read and change the back-end's own data through
 * backEnd.world, make chosen calls fail with page.route, and put entries in the device's storage
 * with store before loading the page again. Changes made in the back-end do not show until the
 * page asks again, so a reload or a way back comes between such a change and its check.
 */
import type { Locator, Page } from '@playwright/test';
import type { BackEnd } from '../back-end/app.ts';
import { expect, test } from './fixture.ts';

/**
 * A name given as text matches any part of the accessible name, whatever the case; a Locator
 * instead of the page narrows the search to one window.
 */
const button = (page: Page | Locator, name: string | RegExp) => page.getByRole('button', { name });
const bar = (page: Page) => page.getByRole('navigation', { name: 'Navigation bar' });

/** Alice, signed in last, works for Chloé from now on. */
function workForChloe({ world }: BackEnd): void {
  // All sessions are switched, which suits a test with a single user signed in. The page does not
  // learn of it by itself, so the caller reloads.
  for (const session of world.sessions.values()) session.used = world.person(3);
}

test('Alice finds her next booking, her trips and her counters, and comes back to fresh ones', async ({
  backEnd,
  page,
  signIn,
}) => {
  await signIn('alice');
  await expect(page.getByRole('heading', { name: 'Hello Alice' })).toBeVisible();
  await expect(button(page, /next booking.*Paris.*Vienna/i)).toBeVisible();
  await expect(button(page, /Approved\s*Measurement trade fair/)).toBeVisible();
  await expect(page.locator('qel-next-voyages [qelSlide]')).toHaveCount(10);
  // Pushed aside with the mouse, a trip gives way to the next and is not opened.
  const { x, y } = (await page.locator('qel-next-voyages [qelSlide]').first().boundingBox())!;
  // From x + 250 to x + 30 is a pull of 220 pixels to the left, sent as five moves so that it is
  // taken for a drag and not a click.
  await page.mouse.move(x + 250, y + 40);
  await page.mouse.down();
  await page.mouse.move(x + 30, y + 40, { steps: 5 });
  await page.mouse.up();
  await expect(page.locator('qel-next-voyages .is-active')).toContainText('Measurement trade fair');
  // Letting go of the mouse over a trip must not count as a tap that opens it.
  await expect(page).toHaveURL(/home/);
  await expect(button(page, /to approve/)).toHaveCount(0);
  await expect(button(page, /3 receipts available/i)).toBeVisible();

  // Recording begins after the first load, so the calls counted below are those made from here on.
  const asked: string[] = [];
  page.on('request', (request) => asked.push(request.url()));
  await button(page, 'SOS').click();
  await expect(page.getByRole('link', { name: '+33 1 55 00 12 34' })).toHaveAttribute('href', 'tel:+33155001234');
  const unused = backEnd.world.receipts.of(1).filter(({ noteId }) => !noteId);
  // All unused receipts but the first are attached to a note. The card said 3, so two are used up
  // and the fresh one must say 1.
  for (const receipt of unused.slice(1)) receipt.noteId = 1;
  await button(page, 'Back').click();
  await expect(button(page, /1 receipt available/i)).toBeVisible();
  // Checked once without retries, which is sound here because the new count is already on the
  // page. Two calls would mean the page refreshed itself twice.
  expect(asked.filter((url) => url.endsWith('/api/expense/home'))).toHaveLength(1);
});

test('Bruno sees what waits for his approval, and is asked for his opinion only once', async ({
  page,
  signIn,
  store,
}) => {
  await signIn('bruno');
  await expect(button(page, /\d Reports? to approve/i)).toBeVisible();
  await expect(button(page, /\d Trips? to approve/i)).toBeVisible();
  await expect(button(page, /\d Advances? to approve/i)).toBeVisible();

  // Stored before the page is loaded anew, so that the home page finds it when it starts.
  await store({ 'avis-remises-wkf': '{"count":3,"present":false}' });
  await page.goto('/home');
  await button(page, 'Yes').click();
  await expect(page.getByText('Tell us on the Play Store!')).toBeVisible();
  await page.reload();
  // The greeting is awaited first: a page not yet drawn has no dialog either, and the next line
  // would pass too early.
  await expect(page.getByRole('heading', { name: 'Hello Bruno' })).toBeVisible();
  await expect(page.getByRole('alertdialog')).toHaveCount(0);
});

test('working for somebody else: fewer cards, three tabs, and a way back', async ({ backEnd, page, signIn }) => {
  await signIn('alice');
  await expect(page.getByRole('heading', { name: 'Hello Alice' })).toBeVisible();
  workForChloe(backEnd);
  await page.reload();

  await expect(page.getByText('You are working for Chloé Petit (Lumen Instruments)')).toBeVisible();
  await expect(button(page, /Receipts? available/i)).toBeVisible();
  await expect(button(page, /My next booking|My trips|trade fair|SOS|More/)).toHaveCount(0);
  // A list of texts also fixes number and order: these three tabs and no fourth.
  await expect(bar(page).getByRole('button')).toHaveText(['Home', 'My expense reports', 'Work for']);

  await button(page, 'Back to my own account').click();
  await expect(page).toHaveURL(/\/home\/\d+$/);
  await expect(page.getByRole('heading', { name: 'Hello Alice' })).toBeVisible();
  await expect(page.getByText('You are working for')).toHaveCount(0);
  await expect(button(page, /My next booking/)).toBeVisible();
  await expect(bar(page).getByRole('button')).toHaveCount(5);
});

test('a failing call takes away no more than its own part of the page', async ({ page, signIn, store }) => {
  let down = true;
  // The flag is read at each request, so the route can stay in place: once it is false, the same
  // Retry button gets a real answer.
  await page.route('**/api/expense/home', (route) => (down ? route.fulfill({ status: 500 }) : route.fallback()));
  await signIn('alice');
  await expect(page.getByText('Something went wrong')).toBeVisible();
  await expect(bar(page).getByRole('button')).toHaveCount(5);
  down = false;
  await button(page, 'Retry').click();
  await expect(button(page, /Receipts available/i)).toBeVisible();
  await expect(bar(page).getByRole('button')).toHaveCount(5);

  await page.route('**/api/sos/detail', (route) => route.fulfill({ status: 500 }));
  // The same entry makes the question appear in Bruno's test. Here one part of the page fails, and
  // the user must not be asked for an opinion.
  await store({ 'avis-remises-wkf': '{"count":3,"present":false}' });
  await page.goto('/home');
  // The parts that do load are awaited before the absence of the SOS button and the dialog is
  // checked.
  await expect(button(page, /My next booking/)).toBeVisible();
  await expect(button(page, /Measurement trade fair/)).toBeVisible();
  await expect(button(page, /Receipts available/i)).toBeVisible();
  await expect(button(page, 'SOS')).toHaveCount(0);
  await expect(page.getByRole('alertdialog')).toHaveCount(0);

  await page.goto('/sos');
  await expect(page.getByText('Something went wrong')).toBeVisible();
  // The route must go before Retry is pressed, or the second call would fail like the first.
  await page.unroute('**/api/sos/detail');
  await button(page, 'Retry').click();
  await expect(page.getByRole('link', { name: '+33 1 55 00 12 34' })).toBeVisible();
});

test('the menu is arranged by hand: three areas at most in the bar', async ({ page, signIn }) => {
  await signIn('alice');
  // "More" is a row of its own and parts the list: what stands above it is in the bar, what stands
  // below is in the menu.
  const rows = page.locator('ion-reorder-group > *');
  const drag = async (from: string, to: string) => {
    const handle = rows.filter({ hasText: from }).locator('ion-reorder');
    // Once it lies still.
    await handle.hover();
    // Both places are read before the mouse goes down, because rows make way during the drag.
    const start = await handle.boundingBox();
    const end = await rows.filter({ hasText: to }).boundingBox();
    if (!start || !end) throw new Error('row not found');
    await page.mouse.move(start.x + 10, start.y + 10);
    await page.mouse.down();
    // Half the way first and then the middle of the target row, in small moves, so that the list
    // can follow the pointer.
    await page.mouse.move(start.x + 10, (start.y + end.y) / 2, { steps: 5 });
    await page.mouse.move(start.x + 10, end.y + end.height / 2, { steps: 10 });
    await page.mouse.up();
  };
  const openMenu = async () => {
    await button(page, 'More').click();
    await button(page, 'Reorder').click();
    // The first row also shows that the list is drawn before a drag measures it.
    await expect(rows.first()).toHaveText('My expense reports');
  };

  await openMenu();
  // Three areas already stand above "More". Settings dropped among them would be a fourth, so
  // "More" stays at index 3 and Settings lands just below it, at index 4.
  await drag('Settings', 'My receipts');
  await expect(rows.nth(3)).toHaveText('More');
  await expect(rows.nth(4)).toHaveText('Settings');

  await drag('Rejected expenses', 'My profile');
  // One area has left the bar, so two remain above "More", which moves from index 3 to 2.
  await expect(rows.nth(2)).toHaveText('More');
  await button(page, 'Cancel').click();
  await button(page, 'Reorder').click();
  // Cancel has brought back the arrangement from before both drags, with three areas above "More".
  await expect(rows.nth(2)).toHaveText('Rejected expenses');

  await drag('Rejected expenses', 'My profile');
  await expect(rows.nth(2)).toHaveText('More');
  // With two areas left there is room for one more: the profile takes the place of the receipts
  // and pushes them one down, which gives the order expected at the end.
  await drag('My profile', 'My receipts');
  await button(page, 'Done').click();
  await expect(page.getByRole('button', { name: 'Rejected expenses' }).last()).toBeVisible();
  // Near the upper edge, where the menu does not cover the backdrop; a click there closes it.
  await page.locator('ion-modal ion-backdrop').click({ position: { x: 200, y: 20 } });
  await expect(bar(page).getByRole('button')).toHaveText([
    'Home',
    'My expense reports',
    'My profile',
    'My receipts',
    'More',
  ]);
});

test('the menu lists its entries without assistance data, and logs out', async ({ backEnd, page, signIn, store }) => {
  await signIn('alice');
  // With a token in storage there is a device to unregister, and that call is made to fail below.
  await store({ 'notification-token': 'device' });
  await page.goto('/home');
  await page.route('**/api/sos/detail', (route) => route.fulfill({ status: 500 }));
  await page.route('**/unregistertoken', (route) => route.fulfill({ status: 500 }));
  await button(page, 'More').click();
  await expect(button(page, 'Settings')).toBeVisible();

  // Refused once: the first attempt must leave the session in the back-end, the second must end it
  // even though unregistering the device still fails.
  await page.route('**/api/auth/logout', (route) => route.fulfill({ status: 400 }), { times: 1 });
  await button(page, 'Log out').click();
  await expect(page.getByText('Something went wrong')).toBeVisible();
  expect(backEnd.world.sessions.size).toBe(1);

  await button(page, 'Log out').click();
  await expect(page).toHaveURL(/\/login\/login-accueil$/);
  expect(backEnd.world.sessions.size).toBe(0);
});

test('an explanation lies over the page it explains until the user has understood it', async ({
  page,
  signIn,
  store,
}) => {
  await signIn('alice');
  await store({ firstTimeMesJustifs: 'true' });
  const card = page.getByRole('heading', { name: 'My receipts' });
  const visit = async () => {
    await page.goto('/home');
    await button(page, /Receipts available/i).click();
    await expect(page).toHaveURL(/\/justifs$/);
  };

  await visit();
  await expect(card).toBeVisible();
  // A click on the explanation itself must not close it, unlike the click beside it that follows.
  await card.click();
  await expect(card).toBeVisible();
  await page.mouse.click(200, 60);
  await expect(card).toBeHidden();

  // Closing it by a click beside it did not count as understood, so it is there again. After "Got
  // it" the third visit must do without it.
  await visit();
  await button(page.locator('ion-modal'), 'Got it').click();
  await expect(card).toBeHidden();

  await visit();
  // Hidden is true at once when nothing has been shown yet; the pause gives a window that comes
  // late the time to appear.
  await page.waitForTimeout(500);
  await expect(card).toBeHidden();
});

test('the first photo asks where photos go, and becomes an expense', async ({ backEnd, page, signIn, store }) => {
  await signIn('alice');
  await store({ firstTimeCamera: 'true' });
  await page.goto('/home');
  await button(page, 'Camera button').click();
  await page.getByRole('radio', { name: 'Add to my report' }).click();
  await button(page, 'Confirm').click();
  const before = backEnd.world.receipts.of(1).length;
  await button(page, 'Take a photo').click();
  await button(page, 'Confirm').click();
  // The receipt arrives some time after the click, so the back-end is asked repeatedly until there
  // is one more than before.
  await expect.poll(() => backEnd.world.receipts.of(1).length).toBe(before + 1);
  expect(backEnd.world.settings(backEnd.world.person(1)).actionPhoto).toBe(1);
});
