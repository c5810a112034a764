/*
 * Serves the built application from one back-end and runs each file of the measures folder against
 * it in one browser, one after the other, printing a line per result. Whatever a measure changes
 * in the back-end is still there for the next.
 */
import { existsSync, readdirSync } from 'node:fs';
import { chromium } from '@playwright/test';
import { startBackEnd } from '../../back-end/app.ts';
import { fullChromiumPath } from '../chromium.ts';
import { Bench, type Measure } from './measure.ts';

const built = new URL('../../dist/app/browser', import.meta.url).pathname;
const measures = new URL('./measures/', import.meta.url);

if (!existsSync(built)) {
  console.error('There is no built application: run "npm run build" first.');
  process.exit(1);
}

const backEnd = await startBackEnd({ staticFolder: built });
const browser = await chromium.launch({ executablePath: fullChromiumPath() });
try {
  for (const file of readdirSync(measures)) {
    const { default: measure } = (await import(new URL(file, measures).href)) as { default: Measure };
    for (const { what, value, unit, limit } of await measure(new Bench(browser, backEnd))) {
      // A value above its limit is only marked. The comparison comes before the rounding, so 100.4
      // against 100 prints as 100 and is marked.
      const tooMuch = limit !== undefined && value > limit ? `  above ${limit} ${unit}` : '';
      console.log(`${what.padEnd(60)}${value.toFixed(unit === 'MB' ? 1 : 0).padStart(6)} ${unit}${tooMuch}`);
    }
  }
} finally {
  await browser.close();
  await backEnd.close();
}
