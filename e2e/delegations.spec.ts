/*
 * Tests giving, changing and withdrawing delegations, working on behalf of a colleague, and
 * handing the app over between two windows. The tests act through the buttons and dialogs of the
 * pages, while `backEnd.world` lets them set up people, delegations and sessions or read the
 * result. Listeners on requests record what was really sent, which shows that a refused question
 * sends nothing and that a double click sends one call. Failing calls are staged with `page.route`
 * and lifted with `page.unroute` before the Retry button is used.
 */
import type { Page, Request } from '@playwright/test';
import { becomeAndroid } from './android.ts';
import { expect, loseAnswer, test } from './fixture.ts';

const AREA = '/delegations-travailler-pour';
const button = (page: Page, name: string | RegExp) => page.getByRole('button', { name });
const question = (page: Page) => page.getByRole('alertdialog');
const failed = (page: Page) => page.getByText('Something went wrong');
const card = (page: Page, name: string) => page.locator('app-mes-delegations ion-card', { hasText: name });
const colleague = (page: Page, name: string | RegExp) => page.locator('app-collaborateur-row', { hasText: name });
const toggle = (page: Page, name: string) => page.locator('ion-toggle', { hasText: name });

/**
 * Matches the start of the name alone, because the button also carries the name of the person once
 * one is chosen. The wait at the end keeps the picker from covering the form in the next step.
 */
async function pickReplacement(page: Page, name: string): Promise<void> {
  await button(page, /^Replacement/).click();
  const picker = page.locator('app-search-picker');
  await picker.getByRole('searchbox').fill(name);
  await picker.getByRole('button', { name }).first().click();
  await expect(picker).toHaveCount(0);
}

/** Takes a day of the month that the calendar shows, or of the one after. */
async function pickDay(page: Page, row: RegExp, day: number, nextMonth = false): Promise<void> {
  await button(page, row).click();
  const calendar = page.locator('ion-datetime');
  if (nextMonth) await calendar.getByRole('button', { name: 'Next month' }).click();
  // The months around lie beside the one in sight.
  const month = calendar.locator('.calendar-month').nth(1);
  // The day stands at the end of the button's name, and the word boundary keeps it whole: 8
  // matches a name that ends in "8" but not one that ends in "18".
  await month.getByRole('button', { name: new RegExp(`\\b${day}$`) }).click();
  // The confirming button bears either of two names, so both are accepted.
  await button(page, /^(Done|OK)$/).click();
  await expect(calendar).toHaveCount(0);
}

/** Bodies of the saves that the page sends. */
function saves(page: Page): Record<string, unknown>[] {
  // The array is returned empty and filled by the listener as requests go out. Call this before
  // the first save, and read the array only after the page has shown the outcome.
  const bodies: Record<string, unknown>[] = [];
  page.on('request', (request: Request) => {
    if (request.url().endsWith('/delegation/save')) bodies.push(request.postDataJSON() as Record<string, unknown>);
  });
  return bodies;
}

test('a delegation with access to the profile is given once, after a question', async ({ backEnd, page, signIn }) => {
  const { person } = backEnd.world;
  // A name with tags and an ampersand, to see further down that the question shows it as text.
  Object.assign(person.call(backEnd.world, 33), { nom: '<b>O’Hara</b> & <i>Co</i>', prenom: 'Wren' });
  const sent = saves(page);
  await signIn('alice', '/profil/menu-profil');
  await button(page, /^Delegations/).click();
  await button(page, 'Give a delegation').click();

  await button(page, 'Save').click();
  // The three are the replacement, the start and the end.
  await expect(page.getByText('this field is required')).toHaveCount(3);
  // The way back out of the picker chooses nobody, and is no error either.
  await button(page, /^Replacement/).click();
  await page.locator('app-search-picker').getByRole('button', { name: 'Back' }).first().click();
  // One message fewer: opening the picker clears the complaint about the replacement, though
  // nobody was chosen.
  await expect(page.getByText('this field is required')).toHaveCount(2);

  await pickReplacement(page, 'Wren');
  // The start lies in the next month, so it is in the future whatever the day of the run. The end
  // is taken from the month on which its calendar opens.
  await pickDay(page, /^Start/, 10, true);
  await pickDay(page, /^End/, 20);
  await expect(page.getByText('this field is required')).toHaveCount(0);
  await button(page, 'Save').click();
  await expect(page.getByText('Choose at least one right.')).toBeVisible();

  // An option goes with its right.
  await toggle(page, 'whole profile').click();
  await toggle(page, 'payment cards').click();
  await toggle(page, 'whole profile').click();
  await expect(toggle(page, 'payment cards')).toHaveCount(0);
  // Turned on a second time, the right comes back without the option that was set before; the
  // question below must not name the payment cards.
  await toggle(page, 'whole profile').click();
  await button(page, 'Save').click();
  // The page puts an invisible word joiner after each `<`, so that no tag can begin there: `<b>`
  // is shown as `<`, U+2060, `b>`. The expected text needs the same character to match.
  await expect(question(page)).toContainText('<b>O’Hara</b> & <i>Co</i> Wren'.replaceAll('<', '<\u2060'));
  await expect(question(page)).not.toContainText('payment cards');
  await question(page).getByRole('button', { name: 'Reject' }).click();
  await expect(question(page)).toHaveCount(0);
  expect(sent).toEqual([]);

  // The request still leaves the page and is recorded in `sent`, but the answer is an error. The
  // form has to stay open with its replacement.
  await page.route('**/delegation/save', (route) => route.fulfill({ status: 500 }));
  await button(page, 'Save').click();
  await question(page).getByRole('button', { name: 'Authorise' }).click();
  await expect(failed(page)).toBeVisible();
  await expect(button(page, /^Replacement.*Wren/)).toBeVisible();
  await page.unroute('**/delegation/save');

  // Without the right to the profile no question is asked, so this double click falls on the save
  // itself.
  await toggle(page, 'whole profile').click();
  await toggle(page, 'Trips').first().click();
  await button(page, 'Save').dblclick();
  await expect(card(page, 'Wren')).toContainText('Authorised for entering trips');
  // One save from the attempt that failed and one from the double click.
  expect(sent).toHaveLength(2);
  await expect(card(page, 'Wren')).toHaveCount(1);
});

test.describe('far from Greenwich', () => {
  // West of Greenwich a midnight in UTC belongs to the day before: 2026-03-05T00:00:00Z is 16:00
  // on 4 March in Los Angeles. A page that formatted the date in local time would show 03/04/2026.
  test.use({ timezoneId: 'America/Los_Angeles' });

  test('the days of a delegation stay what they are', async ({ backEnd, page, signIn }) => {
    const delegation = backEnd.world.delegations.find(({ id }) => id === 1)!;
    Object.assign(delegation, { start: '2026-03-05T00:00:00Z', end: '2027-03-15T00:00:00Z' });
    const sent = saves(page);
    await signIn('alice', `${AREA}/mes-delegations`);
    await expect(card(page, 'Chloé')).toContainText('03/05/2026 to 03/15/2027');
    await card(page, 'Chloé').click();
    // Saved without a change, to show that loading and sending back does not shift the days
    // either.
    await button(page, 'Save').click();
    await expect(card(page, 'Chloé')).toContainText('03/05/2026 to 03/15/2027');

    await card(page, 'Chloé').click();
    await pickDay(page, /^End/, 18);
    await button(page, 'Save').click();
    await expect(card(page, 'Chloé')).toContainText('03/05/2026 to 03/18/2027');
    // The first save repeats the end as it was loaded, the second holds the day picked in the
    // calendar, again as midnight in UTC.
    expect(sent.map(({ dateFin }) => dateFin)).toEqual(['2027-03-15T00:00:00Z', '2027-03-18T00:00:00Z']);
    expect(sent[0]).toMatchObject({ idDelegation: '1', dateDebut: '2026-03-05T00:00:00Z', remplacant: 3 });
  });

  // The clock is set to 04:00 UTC on 11 March, which is 20:00 on 10 March in Los Angeles. So the
  // 10th must be open to choice and the 9th closed; reckoning in UTC would close the 10th too.
  test('a delegation can start on the day that the phone shows', async ({ page, signIn }) => {
    // In Greenwich the next day has begun.
    await page.clock.setFixedTime('2027-03-11T04:00:00Z');
    await signIn('alice', `${AREA}/saisie-delegation`);
    await button(page, /^Start/).click();
    // The calendar holds the days of the neighbouring months as well, hence the month in the
    // selector.
    const day = (number: number) => page.locator(`ion-datetime .calendar-day[data-day="${number}"][data-month="3"]`);
    await expect(day(10)).toBeEnabled();
    await expect(day(9)).toBeDisabled();
  });
});

test('the access to the profile is withdrawn and given again', async ({ page, signIn }) => {
  await signIn('alice', `${AREA}/mes-delegations`);
  await card(page, 'Chloé').click();
  await pickDay(page, /^End/, 28);
  // This end is never saved. It is kept here to check that withdrawing and giving access, with a
  // reload of the data in between, leaves the user's entry alone.
  const end = await button(page, /^End/).textContent();
  await button(page, 'Withdraw access').click();
  await expect(page.getByText('you authorised access')).toBeVisible();
  // Going back from the explanation withdraws nothing, so the same button is there to be clicked
  // again.
  await button(page, 'Back').click();
  await button(page, 'Withdraw access').click();

  // The withdrawal itself fails first: the explanation stays on screen, and Reject can be tried
  // again once the route is lifted.
  await page.route('**/refuser-acces-profil/*', (route) => route.fulfill({ status: 500 }));
  await button(page, 'Reject').click();
  await expect(failed(page)).toBeVisible();
  await expect(page.getByText('you authorised access')).toBeVisible();
  await page.unroute('**/refuser-acces-profil/*');

  // Withdrawn, but the new state cannot be had: the old one must not stay.
  await page.route('**/delegation-donnee/*', (route) => route.fulfill({ status: 500 }));
  await button(page, 'Reject').click();
  await expect(button(page, 'Retry')).toBeVisible();
  await expect(button(page, 'Withdraw access')).toHaveCount(0);
  await page.unroute('**/delegation-donnee/*');
  await button(page, 'Retry').click();
  // Retry has fetched the new state, in which access is withdrawn, so the page now offers to give
  // it.
  await button(page, 'Authorise access').click();
  await button(page, 'Authorise').click();
  await expect(button(page, 'Withdraw access')).toBeVisible();
  await expect(button(page, /^End/)).toHaveText(end!);
  await button(page, 'Back').click();
  await expect(card(page, 'Chloé').locator('.mark')).toHaveText('Authorised');
});

test('the list tells of each delegation what holds for it', async ({ backEnd, page, signIn }) => {
  await signIn('alice', `${AREA}/mes-delegations`);
  const lines = (name: string) => card(page, name).locator('p').allInnerTexts();
  // `allInnerTexts` does not wait for anything, so the list has to be on screen before the
  // paragraphs are read.
  await expect(card(page, 'Chloé')).toBeVisible();
  // The first paragraph is left out of the comparison; the others must match in number and order.
  expect((await lines('Camille Traoré')).slice(1)).toEqual([
    'Authorised for approving trips, approving expense reports, access to the full profile + payment cards',
    'Access to the full profile and payment cards',
    'Rejected',
  ]);
  // Pending: no mark. Access by a rule of the company: no word about its extent. No right: no sentence.
  expect((await lines('Hanna Fontaine')).at(-1)).toBe('Access to the full profile');
  expect((await lines('David Lambert')).slice(1)).toEqual([
    'Authorised for managing advances, managing the settings, access to the full profile',
    'Authorised',
  ]);
  // The last card is one without rights, access or mark, so a single paragraph is left.
  await expect(page.locator('ion-card').last().locator('p')).toHaveCount(1);

  // While that access is pending, its own page has nothing to say about it.
  backEnd.world.delegations.find(({ id }) => id === 5)!.consent = 0;
  await card(page, 'David Lambert').click();
  await expect(page.locator('app-edit-delegation section')).toHaveCount(2);
  await page.goto(`${AREA}/mes-delegations`);

  // Two things at once: nothing left to list, and a user who may not delegate. The empty text
  // appears and the button for a new delegation does not.
  backEnd.world.profile(backEnd.world.person(1)).rules.mayDelegate = false;
  backEnd.world.delegations = [];
  await page.reload();
  await expect(page.getByText('No delegations given')).toBeVisible();
  await expect(button(page, 'Give a delegation')).toHaveCount(0);

  // A list that failed to load must not be taken for an empty one, so Retry takes the place of the
  // text.
  await page.route('**/delegations-donnees/true', (route) => route.fulfill({ status: 500 }));
  await page.reload();
  await expect(button(page, 'Retry')).toBeVisible();
  await expect(page.getByText('No delegations given')).toHaveCount(0);
  await page.unroute('**/delegations-donnees/true');
  await button(page, 'Retry').click();
  await expect(page.getByText('No delegations given')).toBeVisible();
});

test('the user works for a colleague, and comes back to his own account', async ({ backEnd, page, signIn }) => {
  // Holds the last part of the address of each switch, which is the id of the colleague.
  const switches: string[] = [];
  page.on('request', (request) => {
    if (request.url().includes('/switchto/')) switches.push(request.url().split('/').at(-1)!);
  });
  await signIn('alice', `${AREA}/travailler-pour`);
  await colleague(page, 'PETIT Chloé').click();
  await question(page).getByRole('button', { name: 'Cancel' }).click();
  await expect(question(page)).toHaveCount(0);

  await page.route('**/switchto/3', (route) => route.fulfill({ status: 500 }));
  const workFor = async () => {
    // Double clicks on the row and on the button: a second question would make the locator
    // ambiguous, and a second call would show in `switches`.
    await colleague(page, 'PETIT Chloé').dblclick();
    await expect(question(page)).toContainText('on behalf of Chloé Petit');
    await question(page).getByRole('button', { name: 'Work for' }).dblclick();
  };
  await workFor();
  await expect(failed(page)).toBeVisible();
  await page.unroute('**/switchto/3');
  await workFor();
  await expect(page).toHaveURL(/\/home/);
  // One call failed and one succeeded. The cancelled question and the double clicks added none.
  expect(switches).toEqual(['3', '3']);

  await page.goto('/justifs');
  await expect(page.getByText(/Chloé Petit \(/)).toBeVisible();
  await button(page, 'Back to my own account').click();
  await expect(page).toHaveURL(/\/home\/\d+/);
  await page.goto('/justifs');
  await expect(page.locator('app-justif-list')).toBeVisible();
  await expect(page.getByText(/Chloé Petit \(/)).toHaveCount(0);
  // The back end agrees with the page: one session is left, and it is used by person 1 again.
  expect([...backEnd.world.sessions.values()].map(({ used }) => used.id)).toEqual([1]);
});

test('a new session leaves the colleague, also where it does not tell for whom it is', async ({
  backEnd,
  page,
  signIn,
}) => {
  await becomeAndroid(page);
  await signIn('alice', '/home');
  // Makes the session work for the colleague directly in the back end, without going through the
  // question.
  for (const session of backEnd.world.sessions.values()) session.used = backEnd.world.person(3);
  await page.goto('/justifs');
  await expect(page.getByText(/Chloé Petit \(/)).toBeVisible();
  // With its sessions gone, the back end no longer knows the user, so the app needs a new one on
  // its next call.
  backEnd.world.sessions.clear();
  await page.route('**/api/users/me', (route) => route.fulfill({ status: 500 }));
  // Sends the app to the background and back, as a phone would; `window.phone` is there because of
  // `becomeAndroid`.
  await page.evaluate(() => {
    window.phone.tell('appStateChange', { isActive: false });
    window.phone.tell('appStateChange', { isActive: true });
  });
  await expect(button(page, 'Retry')).toBeVisible();
  await page.goBack();
  await expect(page).toHaveURL('/login/login-accueil');
  await page.unroute('**/api/users/me');
  await button(page, 'Retry').click();
  await expect(page).toHaveURL('/home');
  // The new session belongs to Alice alone, so her name stands there and not the colleague for
  // whom the old one was used.
  await expect(page.getByRole('heading', { name: 'Alice' })).toBeVisible();
});

test('nothing can be entered before the back-end has told for whom the user works', async ({ page, signIn }) => {
  await signIn('alice', `${AREA}/travailler-pour`);
  await colleague(page, 'PETIT Chloé').click();
  await loseAnswer(page, 'app/switchto/3');
  // Fails a single time, so the first attempt cannot learn for whom the user works, and Retry can.
  // Until then the question stays open and keeps the user from entering anything under the wrong
  // name.
  await page.route('**/api/users/me', (route) => route.fulfill({ status: 500 }), { times: 1 });
  await question(page).getByRole('button', { name: 'Work for' }).click();
  await expect(question(page)).toContainText('The server cannot be reached.');
  await question(page).getByRole('button', { name: 'Retry' }).click();
  await expect(page).toHaveURL(/\/home/);
  await expect(page.getByText(/Chloé Petit \(/)).toBeVisible();
});

test('the search for a colleague shows what was typed last', async ({ page, signIn }) => {
  await signIn('alice', `${AREA}/travailler-pour`);
  const search = page.getByRole('searchbox');
  await expect(page.getByText('Access to your account before')).toBeVisible();
  // Fifteen colleagues come in two pages; those who are signed in are marked.
  await page.locator('app-collaborateur-row').last().scrollIntoViewIfNeeded();
  await expect(page.locator('app-collaborateur-row')).toHaveCount(16);
  await expect(page.getByText('This person is logged in.')).toHaveCount(1);

  // The answer to the first term comes after that to the second.
  let letGo!: () => void;
  const released = new Promise<void>((resolve) => (letGo = resolve));
  await page.route('**/travailler-pour-filter/**', async (route) => {
    // Holds back the answer to the first term only; the second goes through at once and overtakes
    // it.
    if ((route.request().postDataJSON() as { term: string }).term === 'Chlo') await released;
    await route.continue().catch(() => undefined);
  });
  // Waiting starts before the text is typed, otherwise the request could be gone before anyone
  // looked. The second term is typed once the first is surely on its way.
  const first = page.waitForRequest((request) => !!request.postData()?.includes('"Chlo"'));
  await search.fill('Chlo');
  await first;
  await search.fill('Traor');
  // A list of patterns demands exactly these rows in this order, so a leftover row from the first
  // term would fail it.
  await expect(page.locator('app-collaborateur-row')).toHaveText([/Traoré Camille/, /Traoré Zoé/]);
  letGo();
  // An ignored answer leaves no trace to wait for. After the pause the rows must be the same as
  // before.
  await page.waitForTimeout(300);
  await expect(page.locator('app-collaborateur-row')).toHaveText([/Traoré Camille/, /Traoré Zoé/]);

  await search.fill('nobody at all');
  await expect(page.getByText('No results')).toBeVisible();
  await button(page, 'Clear').click();
  await expect(colleague(page, 'PETIT Chloé')).toBeVisible();

  // Playwright asks the handler added last first, so this one wins over the delaying route above,
  // which is still in place.
  await page.route('**/travailler-pour-filter/', (route) => route.fulfill({ status: 500 }));
  await search.fill('Chlo');
  await expect(button(page, 'Retry')).toBeVisible();
  await expect(page.getByText('You have no delegation')).toHaveCount(0);
  await page.unroute('**/travailler-pour-filter/');
  await button(page, 'Retry').click();
  await expect(colleague(page, 'PETIT Chloé')).toBeVisible();

  // Now the list without a search term fails, right after a reload. Lifting this pattern also
  // removes the delaying handler, which was registered under the same one.
  await page.route('**/travailler-pour-filter/**', (route) => route.fulfill({ status: 500 }));
  await page.reload();
  await expect(button(page, 'Retry')).toBeVisible();
  await page.unroute('**/travailler-pour-filter/**');
  await button(page, 'Retry').click();
  await expect(page.getByText('Access to your account before')).toBeVisible();
});

test('the help on working for others is read once', async ({ page, signIn }) => {
  await signIn('bruno', `${AREA}/travailler-pour`);
  await expect(page.getByText('You have no delegation')).toBeVisible();
  await button(page, 'Got it').click();
  await expect(button(page, 'Got it')).toHaveCount(0);
  await page.reload();
  // The text shows that the page has loaded. Without it the check for a missing button could pass
  // on a blank page.
  await expect(page.getByText('You have no delegation')).toBeVisible();
  await expect(button(page, 'Got it')).toHaveCount(0);
});

test('every page of the delegations survives a reload and knows the way back', async ({ page, signIn }) => {
  await signIn('alice', `${AREA}/saisie-delegation`);
  for (const path of ['saisie-delegation', 'edit-delegations/1']) {
    await page.goto(`${AREA}/${path}`);
    await expect(button(page, 'Save')).toBeVisible();
    // After a reload there is no earlier page of the app to go back to, so Back has to know the
    // list. The second click must not carry the user on beyond it.
    await button(page, 'Back').dblclick();
    await expect(card(page, 'Chloé')).toBeVisible();
  }
  // A double click on either way in must open one page. Two on top of each other would show a
  // second Back button, or need Back twice to reach the list.
  for (const entry of [card(page, 'Chloé'), button(page, 'Give a delegation')]) {
    await entry.dblclick();
    await expect(button(page, 'Save')).toBeVisible();
    await expect(button(page, 'Back')).toHaveCount(1);
    await button(page, 'Back').click();
    await expect(card(page, 'Chloé')).toBeVisible();
  }
  // What was on screen stays when it cannot be had anew.
  await page.route('**/delegations-donnees/true', (route) => route.fulfill({ status: 500 }));
  await card(page, 'Chloé').click();
  await expect(button(page, 'Save')).toBeVisible();
  await expect(button(page, 'Back')).toHaveCount(1);
  await button(page, 'Back').click();
  // The failed refresh offers Retry beside the old cards and does not clear them.
  await expect(button(page, 'Retry')).toBeVisible();
  await expect(card(page, 'Chloé')).toBeVisible();
  await button(page, 'Back').click();
  await expect(page).toHaveURL('/profil/menu-profil');
  await page.goto(`${AREA}/travailler-pour`);
  await expect(colleague(page, 'PETIT Chloé')).toBeVisible();
  await button(page, 'Back').click();
  await expect(page).toHaveURL(/\/home/);

  // Pairs each page with the call that fills its form; a new delegation is loaded under the id 0.
  // When the call fails, there must be no Save button, since the form would have nothing sound to
  // send.
  for (const [path, call] of [
    ['saisie-delegation', '**/delegation/saisie/0'],
    ['edit-delegations/3', '**/delegation/saisie/3'],
  ] as const) {
    await page.route(call, (route) => route.fulfill({ status: 500 }));
    await page.goto(`${AREA}/${path}`);
    await expect(failed(page)).toBeVisible();
    await expect(button(page, 'Save')).toHaveCount(0);
    await page.unroute(call);
    await button(page, 'Retry').click();
    await expect(button(page, 'Save')).toBeVisible();
  }
});

test('a second window takes over from the first, which starts anew before it goes on', async ({ page, signIn }) => {
  await signIn('alice', '/profil/menu-profil');
  await button(page, /^Bank details/).click();
  await expect(button(page, 'Save')).toBeVisible();

  // A page from the same context shares cookies and storage with the first, so it is signed in
  // already and counts as another window of the same user.
  const second = await page.context().newPage();
  await second.goto('/home');
  await expect(second.getByRole('heading', { name: 'Alice' })).toBeVisible();
  await expect(page.getByText('open in another window')).toBeVisible();
  await expect(button(page, 'Save')).toBeHidden();

  // Taking over works in both directions: the form is usable in the first window again, and now
  // the second one shows the notice.
  await button(page, 'Continue here').click();
  await expect(button(page, 'Save')).toBeVisible();
  await expect(second.getByText('open in another window')).toBeVisible();
});
