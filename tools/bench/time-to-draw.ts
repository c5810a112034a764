import type { Bench } from './measure.ts';
import { openUnwatched } from './unwatched-page.ts';

interface List {
  path: string;
  /** End of the address that answers the rows. */
  answer: string;
  row: string;
  slowedBy: number;
}

/** From the moment at which a page has the rows of its list to that at which it shows the first of them. */
export async function timeToDraw({ browser, backEnd }: Bench, { path, slowedBy, ...list }: List): Promise<number> {
  const { url, world } = backEnd;
  const { id, token } = world.openSession(world.accounts.alice);
  const stored = { 'premier-lancement': 'false', codeSoc: 'demo', baseUrl: url, token };
  const page = await openUnwatched(browser);
  try {
    await page.send('Network.setCookie', { name: 'session', value: id, url });
    await page.send('Emulation.setCPUThrottlingRate', { rate: slowedBy });
    await page.send('Page.enable');
    await page.send('Page.addScriptToEvaluateOnNewDocument', {
      source: `(${String(prepare)})(${JSON.stringify(stored)}, ${JSON.stringify(list)})`,
    });
    await page.send('Page.navigate', { url: url + path });
    for (let tries = 0; tries < 300; tries++) {
      const time = await page.evaluate(`performance.getEntriesByName('drawn').length
        && performance.measure('first rows', 'answered', 'drawn').duration`);
      if (time) return Number(time);
      await new Promise((resolve) => setTimeout(resolve, 100));
    }
    throw new Error(`${path} shows no rows.`);
  } finally {
    await page.close();
  }
}

/** Runs in the page: signs in, and notes when the rows have come and when the first are drawn. */
function prepare(stored: Record<string, string>, list: Pick<List, 'answer' | 'row'>): void {
  for (const [key, value] of Object.entries(stored)) localStorage.setItem(`capacitor-storage_${key}`, value);
  const { open } = XMLHttpRequest.prototype;
  XMLHttpRequest.prototype.open = function (this: XMLHttpRequest, method: string, url: string | URL) {
    if (String(url).endsWith(list.answer)) this.addEventListener('load', () => performance.mark('answered'));
    open.call(this, method, url, true);
  };
  // A message sent while the page changes arrives once the change has been drawn.
  const { port1, port2 } = new MessageChannel();
  port1.onmessage = () => performance.mark('drawn');
  new MutationObserver((_, watch) => {
    if (!document.querySelector(list.row)) return;
    watch.disconnect();
    port2.postMessage(null);
  }).observe(document, { subtree: true, childList: true, attributeFilter: ['class'] });
}
