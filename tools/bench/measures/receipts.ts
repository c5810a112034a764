import { type Bench, type Result, median } from '../measure.ts';
import { openUnwatched } from '../unwatched-page.ts';

const SLOWED_BY = 4;
const COUNT = 2000;
const ROW = 'app-justif-row:not(.blank)';

/** The receipts page of somebody who has travelled for years. */
export default async function receipts(bench: Bench): Promise<Result[]> {
  const { all } = bench.backEnd.world.receipts;
  const before = all.length;
  bench.backEnd.world.receipts.fill(1, COUNT);
  const pictures: number[] = [];
  try {
    const first = await median(() => timeToDraw(bench));
    const frame = await median(() =>
      bench.phone(
        async ({ page, timeTo }) => {
          const both = page.waitForResponse('**/api/ged/justifs/filter/1/0');
          await timeTo('/justifs', ROW);
          await (await both).finished();
          await page.waitForTimeout(1500);
          pictures.push(await page.evaluate(countPictures));
          return page.evaluate(longestFrame);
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
    all.length = before;
  }
}

/** From the moment at which the page has the answer to that at which it shows the first receipts. */
async function timeToDraw({ browser, backEnd }: Bench): Promise<number> {
  const { url, world } = backEnd;
  const { id, token } = world.openSession(world.accounts.alice);
  const stored = { 'premier-lancement': 'false', codeSoc: 'demo', baseUrl: url, token };
  const page = await openUnwatched(browser);
  try {
    await page.send('Network.setCookie', { name: 'session', value: id, url });
    await page.send('Emulation.setCPUThrottlingRate', { rate: SLOWED_BY });
    await page.send('Page.enable');
    await page.send('Page.addScriptToEvaluateOnNewDocument', {
      source: `(${String(prepare)})(${JSON.stringify(stored)}, ${JSON.stringify(ROW)})`,
    });
    await page.send('Page.navigate', { url: `${url}/justifs` });
    for (let tries = 0; tries < 300; tries++) {
      const time = await page.evaluate(`performance.getEntriesByName('drawn').length
        && performance.measure('first receipts', 'answered', 'drawn').duration`);
      if (time) return Number(time);
      await new Promise((resolve) => setTimeout(resolve, 100));
    }
    throw new Error('The receipts page shows no receipts.');
  } finally {
    await page.close();
  }
}

/** Runs in the page: signs in, and notes when the receipts have come and when the first are drawn. */
function prepare(stored: Record<string, string>, row: string): void {
  for (const [key, value] of Object.entries(stored)) localStorage.setItem(`capacitor-storage_${key}`, value);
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
}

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
