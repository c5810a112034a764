import { defineConfig, devices } from '@playwright/test';
import { chromiumPath, withoutAddressBar } from './tools/chromium.ts';

const progress = process.env.CI ? 'dot' : 'list';

export default defineConfig({
  testDir: 'e2e',
  fullyParallel: true,
  forbidOnly: !!process.env.CI,
  // On a busy machine a failed test runs once more; `npm test` still names it.
  retries: 1,
  // A busy machine is no fault of the application.
  timeout: 60_000,
  expect: { timeout: 15_000 },
  workers: '100%',
  // `npm test` counts the results in the report file.
  reporter: process.env.PLAYWRIGHT_JSON_OUTPUT_FILE ? [[progress], ['json']] : progress,
  use: {
    ...devices['Pixel 7'],
    locale: 'en-US',
    serviceWorkers: 'block',
    permissions: ['camera'],
    // Traces slow every test down: only one that failed gets them, when it runs again.
    trace: 'on-first-retry',
    launchOptions: {
      executablePath: chromiumPath(),
      args: ['--use-fake-device-for-media-stream', '--use-fake-ui-for-media-stream', await withoutAddressBar()],
    },
  },
});
