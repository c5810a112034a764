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
interface Suite {
  specs: { title: string; tests: { status: 'expected' | 'flaky' | 'unexpected' | 'skipped' }[] }[];
  suites?: Suite[];
}
interface BrowserReport {
  suites: Suite[];
  stats: { expected: number; unexpected: number; flaky: number };
}

const reports = mkdtempSync(join(tmpdir(), 'tests-'));
const unitReport = join(reports, 'unit.json');
const browserReport = join(reports, 'browser.json');
const total = { passed: 0, failed: 0 };
/** Tests that passed only when they ran once more. */
const retried: string[] = [];

interface Outcome {
  status: number;
  said: string;
}

/** What the command says is kept, so that those that run side by side can be read one after the other. */
async function run(title: string, command: string, env: NodeJS.ProcessEnv = {}, speaks = false): Promise<Outcome> {
  const heading = `\n== ${title}\n`;
  if (speaks) process.stdout.write(heading);
  const child = spawn(command, {
    shell: true,
    stdio: speaks ? 'inherit' : ['ignore', 'pipe', 'pipe'],
    env: { ...process.env, ...(process.stdout.isTTY && { FORCE_COLOR: '1' }), ...env },
  });
  const parts: Buffer[] = [];
  for (const stream of [child.stdout, child.stderr]) stream?.on('data', (part: Buffer) => parts.push(part));
  const [status] = (await once(child, 'close')) as [number | null];
  return { status: status ?? 1, said: speaks ? '' : heading + Buffer.concat(parts).toString() };
}

/** They keep the processor busy: the other checks begin beside the build, which does not. */
async function runBrowserTests(): Promise<Outcome> {
  // With "CI" it leaves the compiler's cache to the unit tests, which write the same files.
  const build = await run('Production build', 'npm run --silent build', { CI: 'true' });
  process.stdout.write(build.said);
  if (build.status) return build;
  if (!installChromium()) {
    console.error(
      'The browser tests need Chromium: install it so that "chromium" is on PATH, then run "npm test" again.',
    );
    return { status: 1, said: '' };
  }
  const outcome = await run(
    'Browser tests',
    'npm run --silent e2e',
    { PLAYWRIGHT_JSON_OUTPUT_FILE: browserReport },
    true,
  );
  const report = read<BrowserReport>(browserReport);
  retried.push(...(report?.suites.flatMap(flakyIn) ?? []));
  const stats = report?.stats;
  count(stats && stats.expected + stats.flaky, stats?.unexpected);
  return outcome;
}

function read<T>(file: string): T | undefined {
  try {
    return JSON.parse(readFileSync(file, 'utf8')) as T;
  } catch {
    return undefined; // The run ended before its report was written; its exit code says so.
  }
}

const flakyIn = ({ specs, suites = [] }: Suite): string[] => [
  ...specs.filter(({ tests }) => tests.some(({ status }) => status === 'flaky')).map(({ title }) => title),
  ...suites.flatMap(flakyIn),
];

function count(passed = 0, failed = 0) {
  total.passed += passed;
  total.failed += failed;
}

const checks = [
  run('Lint', 'npm run --silent lint'),
  run('Unit tests', `npm run --silent unit -- --reporters=json --reporters=default --output-file=${unitReport}`),
];
const { status } = await runBrowserTests();
const outcomes = await Promise.all(checks);
for (const { said } of outcomes) process.stdout.write(said);
const unit = read<UnitReport>(unitReport);
count(unit?.numPassedTests, unit?.numFailedTests);

rmSync(reports, { recursive: true, force: true });
console.log(`\n${total.passed} passed, ${total.failed} failed`);
if (retried.length) console.log(`Only at the second try: ${retried.join('; ')}`);
process.exitCode = status || outcomes.find((outcome) => outcome.status)?.status;
