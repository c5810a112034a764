import type { Browser, CDPSession, Page } from '@playwright/test';
import type { BackEnd } from '../../back-end/app.ts';

/** One line of the table. */
export interface Result {
  what: string;
  value: number;
  unit: 'ms' | 'kB' | 'MB' | 'pictures';
  /** Above it the line is marked. */
  limit?: number;
}

/** What a file of the folder "measures" exports by default. */
export type Measure = (bench: Bench) => Promise<Result[]>;

interface Opened {
  page: Page;
  devtools: CDPSession;
  /** Sends the page to an address and resolves with the milliseconds until the element can be seen. */
  timeTo: (path: string, selector: string) => Promise<number>;
}

const STORED = { 'premier-lancement': 'false', codeSoc: 'demo' };

export class Bench {
  constructor(
    readonly browser: Browser,
    readonly backEnd: BackEnd,
  ) {}

  /** A phone of its own with nothing in its cache, its processor that many times slower than this machine's. */
  async phone<T>(
    use: (phone: Opened) => Promise<T>,
    options: { slowedBy?: number; signedIn?: boolean } = {},
  ): Promise<T> {
    const { url, world } = this.backEnd;
    const context = await this.browser.newContext({ viewport: { width: 412, height: 915 }, serviceWorkers: 'block' });
    try {
      const stored: Record<string, string> = { ...STORED, baseUrl: url };
      if (options.signedIn) {
        const { id, token } = world.openSession(world.accounts.alice);
        await context.addCookies([{ name: 'session', value: id, url }]);
        stored.token = token;
      }
      await context.addInitScript((entries) => {
        for (const [key, value] of entries) localStorage.setItem(`capacitor-storage_${key}`, value);
      }, Object.entries(stored));
      const page = await context.newPage();
      const devtools = await context.newCDPSession(page);
      await devtools.send('Emulation.setCPUThrottlingRate', { rate: options.slowedBy ?? 1 });
      const timeTo = async (path: string, selector: string) => {
        await page.goto(url + path, { waitUntil: 'commit' });
        const seen = await page.waitForFunction(
          (wanted) => !!document.querySelector(wanted)?.clientHeight && performance.now(),
          selector,
        );
        return Number(await seen.jsonValue());
      };
      return await use({ page, devtools, timeTo });
    } finally {
      await context.close();
    }
  }
}

/** The middle of some runs: one alone says more about the machine than about the application. */
export async function median(run: () => Promise<number>, runs = 5): Promise<number> {
  const values: number[] = [];
  while (values.length < runs) values.push(await run());
  return values.sort((a, b) => a - b)[Math.floor(runs / 2)] ?? 0;
}
