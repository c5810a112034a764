/*
 * Fills one expense report with 500 rows and times three things on a slowed phone: the first row
 * after the answer, a sort and a scroll. The sort and the scroll each run in a newly opened phone,
 * so no run starts from a list already sorted or scrolled, and each figure is the median of five.
 */
import type { Page } from '@playwright/test';
import { longestFrameOfScroll } from '../longest-frame.ts';
import { type Bench, type Result, median } from '../measure.ts';
import { timeToDraw } from '../time-to-draw.ts';

const SLOWED_BY = 4;
const COUNT = 500;
const ROW = 'qel-frais-row';

/** The report of a long assignment abroad. */
export default async function expenseReport(bench: Bench): Promise<Result[]> {
  const { world } = bench.backEnd;
  const { expenses } = world;
  const note = world.note('Visit to the Lyon plant');
  world.fillNote(note, COUNT);
  const path = `/expense-saisie/note/${note.id}`;

  const opened = (use: (page: Page) => Promise<number>) =>
    bench.phone(
      async ({ page, timeTo }) => {
        await timeTo(path, ROW);
        // The first row can be seen before the page is at rest; the pause keeps the end of the
        // loading out of the figure.
        await page.waitForTimeout(1500);
        return use(page);
      },
      { slowedBy: SLOWED_BY, signedIn: true },
    );
  try {
    const answer = `/noteEtFrais/${note.id}`;
    const first = await median(() => timeToDraw(bench, { path, answer, row: ROW, slowedBy: SLOWED_BY }));
    const sort = await median(() =>
      opened(async (page) => {
        // The column buttons have to be on the page before timeToSort looks for them.
        await page.getByRole('button', { name: 'Sort' }).click();
        await page.getByRole('button', { name: 'Amount' }).waitFor();
        return page.evaluate(timeToSort);
      }),
    );
    const frame = await median(() => opened((page) => page.evaluate(longestFrameOfScroll, 'app-details-note')));
    const slow = `processor ${SLOWED_BY} times slower`;
    return [
      { what: `First of ${COUNT} expenses after the answer, ${slow}`, value: first, unit: 'ms', limit: 300 },
      { what: `Sorting them, ${slow}`, value: sort, unit: 'ms', limit: 200 },
      { what: `Longest frame of a scroll through them, ${slow}`, value: frame, unit: 'ms', limit: 100 },
    ];
  } finally {
    // The measures share one back-end, so the earlier expenses are put back even when a run fails.
    world.expenses = expenses;
  }
}

/** From the tap on "amount" until the new order is drawn. */
async function timeToSort(): Promise<number> {
  // This function runs in the page, which receives only its source, so it can use nothing else
  // from this module.
  const start = performance.now();
  document.querySelectorAll<HTMLElement>('qel-frais-sort-header button')[1]!.click();
  await new Promise(requestAnimationFrame);
  // A message sent while the page changes arrives once the change has been drawn.
  const { port1, port2 } = new MessageChannel();
  await new Promise((resolve) => {
    port1.onmessage = resolve;
    port2.postMessage(null);
  });
  return performance.now() - start;
}
