/*
 * Follows one receipt through the whole application: Alice photographs it, puts it in a new report
 * and submits that, Bruno approves it, and Alice finds it approved. It is one long test because
 * each stage needs what the one before has stored. The report is recognised throughout by its
 * description, "Day at the fair", and the amount by €14.40.
 */
import type { Page } from '@playwright/test';
import { expect, test } from './fixture.ts';

/**
 * Two pages can be visible for a moment while one slides over the other. The last is the one
 * coming in.
 */
const shown = (page: Page) => page.locator('ion-router-outlet > .ion-page:not(.ion-page-hidden)').last();
/**
 * Searches the visible page only. Alerts lie outside the outlet, so their buttons are looked up
 * from the page itself.
 */
const button = (page: Page, name: string) => shown(page).getByRole('button', { name });

test('from the photo of a receipt to the approved report', async ({ backEnd: { world }, page, signIn }) => {
  await signIn('alice');
  await page.getByRole('button', { name: 'Camera button' }).click();
  await page.getByRole('button', { name: 'Take a photo' }).click();
  await page.getByRole('button', { name: 'Confirm' }).click();
  // Rows with the class blank are placeholders and hold no receipt yet.
  const receipt = page.locator('app-justif-row:not(.blank)').first();
  await expect(receipt).toContainText('€14.40');

  await receipt.click();
  await page.getByRole('button', { name: 'Add to a report' }).click();
  await page.getByRole('button', { name: 'Create a report' }).click();
  await page.getByRole('textbox', { name: 'Description' }).fill('Day at the fair');
  // The first Save creates the report and leads to the parking expense; the second one stores that
  // expense in it.
  await button(page, 'Save').click();
  await expect(shown(page).getByText('Parking')).toBeVisible();
  await button(page, 'Save').click();

  // A list with one pattern demands exactly one row, so an expense added twice would fail here.
  await expect(shown(page).locator('qel-frais-row')).toHaveText([/Parking.*€14\.40.*1 Receipt/]);
  const note = world.note('Day at the fair');
  await page.locator('ion-footer ion-button', { hasText: 'Submit' }).last().click();
  await expect(shown(page).locator('qel-step-title')).toContainText('List of approvers');
  // The first Submit only leads to the approvers. This one sends the report off.
  await page.locator('ion-footer ion-button', { hasText: 'Submit' }).last().click();
  await expect(page.getByText(/Your report of €14.40 has been submitted/)).toBeVisible();
  await expect(page).toHaveURL(/liste-notes\/3/);
  await expect(page.locator('ion-loading')).toHaveCount(0);

  await signIn('bruno', '/expense-controle/liste-notes');
  // The second tap puts the latest first.
  await button(page, 'Submission date').click();
  // Waits for the first tap to take effect, so that the second reverses the order.
  await expect(button(page, 'Submission date')).toHaveAttribute('aria-pressed', 'true');
  await button(page, 'Submission date').click();
  await shown(page).locator('app-note-controle-row', { hasText: 'Day at the fair' }).click();
  await shown(page).locator('qel-frais-row', { hasText: 'Parking' }).click();
  await expect(shown(page).locator('qel-frais-justifs img')).toBeVisible();
  await button(page, 'Back').click();
  await button(page, 'Approve').click();
  await page.locator('ion-alert').getByRole('button', { name: 'Approve' }).click();
  await expect(page).toHaveURL('/expense-controle/liste-notes');

  await signIn('alice', '/expense-saisie/liste-notes/3');
  await page.locator('ion-segment-button', { hasText: 'Processed' }).click();
  const row = shown(page).locator('app-note-row', { hasText: 'Day at the fair' });
  await expect(row).toContainText('Approved');
  // Approval must leave the report with its one expense, neither lost nor doubled.
  expect(world.expensesOf(note)).toHaveLength(1);
});
