/*
 * Works through the profile pages as a signed-in user and compares what they show with what the
 * back-end holds. The tests read and change that data directly through `backEnd.world`, or fetch
 * it with `models`, while `hold` and `page.route` delay, count or replace answers on their way to
 * the page. Several tests keep the object given by `world.profile` and read it again after a save,
 * so they rely on it being the stored one. Where a route or a wait has to catch a request, it is
 * set up before the step that sends it.
 */
import type { Page } from '@playwright/test';
import type { BackEnd } from '../back-end/app.ts';
import { expect, test } from './fixture.ts';

const PROFILE = '**/api/common/profil';
/**
 * A string matches any part of the accessible name and ignores case. Patterns are used where that
 * is too loose: /^City$/ finds the button only while it shows no town, and /^City.*Lyon/ only once
 * it shows that one.
 */
const button = (page: Page, name: string | RegExp) => page.getByRole('button', { name });
const field = (page: Page, name: string | RegExp) => page.getByRole('textbox', { name });
const tab = (page: Page, name: string) => page.locator('ion-segment-button', { hasText: name });
const save = (page: Page) => button(page, 'Save').click();
const saved = (page: Page) => page.getByText('Your profile has been saved.');
const failed = (page: Page) => page.getByText('Something went wrong');

/** All that the back-end tells about the user. */
async function models(page: Page, { url }: BackEnd): Promise<unknown> {
  const base = `${url}/api/common/profil`;
  // page.request shares its cookies with the browser context. Promise.all keeps the order of the
  // calls, so two results of this function can be compared as a whole.
  const answers = await Promise.all([
    page.request.get(`${base}/saisie`),
    page.request.get(`${base}/infopersosaisie`),
    page.request.get(`${base}/infospros/saisie`),
    page.request.post(`${base}/referencesbancairessaisie`, { data: { value: false } }),
  ]);
  return Promise.all(answers.map((answer) => answer.json()));
}

/** Searches in the picker that is open and takes the first row found. */
async function pick(page: Page, term: string, found: string | RegExp): Promise<void> {
  // The search stays inside the picker because the page beneath can have a button of the same
  // name, such as the one that opened it.
  await page.locator('app-search-picker').getByRole('searchbox').fill(term);
  await page.locator('app-search-picker').getByRole('button', { name: found }).first().click();
  // Until the picker is gone it would lie over the fields that the next step wants to reach.
  await expect(page.locator('app-search-picker')).toHaveCount(0);
}

/** Counts the calls to a path, and holds their answers back until the test lets them go. */
async function hold(page: Page, path: string) {
  // The function given to a Promise runs at once, so `letGo` is set before `calls` is built; the
  // exclamation mark tells the compiler so.
  let letGo!: () => void;
  const released = new Promise<void>((resolve) => (letGo = resolve));
  const calls = { count: 0, letGo };
  await page.route(`${PROFILE}/${path}`, async (route) => {
    // Counted before the wait, so that a test can see a call arrive while its answer is still held
    // back.
    calls.count++;
    // Once let go, the promise stays resolved: later calls are still counted but pass without
    // delay.
    await released;
    await route.continue();
  });
  return calls;
}

for (const account of ['alice', 'bruno', 'chloe'] as const) {
  test(`a save changes nothing that ${account} did not touch`, async ({ backEnd, page, signIn }) => {
    await signIn(account, '/profil/menu-profil');
    // The state is read only once the menu is shown, after the sign-in has led there.
    await expect(page.locator('app-menu-profil ion-item').first()).toBeVisible();
    const before = await models(page, backEnd);
    for (const path of ['identite-profil', 'coordonnees-profil/0', 'coordonnees-profil/1', 'coordonnees-profil/2']) {
      await page.goto(`/profil/${path}`);
      await page.locator('ion-footer ion-button').last().click();
      // The return to the menu is the sign that the save went through; going to the next page any
      // earlier could cut it short.
      await expect(page).toHaveURL('/profil/menu-profil');
    }
    await page.goto('/profil/references-bancaires-profil');
    await page.locator('ion-footer ion-button').last().click();
    await expect(page).toHaveURL('/profil/menu-profil');
    // Whole answers are compared, so a value that a form merely rewrites, say from null to an
    // empty text, would fail here.
    expect(await models(page, backEnd)).toEqual(before);
  });
}

test('a new e-mail and a new home address are saved together, once', async ({ backEnd, page, signIn }) => {
  await signIn('alice', '/profil/menu-profil');
  await button(page, /My contact details/).click();
  await field(page, 'Second e-mail').fill('alice@new.example');
  await tab(page, 'Home').click();
  // Going from the e-mails to the home address asks nothing, as one save covers both. Going to the
  // work address does ask, as a later test shows.
  await expect(page.getByRole('alertdialog')).toHaveCount(0);
  // Filled before the address is changed, to prove below that a new address empties it.
  await field(page, 'second line').fill('Staircase B');
  await button(page, /^Address 12 rue/).click();
  await pick(page, 'Reims', /place de la Gare/);
  await expect(button(page, /^City.*Reims/)).toBeVisible();
  await expect(field(page, 'Postcode')).toHaveValue('51100');
  await expect(field(page, 'second line')).toHaveValue('');

  // Set up after the edits, with the answer held back so that the second click of the double click
  // falls while the first save is still under way.
  const saves = await hold(page, 'saveinfospersos');
  await button(page, 'Save').dblclick();
  await expect.poll(() => saves.count).toBe(1);
  // Leaves a second save the time to show itself before the first one is answered.
  await page.waitForTimeout(300);
  saves.letGo();
  await expect(saved(page)).toBeVisible();
  await expect(page).toHaveURL('/profil/menu-profil');
  expect(saves.count).toBe(1);
  const { bank, contact, home } = backEnd.world.profile(backEnd.world.person(1));
  // The IBAN is checked along with the new values because this save must leave the bank account as
  // it was.
  expect([contact.email2, home.postcode, home.city?.nom, bank.iban]).toEqual([
    'alice@new.example',
    '51100',
    'Reims',
    'FR1420041010050500013M02606',
  ]);
});

test('a place outside every town, or in one of two of its name, leaves no part of the former address', async ({
  page,
  signIn,
}) => {
  await signIn('alice', '/profil/coordonnees-profil/1');
  await button(page, /^Address 12 rue/).click();
  await pick(page, 'Villabé', /Aire de Villabé/);
  await expect(button(page, /^Address Aire de Villabé/)).toBeVisible();
  await expect(field(page, 'Postcode')).toHaveValue('91100');
  // The place brings a postcode but no town, so the former town has to go and not stay beside a
  // postcode it does not belong to.
  await expect(button(page, /^City$/)).toBeVisible();

  // Puts a town back, so that the next address has something to leave behind.
  await button(page, /^City$/).click();
  await pick(page, 'Lyon', 'Lyon');
  await expect(button(page, /^City.*Lyon/)).toBeVisible();
  await button(page, /^Address Aire/).click();
  // Two towns bear this name: the postcode 93200 comes with the address, but the town stays open
  // for the user to choose.
  await pick(page, 'Saint-Denis', /République/);
  await expect(field(page, 'Postcode')).toHaveValue('93200');
  await expect(button(page, /^City$/)).toBeVisible();

  // Without an address, its postcode alone can be looked up.
  await button(page, /^Address 9 rue/).click();
  // This button belongs to the picker that the tap on the address has opened.
  await button(page, 'No address').click();
  await expect(page.getByText('Address not located on the map')).toBeVisible();
  await field(page, 'Postcode').fill('59800');
  await button(page, 'Locate the address').click();
  // The postcode 59800 is enough to find the town, and the button that looked it up then
  // disappears.
  await expect(button(page, /^City.*Lille/)).toBeVisible();
  await expect(button(page, 'Locate the address')).toHaveCount(0);
});

test('the work address may be that of the company, also after an edit that is undone', async ({ page, signIn }) => {
  await signIn('alice', '/profil/coordonnees-profil/2');
  const same = page.getByText("Your work address is your company's.");
  await expect(same).toBeVisible();
  await field(page, 'second line').fill('3rd floor');
  await expect(page.getByText("neither your company's nor your site's")).toBeVisible();
  // Emptying the line is enough to make the address the company's again: what counts is what it
  // says now, not that it was edited.
  await field(page, 'second line').fill('');
  await expect(same).toBeVisible();

  await button(page, "Use the site's address").click();
  await expect(page.getByText("Your work address is your site's.")).toBeVisible();
  // The town is checked as well as the sentence, because the fields must really hold the site's
  // address.
  await expect(button(page, /^City.*Lyon/)).toBeVisible();

  // An empty field blocks the save; filled in whatever way, it does so no more.
  await field(page, 'Postcode').fill('');
  await save(page);
  await expect(page.getByText('The postcode is required.')).toBeVisible();
  // The message has to go although nobody typed in the field: the company's address fills it.
  await button(page, "Use the company's address").click();
  await expect(page.getByText('The postcode is required.')).toHaveCount(0);
  await save(page);
  await expect(saved(page)).toBeVisible();
});

test('an address that says the same as the company is the same, whatever was known of it', async ({ page, signIn }) => {
  await page.route(`${PROFILE}/infospros/saisie`, async (route) => {
    // The true answer is fetched and only this flag is turned to false, so the page must compare
    // the two addresses to reach the sentence expected below.
    const form = (await (await route.fetch()).json()) as object;
    await route.fulfill({ json: { ...form, isSameProfessionalAdress: false } });
  });
  await signIn('alice', '/profil/coordonnees-profil/2');
  await expect(page.getByText("Your work address is your company's.")).toBeVisible();
});

test('leaving a half of the contact details asks about its changes', async ({ backEnd, page, signIn }) => {
  const { contact } = backEnd.world.profile(backEnd.world.person(1));
  await signIn('alice', '/profil/coordonnees-profil/0');
  const question = page.getByRole('alertdialog');
  // Ends with the question open, so each caller has to answer it before going on.
  const leaveChanged = async (text: string) => {
    await field(page, 'Second e-mail').fill(text);
    await tab(page, 'Work').click();
    await expect(question).toContainText('save your changes');
  };

  await leaveChanged('lost@home.example');
  // Neither a tap beside it nor the way back answers the question.
  await page.mouse.click(20, 400);
  await page.goBack();
  await question.getByRole('button', { name: 'Cancel' }).click();
  await tab(page, 'Contact').click();
  // After Cancel the typed text is gone and the field shows the stored address again.
  await expect(field(page, 'Second e-mail')).toHaveValue(contact.email2!);

  await leaveChanged('kept@home.example');
  await question.getByRole('button', { name: 'Save' }).click();
  await expect(saved(page)).toBeVisible();
  // Once saved, the change of tab that raised the question is carried out: this is the work
  // address.
  await expect(button(page, /^Address.*85 boulevard/)).toBeVisible();
  expect(backEnd.world.profile(backEnd.world.person(1)).contact.email2).toBe('kept@home.example');
  await tab(page, 'Contact').click();
  // With everything saved there is nothing left to ask about.
  await expect(question).toHaveCount(0);

  await field(page, /^E-mail/).fill('');
  await tab(page, 'Home').click();
  // The save is asked for on the home tab, but the faulty field is on the contact tab, so the page
  // has to lead back there to show the message.
  await save(page);
  await expect(page.getByText('E-mail: this field is required.')).toBeVisible();
  await expect(page).toHaveURL('/profil/coordonnees-profil/0');
});

// The number tells how many saves of the personal details fail before one gets through. With 1,
// the save from the question fails and the next one, on the work tab, takes the e-mail along. With
// 2, that one fails as well and a third is needed.
for (const [times, outcome] of [
  [1, 'goes with the next save of another tab'],
  [2, 'comes back into sight where that fails too'],
] as const) {
  test(`an e-mail that could not be saved ${outcome}`, async ({ backEnd, page, signIn }) => {
    const own = backEnd.world.profile(backEnd.world.person(1));
    // The failure is in the body only: the status is 200, so a page that looked at the status
    // alone would take the save for done.
    await page.route(`${PROFILE}/saveinfospersos`, (route) => route.fulfill({ json: { success: false } }), { times });
    await signIn('alice', '/profil/coordonnees-profil/0');
    await field(page, 'Second e-mail').fill('kept@home.example');
    await tab(page, 'Work').click();
    await page.getByRole('alertdialog').getByRole('button', { name: 'Save' }).click();
    await expect(failed(page)).toBeVisible();
    await field(page, 'second line').fill('3rd floor');
    await save(page);
    if (times === 2) {
      // The work tab was in front; the page must go back to the e-mail that is still unsaved, with
      // the typed text in it.
      await expect(field(page, 'Second e-mail')).toHaveValue('kept@home.example');
      // Half of the save has succeeded: the work address is stored, while the e-mail is still the
      // former one.
      expect([own.work.secondLine, own.contact.email2]).toEqual(['3rd floor', 'alice@home.example']);
      await save(page);
    }
    await expect(page).toHaveURL('/profil/menu-profil');
    expect([own.work.secondLine, own.contact.email2]).toEqual(['3rd floor', 'kept@home.example']);
  });
}

test('a save undoes nothing that another device has changed meanwhile', async ({ backEnd, page, signIn }) => {
  const own = backEnd.world.profile(backEnd.world.person(1));
  // A function, so that the values are read at the time of each check. `own.bank` is replaced as a
  // whole further down, which a reference taken here would miss.
  const stored = () => [own.contact.email1, own.contact.email2, own.home.secondLine, own.work.secondLine, own.bank.bic];
  await signIn('alice', '/profil/coordonnees-profil/0');
  await field(page, 'Second e-mail').fill('new@home.example');
  // From here on the open page holds outdated values, as if another device had saved in between.
  own.contact.email1 = 'other@lumen.example';
  own.home.secondLine = 'Staircase B';
  own.bank = { ...own.bank, iban: 'DE89370400440532013000', bic: 'LUMNDEFF' };
  await save(page);
  await expect(saved(page)).toBeVisible();
  // Only the second e-mail comes from this page; the other values are those set behind its back,
  // and the second line of the work address is still empty.
  expect(stored()).toEqual(['other@lumen.example', 'new@home.example', 'Staircase B', '', 'LUMNDEFF']);

  // A fresh load brings the current account, then the contact details are changed behind this page
  // in turn.
  await page.goto('/profil/references-bancaires-profil');
  await expect(field(page, 'BIC')).toHaveValue('LUMNDEFF');
  own.contact.email2 = 'third@home.example';
  own.home.secondLine = 'Staircase C';
  await field(page, 'IBAN').fill('FR1420041010050500013M02606');
  await field(page, 'IBAN').blur();
  // The account is a new one, so its BIC has to be looked up before the save: LUMNFRPP takes the
  // place of LUMNDEFF.
  await button(page, 'Search').click();
  await save(page);
  await expect(saved(page)).toBeVisible();
  expect(stored()).toEqual(['other@lumen.example', 'third@home.example', 'Staircase C', '', 'LUMNFRPP']);
});

test('what could not be loaded is not saved, and can be asked for again', async ({ page, signIn }) => {
  // Looked up at each request, so the test can break or mend a call while the page stays open.
  const broken = new Set(['infopersosaisie', 'saisie']);
  // The key is what follows "profil/" in the address: "saisie" is broken, while "infospros/saisie"
  // is another key and goes through. That is why the work tab can load.
  await page.route(new RegExp('/api/common/profil/'), (route) =>
    broken.has(route.request().url().split('profil/')[1]!) ? route.fulfill({ status: 500 }) : route.fallback(),
  );
  await signIn('alice', '/profil/coordonnees-profil/0');
  await expect(failed(page)).toBeVisible();
  // Without its data the form must offer no save, or empty fields could replace what is stored.
  await expect(button(page, 'Save')).toHaveCount(0);
  // The e-mails would be saved with a word about the bank account.
  broken.delete('infopersosaisie');
  broken.add('referencesbancairessaisie');
  await button(page, 'Retry').click();
  await expect(failed(page)).toBeVisible();
  await expect(button(page, 'Save')).toHaveCount(0);
  await tab(page, 'Work').click();
  // The work address needs none of the broken calls, so one failed tab does not take the other
  // down.
  await expect(button(page, /^Address.*85 boulevard/)).toBeVisible();
  await tab(page, 'Contact').click();
  broken.delete('referencesbancairessaisie');
  await button(page, 'Retry').click();
  await expect(field(page, 'Second e-mail')).toBeVisible();

  // The bank page needs the personal details too: its own data can be had again, yet it must
  // refuse to save.
  broken.add('infopersosaisie');
  await page.goto('/profil/references-bancaires-profil');
  await expect(failed(page)).toBeVisible();
  await expect(button(page, 'Save')).toHaveCount(0);
  await page.goto('/profil/identite-profil');
  // "saisie" has been broken since the start of the test; the identity page is the one that needs
  // it.
  await expect(failed(page)).toBeVisible();
  await page.goto('/profil/menu-profil');
  // The menu still shows its four entries, though two of the calls fail.
  await expect(page.locator('app-menu-profil ion-item')).toHaveCount(4);
});

test('a failed save says so and keeps what was typed', async ({ page, signIn }) => {
  // Read at each request: at first the save fails by its status, later with status 200 and a body
  // that says `success: false`. Both have to count as failures.
  let status = 500;
  await page.route(/\/(save|saveinfospersos)$/, (route) => route.fulfill({ status, json: { success: false } }));
  await signIn('alice', '/profil/coordonnees-profil/0');
  await field(page, 'Second e-mail').fill('alice@new.example');
  await save(page);
  await expect(failed(page)).toBeVisible();
  await expect(field(page, 'Second e-mail')).toHaveValue('alice@new.example');

  status = 200;
  await page.goto('/profil/identite-profil');
  await field(page, /First name/).fill('Alix');
  await save(page);
  await expect(failed(page)).toBeVisible();
  await expect(field(page, /First name/)).toHaveValue('Alix');
  // A failed save must not lead back to the menu, where the typed name would be lost.
  await expect(page).toHaveURL('/profil/identite-profil');
});

test('an account number is checked, and its bank is looked up', async ({ backEnd, page, signIn }) => {
  await signIn('alice', '/profil/references-bancaires-profil');
  // The user cannot type the BIC; it comes from the lookup, so a changed IBAN has to empty it.
  await expect(field(page, 'BIC')).toBeDisabled();
  // Differs from the valid number used below only in its last digit, 1 instead of 0, so its check
  // digits no longer fit.
  await field(page, 'IBAN').fill('DE89370400440532013001');
  await field(page, 'IBAN').blur();
  await expect(field(page, 'BIC')).toHaveValue('');
  await save(page);
  await expect(page.getByText('The IBAN is not valid.')).toBeVisible();
  await expect(page.getByText('BIC: this field is required.')).toBeVisible();

  // The answer for an account that was replaced meanwhile is of no use.
  const first = await hold(page, 'referencesbancairessaisie/deductionBic');
  await field(page, 'IBAN').fill('FR1420041010050500013M02606');
  await button(page, 'Search').click();
  await expect.poll(() => first.count).toBe(1);
  await field(page, 'IBAN').fill('DE89370400440532013000');
  await field(page, 'IBAN').blur();
  // The wait is created before the answer is let go, otherwise the answer could pass unnoticed. It
  // is awaited only afterwards.
  const answer = page.waitForResponse(/deductionBic/);
  first.letGo();
  await answer;
  // The late answer belongs to the French account, while the field now holds the German one, so
  // the BIC must stay empty.
  await expect(field(page, 'BIC')).toHaveValue('');
  // The hold is still in place but has been released, so this lookup is answered at once.
  await button(page, 'Search').click();
  await expect(field(page, 'BIC')).toHaveValue('LUMNDEFF');
  await expect(page.getByText('this field is required')).toHaveCount(0);
  await save(page);
  await expect(saved(page)).toBeVisible();
  const own = backEnd.world.profile(backEnd.world.person(1));
  // The home town is checked too, as a save of the bank account has to leave the address alone.
  expect([own.bank.iban, own.bank.bic, own.home.city?.nom]).toEqual([
    'DE89370400440532013000',
    'LUMNDEFF',
    'Vincennes',
  ]);
});

test('an account without IBAN is found by the address of its bank', async ({ backEnd, page, signIn }) => {
  await signIn('alice', '/profil/references-bancaires-profil');
  await page.locator('ion-select').click();
  await page.getByRole('radio', { name: 'BBAN and bank address' }).click();
  await button(page, 'OK').click();
  await expect(field(page, 'IBAN')).toHaveCount(0);
  await field(page, 'Account number').fill('88120457');
  // An address that is only begun is refused, with a message that names the parts it needs.
  await field(page, 'House number').fill('40');
  await save(page);
  await expect(page.getByText('The street, postcode and town of the bank are required.')).toBeVisible();
  await field(page, 'City').fill('London');
  await save(page);
  // With the town filled in, the next save gets as far as the missing country.
  await expect(page.getByText('Country of the bank: this field is required.')).toBeVisible();
  await button(page, 'Country of the bank').click();
  await pick(page, 'united k', /United Kingdom/);
  await save(page);
  await expect(saved(page)).toBeVisible();
  const { bank } = backEnd.world.profile(backEnd.world.person(1));
  // The account had an IBAN and a BIC before; changing its kind has to clear both to null, not
  // leave them beside the new number.
  expect(bank).toMatchObject({ kind: 3, bban: '88120457', iban: null, bic: null, country: 'GB' });
});

test('a new name and language', async ({ backEnd, page, signIn }) => {
  await signIn('alice', '/profil/menu-profil');
  await button(page, /^Identity/).click();
  await field(page, /First name/).fill('');
  await save(page);
  await expect(page.getByText('First name: this field is required.')).toBeVisible();
  await field(page, /First name/).fill('Alix');
  await button(page, /^Language/).click();
  await pick(page, 'fr', /French/);
  await save(page);
  const notice = page.getByRole('alertdialog', { name: 'Change of language' });
  await expect(notice).toBeVisible();
  // The notice lies over the menu: the page has already moved on by the time it is answered.
  await expect(page).toHaveURL('/profil/menu-profil');
  await notice.getByRole('button', { name: 'OK' }).click();
  expect(backEnd.world.person(1).prenom).toBe('Alix');

  await button(page, /^Identity/).click();
  // The back-end speaks French to her from now on.
  await expect(field(page, /Prénom/)).toHaveValue('Alix');
  // The second tap must not lead past the menu to the page before it.
  await button(page, 'Back').dblclick();
  await expect(page).toHaveURL('/profil/menu-profil');
});

test('every page of the profile survives a reload and knows the way back', async ({ page, signIn }) => {
  await signIn('alice', '/profil/menu-profil');
  // Each entry is paired with something that appears only on its own page, to tell that the page
  // has really opened.
  for (const [entry, content] of [
    ['My contact details', field(page, 'Second e-mail')],
    ['Bank details', field(page, 'IBAN')],
    ['Terms and conditions', button(page, 'Withdraw my consent')],
  ] as const) {
    // A double tap must open the page once; opened twice, a single Back would lead to the same
    // page again and not to the menu.
    await button(page, entry).dblclick();
    await expect(content).toBeVisible();
    await page.reload();
    await expect(content).toBeVisible();
    await button(page, 'Back').click();
    await expect(page).toHaveURL('/profil/menu-profil');
    await expect(button(page, entry)).toBeVisible();
  }
  // Back while the answers are still on their way, and in again.
  const models = await hold(page, 'infopersosaisie');
  await button(page, 'My contact details').click();
  await expect.poll(() => models.count).toBe(1);
  await page.goBack();
  await expect(page).toHaveURL('/profil/menu-profil');
  await button(page, 'My contact details').click();
  // The second visit asks for the data itself and does not lean on the call that the first visit
  // left behind.
  await expect.poll(() => models.count).toBe(2);
  models.letGo();
  await expect(field(page, 'Second e-mail')).toHaveValue('alice@home.example');

  // Opened by a link, there is no page to go back to.
  await page.goto('/profil/identite-profil');
  await expect(field(page, /First name/)).toBeVisible();
  await button(page, 'Back').click();
  // Without a page before it, Back leads to the home page and does nothing outside the
  // application.
  await expect(page).toHaveURL(/\/home/);
});

test('who withdraws the consent to the terms is signed out', async ({ page, signIn }) => {
  await signIn('alice', '/profil/cgu-profil');
  await page.route('**/api/auth/cgu/refuse', (route) => route.fulfill({ json: { result: false } }));
  // Waits for the question to close, so that the next round cannot press a button of the former
  // one.
  const withdraw = async (answer: string) => {
    await button(page, 'Withdraw my consent').click();
    await page.getByRole('alertdialog').getByRole('button', { name: answer }).click();
    await expect(page.getByRole('alertdialog')).toHaveCount(0);
  };
  // Cancel must change nothing, as the second round needs the same button to be there still.
  await withdraw('Cancel');
  await withdraw('Reject');
  await expect(page.getByText('The refusal could not be recorded.')).toBeVisible();

  // Without the route the back-end answers itself, and this time the refusal is recorded.
  await page.unroute('**/api/auth/cgu/refuse');
  await withdraw('Reject');
  await expect(page).toHaveURL('/login/login-accueil');
  await expect(page.getByText('successfully declined')).toBeVisible();
  // The session has to be over as well: a profile page opened by its address leads to the login
  // again.
  await page.goto('/profil/menu-profil');
  await expect(page).toHaveURL('/login/login-accueil');
});
