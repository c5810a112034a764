/*
 * Measures the receipts page with a long list on a slowed processor: the time to the first row,
 * the longest frame of a scroll and the pictures loaded before it. Both measurements read the same
 * back end, so its receipts are filled before them and cut back at the end.
 */
import { type Bench, type Result, median } from '../measure.ts';
import { longestFrameOfScroll } from '../longest-frame.ts';
import { timeToDraw } from '../time-to-draw.ts';

const SLOWED_BY = 4;
const COUNT = 2000;
const ROW = 'app-justif-row:not(.blank)';
const LIST = { path: '/justifs', answer: '/api/ged/justifs/filter/0/0', row: ROW, slowedBy: SLOWED_BY };

/** The receipts page of somebody who has travelled for years. */
export default async function receipts(bench: Bench): Promise<Result[]> {
  const { all } = bench.backEnd.world.receipts;
  const before = all.length;
  bench.backEnd.world.receipts.fill(1, COUNT);
  const pictures: number[] = [];
  try {
    const first = await median(() => timeToDraw(bench, LIST));
    const frame = await median(() =>
      bench.phone(
        async ({ page, timeTo }) => {
          // Listening starts before the navigation, or a quick answer could be missed.
          const both = page.waitForResponse('**/api/ged/justifs/filter/1/0');
          await timeTo('/justifs', ROW);
          await (await both).finished();
          await page.waitForTimeout(1500);
          // Counted before the scroll, so that pictures loaded by scrolling stay out of the
          // number.
          pictures.push(await page.evaluate(countPictures));
          return page.evaluate(longestFrameOfScroll, 'app-justifs');
        },
        { slowedBy: SLOWED_BY, signedIn: true },
      ),
    );
    const slow = `processor ${SLOWED_BY} times slower`;
    return [
      { what: `First of ${COUNT} receipts after the answer, ${slow}`, value: first, unit: 'ms', limit: 300 },
      { what: `Longest frame of a scroll through them, ${slow}`, value: frame, unit: 'ms', limit: 100 },
      { what: 'Loaded for the first screen of them', value: Math.max(...pictures), unit: 'pictures', limit: 12 },
    ];
  } finally {
    // Shortens the shared array in place, even after a failure, so that later measures don't meet
    // these receipts.
    all.length = before;
  }
}

const countPictures = (): number =>
  performance.getEntriesByType('resource').filter(({ name }) => name.includes('/api/ged/image/')).length;
