/*
 * Enters per diem expenses through the form under German, Polish and Austrian schemes and compares
 * what the phone shows with what the back-end has stored. A test sets the scheme and the clock
 * first, then signs in, enters the dates, chooses destinations, adjusts meals or lodging, and
 * saves; several then open the stored expense again and change it. The helpers share one note, and
 * the back-end's world is read directly in the test process. Dates go through a calendar window
 * and each step waits until windows and veils are gone, because the next click would otherwise hit
 * them.
 */
import type { Locator, Page } from '@playwright/test';
import type { BackEnd } from '../back-end/app.ts';
import type { SchemeName } from '../back-end/world/per-diems.ts';
import { expect, test } from './fixture.ts';

const NOTE = 1;
/**
 * A new expense has 0 in both last places of the path; openAgain puts the id of a stored one
 * there.
 */
const NEW = `/expense-saisie/saisie-perdiem/${NOTE}/0/0`;
/**
 * Kept as a constant because unroute takes a route away only when it gets the same pattern that
 * route was given.
 */
const CHANGE_CALL = `**/api/perdiem/${NOTE}/change`;

const button = (page: Page | Locator, name: string | RegExp) => page.getByRole('button', { name });
/**
 * Satisfied at once when nothing is open yet, so it belongs after an action whose window or veil
 * has already appeared or been closed.
 */
const settled = (page: Page) => expect(page.locator('ion-modal, ion-loading, ion-alert')).toHaveCount(0);
const card = (page: Page, index: number) => page.locator('app-line-card').nth(index);
/**
 * Finds the line by a part of its text and reads the amount from the span inside it.
 */
const total = (page: Page, name: string) => page.locator('qel-perdiem-totals p', { hasText: name }).locator('span');
/**
 * Gives one amount for each stored per diem of the note. A list that still has one entry after a
 * second save therefore shows that the expense was replaced, not added again.
 */
const saved = ({ world }: BackEnd) =>
  world.expenses.filter(({ noteId, perDiem }) => noteId === NOTE && perDiem).map(({ amount }) => amount);

async function chooseDay(page: Page, name: string) {
  // Before the window lies still and is ready, bringing the day into sight would turn the page of the calendar.
  await button(page.locator('qel-date-window'), 'OK').hover();
  // Without the exact name, "Tuesday, March 3" would also match "Tuesday, March 31".
  await page.locator('ion-datetime.datetime-ready').getByRole('button', { name, exact: true }).click();
}

/** From the next page on, the phone's clock shows this time, however long a slow machine takes. */
async function setClock(page: Page, time: string) {
  // The script runs at the start of later page loads and leaves the current page alone, so it must
  // come before signing in or be followed by a reload. The time has no zone and is read as local
  // time.
  await page.addInitScript((start) => {
    const now = Date.parse(start);
    window.Date = new Proxy(Date, {
      // Without a first argument, new Date() gives the set moment again and again, as the clock
      // does not move. Given arguments are passed on unchanged. Only construction is caught, so
      // Date.now() still tells the real time.
      construct: (date, [first, ...others]: [number, number]) => new date(first ?? now, ...others),
    });
  }, time);
}

/** Takes what the calendar or the clock shows. */
async function takeTime(page: Page) {
  await button(page.locator('qel-date-window'), 'OK').click();
  // The window must be gone before the next click, which it would otherwise catch.
  await expect(page.locator('qel-date-window')).toHaveCount(0);
}

/** Opens on the present moment, or on the earliest end. */
async function enterDate(page: Page, field: 'Start' | 'End', day?: string) {
  await button(page, field).first().click();
  if (day) await chooseDay(page, day);
  await takeTime(page);
  await settled(page);
}

async function chooseZone(page: Page, name: string) {
  // A part of the text is enough to match, so "Frankreich" would also fit "Frankreich, Paris"; the
  // first row wins, and the full name is needed for a region.
  await page.locator('button.pick-row', { hasText: name }).first().click();
  await expect(page.locator('app-search-picker, ion-loading')).toHaveCount(0);
}

async function openLine(page: Page, index: number) {
  await card(page, index).locator('header button').first().click();
}

async function save(page: Page) {
  await button(page, 'Save').click();
  // The message is awaited before the address, so a refused save stops here and not at some later
  // step.
  await expect(page.getByText('The expense has been saved.')).toBeVisible();
  await expect(page).toHaveURL(`/expense-saisie/note/${NOTE}`);
}

/** As its owner does it from the view of the expense. */
async function openAgain(page: Page, { world }: BackEnd) {
  // The per diem saved last on this note. There has to be one, or reading its id throws.
  const { id } = world.expenses.filter(({ noteId, perDiem }) => noteId === NOTE && perDiem).at(-1)!;
  await page.goto(`/expense-saisie/saisie-perdiem/${NOTE}/${id}/${id}`);
  await settled(page);
}

async function begin(
  page: Page,
  scheme: SchemeName,
  backEnd: BackEnd,
  signIn: (name: 'alice', path: string) => Promise<void>,
) {
  // Scheme and clock have to be set before the form is loaded. The journey then runs from Monday,
  // March 2, 08:30 to Wednesday, March 4, which gives three day cards with the indexes 0 to 2.
  backEnd.world.perDiemScheme = scheme;
  await setClock(page, '2026-03-02T08:30:00');
  await signIn('alice', NEW);
  await enterDate(page, 'Start');
  await enterDate(page, 'End', 'Wednesday, March 4');
}

test('a German round trip is computed on the phone, to the cent that the back-end finds', async ({
  backEnd,
  page,
  signIn,
}) => {
  await begin(page, 'german', backEnd, signIn);
  await button(page, /^Destination/).click();
  await chooseZone(page, 'Frankreich, Paris');
  // Three days without deductions: 39 + 58 + 39 = 136.
  await expect(total(page, 'Net')).toHaveText('€136.00');
  await expect(card(page, 0)).toContainText('Monday');

  // A tap on a meal switches its deduction, here 40 % of 58, which is 23.20. The same tap after
  // reopening switches it off again.
  await card(page, 0).getByText('Dinner').click();
  await openLine(page, 0);
  await page.locator('qel-select-row').click();
  await page.getByRole('radio', { name: 'Without receipt' }).click();
  await button(page.locator('ion-alert'), 'OK').click();
  // The day shows its gross amount, 39 for the day and 159 for the night, without the 23.20 for
  // the dinner.
  await expect(page.locator('app-saisie-perdiem-detail-jour')).toContainText('€198.00');
  await expect(page.locator('app-saisie-perdiem-detail-jour ion-header')).toContainText('Monday');
  await page.goBack();
  await settled(page);
  // 39 + 159 for the night, 58, 39, less 40 % of 58.
  await expect(total(page, 'Net')).toHaveText('€271.80');
  await expect(total(page, 'of which')).toHaveText('€159.00');
  await save(page);
  expect(saved(backEnd)).toEqual([271.8]);

  await openAgain(page, backEnd);
  await expect(total(page, 'Net')).toHaveText('€271.80');
  await card(page, 0).getByText('Dinner').click();
  await save(page);
  // 39 + 159 + 58 + 39 = 295, now that the dinner is no longer deducted. The single entry shows
  // that the earlier 271.80 was overwritten.
  expect(saved(backEnd)).toEqual([295]);
});

test('several German destinations fill the days behind them, and a day is not left half entered', async ({
  backEnd,
  page,
  signIn,
}) => {
  await begin(page, 'german', backEnd, signIn);
  await button(page, 'Several destinations').click();
  await settled(page);
  await button(page, 'Save').click();
  await expect(page.getByText('Please choose a destination.')).toBeVisible();
  // One message for each of the three days, as every day has a destination of its own in this
  // mode.
  await expect(page.getByText('Destination: this field is required.')).toHaveCount(3);

  await openLine(page, 0);
  const day = page.locator('app-saisie-perdiem-detail-jour');
  await button(day, /^Destination/).click();
  await chooseZone(page, 'Frankreich');
  await button(day, 'Add a stage').click();
  // A further stage cannot be added while the new one is still incomplete.
  await expect(button(day, 'Add a stage')).toBeDisabled();
  await button(day, /^Destination/)
    .last()
    .click();
  await chooseZone(page, 'Polen');
  // The day's own button and the browser's step back have to be refused alike while the second
  // stage lacks its start.
  for (const leave of [() => button(day, 'Back').click(), () => page.goBack()]) {
    await leave();
    await expect(page.getByText('Please enter the start and end times.').last()).toBeVisible();
    await expect(day).toBeVisible();
  }
  await button(day, 'Start').last().click();
  await takeTime(page);
  await button(day, 'Back').click();
  await settled(page);
  // The texts of the card follow each other without spaces. Taking the offered time starts the
  // second stage at 08:32, and the first one then ends a minute earlier, at 08:31.
  await expect(card(page, 0)).toContainText('Frankreich08:30 - 08:31Polen08:32 - 23:59');
  // The third day was never opened: it got its destination from the choice made on the first.
  await expect(card(page, 2)).toContainText('Frankreich');
  // Poland for the first day, France for the others.
  await expect(total(page, 'Net')).toHaveText('€112.00');
  await save(page);
  expect(saved(backEnd)).toEqual([112]);

  await openAgain(page, backEnd);
  await openLine(page, 0);
  await button(day, 'Delete').click();
  await button(day, 'Back').click();
  await settled(page);
  await save(page);
  // With one stage of the first day deleted the total rises from 112 to 125, and there is still
  // one stored per diem.
  expect(saved(backEnd)).toEqual([125]);
});

test('a Polish per diem is computed stage by stage before it can be saved', async ({ backEnd, page, signIn }) => {
  await begin(page, 'polish', backEnd, signIn);
  const stage = page.locator('app-saisie-perdiem-detail-etape');
  await button(page, 'Calculate').click();
  await expect(page.getByText('Place: this field is required.')).toBeVisible();
  await openLine(page, 0);
  await button(stage, /^Destination/).click();
  await chooseZone(page, 'Niemcy');
  await button(stage, 'Back').click();
  await settled(page);

  await button(page, 'Add a destination').click();
  await button(stage, /^Destination/).click();
  // Waiting for a country that must be there proves that the list has loaded. Only then does the
  // absence of Niemcy, already taken by the first stage, mean anything.
  await expect(page.locator('button.pick-row', { hasText: 'Francja' })).toBeVisible();
  await expect(page.locator('button.pick-row', { hasText: 'Niemcy' })).toHaveCount(0);
  await chooseZone(page, 'Wielka Brytania');
  await button(stage, /^Start date/).click();
  // A day after the end of the journey, chosen to be refused. The earliest start allowed is 8:31
  // AM, one minute after the journey begins at 8:30.
  await chooseDay(page, 'Thursday, March 5');
  await takeTime(page);
  await expect(stage.getByText(/^Choose a date between 03\/02\/2026 8:31 AM and 03\/04\/2026/)).toBeVisible();
  await button(stage, /^Start date/).click();
  await chooseDay(page, 'Tuesday, March 3');
  await takeTime(page);
  await stage.getByRole('textbox', { name: 'Lunch' }).fill('1');
  // Without leaving the field.
  await page.goBack();
  await settled(page);

  await button(page, 'Calculate').click();
  await expect(page.getByText('Remark: this field is required.')).toBeVisible();
  await page.getByRole('textbox', { name: 'Remark' }).fill('Fair');
  // Without any answer, the stages stay as they were entered.
  await page.route(CHANGE_CALL, (route) => route.abort());
  await button(page, 'Calculate').click();
  await expect(page.getByText('No answer came.')).toBeVisible();
  await expect(card(page, 1)).toContainText('Wielka Brytania');
  // From here the same calculation reaches the back-end again, with the stages that outlived the
  // failed call.
  await page.unroute(CHANGE_CALL);
  await button(page, 'Calculate').click();
  await expect(button(page, 'Save')).toBeVisible();
  // Kept as text to compare with the stored amount and with the page after reopening. Cutting off
  // the euro sign gives a number as long as the amount has no thousands separator.
  const net = await total(page, 'Net').innerText();
  await openLine(page, 1);
  // The deduction appears in euros and in the currency of the stage; 22.50 / 26.47 is about 0.85
  // pounds to the euro.
  await expect(stage).toContainText(/Deduction €26.47 \(£22.50\)/);
  await button(stage, 'Back').click();
  await settled(page);
  await save(page);
  expect(saved(backEnd)).toEqual([Number(net.slice(1))]);

  await openAgain(page, backEnd);
  await expect(total(page, 'Net')).toHaveText(net);
  const dinners = card(page, 1).getByRole('textbox', { name: 'Dinner' });
  // Typing alone brings the Calculate button back, before the field is left. Leaving it then turns
  // the negative number into 0.
  await dinners.fill('-3');
  await expect(button(page, 'Calculate')).toBeVisible();
  await dinners.blur();
  await expect(dinners).toHaveValue('0');
  await button(card(page, 1), 'Delete').click();
  await button(page, 'Calculate').click();
  await save(page);
  expect(backEnd.world.expenses.at(-1)?.perDiem?.stages).toHaveLength(1);
});

test('Austrian days show an estimate until they are computed', async ({ backEnd, page, signIn }) => {
  await begin(page, 'austrianDays', backEnd, signIn);
  await button(page, 'Calculate').click();
  await expect(page.getByText('Please choose a destination.')).toBeVisible();
  await button(page, /^Destination/).click();
  await chooseZone(page, 'Deutschland');
  await button(page, 'Calculate').click();
  // 18 + 36 + 18 for the three days.
  await expect(total(page, 'Net')).toHaveText('€72.00');
  await openLine(page, 0);
  const day = page.locator('app-saisie-perdiem-detail-jour');
  // Lodging without a receipt adds 28 to the first day, 18 + 28 = 46. The loop ends on the choice
  // with a receipt, so the later totals start from 18 again.
  for (const [lodging, gross] of [
    ['Without receipt', '€46.00'],
    ['With receipt', '€18.00'],
  ]) {
    await day.locator('qel-select-row').click();
    await page.getByRole('radio', { name: lodging }).click();
    await button(page.locator('ion-alert'), 'OK').click();
    await expect(page.locator('ion-alert')).toHaveCount(0);
    await expect(day.locator('qel-amount-list')).toContainText(gross!);
  }
  await button(day, 'Back').click();
  await settled(page);
  await card(page, 2).getByText('Lunch').click();
  await card(page, 2).getByText('Dinner').click();
  await expect(page.getByText('Amounts to be calculated')).toBeVisible();
  // Lunch and dinner would take 36 from a last day worth 18. The estimate already stops at 0 for
  // that day, 72 - 18 = 54, and the calculation confirms it.
  await expect(total(page, 'Net')).toHaveText('€54.00');
  await button(page, 'Calculate').click();
  await expect(page.getByText('Amounts to be calculated')).toHaveCount(0);
  await button(card(page, 2), 'Information').click();
  await expect(page.getByText('The deduction of €36.00 has been limited to €18.00')).toBeVisible();
  await button(page, 'OK').click();
  // A look changes nothing.
  await openLine(page, 0);
  await button(page.locator('app-saisie-perdiem-detail-jour'), 'Back').click();
  await settled(page);
  await save(page);
  expect(saved(backEnd)).toEqual([54]);

  await openAgain(page, backEnd);
  await button(page, 'Several destinations').click();
  await settled(page);
  // A destination replaces those of all days behind it.
  for (const [index, zone] of ['Polen', 'Deutschland'].entries()) {
    await openLine(page, index);
    await button(page.locator('app-saisie-perdiem-detail-jour'), /^Destination/).click();
    await chooseZone(page, zone);
    await button(page.locator('app-saisie-perdiem-detail-jour'), 'Back').click();
    await settled(page);
    await expect(card(page, 2)).toContainText(zone);
  }
  await button(page, 'Calculate').click();
  // 16 and 36; the last day is used up by its meals.
  await expect(total(page, 'Net')).toHaveText('€52.00');
  await save(page);
  expect(saved(backEnd)).toEqual([52]);
});

test('Austrian hours count lunches and dinners alone', async ({ backEnd, page, signIn }) => {
  await begin(page, 'austrianHours', backEnd, signIn);
  await openLine(page, 0);
  const stage = page.locator('app-saisie-perdiem-detail-etape');
  await button(stage, /^Destination/).click();
  await chooseZone(page, 'Frankreich');
  // Two number fields, for lunches and dinners. The field for the nights is filled in after
  // lodging without a receipt has been chosen.
  await expect(stage.getByRole('textbox')).toHaveCount(2);
  await stage.locator('qel-select-row').click();
  await page.getByRole('radio', { name: 'Without receipt' }).click();
  await button(page, 'OK').click();
  // A count of 0 nights passes the calculation but is treated as missing on saving, once lodging
  // without a receipt is claimed.
  await stage.getByRole('textbox', { name: 'Nights' }).fill('0');
  await button(stage, 'Back').click();
  await settled(page);
  await button(page, 'Calculate').click();
  await button(page, 'Save').click();
  await expect(page.getByText('Nights from 2026-03-02: this field is required.')).toBeVisible();
  await openLine(page, 0);
  await stage.getByRole('textbox', { name: 'Nights' }).fill('2');
  await button(stage, 'Back').click();
  await settled(page);
  await button(page, 'Calculate').click();
  await expect(total(page, 'of which')).toHaveText('€48.00');
  await save(page);

  await openAgain(page, backEnd);
  await expect(button(page, 'Save')).toBeVisible();
  await card(page, 0).getByRole('textbox', { name: 'Dinner' }).fill('1');
  await button(page, 'Calculate').click();
  await save(page);
  expect(saved(backEnd)).toHaveLength(1);
});

test('what fails or is refused leaves the journey as it was', async ({ backEnd, page, signIn }) => {
  // Fails one time, so the first load of the form breaks and Retry gets through.
  await page.route(`**/api/perdiem/${NOTE}/0`, (route) => route.abort(), { times: 1 });
  await setClock(page, '2026-03-02T08:30:00');
  await signIn('alice', NEW);
  await expect(button(page, 'Back')).toBeVisible();
  await button(page, 'Retry').click();
  await enterDate(page, 'Start');
  await enterDate(page, 'End');
  await page.getByRole('textbox', { name: 'Remark' }).fill('Fair');

  // The remark outlives the answer to another date.
  await enterDate(page, 'End', 'Wednesday, March 4');
  await expect(card(page, 2)).toBeVisible();
  await expect(page.getByRole('textbox', { name: 'Remark' })).toHaveValue('Fair');

  // Refuses the change to several destinations once. The form must then fall back to the round
  // trip, which the pressed button shows, and keep its days.
  await page.route(CHANGE_CALL, (route) => route.fulfill({ status: 400 }), { times: 1 });
  await button(page, 'Several destinations').click();
  await expect(page.locator('ion-toast')).toBeVisible();
  await expect(button(page, 'Round trip')).toHaveAttribute('aria-pressed', 'true');

  await button(page, 'Save').click();
  await expect(page.getByText('Please choose a destination.')).toBeVisible();
  await expect(card(page, 2)).toBeVisible();

  await button(page, /^Destination/).click();
  await chooseZone(page, 'Polen');
  let saves = 0;
  // Installed after the destination is chosen, so that requests made earlier by the form do not
  // count. True adds 1 and false adds 0.
  page.on('request', (request) => (saves += Number(request.url().endsWith('/change'))));
  await button(page, 'Save').dblclick();
  await expect(page).toHaveURL(`/expense-saisie/note/${NOTE}`);
  // One request and one stored expense for the two clicks.
  expect([saves, saved(backEnd).length]).toEqual([1, 1]);
  // It is not entered once more.
  await page.goBack();
  await expect(page).not.toHaveURL(/saisie-perdiem/);
});

test('a journey that would end at midnight has no form until it ends at another time', async ({
  backEnd,
  page,
  signIn,
}) => {
  backEnd.world.perDiemScheme = 'german';
  // From a start at 15:59 the earliest end that the window offers is midnight, which is refused.
  // The start at 08:00 further down avoids this.
  await setClock(page, '2026-03-02T15:59:00');
  await signIn('alice', NEW);
  await enterDate(page, 'Start');
  let calls = 0;
  page.on('request', (request) => (calls += Number(request.url().endsWith('/change'))));
  await enterDate(page, 'End');
  await expect(page.getByText('The per diem cannot end at midnight.')).toBeVisible();
  // The refusal is made on the phone: no form is asked for from the back-end.
  expect(calls).toBe(0);
  await setClock(page, '2026-03-02T08:00:00');
  // The new time takes effect with this load. When its script runs after the earlier one, it wraps
  // that clock and fills in its own time first, so 08:00 wins.
  await page.reload();
  await enterDate(page, 'Start');
  await enterDate(page, 'End');
  await expect(card(page, 0)).toBeVisible();
});
