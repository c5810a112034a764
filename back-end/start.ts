import { spawn } from 'node:child_process';
import { createServer } from 'node:net';
import { setTimeout as wait } from 'node:timers/promises';
import { startBackEnd } from './app.ts';

/** The wanted port, or any other when it is taken. */
async function freePort(wanted: number): Promise<number> {
  return new Promise((resolve) => {
    const server = createServer();
    server.once('error', () => resolve(freePort(0)));
    server.listen(wanted, 'localhost', () => {
      const address = server.address();
      server.close(() => resolve(typeof address === 'object' && address ? address.port : wanted));
    });
  });
}

const isReachable = (address: string) =>
  fetch(address).then(
    (answer) => answer.ok,
    () => false,
  );

const backEnd = await startBackEnd({ latency: 150 });
const address = `http://localhost:${await freePort(4200)}`;

const pages = spawn(
  process.execPath,
  [
    'node_modules/@angular/cli/bin/ng.js',
    'serve',
    '--proxy-config',
    'back-end/proxy.mjs',
    '--port',
    new URL(address).port,
  ],
  { stdio: ['ignore', 'inherit', 'inherit'], env: { ...process.env, BACK_END: backEnd.url } },
);
pages.on('exit', (code) => process.exit(code ?? 0));
for (const signal of ['SIGINT', 'SIGTERM'] as const) process.on(signal, () => pages.kill(signal));

while (!(await isReachable(address))) await wait(200);

const accounts = Object.entries(backEnd.world.accounts).map(([login, { password, person, rights }]) => {
  const role = rights.approver ? 'approves notes, trips and advances' : 'enters expenses';
  return `    ${login.padEnd(8)}${password.padEnd(12)}${person.prenom} ${role}`;
});

console.log(`
  The application is ready:  ${address}
  Company code:              demo

    Login   Password
${accounts.join('\n')}

  Other states (maintenance, expired password, QR code ...):  ${address}/demo
`);
