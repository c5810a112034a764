/*
 * Drives the component page at /composants in a real browser, signed in as alice at the start of
 * each test. Two areas of fields are found by test id: one form that the back-end answers and
 * redraws, and one set of fields whose windows are opened, cancelled and confirmed. The remaining
 * tests read the accessibility tree and scroll a list that loads in pages. State is shared within
 * a test and not between tests, so the order of steps inside a test matters: later expectations
 * rest on values entered earlier.
 */
import type { Page } from '@playwright/test';
import { expect, test } from './fixture.ts';

/**
 * A locator is looked up again at each use, so one kept in a constant still finds its field after
 * the form has been redrawn.
 */
const field = (page: Page, form: string, name: string) => page.getByTestId(form).locator(`[data-cy=${name}]`);

test('the answer to a change redraws the form around the user', async ({ page, signIn }) => {
  await signIn('alice', '/composants');
  const sample = (name: string) => field(page, 'sample-form', name);
  await sample('distance').getByLabel('Distance').fill('218.4');
  await sample('voiture').getByLabel('By car').check();

  const remark = sample('remarque').getByLabel('Remark');
  await remark.pressSequentially('With');
  // The height on the page before the fields change, kept as the reference for the comparison
  // further down.
  const place = await remark.boundingBox();
  // One field goes, two come, one is corrected, and the user goes on typing.
  await expect(sample('plaque')).toBeVisible();
  await expect(sample('billet')).toHaveCount(0);
  await expect(sample('distance').getByLabel('Distance')).toHaveValue('218');
  await expect(remark).toBeFocused();
  // Fields come and go around the remark, yet it may shift by less than 2 pixels: from 400 to
  // 401.5 passes, to 402 fails.
  expect(Math.abs((await remark.boundingBox())!.y - place!.y)).toBeLessThan(2);
  // These keys go to whatever has the focus, not to a named field. Had the redraw replaced the
  // input or moved the caret, the text below would be incomplete or out of order.
  await page.keyboard.type(' two guests');
  await expect(remark).toHaveValue('With two guests');

  // Straight from the input: the save waits for its change and checks the form that comes back.
  await page.getByRole('button', { name: 'Save' }).click();
  await expect(page.locator('ion-toast')).toContainText('arrivee, plaque');
  await expect(sample('plaque')).toContainText('Number plate: this field is required.');
  // The message must also be tied to the input as its description, or a screen reader would not
  // read it out with the field.
  await expect(sample('plaque').getByRole('textbox')).toHaveAccessibleDescription(/required/);
  await sample('plaque').getByRole('textbox').fill('AB-123-CD');
  await sample('arrivee').getByRole('textbox').fill('Paris');
  // A corrected field has its room back.
  expect((await sample('plaque').getByRole('textbox').boundingBox())!.width).toBeGreaterThan(200);
  await sample('depart').getByRole('textbox').fill('panne');
  // A change that is refused stops the save that waits for it, and the field tells what the back-end knows.
  await page.getByRole('button', { name: 'Save' }).click();
  // An earlier toast may still be on the page, and a locator that matches two would fail; the last
  // one is the newest.
  await expect(page.locator('ion-toast').last()).toContainText('could not be saved');
  // The refused text gives way to the value the back-end holds, while the accepted "Paris" in the
  // other field stays.
  await expect(sample('depart').getByRole('textbox')).toHaveValue('Lille');
  await expect(sample('arrivee').getByRole('textbox')).toHaveValue('Paris');
  await page.getByRole('button', { name: 'Save' }).click();
  await expect(page.locator('ion-toast').last()).toContainText('Saved');
});

test('a picker and a calendar work by keyboard, and Escape changes nothing', async ({ page, signIn }) => {
  await signIn('alice', '/composants');
  const states = (name: string) => field(page, 'field-states', name);
  // Matched by its beginning, so the locator holds whatever follows the label.
  const currency = states('currency').getByRole('button', { name: /^Currency/ });
  await currency.press('Enter');
  await expect(page.locator('ion-modal')).toBeVisible();
  await page.keyboard.press('Escape');
  // Gone from the document, not merely hidden, so the next window is the sole match for its
  // locator.
  await expect(page.locator('ion-modal')).toHaveCount(0);
  await expect(currency).toContainText('Euro');

  await currency.press('Enter');
  await page.locator('ion-modal').getByText('Swiss Franc').first().click();
  await expect(currency).toContainText('Swiss Franc');
  await expect(page.locator('ion-modal')).toHaveCount(0);

  await states('time').getByRole('button').press('Enter');
  // A list of texts checks number and order too: exactly two active options, first 14, then 05.
  await expect(page.locator('ion-picker-column-option.option-active')).toHaveText(['14', '05']);
  await page.getByRole('button', { name: 'Clear' }).click();
  await expect(page.locator('ion-modal')).toHaveCount(0);
});

test('a day is chosen together with its time', async ({ page, signIn }) => {
  await signIn('alice', '/composants');
  await page.getByRole('button', { name: '03/14/2025 6:00 PM' }).click();
  await expect(page.getByRole('dialog', { name: 'Date' })).toBeVisible();
  await page.getByRole('button', { name: 'Thursday, March 13' }).click();
  // The same moment in another notation: 6:00 PM on the field is 18:00 in the window.
  await page.getByRole('button', { name: /18:00/ }).click();
  const hours = page.getByRole('slider', { name: 'Select an hour' });
  await expect(hours).toHaveAttribute('aria-valuetext', /18/);
  // A wheel that still turns has another hour under the finger.
  const rests = () =>
    hours.evaluate(async (slider) => {
      const wheel = (slider.getRootNode() as ShadowRoot).querySelector('.picker-opts')!;
      // NaN equals nothing, so the loop runs at least once. It ends when two readings 300 ms apart
      // agree, for example 340 and then 340 again.
      for (let place = NaN; place !== wheel.scrollTop;) {
        place = wheel.scrollTop;
        await new Promise((done) => setTimeout(done, 300));
      }
    });
  // From 18, two presses lead to 20. Waiting for the expected hour after each press keeps the
  // second from being lost in the movement of the first.
  for (const hour of [/19/, /20/]) {
    await rests();
    await hours.press('ArrowUp');
    await expect(hours).toHaveAttribute('aria-valuetext', hour);
  }
  await expect(page.getByRole('button', { name: /20:00/ })).toBeVisible();
  // Escape closes the choice of time but keeps the hour; the day and 20:00 are taken over together
  // by OK, as 03/13/2025 8:00 PM.
  await page.keyboard.press('Escape');
  await page.getByRole('button', { name: 'OK' }).click();
  await expect(page.getByRole('button', { name: '03/13/2025 8:00 PM' })).toBeVisible();
});

test('every list can be chosen from', async ({ page, signIn }) => {
  // Triples the time limit, since six lists are opened and closed one after the other.
  test.slow();
  await signIn('alice', '/composants');
  for (const name of ['chosen', 'langue', 'service', 'dossier1', 'from', 'nature']) {
    const choice = field(page, 'field-states', name).getByRole('button');
    const before = (await choice.innerText()).trim();
    await choice.click();
    const modal = page.locator('ion-modal');
    if (name === 'nature') await modal.locator('ion-segment-button').last().click();
    const rows = modal.locator('.pick-row');
    // A row other than the present choice is taken, or the change could not be told from no
    // change. An empty field has nothing to exclude and takes the first row.
    await (before ? rows.filter({ hasNotText: before }) : rows).first().click();
    await expect(modal).toHaveCount(0);
    await expect(choice).not.toHaveText(before);
  }
});

test('every control has a name for those who do not see it', async ({ page, signIn }) => {
  await signIn('alice', '/composants');
  // The tree below is read once, without retries, so the fields must have been drawn before.
  await field(page, 'field-states', 'tva').waitFor();
  // The DevTools protocol is spoken by Chromium alone, so this test cannot run in another browser
  // engine.
  const session = await page.context().newCDPSession(page);
  const { nodes } = await session.send('Accessibility.getFullAXTree');
  const controls = nodes.filter(({ role }) =>
    /^(button|checkbox|combobox|progressbar|switch|textbox)$/.test(`${role?.value}`),
  );
  // Guards the next line, which would also pass if the tree held no controls at all.
  expect(controls.length).toBeGreaterThan(60);
  expect(controls.filter(({ name, ignored }) => !ignored && !`${name?.value ?? ''}`.trim())).toEqual([]);
  // A box of an expense that can only be read.
  await expect(
    page.getByText('Exceptional', { exact: true }).locator('..').getByRole('img', { name: 'Yes' }),
  ).toBeVisible();
});

test('a long list grows both ways around the user, and asks again for a page that failed', async ({ page, signIn }) => {
  await signIn('alice', '/composants');
  // Exact, because "Texte 1" would otherwise match "Texte 10" as well.
  const row = (number: number) => page.locator('app-list-states p').getByText(`Texte ${number}`, { exact: true });
  const top = async () => (await row(9).boundingBox())!.y;
  await row(9).scrollIntoViewIfNeeded();
  const before = await top();
  // Attached is enough: the earlier rows are added above, possibly out of view, and row 9 must not
  // move by 2 pixels or more.
  await expect(row(1)).toBeAttached();
  expect(Math.abs((await top()) - before)).toBeLessThan(2);

  await row(16).scrollIntoViewIfNeeded();
  await page.locator('app-list-states').getByText('Retry').click();
  await row(24).scrollIntoViewIfNeeded();
  await row(30).scrollIntoViewIfNeeded();
  await expect(page.locator('app-list-states qel-list-edge ion-spinner')).toHaveCount(0);
  // The total shows that the page asked for twice was added once, and that loading stops at row
  // 30.
  await expect(page.locator('app-list-states p')).toHaveCount(30);
});
