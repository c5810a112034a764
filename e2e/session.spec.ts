/*
 * Playwright drives the whole application through its start, its sessions and the ways a session
 * can end or be locked. The tests share little beyond the fixtures: they sign in, change the state
 * of the back-end directly through `backEnd.world`, and then look at the page to see how the
 * application takes it. The order matters throughout, because a change has to land after the
 * application has settled and before the request that is to meet it. Answers the world does not
 * give by itself are faked with `page.route`. The QR code test at the end starts a browser of its
 * own, fed with a film in place of a camera.
 */
import { chromium, devices, type Page } from '@playwright/test';
import { mkdtempSync, rmSync, writeFileSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import qrcode from 'qrcode-generator';
import { chromiumPath } from '../tools/chromium.ts';
import { expect, test } from './fixture.ts';

/**
 * The name has to match whole and in case, so a longer label that contains it is not tapped by
 * mistake. Two buttons of the same name make the click fail instead of picking one.
 */
const tap = (page: Page, button: string) => page.getByRole('button', { name: button, exact: true }).click();
/**
 * Matches any heading that contains the name, and serves as the sign that the home page stands
 * there for Alice.
 */
const greeting = (page: Page) => page.getByRole('heading', { name: 'Alice' });

// Leaving halfway does not count as having seen the slides: the reload on the second one leads
// back to the first. Only after the last button does a new start go straight to the login page.
test('the first start shows the slides, once', async ({ page }) => {
  await page.goto('/');
  await expect(page.getByText('Smart scan')).toBeInViewport();
  await tap(page, 'Proceed');
  await expect(page.getByText('PDF management')).toBeInViewport();
  await page.reload();
  await expect(page.getByText('Smart scan')).toBeInViewport();
  // Two quick taps are two slides.
  await page.getByRole('button', { name: 'Proceed' }).dblclick();
  await expect(page.getByText('Notifications')).toBeInViewport();
  await tap(page, 'Log in');
  await expect(page).toHaveURL(/login-accueil/);
  await page.goto('/');
  await expect(page).toHaveURL(/login-accueil/);
});

// `as const` keeps each row a tuple, so width and height stay numbers and the text size a string;
// a plain array would give all three the type `string | number`.
for (const [width, height, text] of [
  [360, 640, '200%'],
  [320, 568, '130%'],
  [740, 360, '100%'],
] as const) {
  test(`the slides fit a screen of ${width} × ${height} with a text of ${text}`, async ({ page }) => {
    await page.setViewportSize({ width, height });
    await page.goto('/');
    // Set after the page has loaded, since a navigation brings a new document without this style.
    // Sizes in rem follow it: 200% of a default 16px makes 32px.
    await page.evaluate((size) => (document.documentElement.style.fontSize = size), text);
    for (const [button, last] of [
      ['Proceed', 'faster expense creation.'],
      ['Proceed', 'PDFs from your inbox'],
      ['Log in', 'informed in real time.'],
    ] as const) {
      const description = page.getByText(last);
      await expect(description).toBeInViewport();
      // On a small screen the description may have to be scrolled to. Once its end is in view, the
      // button must still be there in full, so scrolling to the text may not push the button out.
      await description.evaluate((element) => element.scrollIntoView({ block: 'end' }));
      await expect(description).toBeInViewport({ ratio: 0.95 });
      await expect(page.getByRole('button', { name: button })).toBeInViewport({ ratio: 1 });
      await page.getByRole('button', { name: button }).click();
    }
    await expect(page).toHaveURL(/login-accueil/);
  });
}

test('a start during maintenance waits, and goes on to the home page', async ({ page, signIn, backEnd }) => {
  backEnd.world.maintenance = true;
  await signIn('alice', '/');
  await expect(page.getByText('The server is undergoing maintenance.')).toBeVisible();
  await tap(page, 'Retry');
  await expect(page.getByRole('button', { name: 'Retry' })).toBeEnabled();
  await expect(page).toHaveURL(/maintenance/);
  // Lifted only after one Retry has failed to leave the page, so the same button is tried with the
  // maintenance on and then off.
  backEnd.world.maintenance = false;
  // With a finger, so soon, it would count as the second half of a double tap.
  await page.getByRole('button', { name: 'Retry' }).press('Enter');
  await expect(greeting(page)).toBeVisible();
});

test.describe('with the main script alone', () => {
  test.use({ expectFaults: true });

  test('the welcome page is there, and the page for a lost network', async ({ page, store, context }) => {
    await store({ 'premier-lancement': 'false' });
    // Has to be in place before the page opens, or the chunks would already be loaded. What the
    // two pages need, the icons included, must therefore come with the main script.
    await page.route('**/chunk-*.js', (route) => route.abort());
    await page.goto('/');
    await expect(page.getByRole('button', { name: 'I scan my QR code' })).toBeVisible();
    await expect(page.locator('app-login-accueil ion-icon svg')).toHaveCount(2);
    await context.setOffline(true);
    await expect(page.getByText('You are not connected to a network')).toBeVisible();
  });
});

test('a network that is lost and found again', async ({ page, signIn, context }) => {
  await signIn();
  await expect(greeting(page)).toBeVisible();
  await context.setOffline(true);
  await expect(page.getByText('You are not connected to a network')).toBeVisible();
  await expect(page.getByText('Our tip')).toBeVisible();
  // The way back is offered only once the network has returned; the tap below waits for the button
  // to appear.
  await expect(page.getByRole('button', { name: 'Switch to online mode' })).toBeHidden();
  await context.setOffline(false);
  await tap(page, 'Switch to online mode');
  await expect(greeting(page)).toBeVisible();
});

test('a session that was lost is opened again, one that was refused ends', async ({ page, signIn, backEnd }) => {
  await signIn();
  await expect(greeting(page)).toBeVisible();
  // The home page itself finds that the session is lost, and gets its counters all the same.
  await tap(page, 'SOS');
  // The SOS page must have its data before the sessions go. Otherwise its own request could be the
  // one to find the session lost, and the home page would meet a repaired one.
  await page.getByRole('link', { name: '+33 1 55 00 12 34' }).waitFor();
  backEnd.world.sessions.clear();
  // Listening starts before the tap, so a quick answer is not missed. `ok()` passes over a refused
  // first attempt and waits for the one that succeeds.
  const counters = page.waitForResponse((answer) => answer.url().endsWith('/expense/home') && answer.ok());
  await tap(page, 'Back');
  await counters;
  await expect(page.getByRole('button', { name: /receipts available/i })).toBeVisible();
  backEnd.world.sessions.clear();
  await page.reload();
  await expect(greeting(page)).toBeVisible();
  // With the sessions alone gone, the reload above still led home. With the tokens gone too there
  // is nothing left to open a new session with, and the login page follows.
  backEnd.world.sessions.clear();
  backEnd.world.tokens.clear();
  await page.reload();
  await expect(page).toHaveURL(/login-accueil/);
});

/** To another tab and back. */
const leaveAndReturn = (page: Page) =>
  page.evaluate(() => {
    // `hidden` is normally a read-only getter, so a property of the document itself covers it. It
    // must be configurable, or the second round, which changes true to false, would throw.
    for (const hidden of [true, false]) {
      Object.defineProperty(document, 'hidden', { value: hidden, configurable: true });
      document.dispatchEvent(new Event('visibilitychange'));
    }
  });

// The first entry is the path, the rest are the buttons to tap in turn before the camera choice
// shows.
for (const [path, ...buttons] of [
  ['/home', 'Camera button'],
  ['/justifs', 'Add receipts', 'Take a photo'],
]) {
  test(`a photo that is being taken from ${path} outlives the session`, async ({ page, signIn, backEnd }) => {
    await signIn('alice', path);
    for (const name of buttons) await tap(page, name);
    // From `/justifs` a button of this name has been tapped already, so two may be in the
    // document; `last()` takes the later one.
    await page.getByRole('button', { name: 'Take a photo' }).last().click();
    await expect(page.getByRole('button', { name: 'Confirm' })).toBeVisible();

    backEnd.world.sessions.clear();
    const launched = page.waitForResponse('**/api/auth/cgu/check');
    await leaveAndReturn(page);
    await launched;
    // The proof is that nothing happens, and there is no event to wait for. The pause gives a
    // navigation after the check time to close the camera before Confirm is tapped.
    await page.waitForTimeout(500);
    const sent = page.waitForResponse((answer) => answer.url().endsWith('/ged/create') && answer.ok());
    await tap(page, 'Confirm');
    await sent;
  });
}

test('another person finds the home page, not what was open for the one before', async ({ page, signIn, backEnd }) => {
  await signIn('alice', '/profil/menu-profil');
  await page.getByRole('button', { name: /^Bank details/ }).click();
  await expect(page.getByRole('button', { name: 'Save' })).toBeVisible();
  // The sessions stay open under the same keys but now belong to someone else, so the application
  // can learn of the change only from what the back-end answers on return.
  for (const session of backEnd.world.sessions.values()) session.used = backEnd.world.accounts.chloe.person;
  await leaveAndReturn(page);
  await expect(page).toHaveURL('/home');
});

test('a page that has to come closes the window over the one before', async ({ page, signIn, backEnd }) => {
  await signIn('alice', '/expense-saisie/saisie-note/0');
  const picker = page.locator('app-search-picker');
  await page.locator('qel-form-field[name=typeNote]').click();
  await picker.getByRole('button', { name: 'Project' }).click();
  await page.locator('qel-form-field[name=dossier1]').click();
  await expect(picker.getByRole('button', { name: 'Atlas' })).toBeVisible();
  backEnd.world.maintenance = true;
  // Typing makes the picker ask the back-end, which now answers with maintenance. The picker must
  // then leave the document, not just be covered by the new page.
  await picker.getByRole('searchbox').fill('x');
  await expect(page.getByText('The server is undergoing maintenance.')).toBeVisible();
  await expect(picker).toHaveCount(0);
});

test.describe('an account in use on another device', () => {
  test.beforeEach(async ({ page, signIn, backEnd }) => {
    await signIn();
    await expect(greeting(page)).toBeVisible();
    backEnd.world.takeOver(backEnd.world.accounts.alice);
    // Any page that asks the back-end for something.
    await page.evaluate(() => {
      // Moves within the running application, where `goto` would start it anew. `pushState` fires
      // no `popstate` of its own, so the router is told by hand.
      history.pushState(null, '', '/home/1');
      dispatchEvent(new PopStateEvent('popstate'));
    });
    await expect(page.getByText('You have been logged out by')).toBeVisible();
  });

  test('is taken back', async ({ page }) => {
    await tap(page, 'Proceed');
    await tap(page, 'Cancel');
    await tap(page, 'Proceed');
    await tap(page, 'Log me back in');
    await expect(greeting(page)).toBeVisible();
  });

  test('is left to it', async ({ page }) => {
    await page.getByRole('radio', { name: 'Back to login page' }).click();
    await tap(page, 'Proceed');
    await expect(page).toHaveURL(/login-accueil/);
    // Asking for the home page directly shows that the login has really ended, and that the page
    // was not merely changed.
    await page.goto('/home');
    await expect(page).toHaveURL(/login-accueil/);
  });
});

test('an account in use elsewhere shows at the start already, and never the home page', async ({ page, signIn }) => {
  const opened: string[] = [];
  // Records each path the page passes through, in-page navigations included. A home page shown for
  // an instant would escape a check of the final URL alone.
  page.on('framenavigated', (frame) => opened.push(new URL(frame.url()).pathname));
  await page.route('**/api/auth/restore', (route) => route.fulfill({ status: 422 }));
  await signIn('alice', '/');
  await expect(page.getByText('Access to my account')).toBeVisible();
  await page.route('**/api/auth/isUserAuth', (route) => route.fulfill({ status: 500 }));
  await page.goto('/');
  await expect(page).toHaveURL(/login-accueil/);
  expect(opened).not.toContain('/home');
});

test('terms of use stand before the home page', async ({ page, signIn, backEnd }) => {
  backEnd.world.accounts.alice.termsAccepted = false;
  await signIn();
  const accept = page.getByRole('radio', { name: 'I accept' });
  // The status is 200 and only the body says no, so the application has to read `success` and not
  // just the status.
  await page.route('**/api/auth/cgu/accept', (route) => route.fulfill({ json: { success: false } }));
  await accept.click();
  await expect(page.getByText('Something went wrong')).toBeVisible();
  await page.unroute('**/api/auth/cgu/accept');
  await accept.click();
  await expect(greeting(page)).toBeVisible();

  backEnd.world.accounts.alice.termsAccepted = false;
  await page.reload();
  await page.getByRole('radio', { name: 'I decline' }).click();
  await tap(page, 'Reject');
  await expect(page).toHaveURL(/login-accueil/);
  // Read once, without retrying: the back-end session must be gone by the time the login page
  // shows.
  expect(backEnd.world.sessions.size).toBe(0);
});

test('the security code is chosen, asked for, and keeps everybody else out', async ({
  page,
  signIn,
  store,
  backEnd,
}) => {
  const { alice } = backEnd.world.accounts;
  alice.securityCodeRequired = true;
  const type = async (code: string, button: string) => {
    await page.locator('app-code-input input').fill(code);
    await tap(page, button);
  };
  const returnAfterTwoMinutes = async () => {
    // 120,000 ms back is two minutes. It is stored before the page opens, since the start compares
    // this time with the present one.
    await store({ 'last-background': JSON.stringify(new Date(Date.now() - 120_000)) });
    await page.goto('/home');
  };

  await signIn();
  await type('7777', 'Set the code');
  await expect(page.getByText('four identical digits')).toBeVisible();
  // The leading zero shows that the code is kept as text; as a number it would become 123. A wrong
  // confirmation, 0124, leaves the user at the confirming step.
  await type('0123', 'Set the code');
  await type('0124', 'Confirm the code');
  await expect(page.locator('qel-alert')).toBeVisible();
  await type('0123', 'Confirm the code');
  await expect(greeting(page)).toBeVisible();
  expect(alice.securityCode).toBe('0123');

  await page.reload();
  await expect(greeting(page), 'he was away for a moment only').toBeVisible();

  await returnAfterTwoMinutes();
  await type('1230', 'Unlock');
  await expect(page.locator('qel-alert')).toBeVisible();
  await type('0123', 'Unlock');
  await expect(greeting(page)).toBeVisible();

  await returnAfterTwoMinutes();
  await tap(page, 'Back');
  await expect(page).toHaveURL(/login-accueil/);
  expect(backEnd.world.sessions.size).toBe(0);
});

test('who leaves the lock without the code meets it again at the next start', async ({ page, signIn, backEnd }) => {
  const { alice } = backEnd.world.accounts;
  await signIn();
  await expect(greeting(page)).toBeVisible();
  Object.assign(alice, { securityCodeRequired: true, securityCode: '0123' });
  const setHidden = (hidden: boolean) =>
    page.evaluate((value) => {
      Object.defineProperty(document, 'hidden', { value, configurable: true });
      document.dispatchEvent(new Event('visibilitychange'));
    }, hidden);
  const lock = page.locator('app-code-secu');
  const lastBackground = () => page.evaluate(() => localStorage.getItem('capacitor-storage_last-background'));

  // The application reads his rights anew as he comes back, and then asks for the code.
  await page.evaluate(() => localStorage.removeItem('capacitor-storage_last-background'));
  await setHidden(false);
  await expect(lock).toBeVisible();
  await setHidden(true);
  // Time for a wrong write to arrive. A stored time would make the reload look like a short
  // absence, and the lock would be skipped.
  await page.waitForTimeout(300);
  expect(await lastBackground()).toBeNull();
  await page.reload();
  await expect(lock).toBeVisible();
});

/** One frame of a camera that looks at this code. */
function frameOf(text: string): Buffer {
  const [width, height, cell] = [1280, 720, 12];
  // Type 0 lets the library pick the smallest code that holds the text.
  const code = qrcode(0, 'M');
  code.addData(text);
  code.make();
  const side = code.getModuleCount();
  // Centres the code. With 29 modules the side is 29 × 12 = 348 pixels, so left is 466 and top
  // 186. More than 60 modules would not fit the height of 720.
  const [left, top] = [Math.round((width - side * cell) / 2), Math.round((height - side * cell) / 2)];
  const light = Buffer.alloc(width * height, 235);
  for (let y = 0; y < side * cell; y++) {
    for (let x = 0; x < side * cell; x++) {
      // Twelve pixels share a module: x = 30 falls in column 2. The row comes first in `isDark`.
      if (code.isDark(Math.floor(y / cell), Math.floor(x / cell))) light[(top + y) * width + left + x] = 16;
    }
  }
  // In 4:2:0 the two colour planes hold a quarter of the pixels each, together half: 460,800 bytes
  // beside 921,600 for the light. A constant 128 means no colour. They must follow the light plane
  // in the frame.
  const colour = Buffer.alloc((width * height) / 2, 128);
  return Buffer.concat([Buffer.from(`YUV4MPEG2 W${width} H${height} F10:1 C420jpeg\nFRAME\n`), light, colour]);
}

test('the QR code of the desktop application signs in', async ({ backEnd }) => {
  const folder = mkdtempSync(join(tmpdir(), 'camera-'));
  const film = join(folder, 'code.y4m');
  const token = backEnd.world.invite(backEnd.world.accounts.alice);
  writeFileSync(film, frameOf(`${backEnd.url}/Installation.aspx?M_TOKEN=${token}`));
  // The film is a launch argument, so the shared browser of the fixture cannot take it.
  const browser = await chromium.launch({
    executablePath: chromiumPath(),
    args: [
      '--use-fake-ui-for-media-stream',
      '--use-fake-device-for-media-stream',
      `--use-file-for-fake-video-capture=${film}`,
    ],
  });
  try {
    const page = await browser.newPage({ ...devices['Pixel 7'], locale: 'en-US', permissions: ['camera'] });
    // Runs before the scripts of the page, so the slides are already marked as seen at the first
    // start.
    await page.addInitScript(() => localStorage.setItem('capacitor-storage_premier-lancement', 'false'));
    await page.goto(backEnd.url);
    await tap(page, 'I scan my QR code');
    await page.locator('app-login-qr-code').getByRole('button', { name: 'I scan my QR code' }).click();
    await expect(greeting(page)).toBeVisible();
  } finally {
    // The browser goes first, because it reads its film from the folder.
    await browser.close();
    rmSync(folder, { recursive: true });
  }
});
