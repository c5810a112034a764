import { test as base, expect, type Locator, type Page } from '@playwright/test';
import { existsSync } from 'node:fs';
import { setTimeout as pause } from 'node:timers/promises';
import { startBackEnd, type BackEnd } from '../back-end/app.ts';
import type { AccountName } from '../back-end/world/world.ts';

export { expect };

const STATIC_FOLDER = new URL('../dist/app/browser', import.meta.url).pathname;

declare global {
  interface Window {
    /** Where the last tap has landed. */
    tapped?: { x: number; y: number };
  }
}

/** One-time explanations that would cover the screen under test. */
const SEEN = {
  'premier-lancement': 'false',
  firstTimeCamera: 'false',
  firstTimeMesJustifs: 'false',
  firstTimeFraisCarte: 'false',
  firstTimeFaireMaNote0: 'true',
  firstTimeFaireMaNote1: 'true',
  firstTimeFaireMaNote2: 'true',
};

/** Of what the page asks while the test tool takes a route away, some is never answered: one for a few calls stays. */
function keepRoutes(page: Page): void {
  const route = page.route.bind(page);
  page.route = (url, handler, options) => {
    let left = options?.times ?? Infinity;
    return route(url, async (call, request) => {
      await (left-- > 0 ? handler(call, request) : call.fallback());
    });
  };
}

interface Options {
  /** Display theme of the application, for example "sombre"; none keeps the default. */
  theme: string | undefined;
  /** Set by a test that makes the application ask for what is not there, or makes a page fail on purpose. */
  expectFaults: boolean;
}

interface Fixtures {
  /** A back-end of the test's own: fresh data, no delay. Write to `backEnd.world` to change what it answers. */
  backEnd: BackEnd;
  /** Puts an open session into the browser and shows the page. */
  signIn: (account?: AccountName, path?: string) => Promise<void>;
  /** What the application keeps on the phone, written before its next start. */
  store: (values: Record<string, string>) => Promise<void>;
  pageErrors: string[];
}

/**
 * A script taps faster than anybody reads: two taps on one spot would pass for a double tap, whose second half the
 * application drops. This leaves the time for a look between them; `dblclick` stays as hasty as it is.
 */
async function tapInPeace(page: Page, use: () => Promise<void>): Promise<void> {
  const locators = page.locator('html').constructor.prototype as Locator;
  const { click } = locators;
  let last = { x: 0, y: 0, at: 0 };
  locators.click = async function (this: Locator, options) {
    // The page that is being left may still be there, with a button of the same name.
    await expect(this).toHaveCount(1);
    // Until it can be tapped: to try a tap would tap, as the application sees it. What is disabled may still give way to
    // something else, and must not be scrolled into view.
    if (!options?.force) await expect(this).toBeEnabled();
    await this.hover({ position: options?.position, force: options?.force });
    const box = (await this.boundingBox(options)) ?? { x: 0, y: 0, width: 0, height: 0 };
    const [x, y] = [box.x + box.width / 2, box.y + box.height / 2];
    // A list may have moved under the last tap, after it was aimed.
    const landed =
      (await this.page()
        .evaluate(() => window.tapped)
        .catch(() => undefined)) ?? last;
    if (Math.hypot(x - landed.x, y - landed.y) < 60) await pause(Math.max(0, last.at + 450 - Date.now()));
    await click.call(this, options);
    last = { x, y, at: Date.now() };
  };
  await use();
  locators.click = click;
}

export const test = base.extend<Options & Fixtures>({
  theme: [undefined, { option: true }],
  expectFaults: [false, { option: true }],

  backEnd: async ({ expectFaults }, use) => {
    if (!existsSync(STATIC_FOLDER)) throw new Error('There is no built application: run "npm run build" first.');
    const backEnd = await startBackEnd({ staticFolder: STATIC_FOLDER });
    await use(backEnd);
    await backEnd.close();
    if (!expectFaults)
      expect(backEnd.world.faults, 'calls that the back-end does not know or failed to answer').toEqual([]);
  },

  baseURL: ({ backEnd }, use) => use(backEnd.url),

  // Pages and windows come at once: nothing to wait for, and never two pages at a time. The areas that a test does not
  // visit stay where they are: loading them ahead makes most of a page's requests.
  page: async ({ page }, use) => {
    await page.addInitScript(() => {
      window.requestIdleCallback = () => 0;
      addEventListener('click', ({ x, y }) => (window.tapped = { x, y }), { capture: true });
      // A frame of another site may have no storage.
      if (window === top) sessionStorage.setItem('ionic-persist-config', '{"animated":false}');
    });
    keepRoutes(page);
    await tapInPeace(page, () => use(page));
  },

  pageErrors: [
    async ({ page, expectFaults }, use) => {
      const errors: string[] = [];
      page.on('pageerror', (error) => errors.push(String(error.stack)));
      page.on('console', (message) => {
        if (message.text().includes('Could not load icon')) errors.push(message.text());
      });
      await use(errors);
      if (!expectFaults) expect(errors, 'errors that nothing in the page caught').toEqual([]);
    },
    { auto: true },
  ],

  store: async ({ page, theme }, use) => {
    await use(async (values) => {
      // Any page of the same origin will do to reach its storage; this one starts no application.
      await page.goto('/demo');
      await page.evaluate(
        (entries) => {
          for (const [key, value] of entries) localStorage.setItem(`capacitor-storage_${key}`, value);
        },
        Object.entries({ ...(theme && { theme }), ...values }),
      );
    });
  },

  signIn: async ({ backEnd, page, store }, use) => {
    await use(async (name = 'alice', path = '/home') => {
      const { id, token } = backEnd.world.openSession(backEnd.world.accounts[name]);
      await page
        .context()
        .addCookies([{ name: 'session', value: id, url: backEnd.url, httpOnly: true, sameSite: 'Lax' }]);
      await store({ ...SEEN, token, baseUrl: backEnd.url, codeSoc: 'demo' });
      await page.goto(path);
    });
  },
});

/** Answers the call with what the change makes of the back-end's own answer. */
export async function changeAnswer<T>(page: Page, path: string, change: (answer: T) => unknown): Promise<void> {
  await page.route(`**/api/${path}`, async (route) => {
    const response = await route.fetch();
    await route.fulfill({ response, json: change((await response.json()) as T) });
  });
}

/** The next call of this path arrives, and is carried out; its answer is lost on the way, as in a tunnel. */
export async function loseAnswer(page: Page, path: string): Promise<void> {
  await page.route(
    `**/api/${path}`,
    async (route) => {
      await route.fetch();
      await route.abort('connectionreset');
    },
    { times: 1 },
  );
}
