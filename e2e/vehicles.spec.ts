/*
 * Covers vehicles and their odometer readings as different people meet them: an employee with a
 * personal or a company car, somebody who may only look, and an approver. The tests act through
 * the pages and then compare the back end's world with what was typed, so both the display and the
 * stored values are checked. Helpers find controls by their accessible names, answer the date
 * window, and hold saves back to count them. Records are prepared in the world before the page
 * that shows them is opened.
 */
import type { Page } from '@playwright/test';
import { expect, test } from './fixture.ts';

/**
 * A plain string matches any part of the name and ignores case. Patterns such as /^Vehicle/ are
 * used where that would catch too much, for example "See my vehicle".
 */
const button = (page: Page, name: string | RegExp) => page.getByRole('button', { name });
const field = (page: Page, name: string | RegExp) => page.getByRole('textbox', { name });
const toast = (page: Page, text: string | RegExp) => page.locator('ion-toast').filter({ hasText: text });
/**
 * Pages left behind stay in the outlet with the class ion-page-hidden. Leaving them out keeps a
 * selector from matching the same element on an earlier page.
 */
const shown = (page: Page, selector: string) => page.locator(`ion-router-outlet > :not(.ion-page-hidden) ${selector}`);
/** Pushes the last card into view. */
const swipeToLast = async (page: Page) => {
  // The browser cuts 5000 down to the furthest position the track allows, so the number of cards
  // does not matter.
  await shown(page, '.track').evaluate((track) => (track.scrollLeft = 5000));
  // Waits until the page has noticed the scroll, because the buttons below the track follow the
  // card in view.
  await expect(shown(page, 'qel-dots i').last()).toHaveClass('on');
};

/** Answers the window with a calendar or a clock as it stands. */
const confirm = (page: Page) =>
  page
    .locator('qel-date-window')
    .getByRole('button', { name: /^(OK|Done)$/ })
    .click();

/** Counts the calls to a path, and holds their answers back until the test lets them go. */
async function hold(page: Page, path: string) {
  // Set while the Promise is being built, hence before the object below takes it over.
  let letGo!: () => void;
  const released = new Promise<void>((resolve) => (letGo = resolve));
  // The caller gets this very object, so its count goes on rising after hold has returned.
  const calls = { count: 0, letGo };
  await page.route(path, async (route) => {
    // Counted before the wait, so a request shows up while its answer is still held.
    calls.count++;
    await released;
    await route.continue();
  });
  return calls;
}

test('a report that lacks a reading gets it on the way to its approval', async ({ backEnd, page, signIn }) => {
  const { world } = backEnd;
  const note = world.note('Customer round');
  await signIn('bruno', `/expense-saisie/note/${note.id}`);
  await expect(page.locator('qel-frais-row').first()).toBeVisible();
  await button(page, /Submit/).click();
  await page.getByRole('alertdialog').getByRole('button', { name: 'Enter a reading' }).click();

  await expect(page.getByText('Reading required for')).toBeVisible();
  await button(page, 'Got it').click();
  await button(page, /FT-630-AD/).dblclick();
  await expect(page.getByText('412 km')).toBeVisible();
  await button(page, 'Enter a reading').click();
  // Sent empty on purpose: both messages must appear together, not one after the other.
  await button(page, 'Confirm').click();
  await expect(page.getByText('The reading date is required.')).toBeVisible();
  await expect(page.getByText('The odometer reading is required.')).toBeVisible();

  // A time alone means today.
  await button(page, /^Reading time/).click();
  await confirm(page);
  await expect(page.getByText('The reading date is required.')).toHaveCount(0);
  await button(page, /^Reading date/).click();
  await confirm(page);
  // Typed with a comma, the reading is shown as 60412.5 km and stored as the number 60412.5.
  await field(page, 'Odometer reading').fill('60412,5');
  const saves = await hold(page, '**/api/expense/relevecompteur');
  // The first save is still held when the second tap comes, so a form that does not lock itself
  // would send two.
  await button(page, 'Confirm').dblclick();
  await expect.poll(() => saves.count).toBe(1);
  saves.letGo();
  await expect(toast(page, 'has been saved')).toBeVisible();
  await expect(page.getByText('60412.5 km')).toBeVisible();
  // Looked at again after the save is through, because a second request could also have left late.
  expect(saves.count).toBe(1);
  expect(world.readings.at(-1)).toMatchObject({ vehicleId: 102, nbReleve: 60_412.5 });

  // Straight to the report, not to the list of vehicles.
  await button(page, 'Back').click();
  await expect(page).toHaveURL(`/expense-saisie/note/${note.id}`);
  await button(page, /Submit/).click();
  await expect(page).toHaveURL(/\/expense-workflow\/signataires$/);
});

test('a new vehicle with its registration document, which goes again', async ({ backEnd, page, signIn }) => {
  const { world } = backEnd;
  // A function and not a value: the last vehicle is looked up at each call, so it is the new one
  // once the save has gone through.
  const vehicle = () => world.personalVehicles.at(-1)!;
  await signIn('alice', '/profil/menu-profil');
  await button(page, /Personal vehicles/).click();
  await button(page, 'Add a vehicle').click();
  await button(page, 'Save').click();
  // Being on the page is not enough. The form is long, and the message has to be scrolled to where
  // the user sees it.
  await expect(page.getByText('Number plate: this field is required.')).toBeInViewport();

  await button(page, 'Add the registration document').click();
  // Listens before the click that opens the chooser, and is awaited only afterwards. Awaiting it
  // here would block the test, since the click would never come.
  const opened = page.waitForEvent('filechooser');
  await button(page, 'Add a document').click();
  await (await opened).setFiles({ name: 'Card.pdf', mimeType: 'application/pdf', buffer: Buffer.from('%PDF-1.4') });
  // The file was handed over as Card.pdf; its name is shown and stored in lower case.
  await expect(page.getByText('card.pdf')).toBeVisible();

  await field(page, 'Number plate').fill('GH-482-LM');
  await button(page, /^First registration/).click();
  await confirm(page);
  // The document of a new car names its CO₂ rate.
  await expect(page.getByText('No CO₂ rate on the document')).toHaveCount(0);
  await field(page, 'CO₂ rate').fill('98,5');
  await button(page, /^Fuel/).click();
  // Capitals here and small letters for the person below: both searches must ignore case.
  await page.getByRole('searchbox').fill('HYDRO');
  await button(page, 'Hydrogen').click();
  await page.locator('qel-select-row', { hasText: 'Fiscal power' }).locator('ion-select').click();
  // Without exact, the name would also match a longer one that contains it, such as 17 CV.
  await page.getByRole('radio', { name: '7 CV', exact: true }).click();
  await button(page, 'OK').click();
  await button(page, 'Add a person').click();
  await page.getByRole('searchbox').fill('ferrari');
  await button(page, /Grace Ferrari/)
    .first()
    .click();
  await expect(page.locator('app-autres-personnes')).toContainText('Grace Ferrari');

  await button(page, 'Save').click();
  // The plate is already taken, so the save is refused and the form stays open with everything
  // filled in. Only the plate is changed before the next try.
  await expect(toast(page, 'belongs to another vehicle')).toBeVisible();
  // A space, a slash and a percent sign have a meaning of their own in addresses. The plate must
  // still read the same on the mileage page, even after a reload.
  await field(page, 'Number plate').fill('AB 1/2 %');
  const saves = await hold(page, '**/vehiculeperso/save');
  await button(page, 'Save').dblclick();
  await expect.poll(() => saves.count).toBe(1);
  saves.letGo();
  await expect(page).toHaveURL(/vehicules-personnels$/);
  expect(saves.count).toBe(1);
  expect(vehicle()).toMatchObject({ tauxCo2: 98.5, typeCarburant: 17, puissanceFiscale: 7, typeReception: 2 });
  expect([vehicle().document?.fileName, vehicle().affPersonnes[0]?.prenom]).toEqual(['card.pdf', 'Grace']);

  // The list stands once in the history.
  await expect(button(page, 'Monthly mileage')).toBeVisible();
  // One step back from the list has to reach the menu, where the button is. Had the form left a
  // second list behind, that would show instead.
  await page.goBack();
  await button(page, /Personal vehicles/).click();

  // What stands below belongs to the vehicle in view.
  await expect(button(page, 'Also used by')).toBeVisible();
  await swipeToLast(page);
  await expect(button(page, 'Add a vehicle')).toHaveCount(0);
  await button(page, 'Monthly mileage').click();
  await expect(page.getByText('Vehicle AB 1/2 %')).toBeVisible();
  await expect(page.getByText('No mileage for this vehicle yet')).toBeVisible();
  await page.reload();
  await expect(page.getByText('Vehicle AB 1/2 %')).toBeVisible();
  await button(page, 'Back').click();

  // The list was loaded anew after the reload and starts at its first card, so the new vehicle has
  // to be swiped to again.
  await swipeToLast(page);
  await button(page, 'Edit the vehicle').click();
  await page.locator('app-carte-grise').getByRole('button', { name: 'Delete' }).click();
  await page.getByRole('alertdialog').getByRole('button', { name: 'Delete' }).click();
  await button(page, /^No longer used since/).click();
  await confirm(page);
  // With an end date set, the other driver can no longer be removed.
  await expect(button(page, /^Delete Grace/)).toHaveCount(0);
  await button(page, 'Save').click();
  await expect(page).toHaveURL(/vehicules-personnels$/);
  expect(vehicle().document).toBeUndefined();
  // The day is stored as midnight UTC, without the hour at which the test ran.
  expect(vehicle().dateSortie).toMatch(/T00:00:00Z$/);
});

test('who may only look at his vehicle can take its document away where the company lets him', async ({
  backEnd,
  page,
  signIn,
}) => {
  // Looked up at each call by its owner, so the checks see the record as it stands after the save.
  const vehicle = () => backEnd.world.personalVehicles.find(({ owner }) => owner === 3)!;
  backEnd.world.accounts.chloe.language = 'en-US';
  await signIn('chloe', '/profil/vehicules-personnels');
  const open = async () => {
    await button(page, 'See my vehicle').click();
    // The disabled plate shows that the form opened for reading only.
    await expect(field(page, 'Number plate')).toBeDisabled();
  };
  await open();
  await expect(page.locator('app-carte-grise')).toContainText('See the registration document');
  // While the company keeps the document, the page offers nothing that changes the vehicle.
  await expect(button(page, /^(Delete|Save|Add)/)).toHaveCount(0);

  vehicle().keepsDocument = false;
  // The page has to be left and opened again to learn of the changed permission.
  await button(page, 'Back').click();
  await open();
  await button(page, 'Delete').click();
  await page.getByRole('alertdialog').getByRole('button', { name: 'Delete' }).click();
  await button(page, 'Save').click();
  await expect(page).toHaveURL(/vehicules-personnels$/);
  // Taking the document away must leave the rest intact, including a CO₂ rate of 0, which is a
  // value and not a gap.
  expect(vehicle()).toMatchObject({ document: undefined, typeCarburant: 4, tauxCo2: 0 });
});

test('readings of a company vehicle outside any report', async ({ backEnd, page, signIn }) => {
  const { world } = backEnd;
  await signIn('alice', '/expense-common/sans-context-compteurs');
  await button(page, 'Enter a reading').click();
  await button(page, 'Confirm').click();
  await expect(page.getByText('Vehicle: this field is required.')).toBeVisible();
  await button(page, /^Vehicle/).click();
  await button(page, 'FX-207-QB').click();
  await button(page, /^Reading date/).click();
  await confirm(page);
  // Far below the earlier readings, so the back end refuses it. The form stays open, and 42000 is
  // accepted from there.
  await field(page, 'Odometer reading').fill('12');
  await button(page, 'Confirm').click();
  await expect(toast(page, 'does not fit the readings')).toBeVisible();
  await field(page, 'Odometer reading').fill('42000');
  await button(page, 'Confirm').click();
  await expect(toast(page, 'has been saved')).toBeVisible();

  await button(page, /FX-207-QB/).click();
  await expect(page.getByText('42000 km')).toBeVisible();
  await button(page, /^Odometer reading/)
    .first()
    .click();
  // A reading can be corrected but not moved to another vehicle.
  await expect(button(page, /^Vehicle/)).toBeDisabled();
  await field(page, 'Odometer reading').fill('42001');
  await button(page, 'Confirm').click();
  await expect(page.getByText('42001 km')).toBeVisible();

  const remove = async () => {
    // Looks on the visible page only, and takes the first Delete because each reading may have its
    // own.
    await shown(page, 'app-releves').getByRole('button', { name: 'Delete' }).first().click();
    await page.getByRole('alertdialog').getByRole('button', { name: 'Delete' }).click();
  };
  await page.route('**/relevecompteur/delete', (route) =>
    route.fulfill({ status: 400, json: { message: 'Audited: <i>no</i> deletion' } }),
  );
  await remove();
  // The refusal's tags must appear as typed. Were they rendered as HTML, the text would read
  // "Audited: no deletion" and this would not match.
  await expect(toast(page, 'Audited: <i>no</i> deletion')).toBeVisible();
  // Without this, the second attempt would meet the same made-up refusal.
  await page.unroute('**/relevecompteur/delete');
  await remove();
  await expect(page.getByText('42001 km')).toHaveCount(0);
  expect(world.readings.filter(({ vehicleId }) => vehicleId === 101)).toHaveLength(2);
});

test('an approver looks at the odometers of a report and corrects the latest reading', async ({
  backEnd,
  page,
  signIn,
}) => {
  const { world } = backEnd;
  // Picks a report of Alice's, owner 1, by what it holds rather than by a fixed id: it needs an
  // expense of nature VSO.
  const note = world.notes.find(({ id }) =>
    world.expenses.some((e) => e.noteId === id && e.nature?.code === 'VSO' && e.owner === 1),
  )!;
  note.state = 2;
  await signIn('bruno', `/expense-common/note-context-compteurs-vehicules-societes/${note.id}`);
  await expect(page.getByText('(Alice Martin)')).toBeVisible();
  await button(page, /FX-207-QB/).click();
  const readings = shown(page, 'app-releves');
  await expect(readings.getByRole('heading')).toHaveCount(2);
  await expect(button(page, /^(Delete|Enter a reading)$/)).toHaveCount(0);
  // Playwright refuses a click that matches several elements. Two readings are listed, so this
  // also proves that only one can be opened for correction.
  await readings.getByRole('button', { name: /^Odometer reading/ }).click();
  await field(page, 'Odometer reading').fill('41520');
  await button(page, 'Confirm').click();
  await expect(page.getByText('41520 km')).toBeVisible();
  await button(page, 'Back').click();
  await expect(page).toHaveURL(`/expense-controle/note/${note.id}`);

  // From a report that is decided, back to it and not to the page that decides.
  Object.assign(note, { state: 4, decided: new Date().toISOString() });
  await page.goto(`/expense-controle/historique/note/${note.id}`);
  await button(page, 'Odometer reading').click();
  await button(page, /FX-207-QB/).click();
  await expect(page.getByText('41520 km')).toBeVisible();
  // The way back must outlast a reload, so that Back still leads to the decided report.
  await page.reload();
  await expect(page.getByText('41520 km')).toBeVisible();
  await button(page, 'Back').click();
  await expect(page).toHaveURL(`/expense-controle/historique/note/${note.id}`);
});
