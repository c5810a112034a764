/*
 * Tests the entry of car journeys that become mileage expenses of a note. Helpers choose places
 * and times and wait after each step until windows and loading veils are gone, since a click made
 * earlier could land on a veil. The back-end is real enough to count expenses and favourites in;
 * page.route refuses, delays or rewrites single calls on the way to it. Several tests depend on
 * the position of a journey, in the list on the page as well as in the address of its calls.
 */
import type { Locator, Page } from '@playwright/test';
import { expect, test } from './fixture.ts';

/** Its journeys need both times. */
const TRIP_NOTE = 6;
/**
 * The star stands for one part of the path, here the journey, so one pattern catches the save of
 * each.
 */
const SAVE_CALL = '**/assistant-km/saisie/trajet/*/save';

const journeys = (page: Page) => page.locator('app-journey-card');
/**
 * A text may occur in several rows, for example among favourites and results; the first is taken.
 */
const row = (page: Page, text: string) => page.locator('button.pick-row', { hasText: text }).first();
const button = (page: Page | Locator, name: string) => page.getByRole('button', { name });

/** Windows and the veil are gone before the next step, as a person would wait for it. */
const settled = (page: Page) => expect(page.locator('ion-modal, ion-loading, ion-alert')).toHaveCount(0);

/**
 * The row is looked for in the whole page, not inside the field, because the list opens in a
 * window of its own.
 */
const choose = async (page: Page, field: Locator, text: string) => {
  await field.click();
  await row(page, text).click();
  await settled(page);
};
const openFromNote = async (page: Page, description: string) => {
  await page.getByText(description).click();
  await button(page, 'Add an expense').click();
  await button(page, 'Several journeys').click();
};
/**
 * The time that the window proposes is accepted as it stands; what counts for these tests is that
 * there is one.
 */
const enterTime = async (page: Page, name: string) => {
  await button(page.locator('app-details-trajet'), name).click();
  await button(page, 'OK').click();
  await expect(page.locator('ion-loading, qel-date-window')).toHaveCount(0);
};

test('two journeys become two mileage expenses of the note', async ({ backEnd, page, signIn }) => {
  // A function, so that each call filters the back-end's present expenses and not a list taken at
  // the start.
  const expenses = () => backEnd.world.expenses.filter(({ noteId }) => noteId === TRIP_NOTE);
  const before = expenses().length;
  await signIn('alice', `/expense-saisie/saisie-trajets/${TRIP_NOTE}`);
  await button(page, 'Got it').click();

  const first = journeys(page).first();
  await choose(page, button(first, 'From'), 'rue des Lilas');
  await choose(page, button(first, 'To'), 'Roissy');
  // The distance appears once both ends are known, so the journey is complete before its details
  // are opened.
  await expect(first).toContainText('Distance:');
  // Back in haste from the journey's own screen, with the remark still under the fingers.
  await button(first, 'Details').click();
  await enterTime(page, 'Departure time');
  await enterTime(page, 'Arrival time');
  await page.getByRole('textbox', { name: 'Remark' }).fill('To the airport');
  // It is refused at first: the screen stays, and back leaves it as before.
  await page.route('**/trajet/0/change/23', (route) => route.fulfill({ status: 400 }), { times: 1 });
  // Going back is what sends the remark. The refusal keeps the user on the screen with the text
  // intact, and the second way back, no longer refused, leaves it.
  await page.goBack();
  await expect(page.locator('ion-toast')).toBeVisible();
  await expect(page.getByRole('textbox', { name: 'Remark' })).toHaveValue('To the airport');
  await expect(page.locator('ion-loading')).toHaveCount(0);
  await page.goBack();
  await settled(page);
  await expect(button(page, 'Save')).toBeEnabled();

  await button(page, 'Add a journey').click();
  const second = journeys(page).nth(1);
  // No start is chosen by hand for the second journey; its end is enough to make it ready to save.
  await choose(page, button(second, 'To'), 'rue des Lilas');
  await button(second, 'Details').click();
  await enterTime(page, 'Departure time');
  await enterTime(page, 'Arrival time');
  await button(page.locator('app-details-trajet'), 'Back').click();
  await settled(page);

  // The second is not reached; the next save sends only that one.
  let saves = 0;
  // The first click on Save sends calls 1 and 2, of which the second is refused; the next click
  // sends call 3. Had the first journey been sent again, there would be four calls and one expense
  // too many.
  await page.route(SAVE_CALL, (route) => (++saves === 2 ? route.fulfill({ status: 400 }) : route.continue()));
  await button(page, 'Save').click();
  await expect(page.getByText('Save again to create the remaining journeys.')).toBeVisible();
  await expect(journeys(page)).toHaveCount(1);
  // The card that is left keeps its number 2, although it is now the sole one in the list.
  await expect(journeys(page).getByRole('heading')).toHaveText('2');
  await button(page, 'Save').click();
  await expect(page.getByText('2 expenses created')).toBeVisible();
  await expect(page).toHaveURL(`/expense-saisie/note/${TRIP_NOTE}`);
  expect(saves).toBe(3);
  expect(expenses()).toHaveLength(before + 2);
  // The remark whose first sending was refused has reached the saved expense.
  expect(expenses().map(({ values }) => values.remarque)).toContain('To the airport');
});

test('journeys are not left by oversight, by no way back', async ({ page, signIn }) => {
  const note = `/expense-saisie/note/${TRIP_NOTE}`;
  // The test starts at the list of notes and clicks its way in, so that there are pages in the
  // history to go back to.
  await signIn('alice', '/expense-saisie/liste-notes');
  await openFromNote(page, 'Roadshow');
  await expect(journeys(page)).toHaveCount(1);

  // The browser's way back comes twice, with the page's own button between: a question answered
  // with Cancel must be asked again the next time.
  for (const leave of [() => page.goBack(), () => button(page, 'Back').last().click(), () => page.goBack()]) {
    await leave();
    await button(page, 'Cancel').click();
    await settled(page);
    await expect(page).toHaveURL(/saisie-trajets/);
    await expect(journeys(page)).toHaveCount(1);
  }
  await page.goBack();
  await button(page, 'Leave without saving').click();
  await expect(page).toHaveURL(note);
  // One step, and no further.
  await expect(button(page, 'Add an expense')).toBeVisible();
});

test('a journey that is refused says why; one that is deleted moves the others up', async ({ page, signIn }) => {
  await signIn('alice', '/expense-saisie/saisie-trajets/1');
  const first = journeys(page).first();
  await choose(page, button(first, 'From'), 'rue des Lilas');
  await choose(page, button(first, 'To'), 'Roissy');
  await button(page, 'Add a journey').click();
  const second = journeys(page).nth(1);
  await choose(page, button(second, 'To'), 'rue des Lilas');
  // Locators go by position: once the first journey is deleted, "first" means the former second,
  // whose end is "rue des Lilas".
  await button(first, 'Delete').click();
  await expect(journeys(page)).toHaveCount(1);
  await expect(button(first, 'To')).toContainText('rue des Lilas');
  // A journey that stands alone offers no way to delete it.
  await expect(button(first, 'Delete')).toHaveCount(0);

  await page.route('**/trajet/0/change/*', (route) => route.fulfill({ status: 400 }), { times: 1 });
  await choose(page, button(first, 'To'), 'Roissy');
  await expect(page.locator('ion-toast')).toBeVisible();
  // The choice that was refused must not stay on the page; the end from before is shown again.
  await expect(button(first, 'To')).toContainText('rue des Lilas');

  await page.route(SAVE_CALL, async (route) => {
    // The save does reach the back-end; its answer is then changed into a refusal that still
    // carries the journeys.
    const answer = await route.fetch();
    const { data } = (await answer.json()) as { data: { trajets: { statut: number }[] } };
    for (const trajet of data.trajets) trajet.statut = 1;
    await route.fulfill({ json: { success: false, errorMessages: ['The month is closed.'], data } });
  });
  await button(page, 'Save').click();
  await expect(page.getByText('The month is closed.')).toBeVisible();
  await expect(page.getByText('Please contact your administrator.')).toBeVisible();
});

test('an entry may begin without a journey', async ({ page, signIn }) => {
  await page.route('**/assistant-km/saisie/1', async (route) => {
    const answer = (await (await route.fetch()).json()) as { data: object };
    // All of the real answer is kept except the journeys, which are null here and not an empty
    // list; the page must cope with that.
    await route.fulfill({ json: { ...answer, data: { ...answer.data, trajets: null } } });
  });
  await signIn('alice', '/expense-saisie/saisie-trajets/1');
  await expect(button(page, 'Save')).toBeDisabled();
  await button(page, 'Add a journey').click();
  await expect(journeys(page)).not.toHaveCount(0);
});

test('back while journeys are being saved waits for them', async ({ backEnd, page, signIn }) => {
  await signIn('alice', '/expense-saisie/liste-notes');
  await openFromNote(page, 'Visit to the Lyon plant');
  await choose(page, button(journeys(page), 'From'), 'rue des Lilas');
  await choose(page, button(journeys(page), 'To'), 'Roissy');
  let letGo!: () => void;
  // The function given to a promise runs at once, so letGo is set before anything can call it; the
  // exclamation mark tells the compiler so.
  const released = new Promise<void>((resolve) => (letGo = resolve));
  await page.route(SAVE_CALL, async (route) => {
    await released;
    await route.continue();
  });
  // Listening starts before the click, because a request sent earlier than the wait would be
  // missed.
  const isSent = page.waitForRequest(SAVE_CALL);
  await button(page, 'Save').click();
  await isSent;
  // The save is held at this point. Leaving must neither drop it nor ask whether to leave, but end
  // on the note once the answer is there.
  await page.goBack();
  letGo();
  await expect(page.getByText('1 expense created')).toBeVisible();
  await expect(page).toHaveURL(`/expense-saisie/note/${backEnd.world.note('Visit to the Lyon plant').id}`);
});

test('an address becomes a favourite, and ceases to be one', async ({ backEnd, page, signIn }) => {
  const favourites = () => backEnd.world.addresses(backEnd.world.accounts.alice.person).favourites.length;
  const before = favourites();
  await signIn('alice', '/expense-saisie/saisie-trajets/1');
  const first = journeys(page).first();
  await button(first, 'From').click();
  await page.getByRole('searchbox').fill('lyon');
  await row(page, 'Lyon').click();
  await settled(page);
  const star = first.locator('app-favourite-button button');
  await star.click();
  // The state of the star is awaited first, because the number in the back-end is compared once,
  // without retries.
  await expect(star).toHaveAttribute('aria-pressed', 'true');
  expect(favourites()).toBe(before + 1);
  await star.click();
  await expect(star).toHaveAttribute('aria-pressed', 'false');
  // Back to the number from before, so the second click removed the favourite and added no other.
  expect(favourites()).toBe(before);
});
