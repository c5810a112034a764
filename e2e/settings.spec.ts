/*
 * These tests cover the settings page: themes, choices stored for the user, failed loads and the
 * support panel, and finally how an expense reads in other languages. The path ending in 1 shows
 * the settings kept by the back-end, while the one ending in 0 does without them. Each test
 * compares what the page shows with what lies behind it, be it the body class, the browser
 * storage, the requests or the record in `backEnd.world`. Failures are made by answering chosen
 * requests with a 500.
 */
import type { Page } from '@playwright/test';
import { expect, test } from './fixture.ts';

const button = (page: Page, name: string | RegExp) => page.getByRole('button', { name });
const theme = (page: Page, name: string) => page.getByRole('radio', { name });
const notifications = (page: Page) => page.getByRole('switch', { name: 'Turn on notifications' });
/**
 * Gives every theme class on the body, so a comparison with a list of one also proves that the
 * previous theme was taken off. A body without a theme gives null or undefined, never an empty
 * list.
 */
const themesOnBody = async (page: Page) => (await page.locator('body').getAttribute('class'))?.match(/\S+-theme\b/g);

test('a theme shows at once and outlives a restart and a log-out', async ({ page, signIn }) => {
  await signIn('alice', '/home');
  await page.goto('/parametres/1');
  await expect(theme(page, 'Default')).toBeChecked();
  for (const [name, onBody] of [
    ['Forest', 'foret-theme'],
    ['Dark', 'dark-theme'],
  ] as const) {
    await theme(page, name).check();
    // Read once without retrying, since the theme has to be there as soon as the radio is checked.
    expect(await themesOnBody(page)).toEqual([onBody]);
  }
  await page.reload();
  await expect(theme(page, 'Dark')).toBeChecked();
  expect(await themesOnBody(page)).toEqual(['dark-theme']);

  await page.goto('/profil/cgu-profil');
  await button(page, 'Withdraw my consent').click();
  // Withdrawing consent is the way to log out here; the search stays inside the dialog so that
  // only its own button is pressed.
  await page.getByRole('alertdialog').getByRole('button', { name: 'Reject' }).click();
  await expect(page).toHaveURL('/login/login-accueil');
  await page.reload();
  // Polled, because nothing on the login page tells when the theme has been put on after the
  // reload.
  await expect.poll(() => themesOnBody(page)).toEqual(['dark-theme']);
});

test('what is chosen is stored for the user, or goes back', async ({ backEnd, page, signIn }) => {
  // Taken once and read again by the poll below, so it has to be the live record of the back-end
  // and not a copy.
  const stored = backEnd.world.settings(backEnd.world.person(1));
  await signIn('alice', '/parametres/1');
  const toReport = button(page, 'Add to my report');
  await toReport.click();
  await notifications(page).click();
  await expect.poll(() => [stored.actionPhoto, stored.notifications]).toEqual([1, false]);
  await page.reload();
  await expect(toReport).toHaveAttribute('aria-pressed', 'true');
  await expect(notifications(page)).not.toBeChecked();

  // Catches both saves. Each failure brings its own message, hence the count of 2 later, and each
  // control returns to the stored value.
  await page.route(/set-action-photo|settingupnotifs/, (route) => route.fulfill({ status: 500 }));
  await button(page, 'Add to my receipts').click();
  await expect(page.getByText('Something went wrong')).toBeVisible();
  await expect(toReport).toHaveAttribute('aria-pressed', 'true');
  await notifications(page).click();
  await expect(page.getByText('Something went wrong')).toHaveCount(2);
  await expect(notifications(page)).not.toBeChecked();
});

test('settings that could not be loaded are asked for again; certified receipts leave no choice', async ({
  page,
  signIn,
}) => {
  // Only this one request fails: the themes stay usable, and Retry stands where the camera choice
  // would be.
  await page.route('**/getnotifactivated', (route) => route.fulfill({ status: 500 }));
  await signIn('alice', '/parametres/1');
  await expect(theme(page, 'Dark')).toBeVisible();
  await expect(button(page, 'Retry')).toBeVisible();
  await expect(page.getByText('Camera button')).toHaveCount(0);
  await page.unroute('**/getnotifactivated');
  await button(page, 'Retry').click();
  await expect(page.getByText('Camera button')).toBeVisible();

  await page.route('**/api/users/me', async (route) => {
    const response = await route.fetch();
    const user = (await response.json()) as { utilisateur: object };
    // Passes on the real answer with its status and headers and changes a single field of the
    // user, so the rest of the page works as usual.
    await route.fulfill({ response, json: { ...user, utilisateur: { ...user.utilisateur, accesHomologacion: true } } });
  });
  await page.reload();
  // Waiting for the switch first makes the next check meaningful; on a page still loading, the
  // absence would prove nothing.
  await expect(notifications(page)).toBeVisible();
  await expect(page.getByText('Camera button')).toHaveCount(0);
});

test('the support panel opens at the third tap and keeps the secrets', async ({ page, signIn, store }) => {
  await signIn('alice', '/home');
  await store({ 'notification-token': 'push-secret' });
  await page.goto('/parametres/1');
  const version = button(page, /^Version/);
  const panel = page.locator('app-support-panel');
  await version.click();
  await version.click();
  // Two taps must not be enough, which is checked before the third.
  await expect(panel).toHaveCount(0);
  await version.click();
  await expect(panel).toContainText('"key": "codeSoc"');
  await expect(panel).toContainText('"key": "notification-token"');
  await expect(panel).toContainText('"key": "token"');
  // The real token is read from storage to compare with the text: the panel may name the keys, but
  // not show these values.
  const token = await page.evaluate(() => localStorage.getItem('capacitor-storage_token'));
  const text = (await panel.textContent())!;
  expect(text).not.toContain('push-secret');
  expect(text).not.toContain(token!);
  await button(page, 'Librairie des composants').click();
  await expect(page).toHaveURL('/composants');
  await page.goBack();
  await expect(panel).toBeVisible();
});

test('without a network the settings ask the back-end for nothing', async ({ page, signIn }) => {
  const calls: string[] = [];
  // Listens from before the sign-in, so no early request escapes the filter below. The connection
  // itself is never cut.
  page.on('request', (request) => calls.push(request.url()));
  await signIn('alice', '/parametres/0');
  await theme(page, 'Fire').check();
  expect(await themesOnBody(page)).toEqual(['feu-theme']);
  await expect(notifications(page)).toHaveCount(0);
  expect(calls.filter((url) => /action-photo|getnotifactivated/.test(url))).toEqual([]);
  await page.getByRole('tab', { name: 'My receipts' }).click();
  await expect(page).toHaveURL('/justifs');
});

// The same day and amount in each row, so only the writing differs: 4 October 2026 is a Sunday,
// and the euro sign changes sides in Japanese.
for (const [language, title, date, amount] of [
  ['de-DE', 'Ausgabe', 'Sonntag, 4. Oktober', '168,40 €'],
  ['ja-JP', '経費の詳細', '10月4日(日曜日)', '€168.40'],
  ['pt-PT', 'Detalhes da despesa', 'domingo, 4 de outubro', '168,40 €'],
]) {
  test(`texts, dates and amounts as people write them in ${language}`, async ({ backEnd, page, signIn }) => {
    const { world } = backEnd;
    world.accounts.alice.language = language!;
    const note = world.note('Sales conference');
    // `Object.assign` changes the expense in the world itself and returns it, so its id can be
    // used in the path. The date must be set before the page asks for it.
    const expense = Object.assign(world.expensesOf(note)[0]!, { date: '2026-10-04' });
    await signIn('alice', `/expense-saisie/note/${note.id}/frais/${expense.id}/0`);
    await expect(page.locator('ion-title')).toHaveText(title!);
    await expect(page.locator('qel-frais-resume')).toContainText(date!);
    await expect(page.locator('qel-frais-resume')).toContainText(amount!);
  });
}
