import { spawnSync } from 'node:child_process';
import { mkdtempSync, readFileSync, rmSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { installChromium } from './chromium.ts';

interface UnitReport {
  numPassedTests: number;
  numFailedTests: number;
}
interface BrowserReport {
  stats: { expected: number; unexpected: number; flaky: number };
}

const reports = mkdtempSync(join(tmpdir(), 'tests-'));
const unitReport = join(reports, 'unit.json');
const browserReport = join(reports, 'browser.json');
const total = { passed: 0, failed: 0 };

function run(title: string, command: string, env: NodeJS.ProcessEnv = {}, afterwards?: () => void) {
  console.log(`\n== ${title}`);
  const { status } = spawnSync(command, { shell: true, stdio: 'inherit', env: { ...process.env, ...env } });
  afterwards?.();
  if (status !== 0) finish(status ?? 1);
}

function read<T>(file: string): T | undefined {
  try {
    return JSON.parse(readFileSync(file, 'utf8')) as T;
  } catch {
    return undefined; // The run ended before its report was written; its exit code says so.
  }
}

function count(passed = 0, failed = 0) {
  total.passed += passed;
  total.failed += failed;
}

function finish(status: number): never {
  rmSync(reports, { recursive: true, force: true });
  console.log(`\n${total.passed} passed, ${total.failed} failed`);
  process.exit(status);
}

run('Lint', 'npm run --silent lint');

run(
  'Unit tests',
  `npm run --silent unit -- --reporters=json --reporters=default --output-file=${unitReport}`,
  {},
  () => {
    const report = read<UnitReport>(unitReport);
    count(report?.numPassedTests, report?.numFailedTests);
  },
);

run('Production build', 'npm run --silent build');

if (!installChromium()) {
  console.error(
    'The browser tests need Chromium: install it so that "chromium" is on PATH, then run "npm test" again.',
  );
  finish(1);
}
run('Browser tests', 'npm run --silent e2e', { PLAYWRIGHT_JSON_OUTPUT_FILE: browserReport }, () => {
  const stats = read<BrowserReport>(browserReport)?.stats;
  count(stats && stats.expected + stats.flaky, stats?.unexpected);
});

finish(0);
