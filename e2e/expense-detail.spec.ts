/*
 * Follows single expenses through their detail view, the calendar and the slides, as alice who
 * entered them and as bruno who decides on them. The tests pick an expense from the back-end's
 * `world` by report and amount, build its URL from the ids, act on the page and compare the
 * outcome with the same live object. The last number of the URL, the view, says where the expense
 * was opened from and so where 'Back' leads. Some tests alter the world or the answers on their
 * way, to play a quicker colleague, a failing call or missing data.
 */
import type { Page } from '@playwright/test';
import type { BackEnd } from '../back-end/app.ts';
import { NoteState } from '../back-end/world/notes.ts';
import { changeAnswer, expect, test } from './fixture.ts';

/** A note of Alice's in entry with one expense of every kind, and one that Bruno has to decide on. */
const [ROADSHOW, AT_CONTROL] = [6, 2];

/** The expense of a note that was entered for the amount. */
const expenseOf = ({ world }: BackEnd, noteId: number, amount: number) =>
  world.expenses.find((expense) => expense.noteId === noteId && expense.amount === amount)!;
/**
 * detail(6, 19, 4) gives /expense-saisie/note/6/frais/19/4. The same expense can be opened under
 * several views; in these tests the owner uses 0, 1, 4 and 6, the approver 2, 3 and 5.
 */
const detail = (noteId: number, id: number, view: number) => `/expense-saisie/note/${noteId}/frais/${id}/${view}`;
/**
 * On the way back from an expense its id is appended to this path, which lets the calendar return
 * to it.
 */
const calendar = (noteId: number, view: number) => `/expense-common/note/calendaire/${noteId}/${view}`;

/** The page in sight: those before it stay where they are. */
const shown = (page: Page) => page.locator('ion-router-outlet > .ion-page:not(.ion-page-hidden)').last();
/**
 * Pages underneath and an enlarged picture have 'Back' buttons of their own; the last in the
 * document belongs to what lies on top.
 */
const back = (page: Page) => page.getByRole('button', { name: 'Back' }).last();
const rows = (page: Page) => shown(page).locator('qel-frais-row');
/**
 * Reads the texts at once, without waiting for them. Callers first await the number of rows, so
 * that the calendar has been drawn.
 */
const tagged = (page: Page) => page.locator('app-month-calendar .tag-frais').allTextContents();

/**
 * Kept to the alert, since the button that opened it often has the same name.
 */
async function confirm(page: Page, button: string) {
  await page.locator('ion-alert').getByRole('button', { name: button }).click();
}

/**
 * Drags the row 110 pixels to the left from its middle, in five steps so that the gesture sees a
 * movement and not a jump. That uncovers the row's 'Delete' button, whose question is then
 * confirmed. It does not wait for the deletion itself; the caller has to.
 */
async function deleteRow(page: Page, text: string) {
  const row = rows(page).filter({ hasText: text }).first();
  const { x, y, width } = (await row.boundingBox())!;
  await page.mouse.move(x + width / 2, y + 20);
  await page.mouse.down();
  await page.mouse.move(x + width / 2 - 110, y + 20, { steps: 5 });
  await page.mouse.up();
  await row.getByRole('button', { name: 'Delete' }).click();
  await confirm(page, 'Delete');
}

test('an expense shows all that was entered, its guests and its receipts', async ({ backEnd, page, signIn }) => {
  const { id } = expenseOf(backEnd, ROADSHOW, 26.4);
  await signIn('alice', `/expense-saisie/note/${ROADSHOW}`);
  await rows(page).filter({ hasText: '£26.40' }).click();
  await expect(page).toHaveURL(detail(ROADSHOW, id, 0));
  await expect(shown(page).getByText('i.e. €31.06')).toBeVisible();
  await expect(page.getByText('Opening of the season')).toBeVisible();
  await expect(page.getByText('(Brightwater Ltd / Buyer)')).toBeVisible();

  await page.getByRole('button', { name: 'Show what was read' }).click();
  const zones = page.locator('app-zoom-picture canvas');
  // The canvas gets a width once something is drawn on it. Through 'Enlarge' the same viewer shows
  // the picture alone, and the canvas must stay without one.
  await expect(zones).toHaveAttribute('width', /\d/);
  await back(page).click();
  await page.getByRole('button', { name: 'Enlarge' }).click();
  await expect(page.locator('app-zoom-picture img')).toBeVisible();
  await expect(zones).not.toHaveAttribute('width', /\d/);
  await back(page).click();

  await page.getByRole('button', { name: 'Show contact details' }).click();
  await expect(page.locator('.popover-matricule')).toContainText('Leroy');
  // A key pressed too early may go unheard, so Escape is repeated until the popover has gone.
  await expect(async () => {
    await page.keyboard.press('Escape');
    await expect(page.locator('.popover-matricule')).toHaveCount(0, { timeout: 1000 });
  }).toPass();

  await page.getByRole('button', { name: 'More' }).last().click();
  await page.getByText('Duplicate the expense').click();
  await expect(page).toHaveURL('/expense-saisie/saisie-frais');
  // Leaves the form of the duplicate by the browser's history. The detail view must then still
  // know its own way back to the report.
  await page.goBack();
  await back(page).click();
  await expect(page).toHaveURL(`/expense-saisie/note/${ROADSHOW}`);
});

test('the way back leads to where the expense was opened, after a reload too', async ({ backEnd, page, signIn }) => {
  const own = expenseOf(backEnd, ROADSHOW, 26.4).id;
  const others = expenseOf(backEnd, AT_CONTROL, 182).id;
  // Each pair holds a view and the place to which 'Back' must lead from it. Views 4 and 6 return
  // to a calendar with the id of the expense appended.
  const owners = [
    [0, `/expense-saisie/note/${ROADSHOW}`],
    [1, `/expense-saisie/note-readonly/${ROADSHOW}`],
    [4, `${calendar(ROADSHOW, 4)}/${own}`],
    [6, `${calendar(ROADSHOW, 6)}/${own}`],
  ] as const;
  const approvers = [
    [2, `/expense-controle/note/${AT_CONTROL}`],
    [3, `/expense-controle/historique/note/${AT_CONTROL}`],
    [5, `${calendar(AT_CONTROL, 5)}/${others}`],
  ] as const;
  // `goto` loads the application anew for each pair, so there is no memory of an earlier page to
  // rely on: the target has to follow from the URL alone.
  const tryAll = async (note: number, id: number, ways: readonly (readonly [number, string])[]) => {
    for (const [view, target] of ways) {
      await page.goto(detail(note, id, view));
      await expect(page.locator('qel-frais-resume')).toBeVisible();
      await back(page).click();
      await expect(page).toHaveURL(target);
    }
  };
  await signIn('alice');
  await tryAll(ROADSHOW, own, owners);
  await signIn('bruno');
  await tryAll(AT_CONTROL, others, approvers);
});

test('an approver marks an expense and sends it back, with a reason', async ({ backEnd, page, signIn }) => {
  const expense = expenseOf(backEnd, AT_CONTROL, 48.6);
  await signIn('bruno', detail(AT_CONTROL, expense.id, 2));
  // Opening the expense is enough to mark it with the approver's name. The mark is written by a
  // request that nothing on the page announces, hence the polling.
  await expect.poll(() => expense.mark?.personne.prenom).toBe('Bruno');
  await page.getByRole('button', { name: 'Mark as pending' }).click();
  await page.locator('ion-popover').getByText('Mark as pending').click();
  await expect(page.getByRole('button', { name: 'Remove the mark' })).toBeVisible();
  expect(expense.mark?.statut).toBe(2);

  // Put on hold, it stays so at the next entry.
  await page.reload();
  await expect(page.getByRole('button', { name: 'Remove the mark' })).toBeVisible();

  // Taken from the footer, to tell it from the button of the same name in the alert.
  const refuse = page.locator('ion-footer').getByRole('button', { name: 'Reject' });
  // Two quick clicks may ask only once, which the count of alerts checks. The question is then
  // confirmed without a reason, and the expense must stay as it was.
  await refuse.dblclick();
  await expect(page.locator('ion-alert')).toHaveCount(1);
  await expect(page.locator('ion-alert')).toContainText('Reject the expense of Martin Alice ?');
  await confirm(page, 'Reject');
  await expect(page.getByText('Please enter a reason')).toBeVisible();
  expect(expense.refusal).toBeUndefined();

  await refuse.click();
  await page.locator('ion-alert input').fill('Twice');
  await confirm(page, 'Reject');
  await expect(page.getByText('The expense has been rejected.')).toBeVisible();
  await expect(page).toHaveURL(`/expense-controle/note/${AT_CONTROL}`);
  expect(expense.refusal?.cause).toBe('Twice');
});

test('somebody else was quicker: the view is left, not the form before it', async ({ backEnd, page, signIn }) => {
  const expense = expenseOf(backEnd, AT_CONTROL, 182);
  await signIn('bruno', detail(AT_CONTROL, expense.id, 2));
  await expect(page.locator('qel-frais-resume')).toBeVisible();
  // Puts the expense into the state of one already rejected: it belongs to no report any more, and
  // only the refusal still names the one it came from.
  Object.assign(expense, { noteId: 0, refusal: { by: 14, date: '', cause: 'x', noteId: AT_CONTROL } });
  // No reason is typed here. The click alone has to discover that the expense has gone, and lead
  // to the report.
  await page.locator('ion-footer').getByRole('button', { name: 'Reject' }).click();
  await expect(page).toHaveURL(`/expense-controle/note/${AT_CONTROL}`);
});

test.describe('when calls fail', () => {
  // Set for the whole group, because Playwright does not allow `test.use` inside a test.
  test.use({ expectFaults: true });

  test('the expense can be asked for again, and its guests need no contact cards', async ({
    backEnd,
    page,
    signIn,
  }) => {
    // This call goes on failing to the end, while the one for the expense is let through before
    // 'Retry'. The guests must be counted all the same, only without a button for their contact
    // details.
    await page.route('**/api/common/contact/displayed', (route) => route.abort());
    await page.route('**/consultation-saisie/**', (route) => route.abort());
    await signIn('alice', detail(ROADSHOW, expenseOf(backEnd, ROADSHOW, 26.4).id, 0));
    await expect(page.getByText('Something went wrong')).toBeVisible();
    await page.unroute('**/consultation-saisie/**');
    await page.getByRole('button', { name: 'Retry' }).click();
    await expect(page.getByText('2 external guests')).toBeVisible();
    await expect(page.getByText('1 internal guest')).toBeVisible();
    await expect(page.getByRole('button', { name: 'Show contact details' })).toHaveCount(0);
  });
});

test.describe('calendar', () => {
  // Midnight in UTC is still the day before here.
  test.use({ timezoneId: 'America/Los_Angeles' });

  test('its days are those of the expenses; a deleted one goes from it', async ({ backEnd, page, signIn }) => {
    const note = backEnd.world.notes.find(({ id }) => id === 7)!;
    // Cuts the day out of the date text, so '2024-03-05' becomes '05', then 5, then '5'. No Date
    // object takes part, so the time zone of the test cannot shift it. The text must end with the
    // day.
    const days = () => backEnd.world.expensesOf(note).map(({ date }) => String(Number(date.slice(8))));
    await signIn('alice', calendar(note.id, 4));
    await expect(rows(page)).toHaveCount(3);
    // Compares the order as well as the days, so the tags have to follow the order of the expenses
    // in the world.
    expect(await tagged(page)).toEqual(days());

    await deleteRow(page, '142.90');
    await expect(page.getByText('The expense has been deleted.')).toBeVisible();
    await expect(rows(page)).toHaveCount(2);
    expect(await tagged(page)).toEqual(days());
    expect(days()).toHaveLength(2);

    await deleteRow(page, '168.40');
    await expect(rows(page)).toHaveCount(1);
    await deleteRow(page, '151.30');
    // With its last expense gone the calendar has nothing to show, and leads to the report
    // instead.
    await expect(page).toHaveURL(`/expense-saisie/note/${note.id}`);
    expect(days()).toHaveLength(0);
  });

  test('an expense comes back to its own month', async ({ backEnd, page, signIn }) => {
    await signIn('alice', calendar(ROADSHOW, 4));
    // The toggles of the months carry aria-expanded, which tells whether a month is open.
    const months = shown(page).locator('button[aria-expanded]');
    await months.last().click();
    const { id } = expenseOf(backEnd, ROADSHOW, 52.6);
    await rows(page).filter({ hasText: '€52.60' }).click();
    await expect(page).toHaveURL(detail(ROADSHOW, id, 4));
    await back(page).click();
    // The id at the end of the URL names the expense to return to; the month that holds it must be
    // open again, although the page was left in between.
    await expect(page).toHaveURL(`${calendar(ROADSHOW, 4)}/${id}`);
    await expect(rows(page).filter({ hasText: '€52.60' })).toBeVisible();
    await expect(months.last()).toHaveAttribute('aria-expanded', 'true');
  });

  test('an approver decides on the note', async ({ backEnd, page, signIn }) => {
    const note = backEnd.world.notes.find(({ id }) => id === AT_CONTROL)!;
    await signIn('bruno', calendar(note.id, 5));
    await expect(page.getByText('Duplicate receipt')).toBeVisible();
    await page.getByRole('button', { name: 'Reject' }).click();
    await page.locator('ion-alert input').fill('Not ours');
    await confirm(page, 'Reject');
    await expect(page).toHaveURL('/expense-controle/liste-notes');
    await expect(page.getByText('Report no. 3102 has been rejected.')).toBeVisible();
    expect(note).toMatchObject({ state: NoteState.refused, cause: 'Not ours' });

    // The first 5 is the report, the second the approver's view. Report numbers are 3100 plus the
    // id, hence 3105 below and 3102 above.
    await page.goto(calendar(5, 5));
    await page.getByRole('button', { name: 'Approve' }).click();
    await confirm(page, 'Approve');
    await expect(page.getByText('Report no. 3105 has been approved.')).toBeVisible();
  });
});

test('an expense without any list of receipts or anomalies shows all the same', async ({ backEnd, page, signIn }) => {
  interface Consultation {
    frais: object;
    saf: object;
  }
  // Alters the real answer on its way to the page: both lists and the cumulative limit become
  // null, everything else passes unchanged.
  await changeAnswer<Consultation>(page, 'expense-common-frais/consultation-*/**', ({ frais, saf, ...others }) => ({
    ...others,
    frais: { ...frais, justificatifs: null },
    saf: { ...saf, safsSurNote: null },
    limiteEnCumul: null,
  }));
  const { id } = backEnd.world.expensesOf(backEnd.world.notes.find((note) => note.id === AT_CONTROL)!)[0]!;
  await signIn('bruno', detail(AT_CONTROL, id, 2));
  await expect(page.getByText('Without receipt')).toBeVisible();
  await expect(page.getByText('VAT', { exact: true })).toBeVisible();

  await page.goto(`/expense-controle/note/${AT_CONTROL}`);
  await page.getByRole('button', { name: 'More', exact: true }).first().click();
  await page.getByText('Slide view').click();
  const slide = page.locator('app-fullscreen section.is-active');
  await expect(slide.getByText('Without receipt')).toBeVisible();
  // This stands at the end of the slide, so finding it shows that drawing did not break off at one
  // of the nulls.
  await expect(slide.getByText('End of the expense')).toBeAttached();
});
