/*
 * Drives the form for a report's header in a real browser, always as alice, and reads
 * `backEnd.world` directly to see what was stored. The helpers at the top pick values, set shares
 * and delay calls; the tests combine them with routes that refuse or cut off single calls. A route
 * or a wait must be set up before the click that sends the call. `world` is read without retries,
 * so a test first waits for an address or text that proves the save is over.
 */
import type { Locator, Page } from '@playwright/test';
import type { BackEnd } from '../back-end/app.ts';
import { expect, loseAnswer, test } from './fixture.ts';

const NEW = '/expense-saisie/saisie-note/0';
const CHANGE_TYPE = '**/change-type-note/*';

const field = (page: Page, name: string) => page.locator(`qel-form-field[name=${name}]`);
/**
 * `hasText` matches any part of the text and ignores case, and `first()` settles for the first
 * hit, so the text passed in must tell the rows apart.
 */
const row = (page: Page, text: string) => page.locator('button.pick-row', { hasText: text }).first();
/**
 * Waits for the window to close but not for the back end, which lets tests go on choosing while a
 * call is held.
 */
const choose = async (page: Page, name: string, text: string) => {
  await field(page, name).click();
  await row(page, text).click();
  // A window that closes gives the focus back.
  await expect(page.locator('ion-modal')).toHaveCount(0);
};
/**
 * The decimals are cut off, not rounded: 30.9 must show as 30%.
 */
const share = async (line: Locator, percent: string) => {
  await line.getByRole('button', { name: 'Percentage' }).click();
  await line.page().locator('ion-alert input').fill(percent);
  await line.page().getByRole('button', { name: 'OK' }).click();
  await expect(line).toContainText(`${Math.trunc(Number(percent))}%`);
};
const save = (page: Page) => page.getByRole('button', { name: 'Save' });
const newest = ({ world }: BackEnd) => world.notes.at(-1)!;

/** Keeps the answers to such calls on their way until the test lets them go. */
async function hold(page: Page, calls: string) {
  // The promise runs its callback at once, so `letGo` is set before `hold` returns; the compiler
  // cannot see this, hence the `!`.
  let letGo!: () => void;
  const released = new Promise<void>((resolve) => (letGo = resolve));
  // The call itself waits here, so the back end hears of it only after the release. The promise
  // then stays resolved, and later calls pass without delay.
  await page.route(calls, async (route) => {
    await released;
    await route.continue();
  });
  return letGo;
}

test('a report is made with its header, shared between projects, with a document', async ({
  backEnd,
  page,
  signIn,
}) => {
  await signIn('alice', '/expense-saisie/liste-notes');
  await page.getByRole('button', { name: 'Create a report' }).click();
  await choose(page, 'typeNote', 'Project');
  await choose(page, 'dossier1', 'Atlas');

  await page.getByText('Add a project').click();
  const lines = page.locator('app-split-lines .qel-item');
  await page.getByText('Add a project').click();
  await expect(lines).toHaveCount(3);
  // In haste, the next line would go too.
  await lines.nth(1).getByRole('button', { name: 'Delete' }).dblclick();
  await expect(lines).toHaveCount(2);
  await lines.nth(1).getByRole('button', { name: 'Project' }).click();
  // Boreal has to be there first: in a list still empty, the check that Atlas is missing would
  // pass for nothing.
  await expect(row(page, 'Boreal')).toBeVisible();
  await expect(row(page, 'Atlas')).toHaveCount(0);
  await row(page, 'Boreal').click();
  // 30.9 counts as 30, so 30 + 60 = 90 is turned down and 30 + 70 = 100 is accepted. Were the
  // decimals merely hidden, the second sum would be 100.9.
  await share(lines.nth(0), '30.9');
  await share(lines.nth(1), '60');
  await save(page).click();
  await expect(page.getByText('The shares must add up to 100%.')).toBeVisible();
  await share(lines.nth(1), '70');

  await page.getByRole('button', { name: 'Document' }).click();
  // Left without `await` until after the click, because the event comes during it and would be
  // missed by a later wait.
  const opened = page.waitForEvent('filechooser');
  await page.getByRole('button', { name: 'Add a document' }).click();
  await (await opened).setFiles({ name: 'Order.pdf', mimeType: 'application/pdf', buffer: Buffer.from('%PDF-1.4') });
  await expect(page.getByText('Attachment: order.pdf')).toBeVisible();
  // Saved while he is still in the field.
  await page.getByRole('textbox', { name: 'Description' }).fill('Kick-off');
  await save(page).click();

  await expect(page).toHaveURL(/expense-saisie\/note\/\d+$/);
  expect(newest(backEnd)).toMatchObject({ description: 'Kick-off', document: { fileName: 'order.pdf' } });
  // On the screen the line with 30 came first, yet 70 is stored first, and the form shows it first
  // when opened again.
  expect(newest(backEnd).fileSplit.map(({ affectation }) => affectation)).toEqual([70, 30]);
  // Back leads to the list, not to the form that has just been saved.
  await page.goBack();
  await expect(page).toHaveURL('/expense-saisie/liste-notes');

  // The menu of the note leads back to its header, which a reload leaves as it was saved.
  await page.goto(`/expense-saisie/saisie-note/0/${newest(backEnd).id}`);
  await expect(page.getByText('Edit the report')).toBeVisible();
  await expect(lines.first()).toContainText('70%');
  await page.getByRole('button', { name: 'Delete' }).first().click();
  await choose(page, 'typeNote', 'Standard');
  await save(page).click();
  await expect(page).toHaveURL(/expense-saisie\/note\/\d+$/);
  expect(newest(backEnd)).toMatchObject({ typeId: 1, fileSplit: [], document: undefined });
});

test('nobody waits for an answer, and none takes an entry away', async ({ backEnd, page, signIn }) => {
  await signIn('alice', NEW);
  const letGo = await hold(page, CHANGE_TYPE);
  await choose(page, 'typeNote', 'Business trip');
  await choose(page, 'service', 'Marketing');
  await choose(page, 'dossier1', 'Atlas');
  await choose(page, 'dossier2', 'Atlas');
  const description = page.getByRole('textbox', { name: 'Description' });
  await description.pressSequentially('Fair');
  // This save is asked for while the type change is still held, and typing goes on after it. The
  // answer must then bring up the question without undoing the text or the service.
  await save(page).click();
  await description.click();
  await description.pressSequentially(' in Lyon');
  letGo();
  // Only the answer tells that a trip is expected.
  await page.getByRole('button', { name: 'No', exact: true }).click();
  await expect(page.locator('ion-alert')).toHaveCount(0);
  await expect(description).toHaveValue('Fair in Lyon');
  await expect(field(page, 'service')).toContainText('Marketing');
  await save(page).dblclick();
  await page.getByRole('button', { name: 'Yes' }).click();
  await expect(page).toHaveURL(/expense-saisie\/note\//);
  // The third level was never chosen and stays 0. `expect.any(Number)` would accept 0 for the
  // second as well, so the next line rules that out.
  expect(newest(backEnd)).toMatchObject({ typeId: 5, description: 'Fair in Lyon', files: [1, expect.any(Number), 0] });
  expect(newest(backEnd).files[1]).toBeGreaterThan(0);
});

test('a change that is refused is told, and the field shows what counts', async ({ page, signIn }) => {
  await signIn('alice', NEW);
  await page.getByRole('textbox', { name: 'Description' }).fill('Fair');
  // Only one call is refused, so the same choice further down reaches the back end.
  await page.route(CHANGE_TYPE, (route) => route.fulfill({ status: 400 }), { times: 1 });
  await choose(page, 'typeNote', 'Exhibition');
  await expect(page.getByText('Your last entry could not be saved.')).toBeVisible();
  await expect(field(page, 'typeNote')).toContainText('Standard');
  await expect(page.getByRole('textbox', { name: 'Description' })).toHaveValue('Fair');

  await choose(page, 'typeNote', 'Exhibition');
  await choose(page, 'dossier1', 'Atlas');
  // The levels below cannot stay empty here: the usual ones come by themselves.
  await expect(field(page, 'dossier3')).toContainText('P100');
  await save(page).click();
  await expect(page.getByText('Please fill in: Document')).toBeVisible();
});

test('a note that cannot be loaded can be asked for again, and a refused save loses nothing', async ({
  page,
  signIn,
}) => {
  // Set before signing in, since opening the form already asks for the new note.
  await page.route('**/expense-saisie-notes/new', (route) => route.abort(), { times: 1 });
  await signIn('alice', NEW);
  await expect(save(page)).toHaveCount(0);
  await page.getByText('Retry').click();
  await page.getByRole('textbox', { name: 'Description' }).fill('Fair');
  await page.route('**/expense-saisie-notes/save', (route) => route.abort(), { times: 1 });
  await save(page).click();
  await expect(page.locator('ion-toast')).toBeVisible();
  await expect(page.getByRole('textbox', { name: 'Description' })).toHaveValue('Fair');
});

test('a note made for a receipt is made once, also when its expense is given up', async ({ backEnd, page, signIn }) => {
  const receipt = backEnd.world.receipts.of(1).find(({ noteId }) => !noteId)!;
  const before = backEnd.world.notes.length;
  await signIn('alice', `${NEW}/ged/${receipt.id}/hacienda/0`);
  await save(page).click();
  await row(page, 'Hotel').click();
  await expect(page).toHaveURL(/saisie-frais/);
  // Going back from the expense must lead to the stored note: landing on the header form again
  // could make a second one.
  await page.goBack();
  await expect(page).toHaveURL(new RegExp(`/note/${newest(backEnd).id}$`));
  expect(backEnd.world.notes).toHaveLength(before + 1);
});

test('a note made for a card expense opens where the user does not go on; a rejected expense goes into its own', async ({
  backEnd,
  page,
  signIn,
}) => {
  const before = backEnd.world.notes.length;
  await signIn('alice', `${NEW}/idCarte/3`);
  await save(page).click();
  await expect(page.getByText('Choose an expense type')).toBeVisible();
  await page.getByRole('button', { name: 'Back' }).last().click();
  await expect(page).toHaveURL(new RegExp(`/note/${newest(backEnd).id}$`));

  const refused = backEnd.world.refusedExpenses(backEnd.world.accounts.alice.person)[0]!;
  await page.goto(`${NEW}/refus/${refused.id}`);
  await save(page).click();
  // Either address will do. The slash before `note` matters, as the form's own address contains
  // `saisie-note/` and must not match.
  await expect(page).toHaveURL(/saisie-frais|\/note\//);
  expect(backEnd.world.notes).toHaveLength(before + 2);
});

test.describe('west of Greenwich', () => {
  // Behind UTC, midnight on the first still belongs to the month before: 1 March 00:00 UTC is 28
  // February 19:00 in New York.
  test.use({ timezoneId: 'America/New_York' });

  test('the month that was chosen shows at once', async ({ page, signIn }) => {
    await signIn('alice', NEW);
    const letGo = await hold(page, '**/expense-saisie-notes/change-date');
    await page.locator('#open-date-input-mois').click();
    const sent = page.waitForRequest('**/expense-saisie-notes/change-date');
    await page.locator('ion-modal').getByRole('button', { name: 'Done' }).click();
    // The call has left but is held, so the month checked below cannot come from its answer.
    await sent;
    const month = new Date().toLocaleString('en-US', { month: 'long', year: 'numeric' });
    await expect(field(page, 'date')).toContainText(month);
    letGo();
  });
});

test('the way back is open while an answer is awaited', async ({ page, signIn }) => {
  await signIn('alice', '/expense-saisie/liste-notes');
  await page.getByRole('button', { name: 'Create a report' }).click();
  const letGo = await hold(page, CHANGE_TYPE);
  await choose(page, 'typeNote', 'Exhibition');
  await page.goBack();
  await expect(page).toHaveURL(/liste-notes/);
  letGo();
  // The late answer belongs to the form that was left; the new one must still start with Standard.
  await page.getByRole('button', { name: 'Create a report' }).click();
  await expect(field(page, 'typeNote')).toContainText('Standard');
});

// The last value is how many notes the two saves together may add: one for a new report, none for
// an existing one.
for (const [what, path, more] of [
  ['a new report', NEW, 1],
  ['a report', '/expense-saisie/saisie-note/0/6', 0],
] as const) {
  test(`${what} that is saved in a long tunnel opens at the next try`, async ({ backEnd, page, signIn }) => {
    const before = backEnd.world.notes.length;
    await signIn('alice', path);
    await page.getByRole('textbox', { name: 'Description' }).fill('Fair');
    await page.waitForLoadState('networkidle');
    await loseAnswer(page, 'expense-saisie-notes/save');
    const questions = /expense-common-notes\/notes|expense-saisie-notes\/6/;
    let isSent = false;
    page.on('request', (request) => (isSent ||= request.url().endsWith('expense-saisie-notes/save')));
    // `isSent` is read at each call: loading works as usual, and from the first save on these
    // calls fail too, until `unroute` lets them through.
    await page.route(questions, (route) => (isSent ? route.abort() : route.fallback()));
    await save(page).click();
    await expect(page.getByText('No answer came.')).toBeVisible();
    await page.unroute(questions);
    await page.getByRole('textbox', { name: 'Description' }).fill('Fair in Lyon');
    await save(page).click();
    await expect(page).toHaveURL(/expense-saisie\/note\/\d+$/);
    const note = backEnd.world.notes.find(({ description }) => description === 'Fair in Lyon');
    // The second description marks the note. If none carried it, the id would read "undefined" and
    // the comparison would fail.
    expect([page.url().split('/').at(-1), backEnd.world.notes.length]).toEqual([String(note?.id), before + more]);
  });
}
