import { spawn } from 'node:child_process';
import { once } from 'node:events';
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

/** What the command says appears at once, or in one piece when others run beside it. */
async function run(title: string, command: string, env: NodeJS.ProcessEnv = {}, isAlone = false): Promise<number> {
  const heading = `\n== ${title}\n`;
  if (isAlone) process.stdout.write(heading);
  const child = spawn(command, {
    shell: true,
    stdio: isAlone ? 'inherit' : ['ignore', 'pipe', 'pipe'],
    env: { ...process.env, ...(process.stdout.isTTY && { FORCE_COLOR: '1' }), ...env },
  });
  const said: Buffer[] = [];
  for (const stream of [child.stdout, child.stderr]) stream?.on('data', (part: Buffer) => said.push(part));
  const [status] = (await once(child, 'close')) as [number | null];
  if (!isAlone) process.stdout.write(heading + Buffer.concat(said).toString());
  return status ?? 1;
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

console.log('Lint, unit tests and the production build run side by side.');
const statuses = await Promise.all([
  run('Lint', 'npm run --silent lint'),
  run('Unit tests', `npm run --silent unit -- --reporters=json --reporters=default --output-file=${unitReport}`),
  // With "CI" it leaves the compiler's cache to the unit tests, which write the same files.
  run('Production build', 'npm run --silent build', { CI: 'true' }),
]);
const unit = read<UnitReport>(unitReport);
count(unit?.numPassedTests, unit?.numFailedTests);
const failure = statuses.find((status) => status !== 0);
if (failure) finish(failure);

if (!installChromium()) {
  console.error(
    'The browser tests need Chromium: install it so that "chromium" is on PATH, then run "npm test" again.',
  );
  finish(1);
}
const status = await run('Browser tests', 'npm run --silent e2e', { PLAYWRIGHT_JSON_OUTPUT_FILE: browserReport }, true);
const stats = read<BrowserReport>(browserReport)?.stats;
count(stats && stats.expected + stats.flaky, stats?.unexpected);
finish(status);
