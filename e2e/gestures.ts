import type { Locator } from '@playwright/test';

/** Lays open what lies behind a row of a list, and taps it. */
export async function swipe(row: Locator, to: 'left' | 'right', option: string): Promise<void> {
  // Into view, and once it lies still.
  await row.hover();
  const { x, y, width } = (await row.boundingBox())!;
  const { mouse } = row.page();
  const middle = x + width / 2;
  await mouse.move(middle, y + 20);
  await mouse.down();
  await mouse.move(middle + (to === 'left' ? -110 : 110), y + 20, { steps: 5 });
  await mouse.up();
  await row.getByRole('button', { name: option, exact: true }).click();
}
