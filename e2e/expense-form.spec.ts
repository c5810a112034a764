/*
 * Enters, changes, saves and deletes expenses as alice in the form `app-saisie-frais`, and
 * compares what the page says with what the back-end's `world` then holds. Many tests put
 * themselves between the two with `page.route`, to delay, withhold, refuse or drop answers;
 * typing, saving and leaving have to keep their order all the same. The typical path is to sign in
 * on a report, choose a way with `add`, choose a nature, fill in fields, save, and await the
 * toast. The world is read only after that, since reading it does not wait for the page.
 */
import { readFileSync } from 'node:fs';
import type { Locator, Page } from '@playwright/test';
import type { BackEnd } from '../back-end/app.ts';
import { noteNumber } from '../back-end/world/notes.ts';
import { becomeAndroid, openWith } from './android.ts';
import { expect, test } from './fixture.ts';

/**
 * The fields are found by their data-cy name. Most have a word for a name, some only a number,
 * such as '3'.
 */
const field = (page: Page, name: string) => page.locator(`app-saisie-frais [data-cy="${name}"]`);
/**
 * The first box of the field. In 'invitations' that is the number of guests, not one of the boxes
 * that belong to a single guest.
 */
const entry = (page: Page, name: string) => field(page, name).locator('input, textarea').first();
const save = (page: Page) => page.locator('app-saisie-frais').getByRole('button', { name: 'Save' });
/**
 * Several toasts can stand at once, and the last in the document is taken for the newest. A test
 * that expects two at a time looks them up by their text instead.
 */
const toast = (page: Page) => page.locator('ion-toast').last();

/** The report in which the tests enter their expenses, and what it holds. */
const note = ({ world }: BackEnd) => world.notes.find(({ owner, state }) => owner === 1 && state === 1)!;
/**
 * Reads the world anew at each call. Index 0 is the report's first expense, which several tests
 * edit, and at(-1) the one added last.
 */
const expenses = (backEnd: BackEnd) => backEnd.world.expensesOf(note(backEnd));

/**
 * `way` is the label of one of the entries, such as 'Manual entry', 'Mileage' or 'My receipts'.
 */
async function add(page: Page, way: string) {
  await page.getByRole('button', { name: 'Add an expense' }).click();
  await page.locator('qel-details-note-actions').getByRole('button', { name: way }).click();
}

/**
 * Switches to the last segment before searching, so that the name is looked for there and not in
 * the list that opens first.
 */
async function chooseNature(page: Page, name: string) {
  await field(page, 'nature').getByRole('button').click();
  const modal = page.locator('ion-modal');
  await modal.locator('ion-segment-button').last().click();
  await modal.getByRole('searchbox').fill(name);
  await modal.locator('.pick-row', { hasText: name }).first().click();
  await expect(field(page, 'nature')).toContainText(name);
  // The next step would otherwise meet the modal or the loading veil that still covers the form.
  await expect(page.locator('ion-loading, ion-modal')).toHaveCount(0);
}

/** Answers come late, as on a train. */
const slowDown = (page: Page, delay = 400) =>
  page.route(/saisie-frais.*\/(change|save)/, async (route) => {
    // `fallback` passes the request on to handlers registered earlier, where `continue` would send
    // it straight to the network. That lets two delays on the same URL add up.
    await new Promise((resolve) => setTimeout(resolve, delay));
    await route.fallback();
  });

test('typing waits for no answer, and no answer for nothing', async ({ backEnd, page, signIn }) => {
  await signIn('alice', `/expense-saisie/note/${note(backEnd).id}`);
  await add(page, 'Manual entry');
  await chooseNature(page, 'Software');
  // Begins only now, so that the choice of the nature is not slowed down as well.
  await slowDown(page);
  await page.getByRole('button', { name: 'Without receipt' }).click();
  await expect(page.locator('ion-loading')).toHaveCount(0);

  // The keys are the names of the fields. The amount has a decimal comma, and 120,50 must arrive
  // as 120.5.
  const typed = { montant: '120,50', nomPrestataire: 'Lumen', numFacture: 'F-77', destination: 'Lyon', remarque: 'ok' };
  for (const [name, text] of Object.entries(typed)) {
    await entry(page, name).focus();
    // Six characters take about 90 milliseconds against 400 for an answer, so answers to the first
    // fields come in while later ones are being typed.
    await page.keyboard.type(text, { delay: 15 });
  }
  // Measured before the answer shows €120.50. When it does, the box in use must keep the focus and
  // may move by less than 2 pixels.
  const place = await entry(page, 'remarque').boundingBox();
  await expect(page.getByText('€120.50')).toBeVisible();
  await expect(entry(page, 'remarque')).toBeFocused();
  expect(Math.abs((await entry(page, 'remarque').boundingBox())!.y - place!.y)).toBeLessThan(2);
  // Straight from the last word, which is not the last after all.
  let answer!: () => void;
  // A gate that the test opens by hand: requests wait for `answered`, which resolves when `answer`
  // is called.
  const answered = new Promise<void>((resolve) => (answer = resolve));
  // Registered last, so it runs first. A change waits here for the gate and then falls back to the
  // delay set up before.
  await page.route('**/saisie-frais/change', async (route) => {
    await answered;
    await route.fallback();
  });
  await page.keyboard.type('!');
  await save(page).click();
  // The save has been clicked but cannot go out while the change before it has no answer. What is
  // typed in the meantime must still be part of the saved expense.
  await entry(page, 'destination').focus();
  await page.keyboard.press('End');
  await page.keyboard.type(' and back');
  answer();
  await expect(toast(page)).toContainText('Expense of €120.50 saved');
  await page.waitForURL('**/note/*');
  // The exclamation mark was typed just before the save and ' and back' after it; both have to be
  // in the world.
  const saved = expenses(backEnd).at(-1)!;
  expect(saved).toMatchObject({
    amount: 120.5,
    values: { nomPrestataire: 'Lumen', numFacture: 'F-77', remarque: 'ok!', destination: 'Lyon and back' },
  });
});

test('a photographed receipt becomes an expense of the report', async ({ backEnd, page, signIn }) => {
  await signIn('alice', '/expense-saisie/liste-notes');
  await page
    .getByText(`${noteNumber(note(backEnd))}`)
    .first()
    .click();
  await add(page, 'Take a photo');
  // The first 'Take a photo' chose the way, and this one releases the shutter. The last button of
  // that name is the one on top.
  await page.getByRole('button', { name: 'Take a photo' }).last().click();
  await page.getByRole('button', { name: 'Confirm' }).click();

  // What was read is filled in; only the check is left to the user.
  await expect(entry(page, 'montant')).toHaveValue('14.4');
  await expect(field(page, 'nature')).toContainText('Parking');
  // Two clicks may save only once. A second parking expense would make the text below ambiguous,
  // and the check would fail.
  await save(page).dblclick();
  await expect(toast(page)).toContainText('Expense of €14.40 saved');
  await expect(page.getByText('Parking')).toBeVisible();
  expect(expenses(backEnd).at(-1)).toMatchObject({ amount: 14.4, nature: { code: 'PAR' } });
  expect(expenses(backEnd).at(-1)!.receipts).toHaveLength(1);

  // The way back does not lead into the form again.
  await page.goBack();
  await expect(page.getByText('Parking')).toBeVisible();
  await expect(page.locator('app-saisie-frais')).toHaveCount(0);
});

test('a mileage allowance follows from two addresses', async ({ backEnd, page, signIn }) => {
  const profile = backEnd.world.profile(backEnd.world.accounts.alice.person);
  const { home } = profile;
  // Replaces the address by a copy without a place and leaves the original object untouched, so
  // that it can be put back later.
  profile.home = { ...home, place: null };
  await signIn('alice', `/expense-saisie/note/${note(backEnd).id}`);
  await add(page, 'Mileage');
  const choose = page.locator('ion-modal');
  await choose.getByRole('button', { name: 'Done' }).click();

  await expect(page.getByText('Your home address is missing.')).toBeVisible();
  await expect(save(page)).toBeDisabled();
  await expect(field(page, 'vehicule')).toHaveCount(0);
  await page.getByRole('button', { name: 'Add my home address' }).click();
  await page.waitForURL('**/coordonnees-profil/1');
  // Completes the profile directly in the world. The profile page is only visited, not filled in.
  profile.home = home;
  await page.goBack();

  // The profile is complete, and the form begins anew.
  await choose.getByRole('button', { name: 'Done' }).click();
  // The key is the field to open, the value a part of the address to pick in it.
  for (const [name, address] of Object.entries({ from: 'Voltaire', to: 'Reims' })) {
    await field(page, name).click();
    await choose.locator('.pick-row', { hasText: address }).click();
    await expect(field(page, name)).toContainText(address);
  }
  await expect(page.getByText(/Theoretical distance/)).toBeVisible();
  // Matched by a pattern because only the beginning of the label and the destination matter,
  // whatever stands between them.
  const star = page.getByRole('button', { name: /^Favourites? .*Reims/ });
  await star.click();
  await expect(star).toHaveAttribute('aria-pressed', 'true');

  // The vehicle is still missing, so this save is refused. The star must work afterwards as
  // before, which shows that the refusal has not locked the form.
  await save(page).click();
  await expect(toast(page)).toContainText('A required field is missing.');
  await star.click();
  await expect(star).toHaveAttribute('aria-pressed', 'false');
  await field(page, 'vehicule').click();
  await choose.locator('.pick-row').first().click();
  await save(page).click();
  await expect(toast(page)).toContainText(/Expense of €.* saved/);
  expect(expenses(backEnd).at(-1)).toMatchObject({ nature: { code: 'IKM' }, to: { commune: 'Reims' } });
});

test('a change that is lost says so, shows what is known, and stops the save', async ({ backEnd, page, signIn }) => {
  await signIn('alice', `/expense-saisie/note/${note(backEnd).id}`);
  await add(page, 'Manual entry');
  await chooseNature(page, 'Tips');
  await page.getByRole('button', { name: 'Without receipt' }).click();
  await entry(page, 'montant').fill('18');
  // The form refuses it by itself, and keeps it on the screen whatever is answered to others.
  await entry(page, '3').fill('many');
  // Waiting starts before the field is filled in; begun after the blur, it could miss a quick
  // answer.
  const known = page.waitForResponse('**/saisie-frais/change');
  await entry(page, 'nomPrestataire').fill('Porter');
  await entry(page, 'nomPrestataire').blur();
  await known;
  await expect(page.getByText('€18.00')).toBeVisible();
  // The answer to the other field describes the expense without the rejected text. The form must
  // not overwrite its own field with it.
  await expect(entry(page, '3')).toHaveValue('many');
  // Another nature has the same field, which nobody has filled in.
  await chooseNature(page, 'Flowers');
  await expect(entry(page, '3')).toHaveValue('');

  await page.route('**/saisie-frais/change', (route) => route.abort());
  // The change to 19 gets no answer, so the field returns to 18, the last value that the back-end
  // has confirmed, and the save that was waiting for it is dropped.
  await entry(page, 'montant').fill('19');
  await save(page).click();
  await expect(toast(page)).toContainText('No answer came.');
  await expect(entry(page, 'montant')).toHaveValue('18');
  await expect(page).toHaveURL(/saisie-frais/);
  await page.unroute('**/saisie-frais/change');

  // A capped value is not saved before the user was told.
  await entry(page, '3').fill('600,5');
  await save(page).click();
  await expect(page.getByText('You cannot enter more than 500.')).toBeVisible();
  await expect(entry(page, '3')).toHaveValue('500');
  // As long as the message stands, saving again does nothing. Only after it is closed does the
  // next click go through.
  await save(page).click();
  await expect(page).toHaveURL(/saisie-frais/);
  await page.locator('ion-toast', { hasText: 'more than 500' }).getByRole('button').click();
  await save(page).click();
  await expect(toast(page)).toContainText('Expense of €18.00 saved');
  // 18 and not 19, and 500 and not 600.5: saved is what the form showed last.
  expect(expenses(backEnd).at(-1)).toMatchObject({
    amount: 18,
    zones: { 3: 500 },
    values: { nomPrestataire: 'Porter' },
  });
});

test('a lost network leaves the form as it was, the last word included', async ({ backEnd, context, page, signIn }) => {
  await signIn('alice', `/expense-saisie/note/${note(backEnd).id}`);
  // The offline page is fetched ahead.
  await page.waitForLoadState('networkidle');
  await add(page, 'Manual entry');
  await chooseNature(page, 'Software');
  await page.getByRole('button', { name: 'Without receipt' }).click();
  await expect(page.locator('ion-loading')).toHaveCount(0);
  for (const name of ['nomPrestataire', 'numFacture']) await entry(page, name).fill('Lumen');
  await entry(page, 'montant').fill('48.5');
  await entry(page, 'remarque').focus();
  // Typed without leaving the field, so nothing has yet taken over the value. It has to survive
  // the offline page all the same.
  await page.keyboard.type('Licence of a ye');
  await context.setOffline(true);
  await expect(page.getByText('You are not connected to a network')).toBeVisible();
  await context.setOffline(false);
  await page.getByRole('button', { name: 'Switch to online mode' }).click();
  await expect(page.getByText('You are not connected to a network')).toHaveCount(0);
  await expect(entry(page, 'montant')).toHaveValue('48.5');
  await expect(entry(page, 'remarque')).toHaveValue('Licence of a ye');
  await save(page).click();
  await page.waitForURL('**/note/*');
  // The world shows that the unfinished text was sent too, and not merely kept on the screen.
  expect(expenses(backEnd).at(-1)).toMatchObject({ values: { remarque: 'Licence of a ye' } });
});

test('a save says all that is wrong, and that it was lost', async ({ backEnd, page, signIn }) => {
  await signIn('alice', `/expense-saisie/note/${note(backEnd).id}/frais/${expenses(backEnd)[0]!.id}/0`);
  await page.getByRole('button', { name: 'Edit' }).click();
  const errorMessages = ['The amount is higher than the limit that your company has set.', 'The month is closed.'];
  // The status is a success and only the body says no, with two reasons at once; each gets a toast
  // of its own.
  await page.route('**/saisie-frais/save', (route) => route.fulfill({ json: { success: false, errorMessages } }));
  await save(page).click();
  await expect(page.locator('ion-toast')).toHaveCount(2);
  // Playwright clicks only where the button itself would receive the click, so a toast that covers
  // another makes this loop fail.
  for (const message of errorMessages) {
    // Neither lies over the other, nor over its button.
    await page.locator('ion-toast', { hasText: message }).getByRole('button').click();
  }
  await expect(page.locator('ion-toast')).toHaveCount(0);

  await page.unroute('**/saisie-frais/save');
  // Now the request is lost altogether. The form must keep the text and take a second click on
  // 'Save' without being reopened.
  await page.route('**/saisie-frais/save', (route) => route.abort());
  await entry(page, 'remarque').fill('Kept');
  await save(page).click();
  await expect(toast(page)).toContainText('No answer came.');
  await expect(entry(page, 'remarque')).toHaveValue('Kept');
  await page.unroute('**/saisie-frais/save');
  await save(page).click();
  await expect(toast(page)).toContainText(/Expense of €.* saved/);
  // An edited expense keeps its place in the report, so it is still the first.
  expect(expenses(backEnd)[0]).toMatchObject({ values: { remarque: 'Kept' } });
});

test('who follows a link while an expense is saved is told of that one, and stays where he is', async ({
  backEnd,
  page,
  signIn,
}) => {
  await becomeAndroid(page);
  await signIn('alice', `/expense-saisie/note/${note(backEnd).id}/frais/${expenses(backEnd)[0]!.id}/0`);
  await page.getByRole('button', { name: 'Edit' }).click();
  let answer!: () => void;
  const answered = new Promise<void>((resolve) => (answer = resolve));
  await page.route(
    '**/saisie-frais/save',
    async (route) => {
      // The back-end carries out the save at once and only its answer is held back: the expense is
      // stored while the page does not know it yet.
      const response = await route.fetch();
      await answered;
      await route.fulfill({ response });
    },
    { times: 1 },
  );
  const isSent = page.waitForRequest('**/saisie-frais/save');
  await entry(page, 'montant').fill('72');
  await save(page).click();
  // The link may be followed only when the save is really on its way, otherwise the test would
  // show a form left before saving.
  await isSent;
  await openWith(page, 'https://app.pelorin.example/expense-saisie/note/6');
  await add(page, 'Manual entry');
  await chooseNature(page, 'Parking');
  await entry(page, 'montant').fill('5');
  // The answer to the first save arrives in the middle of the second entry. It may announce the
  // €72.00, but must neither change the new form nor leave it.
  answer();
  await expect(toast(page)).toContainText('Expense of €72.00 saved');
  await expect(entry(page, 'montant')).toHaveValue('5');
  await page.getByRole('button', { name: 'Without receipt' }).click();
  await save(page).click();
  await expect(toast(page)).toContainText('Expense of €5.00 saved');
  await expect(page).toHaveURL('/expense-saisie/note/6');
  expect(expenses(backEnd)[0]).toMatchObject({ amount: 72 });
});

test('a gateway that fails once costs no expense, and one that goes on failing is told of at once', async ({
  backEnd,
  page,
  signIn,
}) => {
  await signIn('alice', `/expense-saisie/note/${note(backEnd).id}/frais/${expenses(backEnd)[0]!.id}/0`);
  const edit = page.getByRole('button', { name: 'Edit' });
  await edit.click();
  // Only one request is answered with 503. The single click below still ends in a saved expense,
  // so the call must have been repeated without the user.
  await page.route('**/saisie-frais/save', (route) => route.fulfill({ status: 503 }), { times: 1 });
  await entry(page, 'montant').fill('72');
  await save(page).click();
  await expect(toast(page)).toContainText('Expense of €72.00 saved');

  await page.locator('qel-frais-row', { hasText: '€72.00' }).click();
  await edit.click();
  // Waits until the form has loaded, because from the next line on no call gets through.
  await expect(entry(page, 'montant')).toHaveValue('72');
  // Repeating does not help any more. The user must be told of the maintenance, and that the save
  // had no answer.
  await page.route('**/api/**', (route) => route.fulfill({ status: 503 }));
  await save(page).click();
  await expect(page.getByText('The server is undergoing maintenance.')).toBeVisible();
  await expect(toast(page)).toContainText('No answer came.');
});

test('a deletion counts before the save that follows it in haste', async ({ backEnd, page, signIn }) => {
  // The question fades away, as on a phone.
  await page.addInitScript(() => sessionStorage.setItem('ionic-persist-config', '{"animated":true}'));
  // Looks the expense up at each call, so that the count is right before the deletion and after
  // it.
  const guests = () => backEnd.world.expenses.find(({ id }) => id === 19)!.guests.length;
  const before = guests();
  await signIn('alice', '/expense-saisie/note/6/frais/19/0');
  await page.getByRole('button', { name: 'Edit' }).click();
  await field(page, 'invitations').getByRole('button', { name: 'Delete' }).first().click();
  // The place of the save button is measured before the alert is answered, since the click below
  // goes by coordinates.
  const { x, y } = (await save(page).boundingBox())!;
  await page.locator('ion-alert').getByRole('button', { name: 'Delete' }).click();
  // A raw click waits for nothing and hits whatever lies there, even the alert that is still
  // fading. A click on the locator would wait until the button is free, and the haste would be
  // gone.
  await page.mouse.click(x + 100, y + 10);
  await expect(field(page, 'invitations').getByRole('button', { name: 'Delete' })).toHaveCount(before - 1);
  await save(page).click();
  await expect(toast(page)).toContainText('saved');
  expect(guests()).toBe(before - 1);
});

test('guests are told apart, however soon the next tap comes', async ({ backEnd, page, signIn }) => {
  const meal = backEnd.world.expenses.find(({ id }) => id === 19)!;
  // These five guests are taken in their order before any deletion, to tell later exactly which
  // ones have gone.
  const [colleague, first, second, professional, unlisted] = meal.guests;
  await signIn('alice', `/expense-saisie/note/6/frais/${meal.id}/0`);
  await page.getByRole('button', { name: 'Edit' }).click();
  // No deletion has its answer for 1.5 seconds, so the next tap meets a list that still shows the
  // old rows.
  await page.route('**/expense-saisie-frais-invites/**', async (route) => {
    await new Promise((resolve) => setTimeout(resolve, 1500));
    await route.fallback();
  });
  const remove = async (index: number) => {
    await field(page, 'invitations').getByRole('button', { name: 'Delete' }).nth(index).click();
    await page.locator('ion-alert').getByRole('button', { name: 'Delete' }).click();
    await expect(page.locator('ion-alert')).toHaveCount(0);
  };
  await remove(0);
  // The first deletion has no answer yet, so all five rows still stand and index 1 means `first`.
  // Counted in the list already shortened to four, it would hit `second`.
  await remove(1);
  const number = field(page, 'invitations').getByLabel('Agreement').first();
  await number.fill('A-7');
  await number.blur();
  await expect(field(page, 'invitations').getByRole('button', { name: 'Delete' })).toHaveCount(3);
  // The answers to both deletions have come in by now, and they must not wipe out the agreement
  // number typed meanwhile.
  await expect(number).toHaveValue('A-7');
  await save(page).click();
  await expect(toast(page)).toContainText('saved');
  const { guests } = backEnd.world.expenses.find(({ id }) => id === meal.id)!;
  // Exactly three guests are left, in their old order, and the number belongs to the professional.
  expect(guests).toEqual([second, { ...professional, numConvention: 'A-7' }, unlisted]);
  expect(guests).not.toContainEqual(colleague);
  expect(guests).not.toContainEqual(first);
});

test('receipts of every kind are attached, held against the amount, and taken off', async ({
  backEnd,
  page,
  signIn,
}) => {
  await signIn('alice', `/expense-saisie/note/${note(backEnd).id}`);
  await add(page, 'Manual entry');
  await chooseNature(page, 'Parking');
  await entry(page, 'montant').fill('30');
  const slides = field(page, 'justificatif').locator('img');
  const addReceipt = async (way: RegExp) => {
    await field(page, 'justificatif')
      .getByRole('button', { name: /receipt/i })
      .last()
      .click();
    await page.locator('ion-action-sheet').getByRole('button', { name: way }).click();
  };
  // The path is resolved from this file, so it does not depend on the directory in which the tests
  // are started.
  const world = (file: string) => readFileSync(new URL(`../back-end/world/receipts/${file}`, import.meta.url));
  // Adds one byte, the length of the name, to the contents: 8 for fuel.jpg. The copy thus differs
  // from the file on disk, while the same copy uploaded twice stays identical.
  const copy = (file: string, mimeType: string, name = file) => ({
    name,
    mimeType,
    buffer: Buffer.concat([world(file), Buffer.from([name.length])]),
  });
  const upload = async (way: RegExp, ...files: ReturnType<typeof copy>[]) => {
    // The file chooser is awaited before the click that opens it, because the event is not kept
    // for a late listener.
    const chooser = page.waitForEvent('filechooser');
    await addReceipt(way);
    await (await chooser).setFiles(files);
  };

  await upload(/gallery/, copy('parking.jpg', 'image/jpeg'), copy('fuel.jpg', 'image/jpeg'));
  await expect(slides).toHaveCount(2);
  const ticket = copy('train.pdf', 'application/pdf');
  await upload(/PDF/, ticket);
  await expect(slides).toHaveCount(3);
  // The same contents a second time: the user is told, and no fourth slide appears.
  await upload(/PDF/, ticket);
  await expect(toast(page)).toContainText('already');
  const hint = page.getByText('Different from the receipt');
  await expect(hint).toHaveCount(0);

  await addReceipt(/My receipts/);
  // The receipt reads 48.60 while the form says 30, so the hint appears. It goes as soon as the
  // amount is 48,60.
  await page.locator('ion-modal .pick-row', { hasText: '48.60' }).click();
  await expect(slides).toHaveCount(4);
  await expect(hint).toBeVisible();
  await entry(page, 'montant').fill('48,60');
  await entry(page, 'montant').blur();
  await expect(hint).toHaveCount(0);

  // Takes off one receipt of the four; the other three stay.
  await field(page, 'justificatif').getByRole('button', { name: 'Delete' }).click();
  await page.locator('ion-alert').getByRole('button', { name: 'Remove' }).click();
  await expect(slides).toHaveCount(3);
});

test('two taps ask once how to add a receipt', async ({ backEnd, page, signIn }) => {
  await signIn('alice', `/expense-saisie/note/${note(backEnd).id}`);
  await add(page, 'Manual entry');
  // Opening the choice depends on this call, so its delay leaves room for a second tap before the
  // first sheet appears.
  await page.route('**/justifs/date-desc/*/count', async (route) => {
    // The second answer comes when the first choice stands.
    await new Promise((resolve) => setTimeout(resolve, 300));
    await route.fallback();
  });
  // Clicks from within the page, 60 milliseconds apart. Playwright's own click first waits until
  // the button can be reached, and would lose the haste.
  await page.getByRole('button', { name: 'With a receipt' }).evaluate((element: HTMLElement) => {
    element.click();
    setTimeout(() => element.click(), 60);
  });
  await expect(page.locator('ion-action-sheet')).toBeVisible();
  // The second tap would have its answer about 360 milliseconds after the first. Without this
  // pause the count would be taken while only one sheet can exist.
  await page.waitForTimeout(500);
  await expect(page.locator('ion-action-sheet')).toHaveCount(1);
});

test('an expense begun by hand goes on from a receipt, and is given up with it', async ({ backEnd, page, signIn }) => {
  await signIn('alice', `/expense-saisie/note/${note(backEnd).id}`);
  await add(page, 'Manual entry');
  await field(page, 'justificatif')
    .getByRole('button', { name: /receipt/i })
    .last()
    .click();
  await page
    .locator('ion-action-sheet')
    .getByRole('button', { name: /My receipts/ })
    .click();
  await page.locator('ion-modal .pick-row', { hasText: '48.60' }).click();
  await page.getByRole('button', { name: 'No match' }).click();
  await expect(entry(page, 'montant')).toHaveValue('48.6');
  // The entry must come back from the reload with the amount that was read from the receipt.
  await page.reload();
  await expect(entry(page, 'montant')).toHaveValue('48.6');

  // Awaited from before the click, since the request goes out while the form is being left. It
  // tells the back-end that the entry is given up.
  const putBack = page.waitForRequest('**/back-edit-frais');
  await page.locator('app-saisie-frais').getByRole('button', { name: 'Back' }).click();
  expect((await putBack).postDataJSON()).toMatchObject({ isEdit: true, idNote: note(backEnd).id });
  await expect(page).toHaveURL(/\/note\/\d+$/);
});

test('who goes back does not wait for long where the back-end is silent', async ({ backEnd, page, signIn }) => {
  const [fuel] = expenses(backEnd);
  await signIn('alice', `/expense-saisie/note/${note(backEnd).id}/frais/${fuel!.id}/0`);
  await page.getByRole('button', { name: 'Edit' }).click();
  // From here on time moves only as the test tells it, so long waits cost nothing.
  await page.clock.install();
  const isSent = (path: string) => page.waitForRequest(path);
  // The handler neither answers nor passes the request on, so both calls stay open for good.
  await page.route(/saisie-frais.*\/(change|back-edit-frais)/, () => undefined);
  // Both requests are listened for in advance: the second goes out while the clock is being wound
  // on.
  const [changed, putBack] = [isSent('**/change'), isSent('**/back-edit-frais')];
  await entry(page, 'montant').fill('180');
  await entry(page, 'montant').blur();
  await changed;
  await page.goBack();
  await expect(page.locator('ion-loading')).toBeVisible();
  // These 20 seconds outlast the wait for the change, after which the expense is put back. That
  // call gets no answer either, and the next 20 seconds outlast it too.
  await page.clock.runFor(20_000);
  await putBack;
  await page.clock.runFor(20_000);
  await expect(page.locator('ion-loading, app-saisie-frais')).toHaveCount(0);
});

test('guests, another currency and VAT go with their expense', async ({ backEnd, page, signIn }) => {
  await signIn('alice', `/expense-saisie/note/${note(backEnd).id}`);
  await add(page, 'Manual entry');
  await chooseNature(page, 'Gifts');
  await page.getByRole('button', { name: 'Without receipt' }).click();
  await entry(page, 'montant').fill('60');
  await entry(page, 'motif').fill('Twenty years');
  await save(page).click();
  await expect(field(page, 'invitations')).toContainText('Guest: this field is required.');
  // The complaint has to be scrolled into sight, not just written into the form.
  await expect(field(page, 'invitations')).toBeInViewport();

  // Makes room for two guests, of which only one is chosen. The saved list below holds exactly
  // one, so the empty place is not saved.
  await entry(page, 'invitations').fill('2');
  await entry(page, 'invitations').blur();
  await field(page, 'invitations').getByRole('button', { name: 'Select' }).first().click();
  await page.locator('ion-modal').getByText('Bruno').first().click();
  await expect(field(page, 'invitations')).toContainText('Leroy Bruno');

  // More than the amount: the back-end refuses, and the message stays until it is closed.
  const vat = field(page, 'tva').getByRole('textbox');
  // 70,5 is more than the 60 of the expense.
  await vat.fill('70,5');
  await save(page).click();
  await expect(toast(page)).toContainText('The VAT is higher than the amount.');
  await expect(field(page, 'tva')).toBeInViewport();
  await toast(page).getByRole('button').click();
  await field(page, 'devise').click();
  await page.getByRole('searchbox').fill('british');
  // Further down in the whole list, the row may lie just where the save button is: that would be a double tap.
  await expect(page.locator('ion-modal .pick-row')).toHaveCount(1);
  await page.locator('ion-modal .pick-row').click();
  // With pounds the VAT field goes, and the refused figure with it: the expense is saved with an
  // empty list.
  await expect(field(page, 'tva')).toHaveCount(0);
  await expect(page.getByText('i.e. €70.59')).toBeVisible();

  await save(page).click();
  await expect(toast(page)).toContainText('Expense of £60.00 saved');
  // Arrays have to match in length too, so `vat` must be empty and `guests` must hold just this
  // one.
  expect(expenses(backEnd).at(-1)).toMatchObject({ currency: 'GBP', vat: [], guests: [{ prenom: 'Bruno' }] });
});

test('a figure typed into a box takes the place of the one that is there', async ({ backEnd, page, signIn }) => {
  await signIn('alice', `/expense-saisie/note/${note(backEnd).id}`);
  await add(page, 'Manual entry');
  await chooseNature(page, 'Gifts');
  // Taps and types without clearing the box first; that the old figure disappears is what the test
  // is about.
  const type = async (box: Locator, text: string) => {
    await box.tap();
    await page.keyboard.type(text);
    await box.blur();
  };
  // With a point further on the comma can only separate thousands, so this is 1250.5.
  await type(entry(page, 'montant'), '1,250.50');
  await expect(entry(page, 'montant')).toHaveValue('1250.5');
  // Typed over 1250.5, it must give 60 and not a longer number.
  await type(entry(page, 'montant'), '60');
  await expect(entry(page, 'montant')).toHaveValue('60');
  await type(entry(page, 'invitations'), '3');
  await expect(field(page, 'invitations').getByRole('button', { name: 'Select' })).toHaveCount(3);

  const vat = field(page, 'tva').getByRole('textbox');
  // Listens before typing, because leaving the box sends the change.
  const sent = page.waitForRequest('**/change-montant');
  await type(vat, '5');
  expect((await sent).postDataJSON()).toMatchObject({ value: 5 });
  await type(vat, '5 or 6');
  await expect(field(page, 'tva')).toContainText('the format is not valid');
  // A change in another field brings an answer in which the VAT is still a number. The text that
  // could not be read, and the complaint about it, must both remain.
  await type(entry(page, 'motif'), 'Twenty years');
  await expect(vat).toHaveValue('5 or 6');
  await expect(field(page, 'tva')).toContainText('the format is not valid');

  // The second click puts the caret where the pointer is.
  await entry(page, 'montant').click();
  await entry(page, 'montant').click({ position: { x: 2, y: 10 } });
  await page.keyboard.type('1');
  // After the first click the figure would be replaced; after the second the 1 goes in front of 60
  // and makes 160.
  await expect(entry(page, 'montant')).toHaveValue('160');
});

test('a rate is read as one near to the rate that is there, however small it is', async ({ backEnd, page, signIn }) => {
  const [fuel] = expenses(backEnd);
  // Prepared in the world before the form opens, so that it starts with a rate of 1.1.
  Object.assign(fuel!, { currency: 'USD', rate: 1.1, vat: [] });
  await signIn('alice', `/expense-saisie/note/${note(backEnd).id}/frais/${fuel!.id}/0`);
  await page.getByRole('button', { name: 'Edit' }).click();
  const rate = field(page, 'uniteCours').getByRole('textbox').last();
  const type = async (text: string) => {
    await rate.fill(text);
    await rate.blur();
  };
  // Could mean 1085 or 1.085. The rate that is there is 1.1, so the nearer reading wins.
  await type('1,085');
  await expect(rate).toHaveValue('1.085');
  await expect(page.getByText('i.e. €65.76')).toBeVisible();
  // JavaScript writes a number this small as 8e-7. It must still be saved with its value, and not
  // be lost on the way through the text box.
  await type('0.0000008');
  await entry(page, 'remarque').fill('Old notes');
  await save(page).click();
  await expect(toast(page)).toContainText('saved');
  expect(expenses(backEnd)[0]).toMatchObject({ rate: 8e-7 });
});

test('a rejected expense is saved by itself, or waits for what it lacks', async ({ backEnd, page, signIn }) => {
  const rejected = backEnd.world.refusedExpenses(backEnd.world.person(1));
  // Picks the two expenses by the code of their nature, in this order: PAR is the parking, REP the
  // meal.
  const [parking, meal] = ['PAR', 'REP'].map((code) => rejected.find(({ nature }) => nature?.code === code));
  // Takes back the statement that there is no receipt, so the parking lacks something when it is
  // put into the report.
  parking!.noReceipt = false;
  // Finds the rejected expense by the reason given for it, opens it and adds it to the report.
  // What happens then depends on whether anything is missing.
  const putIntoReport = async (cause: string) => {
    await page.goto(`/expense-saisie/frais-refuses/${note(backEnd).id}`);
    await page.locator('app-frais-refuse-row', { hasText: cause }).locator('.card').click();
    await page.locator('ion-modal').getByRole('button', { name: 'Add to a report' }).click();
  };
  await signIn();
  await putIntoReport(meal!.refusal!.cause);
  // Nothing is missing from the meal, so it is saved without a click in the form.
  await expect(toast(page)).toContainText('saved');
  await expect(page).toHaveURL(/\/note\/\d+$/);

  await putIntoReport(parking!.refusal!.cause);
  await expect(toast(page)).toContainText('Add the receipt.');
  await toast(page).getByRole('button').click();
  await page.getByRole('button', { name: 'Without receipt' }).click();
  await save(page).click();
  await expect(toast(page)).toContainText('saved');
  // The parking comes first although the meal was saved first: rejected expenses do not line up in
  // the order of saving.
  expect(expenses(backEnd).slice(-2)).toMatchObject([{ id: parking!.id }, { id: meal!.id }]);
});

test('an expense is deleted from its form, which a reload brings back', async ({ backEnd, page, signIn }) => {
  const { id } = note(backEnd);
  const [first] = expenses(backEnd);
  await signIn('alice', `/expense-saisie/note/${id}/frais/${first!.id}/0`);
  await page.getByRole('button', { name: 'Edit' }).click();
  await expect(entry(page, 'montant')).toBeVisible();
  // The form has to come back after the reload with its delete button, and still know which
  // expense it edits.
  await page.reload();
  await page.locator('[data-cy=deleteFrais]').click();
  await page.locator('ion-alert').getByRole('button', { name: 'Delete' }).click();
  await expect(toast(page)).toContainText('The expense has been deleted.');
  await expect(page).toHaveURL(`/expense-saisie/note/${id}`);
  // Compares by identity: this very object must have left the report.
  expect(expenses(backEnd)).not.toContain(first);
});

/** Hands the phone's back key to the test. */
const fakeBackKey = (page: Page) =>
  page.addInitScript(() => {
    // Runs before any script of the page, so Capacitor finds these objects when it starts.
    Object.assign(window, {
      // No browser any more; all but the key works as in one.
      CapacitorCustomPlatform: { name: 'test' },
      Capacitor: {
        PluginHeaders: [{ name: 'App', methods: [{ name: 'addListener' }] }],
        // Stores the listener on `window` under the name of its event. A handler for backButton
        // can then be called as `backButton()`, which is how the test presses the key.
        nativeCallback: (_plugin: string, _method: string, { eventName }: { eventName: string }, handler: unknown) =>
          Object.assign(window, { [eventName]: handler }),
      },
    });
  });

/**
 * Turns one press into two, the second as soon as the first has returned.
 */
const twice = (press: (page: Page) => Promise<unknown>) => async (page: Page) => {
  await press(page);
  await press(page);
};

// Each entry becomes a test of its own: the key goes into its title, and the function leaves the
// form twice in haste.
for (const [way, leaveInHaste] of Object.entries({
  'the button': (page: Page) => page.locator('app-saisie-frais').getByRole('button', { name: 'Back' }).dblclick(),
  "the phone's key": twice((page) => page.evaluate('backButton()')),
  "the browser's own way back": async (page: Page) => {
    await page.evaluate('history.back()');
    // No hand is quicker than the veil.
    await expect(page.locator('ion-loading')).toBeVisible();
    await page.evaluate('history.back()');
  },
})) {
  test(`left by ${way}, the expense is given up once its last change has its answer`, async ({
    backEnd,
    page,
    signIn,
  }) => {
    // Only for this way, because with it the page no longer takes itself to be in a browser. It
    // has to be in place before the page is loaded by the sign-in.
    if (way === "the phone's key") await fakeBackKey(page);
    const { id } = note(backEnd);
    await signIn('alice', '/expense-saisie/liste-notes');
    await page
      .getByText(`${3100 + id}`)
      .first()
      .click();
    await add(page, 'My receipts');
    await page.locator('ion-modal .pick-row').first().click();
    await page.getByRole('button', { name: 'No match' }).click();
    await expect(entry(page, 'remarque')).toBeVisible();

    const calls: string[] = [];
    let answer!: () => void;
    // Keeps the answer to the change back until the form has been left twice.
    const hasLeft = new Promise<void>((resolve) => (answer = resolve));
    // A change waits for `hasLeft` and is then answered normally; each attempt to put the expense
    // back gets a 500.
    await page.route(/saisie-frais.*\/(change|back-edit-frais)/, async (route) => {
      const name = route.request().url().split('/').at(-1)!;
      if (name === 'change') await hasLeft;
      // Noted after the waiting, so the list has the order of the answers. An expense put back
      // before its change was settled would stand first.
      calls.push(name);
      return name === 'change' ? route.fallback() : route.fulfill({ status: 500 });
    });
    await entry(page, 'remarque').fill('given up');
    await entry(page, 'remarque').blur();
    await leaveInHaste(page);
    answer();
    await page.waitForURL(`**/note/${id}`);
    await expect(page.locator('ion-loading, app-saisie-frais')).toHaveCount(0);
    // Two attempts to put it back, because the first fails and is repeated once. Leaving twice
    // must not add any more, and the failure must not keep the user in the form.
    expect(calls).toEqual(['change', 'back-edit-frais', 'back-edit-frais']);

    // One step back from the report is the list: the form that was given up has left the history.
    await page.goBack();
    await expect(page).toHaveURL(/liste-notes/);
  });
}
