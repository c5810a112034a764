import type { Page } from '@playwright/test';
import { type Bench, type Result, median } from '../measure.ts';

const SLOWED_BY = 4;
const COUNT = 2000;
const ROW = 'app-justif-row:not(.blank)';

/** The receipts page of somebody who has travelled for years. */
export default async function receipts(bench: Bench): Promise<Result[]> {
  const { all } = bench.backEnd.world.receipts;
  const before = all.length;
  bench.backEnd.world.receipts.fill(1, COUNT);
  const pictures: number[] = [];
  const measure = (what: (page: Page) => Promise<number>) =>
    median(() =>
      bench.phone(
        async ({ page, timeTo }) => {
          await page.addInitScript(markSteps, ROW);
          const both = page.waitForResponse('**/api/ged/justifs/filter/1/0');
          await timeTo('/justifs', ROW);
          await (await both).finished();
          return what(page);
        },
        { slowedBy: SLOWED_BY, signedIn: true },
      ),
    );
  try {
    const first = await measure((page) => page.evaluate(timeToDraw));
    const frame = await measure(async (page) => {
      await page.waitForTimeout(1500);
      pictures.push(await page.evaluate(countPictures));
      return page.evaluate(longestFrame);
    });
    const slow = `processor ${SLOWED_BY} times slower`;
    return [
      { what: `First of ${COUNT} receipts after the answer, ${slow}`, value: first, unit: 'ms', limit: 300 },
      { what: `Longest frame of a scroll through them, ${slow}`, value: frame, unit: 'ms', limit: 100 },
      { what: 'Loaded for the first screen of them', value: Math.max(...pictures), unit: 'pictures', limit: 12 },
    ];
  } finally {
    all.length = before;
  }
}

/** Notes when the page has the answer with its receipts, and when it has drawn the first of them. */
function markSteps(row: string): void {
  addEventListener('DOMContentLoaded', () => {
    const { open } = XMLHttpRequest.prototype;
    XMLHttpRequest.prototype.open = function (this: XMLHttpRequest, method: string, url: string | URL) {
      if (String(url).endsWith('/api/ged/justifs/filter/0/0')) {
        this.addEventListener('load', () => performance.mark('answered'));
      }
      open.call(this, method, url, true);
    };
    // A message sent while the page changes arrives once the change has been drawn.
    const { port1, port2 } = new MessageChannel();
    port1.onmessage = () => performance.mark('drawn');
    new MutationObserver((_, watch) => {
      if (!document.querySelector(row)) return;
      watch.disconnect();
      port2.postMessage(null);
    }).observe(document, { subtree: true, childList: true, attributeFilter: ['class'] });
  });
}

const timeToDraw = (): number => performance.measure('first receipts', 'answered', 'drawn').duration;

const countPictures = (): number =>
  performance.getEntriesByType('resource').filter(({ name }) => name.includes('/api/ged/image/')).length;

type Content = HTMLElement & { getScrollElement(): Promise<HTMLElement> };

/** Scrolls as fast as a finger does, for two seconds. */
async function longestFrame(): Promise<number> {
  const content = document.querySelector<Content>('app-justifs ion-content')!;
  const list = await content.getScrollElement();
  let last = performance.now();
  let longest = 0;
  for (const end = last + 2000; last < end;) {
    list.scrollTop += 60;
    await new Promise(requestAnimationFrame);
    longest = Math.max(longest, performance.now() - last);
    last = performance.now();
  }
  return longest;
}
