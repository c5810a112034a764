/*
 * Opens one picker after another from a single page and checks what each of them answers. A test
 * starts a picker by its label, acts in it as a user would and then calls `result`, which parses
 * the answer that the page prints as JSON with `data` and `role`. Since `result` first waits until
 * no modal is left, the same test can open the next picker straight after it. The hook before each
 * test signs in and loads that page anew.
 */
import type { Page } from '@playwright/test';
import { expect, test } from './fixture.ts';

/** The developers' page opens each picker and shows what it answers. */
const open = (page: Page, name: string) => page.getByText(name, { exact: true }).first().click();
/**
 * The modal has to be gone first: textContent reads once without retrying, so it could still find
 * the answer of the picker before. An empty text makes JSON.parse throw, so an answer that never
 * came fails the test.
 */
const result = async (page: Page) => {
  await expect(page.locator('ion-modal')).toHaveCount(0);
  return JSON.parse((await page.getByTestId('result').textContent()) ?? '') as { data?: unknown; role?: string };
};
/**
 * A string in `hasText` matches any part of the row and ignores case, so several rows may qualify;
 * `first` settles which one is meant.
 */
const row = (page: Page, name: string | RegExp) => page.locator('button.pick-row', { hasText: name }).first();

const segment = (page: Page, name: string) => page.locator('ion-segment-button', { hasText: name }).click();

test.beforeEach(({ signIn }) => signIn('alice', '/composants/pickers'));

test('a person is found among thousands with the keyboard alone', async ({ page }) => {
  await open(page, 'Person');
  const field = page.getByRole('searchbox');
  // page.keyboard sends its keys to whatever has the focus, so typing any earlier could lose
  // letters.
  await expect(field).toBeFocused();
  await page.keyboard.type('marx');
  // "marx" less its last letter leaves "mar", which is exactly what the highlight must show below:
  // the search has to follow corrections too.
  await page.keyboard.press('Backspace');
  await expect(page.getByRole('heading', { name: 'Search results' })).toBeVisible();
  const first = page.locator('button.pick-row').first();
  await expect(first.locator('.ngb-highlight')).toHaveText(/^mar$/i);
  // Read once and without a retry, hence only after the highlight has shown that this row belongs
  // to the final term.
  const name = await first.textContent();
  await page.keyboard.press('ArrowDown');
  await expect(first).toBeFocused();
  await page.keyboard.press('Enter');
  const { data, role } = await result(page);
  expect(role).toBe('select');
  expect(name).toContain((data as { nom: string }).nom);
});

test('leaving a picker chooses nothing, its last row chooses none', async ({ page }) => {
  // Waits for a row before leaving, so that each way out is tried on a loaded list and not on one
  // that is still opening.
  const leave = async (how: () => Promise<void>) => {
    await open(page, 'Currency');
    await expect(row(page, 'Euro')).toBeVisible();
    await how();
    return result(page);
  };
  // Three ways out, three answers: Escape gives no `data` at all, the back button gives null with
  // `cancel`, and the row "None" gives null with `select`. As the last two carry the same data,
  // only the role tells "changed nothing" from "chose none".
  expect(await leave(() => page.keyboard.press('Escape'))).toEqual({ role: 'backdrop' });
  expect(await leave(() => page.getByRole('button', { name: 'back' }).click())).toEqual({ data: null, role: 'cancel' });
  expect(await leave(() => page.getByText('None', { exact: true }).click())).toEqual({ data: null, role: 'select' });
});

test('a list that cannot be loaded says so and loads at the second attempt', async ({ page }) => {
  // With `times: 1` the first request alone is aborted, so the retry reaches the back-end.
  await page.route('**/getAllPersonnes', (route) => route.abort(), { times: 1 });
  await open(page, 'Person');
  await expect(page.getByText('This list could not be loaded')).toBeVisible();
  await page.getByText('Retry').click();
  // Rows come by twenties: 20 at first, 40 once the last of them has been scrolled into view.
  await expect(page.locator('button.pick-row')).toHaveCount(20);
  // The end of the list brings the next page.
  await page.locator('button.pick-row').last().scrollIntoViewIfNeeded();
  await expect(page.locator('button.pick-row')).toHaveCount(40);
});

test('approvers are drawn little by little, and their card does not choose them', async ({ page }) => {
  await open(page, 'Approver');
  await expect(page.getByRole('heading', { name: '250 main approvers' })).toBeVisible();
  // Keeps to the first list, because the heading counts the main approvers only. The scroll below
  // goes to the last row of the whole picker, whichever list holds it.
  const main = page.locator('.pick-list').first().locator('button.pick-row');
  await expect(main).toHaveCount(100);
  await page.locator('button.pick-row').last().scrollIntoViewIfNeeded();
  // Of the 250 announced, 100 are drawn at first and 100 more after the scroll.
  await expect(main).toHaveCount(200);

  // The contact button shares its list item with the row that chooses, so a tap on it must open
  // the card without choosing the approver.
  await page.locator('li', { hasText: 'Approver 2' }).first().getByRole('button', { name: 'contact' }).click();
  await expect(page.getByText('@lumen.example')).toBeVisible();
  await page.getByText('Close', { exact: true }).click();
  await expect(page.locator('ion-popover')).toHaveCount(0);
  // Had the card or its closing chosen somebody, the picker would have closed and its rows would
  // be gone.
  await expect(main.first()).toBeVisible();
  await page.locator('li', { hasText: 'Approver 2' }).first().getByRole('button', { name: 'contact' }).click();
  await page.getByText('Select', { exact: true }).click();
  expect(await result(page)).toMatchObject({ data: { libelle: 'Approver 2' }, role: 'select' });
});

test('a nature is chosen by category or by name', async ({ page }) => {
  await open(page, 'Nature');
  await page.getByText('Meals').click();
  await row(page, 'Meal with guests').click();
  expect(await result(page)).toMatchObject({ data: { libelle: 'Meal with guests' }, role: 'select' });

  await open(page, 'Nature');
  await page.getByRole('searchbox').fill('tips');
  // Shows that the filter has run before a row is clicked.
  await expect(page.locator('button.pick-row')).toHaveCount(1);
  await row(page, 'Tips').click();
  expect(await result(page)).toMatchObject({ data: { libelle: 'Tips' } });
});

test('a colleague or somebody from outside is invited', async ({ page }) => {
  await open(page, 'Guest');
  await page.getByText('Got it').click();
  await page.getByRole('searchbox').fill('leroy');
  await row(page, 'LEROY Bruno').click();
  expect(await result(page)).toMatchObject({ data: { nom: 'Leroy', typeInvite: 1 }, role: 'select' });

  await open(page, 'Guest');
  // The hint was acknowledged at the first opening and must not come back at the second.
  await expect(page.getByText('Got it')).toBeHidden();
  await segment(page, 'External');
  await page.getByRole('searchbox').fill('okafor');
  await page.getByText('Enter an external guest').click();
  // Back leads from the form to the search, with its term intact, and does not close the picker.
  await page.getByRole('button', { name: 'back' }).click();
  await expect(page.getByRole('searchbox')).toHaveValue('okafor');
  await page.getByText('Enter an external guest').click();
  await page.getByText('Confirm', { exact: true }).click();
  await expect(page.getByText('Company: this field is required.')).toBeVisible();
  await page.getByLabel('Last name').fill('Okafor');
  await page.getByLabel('Company').fill('Delta');
  await page.getByLabel('Position').fill('Buyer');
  await page.getByText('Confirm', { exact: true }).click();
  // toEqual pins the whole guest, where the other tests compare only a few keys: the first name
  // left empty has to arrive as null, and the id as 0.
  expect(await result(page)).toEqual({
    data: {
      nom: 'Okafor',
      prenom: null,
      societe: 'Delta',
      fonction: 'Buyer',
      typeInvite: 2,
      id: 0,
      code: '',
      idFavoris: null,
    },
    role: 'select',
  });
});

test('a health professional is searched for, then entered once', async ({ page, backEnd }) => {
  await open(page, 'Guest');
  await segment(page, 'Health');
  await page.getByRole('searchbox').fill('caron');
  await expect(page.locator('button.pick-row').first()).toContainText('CARON');
  await page.getByText('Refine the search').click();
  // The refined search takes over the term already typed.
  await expect(page.getByLabel('Last name')).toHaveValue('caron');
  await page.getByLabel('Last name').fill('Nobody');
  await expect(page.getByText('Nothing matches your search.')).toBeVisible();
  await page.getByText('Add them temporarily').click();
  await page.getByText('Save', { exact: true }).click();
  await expect(page.getByText('Profession: this field is required.')).toBeVisible();

  await page.getByLabel('First name').fill('Ann');
  await page.locator('ion-select', { hasText: 'Profession' }).click();
  await page.getByRole('radio', { name: 'Pharmacist' }).click();
  await page.getByText('OK', { exact: true }).click();
  await page.locator('ion-select', { hasText: 'Speciality' }).click();
  await page.getByRole('radio', { name: 'B1 - Biology' }).click();
  await page.getByText('OK', { exact: true }).click();
  // A double tap must save once; the back-end is asked below how many it holds.
  await page.getByText('Save', { exact: true }).dblclick();
  // "Nobody" was typed in the search only, so the entry form must have taken it from there.
  expect(await result(page)).toMatchObject({ data: { nom: 'Nobody', codeSavoirFaire: 'B1', typeInvite: 4 } });
  expect(backEnd.world.unlistedProfessionals).toHaveLength(1);
});

test('a guest of no directory is corrected', async ({ page }) => {
  await open(page, 'Unlisted professional');
  await expect(page.getByLabel('Last name')).toHaveValue('Durand');
  // Only the town is changed; the profession and the speciality have to come back as they were.
  await page.getByLabel('Town').fill('Nice');
  await page.getByText('Save', { exact: true }).click();
  expect(await result(page)).toMatchObject({
    data: { id: 900, ville: 'Nice', profession: 'Pharmacist', codeSavoirFaire: 'B1' },
    role: 'select',
  });
});

test('a receipt is looked at, searched for and chosen', async ({ page }) => {
  await open(page, 'Receipt');
  const rows = page.locator('button.pick-row');
  await expect(rows).toHaveCount(3);
  await page.getByRole('button', { name: 'Look at the receipt' }).first().click();
  await expect(page.locator('app-zoom-picture img')).toBeVisible();
  // The picture takes the place of the list, and the back button must return to the rows and not
  // close the picker.
  await expect(rows.first()).toBeHidden();
  await page.getByRole('button', { name: 'back' }).click();
  await expect(rows.first()).toBeVisible();

  await page.getByRole('button', { name: 'Search' }).click();
  await page.getByLabel('Amount').fill('132');
  await page.getByLabel('Amount').press('Enter');
  await expect(rows).toHaveCount(1);
  await segment(page, 'To be used');
  // The single row found by amount becomes three in this segment; waiting for them keeps the click
  // below off the former list.
  await expect(rows).toHaveCount(3);
  await row(page, '132').click();
  const { data } = await result(page);
  expect(data).toMatchObject({ type: 2, justif: { ocrMontant: 132 } });
  // The dotted name reaches into `justif`: the address of the picture must not be part of the
  // answer.
  expect(data).not.toHaveProperty('justif.urlImg');
});

test('a mileage allowance gets its day and its nature, or leads back to the report', async ({ page }) => {
  await open(page, 'Mileage');
  await page.getByText('Done', { exact: true }).click();
  const { data, role } = await result(page);
  expect(role).toBe('select');
  // The Swedish locale writes a date as year-month-day, the order used in the answer. It is asked
  // of the browser, whose time zone may differ from that of the test runner.
  const today = await page.evaluate(() => new Date().toLocaleDateString('sv'));
  expect(data).toMatchObject({ date: expect.stringContaining(today), nature: expect.any(Number) });

  // The ids are the positions in the list, so the `nature: 1` expected below is the bicycle.
  const natures = ['Car', 'Bicycle'].map((libelle, id) => ({ id, code: libelle, libelle }));
  // Before this, "Done" gave a nature without asking; with two on offer the user has to choose
  // one.
  await page.route('**/natures/indem-km/1', (route) => route.fulfill({ json: { natures } }));
  await open(page, 'Mileage');
  await page.getByText('Done', { exact: true }).click();
  await page.getByRole('searchbox').fill('bi');
  await row(page, 'Bicycle').click();
  expect(await result(page)).toMatchObject({ data: { nature: 1 }, role: 'select' });

  await open(page, 'Mileage');
  await page.getByText('Cancel', { exact: true }).click();
  // Cancel leaves for the report and gives no answer, so there is no `result` to read here.
  await expect(page).toHaveURL(/\/expense-saisie\/note\/1$/);
});

test('a report, a match or none is chosen', async ({ page }) => {
  await open(page, 'Report');
  await page.locator('button.pick-row').first().click();
  expect(await result(page)).toMatchObject({ data: { note: { etat: 1 } } });
  await open(page, 'Matching card expense');
  await expect(page.locator('button.pick-row')).toHaveCount(2);
  await page.getByText('No match').click();
  // "No match" is a choice like any other: its data is null, but the role is `select`.
  expect(await result(page)).toEqual({ data: null, role: 'select' });
});
