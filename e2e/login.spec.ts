/*
 * Drives the sign-in pages in a browser from the first screen to the home page, by password,
 * mailed code, secret question, a company's own page and a server address typed by hand. A test
 * first prepares what the browser has stored and what the back-end holds in its world, then acts
 * through field and tap, and closes on what the page shows or where it leads. The order matters:
 * state and routes are set up before the step that meets them. Some tests also look into the
 * back-end's world, or at the requests sent, for what the page cannot show.
 */
import type { Locator, Page } from '@playwright/test';
import { becomeAndroid, openWith } from './android.ts';
import { expect, test } from './fixture.ts';

/**
 * The whole name must match, so 'Password' does not also find 'New password' or 'Password
 * confirmation', which would make fill fail on two matches. A Locator narrows the search to one
 * part of the page.
 */
const field = (page: Page | Locator, label: string) => page.getByRole('textbox', { name: label, exact: true });
const tap = (page: Page | Locator, button: string) => page.getByRole('button', { name: button, exact: true }).click();

/**
 * Returns as soon as the button is tapped; the caller waits for the outcome. Since fill replaces
 * what a field holds, it can be called again after a refused attempt.
 */
async function signIn(page: Page, login: string, password: string) {
  await field(page, 'Username').fill(login);
  await field(page, 'Password').fill(password);
  await tap(page, 'Log in to Pelorin');
}

/**
 * Both checks wait, so this may directly follow the tap that signs in. The name may stand in
 * several places, and toBeVisible fails on more than one match, hence first().
 */
async function expectHome(page: Page, name: string) {
  await expect(page).toHaveURL(/\/home$/);
  await expect(page.getByText(name).first()).toBeVisible();
}

test('from the welcome page to the home page, by company code and password', async ({ page, store }) => {
  // No codeSoc is stored here, unlike in the groups below, so the customer code has to be typed.
  await store({ 'premier-lancement': 'false' });
  await page.goto('/');
  await tap(page, 'I know my login details');
  // The customer code is still empty, so each of the three taps gives cause for the same
  // complaint.
  for (let times = 0; times < 3; times++) await tap(page, 'Next');
  // Once, however often it is said.
  await expect(page.locator('ion-toast')).toHaveCount(1, { timeout: 2000 });
  await expect(page.locator('ion-toast')).toHaveText('Please enter your customer code.');
  // Typed with a capital where the tests below store 'demo'; the sign-in that follows has to work
  // with this spelling too.
  await field(page, 'Customer code').fill('Demo');
  await tap(page, 'Next');

  await signIn(page, 'alice', 'wrong');
  await expect(page.getByText('incorrect username or password')).toBeVisible();
  await signIn(page, 'alice', 'Welcome1');
  await expectHome(page, 'Alice');
});

test.describe('on the password form', () => {
  test.beforeEach(async ({ page, store }) => {
    await store({ 'premier-lancement': 'false', codeSoc: 'demo' });
    await page.goto('/login/login-formulaire');
  });

  test('a locked login shows how long it stays so', async ({ page, backEnd }) => {
    backEnd.world.accounts.alice.lockedUntil = Date.now() + 3_600_000;
    await signIn(page, 'alice', 'Welcome1');
    await expect(page.getByText('Please try again in 30 minutes.')).toBeVisible();
    // The page's clock is replaced after the first message has appeared. It moves in the page
    // alone: the back-end's time stays, so the shorter wait has to come from the page's own
    // reckoning.
    await page.clock.install();
    await page.clock.fastForward('28:30');
    // The fields are not filled again; they still hold what signIn typed.
    await tap(page, 'Log in to Pelorin');
    await expect(page.getByText('Please try again in 1 minute.')).toBeVisible();
  });

  test('terms of use are read in another language, declined, and accepted', async ({ page, backEnd }) => {
    // Set before signing in, so that the sign-in leads to the terms and not to the home page.
    backEnd.world.accounts.alice.termsAccepted = false;
    await signIn(page, 'alice', 'Welcome1');
    await tap(page, 'en-GB');
    await expect(page.getByRole('heading', { name: '2. Your data' })).toBeVisible();
    await tap(page, 'Decline');
    await tap(page, 'Reject');
    await expect(page.getByText('successfully declined')).toBeVisible();
    await expect(page).toHaveURL(/login-accueil/);

    await page.goto('/login/login-formulaire');
    await signIn(page, 'alice', 'Welcome1');
    // The route answers in place of the back-end, which therefore never hears of this acceptance.
    // It has to be removed before the second tap, which would otherwise meet the 500 again.
    await page.route('**/api/auth/cgu/accept', (route) => route.fulfill({ status: 500 }));
    // No language is chosen this time, and the button bears its French name.
    await tap(page, 'Accepter');
    await expect(page.getByText('Something went wrong')).toBeVisible();
    await page.unroute('**/api/auth/cgu/accept');
    await tap(page, 'Accepter');
    await expectHome(page, 'Alice');
  });

  test('an expired password is changed under the rules of the company', async ({ page, backEnd }) => {
    backEnd.world.accounts.alice.passwordExpired = true;
    await signIn(page, 'alice', 'Welcome1');
    await expect(page).toHaveURL(/login-reinit-mdp/);
    // The login form has a button of the same name, the one signIn taps; last() takes the one
    // further down in the document.
    const button = page.getByRole('button', { name: 'Log in to Pelorin' }).last();
    await field(page, 'New password').fill('Alice-2026');
    await field(page, 'Password confirmation').fill('Alice-2026');
    // Both entries agree, so it is the password itself that keeps the button disabled, before
    // anything is sent.
    await expect(button).toBeDisabled();
    await field(page, 'New password').fill('Welcome1');
    await field(page, 'Password confirmation').fill('Welcome2');
    // A mismatch does not disable the button; it is told after the click.
    await button.click();
    await expect(page.getByText('are not the same')).toBeVisible();
    // This is the password she has just signed in with, so it counts among the last 3 and is
    // refused.
    await field(page, 'Password confirmation').fill('Welcome1');
    await button.click();
    await expect(page.getByText('Do not use the last 3 passwords')).toBeVisible();
    await field(page, 'New password').fill('Sunny-day-7');
    await field(page, 'Password confirmation').fill('Sunny-day-7');
    await button.click();
    await expectHome(page, 'Alice');
    // After a reload nothing is left in the page's memory, so the home page appears only if the
    // session was stored.
    await page.reload();
    await expectHome(page, 'Alice');
  });

  test('a company without a policy takes the new password as it is', async ({ page, backEnd }) => {
    backEnd.world.accounts.alice.passwordExpired = true;
    // In place before signing in, so that the form meets the empty policy whenever it asks for
    // one.
    await page.route('**/api/auth/getComplexityConfig', (route) => route.fulfill({ json: null }));
    await signIn(page, 'alice', 'Welcome1');
    await field(page, 'New password').fill('Sunny-day-7');
    await field(page, 'Password confirmation').fill('Sunny-day-7');
    await page.getByRole('button', { name: 'Log in to Pelorin' }).last().click();
    await expectHome(page, 'Alice');
  });

  test('leaving the forced change leaves the session too', async ({ page, backEnd }) => {
    backEnd.world.accounts.alice.passwordExpired = true;
    await signIn(page, 'alice', 'Welcome1');
    await expect(page).toHaveURL(/login-reinit-mdp/);
    await tap(page, 'Back');
    await expect(page).toHaveURL(/login-formulaire/);
    // Being back on the form does not prove that the session is gone; being turned away from the
    // home page does.
    await page.goto('/home');
    await expect(page).toHaveURL(/login-accueil/);
  });
});

test.describe('a forgotten password', () => {
  // The route must stand before goto, or the real script could be loaded. The replacement draws a
  // button that hands over a token when clicked, and ends by calling ng2recaptchaloaded, the
  // function by which ng-recaptcha learns that the script is there.
  test.beforeEach(async ({ page, store }) => {
    // The check box comes from outside, in French; this one is ticked by a click.
    await page.route(/google\.com\/recaptcha\/.*hl=fr/, (route) =>
      route.fulfill({
        contentType: 'text/javascript',
        body: `window.grecaptcha = {
          render(place, { callback }) {
            const box = document.createElement('button');
            box.type = 'button';
            box.textContent = 'I am no robot';
            box.onclick = () => callback('ticked');
            place.append(box);
            return 0;
          },
          reset() {},
        };
        ng2recaptchaloaded();`,
      }),
    );
    await store({ 'premier-lancement': 'false', codeSoc: 'demo' });
    await page.goto('/login/login-formulaire');
    await tap(page, 'Forgot password ?');
  });

  // Asks for a new password and checks that a double click sends one request. The search is kept
  // inside the component because the login form has a field 'Username' as well.
  async function ask(page: Page, login: string) {
    const start = page.locator('app-login-mdp-oublie');
    await field(start, 'Username').fill(login);
    await tap(start, 'I am no robot');
    // However fast the user taps, a tick serves once.
    const sent: string[] = [];
    // The listener stays on the page, but each call of ask fills a list of its own, so a second
    // call counts from zero.
    page.on('request', (request) => sent.push(new URL(request.url()).pathname));
    // Begun before the click, since an answer that came earlier would be missed.
    const answered = page.waitForResponse('**/api/auth/mdp-oublie');
    await start.getByRole('button', { name: 'Confirm' }).dblclick();
    await answered;
    expect(sent.filter((path) => path === '/api/auth/mdp-oublie')).toHaveLength(1);
  }

  async function choosePassword(page: Page) {
    await field(page, 'New password').fill('Sunny-day-7');
    await field(page, 'Password confirmation').fill('Sunny-day-7');
    await page.getByRole('button', { name: 'Log in to Pelorin' }).last().click();
  }

  test('is replaced with a mailed code', async ({ page, backEnd }) => {
    await ask(page, 'nobody');
    await expect(page.getByText('The entered ID does not exist.')).toBeVisible();
    // The box is ticked anew within ask, as the first tick was spent on the unknown login.
    await ask(page, 'alice');
    const code = page.locator('app-login-mdp-oublie-saisie-code input').first();
    // No button is tapped after either code: filling it in is enough to have it checked.
    await code.fill('abcdef');
    await expect(page.getByText('Wrong code')).toBeVisible();
    // Taken from the back-end's world, as no mail is read here, and after ask, which requests the
    // code.
    await code.fill(backEnd.world.accounts.alice.mailedCode);
    await choosePassword(page);
    await expectHome(page, 'Alice');
    // Reaching the home page shows a session; this shows that the new password was stored.
    expect(backEnd.world.accounts.alice.password).toBe('Sunny-day-7');
  });

  test('is replaced with the answer to the secret question', async ({ page, backEnd }) => {
    await ask(page, 'bruno');
    await expect(field(page, 'Question')).toHaveValue(backEnd.world.accounts.bruno.recovery.question!);
    await field(page, 'Answer').fill('Victor Hugo');
    // The page on which the login was entered has a button 'Confirm' too, so the tap is kept
    // inside this component.
    const proof = page.locator('app-login-mdp-oublie-question');
    await tap(proof, 'Confirm');
    await expect(page.getByText('The answer is incorrect.')).toBeVisible();
    await field(page, 'Answer').fill('Jules Ferry');
    await tap(proof, 'Confirm');
    await choosePassword(page);
    await expectHome(page, 'Bruno');
  });

  test('stays forgotten without a way to prove who one is', async ({ page }) => {
    await ask(page, 'chloe');
    await expect(page.getByText('No password reset mode has been set.')).toBeVisible();
  });
});

test("signing in on the company's own page", async ({ page, store, backEnd }) => {
  backEnd.world.externalSignIn = true;
  await store({ 'premier-lancement': 'false', codeSoc: 'demo' });
  await page.goto('/login/login-soc');
  await tap(page, 'Next');
  await tap(page, 'Somebody without an account');
  await expect(page.getByText('Your account is not set up')).toBeVisible();
  await tap(page, 'Next');
  // Found by part of its name, unlike with tap, so the button may say more than 'Alice'.
  await page.getByRole('button', { name: 'Alice' }).click();
  await expectHome(page, 'Alice');
});

test("the developers' login remembers the server it was used with", async ({ page, store, backEnd }) => {
  // The stored address is another than the one typed below, which has to take its place.
  await store({ 'premier-lancement': 'false', codeSoc: 'abc', baseUrl: 'https://abc.pelorin.example' });
  await page.goto('/login');
  await field(page, 'Server address').fill(`${backEnd.url}/`);
  await field(page, 'Username').fill('alice');
  await field(page, 'Password').fill('Welcome1');
  await tap(page, 'Log in');
  await expectHome(page, 'Alice');
  // The reload is the point of the test: the app now starts from what it remembered, and with the
  // old address it would not reach this back-end.
  await page.reload();
  await expectHome(page, 'Alice');
});

test.describe('while somebody is signed in', () => {
  test('his token is sent to no other back-end', async ({ page, signIn }) => {
    const sent: string[] = [];
    await page.route('https://*.pelorin.example/**', async (route) => {
      // Address and body are noted, then the request is broken off, so nothing leaves the machine.
      sent.push(`${route.request().url()} ${route.request().postData()}`);
      await route.abort();
    });
    // This signIn is the fixture's and hides the function above: it takes an account and the path
    // to open.
    await signIn('alice', '/login/login-soc');
    const token = await page.evaluate(() => localStorage.getItem('capacitor-storage_token'));
    await field(page, 'Customer code').fill('other');
    await tap(page, 'Next');
    await expect(page.getByRole('button', { name: 'Next', exact: true })).toBeEnabled();
    // Without at least one request to the other host, the last check would pass on an empty list.
    await expect.poll(() => sent.length).toBeGreaterThan(0);
    await page.goto('/home');
    await expect(page).toHaveURL(/login-accueil/);
    expect(sent.join()).not.toContain(token);
  });

  test('a link signs in nobody else, unless it ends what was begun here', async ({ backEnd, page, signIn }) => {
    const { bruno } = backEnd.world.accounts;
    // A function, so that each use asks the back-end for a new invitation. It is encoded because
    // it forms one segment of the path.
    const link = () => `/login/login-soc/${encodeURIComponent(backEnd.world.invite(bruno))}`;
    await becomeAndroid(page);
    await signIn('alice', '/justifs');
    await expect(page.locator('app-justif-row').first()).toBeVisible();
    await openWith(page, `https://app.pelorin.example${link()}`);
    // Nothing is meant to happen, so there is no event to wait for; one second gives a wrong
    // change of page time to show.
    await page.waitForTimeout(1000);
    await expect(page).toHaveURL('/justifs');
    await page.goto(link());
    await expectHome(page, 'Alice');

    // From here the sign-in is begun in the app itself, and the same kind of return does replace
    // Alice by Bruno.
    backEnd.world.externalSignIn = true;
    await page.goto('/login/login-soc');
    await tap(page, 'Next');
    await page.getByRole('button', { name: 'Bruno' }).click();
    await expectHome(page, 'Bruno');
  });
});
