import { spawnSync } from 'node:child_process';
import { existsSync } from 'node:fs';
import { createRequire } from 'node:module';
import { delimiter, join } from 'node:path';
import { chromium } from '@playwright/test';

/** The browser without its windows: tests run faster in it. */
const SHELL = 'chromium-headless-shell';
const FULL = ['chromium', 'chromium-browser', 'google-chrome', 'google-chrome-stable'];

function onPath(names: string[]): string | undefined {
  const folders = (process.env.PATH ?? '').split(delimiter);
  return names.flatMap((name) => folders.map((folder) => join(folder, name))).find((file) => existsSync(file));
}

/** The quickest browser found on PATH; undefined leaves the choice to the test tool's own download. */
export const chromiumPath = (): string | undefined => onPath([SHELL, ...FULL]);

/** The browser that people use, for what is measured. */
export const fullChromiumPath = (): string | undefined => onPath(FULL);

interface TestTool {
  server: {
    createPlaywright(options: { sdkLanguage: string }): {
      chromium: { defaultArgs(options: object): Promise<string[]> };
    };
  };
}

/**
 * The full browser draws two hidden pages for its address bar with every test: without them it needs half the time. It
 * heeds only the last switch of a kind, so this one repeats what the test tool itself switches off.
 */
export async function withoutAddressBar(): Promise<string> {
  const { server } = createRequire(import.meta.url)('playwright-core/lib/coreBundle') as TestTool;
  const switches = await server.createPlaywright({ sdkLanguage: 'javascript' }).chromium.defaultArgs({});
  const features = switches.find((each) => each.startsWith('--disable-features='));
  return `${features},WebUIOmniboxPopup,WebUIOmniboxAimPopup`;
}

/**
 * Installs what the browser tests run in: the system's own package when we may, else the test tool's download. Only
 * where there is no browser yet: the package of another one would also replace the one that somebody is using.
 */
export function installChromium(): boolean {
  const isThere = () => !!chromiumPath() || existsSync(chromium.executablePath());
  if (isThere()) return true;

  const run = (command: string, ...args: string[]) => spawnSync(command, args, { stdio: 'inherit' }).status === 0;
  const install = (name: string) => run('apt-get', 'install', '-y', '-qq', '--no-install-recommends', name);
  if (process.getuid?.() === 0 && existsSync('/usr/bin/apt-get')) {
    console.log('Installing a browser for the tests.');
    run('apt-get', 'update', '-qq');
    // Not every system has the package; the full browser does as well, only slower.
    if (!install(SHELL)) install('chromium');
  }
  if (!isThere()) run('npx', 'playwright', 'install', 'chromium');
  return isThere();
}
