import { spawnSync } from 'node:child_process';
import { existsSync } from 'node:fs';
import { delimiter, join } from 'node:path';
import { chromium } from '@playwright/test';

const NAMES = ['chromium', 'chromium-browser', 'google-chrome', 'google-chrome-stable'];

/** The browser found on PATH; undefined leaves the choice to the test tool's own download. */
export function chromiumPath(): string | undefined {
  const folders = (process.env.PATH ?? '').split(delimiter);
  return folders.flatMap((folder) => NAMES.map((name) => join(folder, name))).find((file) => existsSync(file));
}

/** Installs a browser where there is none: the system's own package when we may, else the test tool's download. */
export function installChromium(): boolean {
  const isThere = () => !!chromiumPath() || existsSync(chromium.executablePath());
  if (isThere()) return true;

  console.log('No Chromium on PATH: installing one for the browser tests.');
  const run = (command: string, ...args: string[]) => spawnSync(command, args, { stdio: 'inherit' }).status === 0;
  if (process.getuid?.() === 0 && existsSync('/usr/bin/apt-get')) {
    if (run('apt-get', 'update', '-qq')) run('apt-get', 'install', '-y', '-qq', '--no-install-recommends', 'chromium');
  }
  if (!isThere()) run('npx', 'playwright', 'install', 'chromium');
  return isThere();
}
