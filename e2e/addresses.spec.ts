/*
 * Signs in and opens addresses without a page, short and nested, and expects the home page each
 * time.
 */
import { expect, test } from './fixture.ts';

test('an address that nothing answers to opens the home page', async ({ page, signIn }) => {
  await signIn('alice', '/nosuch');
  for (const address of ['/nosuch', '/expense-saisie/nosuch/5', '/travel-saisie']) {
    await page.goto(address);
    await expect(page, address).toHaveURL(/\/home$/);
    await expect(page.locator('app-home')).toBeVisible();
  }
});
