/*
 * Starts the back end and the Angular development server as two child processes, then prints the
 * address and the demo logins. The ports are settled first, since both children get them through
 * the environment or arguments, and printing waits until the front end answers. The end of either
 * child, or SIGINT or SIGTERM, stops both.
 */
import { spawn } from 'node:child_process';
import { createServer } from 'node:net';
import { setTimeout as wait } from 'node:timers/promises';
import { World } from './world/world.ts';

/** The wanted port, or any other when it is taken. */
async function freePort(wanted: number): Promise<number> {
  return new Promise((resolve) => {
    const server = createServer();
    // Port 0 lets the system pick, so a taken 4200 leads to some other free port.
    server.once('error', () => resolve(freePort(0)));
    server.listen(wanted, 'localhost', () => {
      const address = server.address();
      // The port is given back before it is resolved, or the child could not listen on it.
      server.close(() => resolve(typeof address === 'object' && address ? address.port : wanted));
    });
  });
}

const isReachable = (address: string) =>
  fetch(address).then(
    (answer) => answer.ok,
    () => false,
  );

const [port, backEndPort] = [await freePort(4200), await freePort(0)];
const address = `http://localhost:${port}`;
const env = { ...process.env, BACK_END_PORT: `${backEndPort}`, BACK_END: `http://localhost:${backEndPort}` };

// Both follow a change of the code.
const children = [
  ['tsx/dist/cli.mjs', 'watch', '--clear-screen=false', 'back-end/serve.ts'],
  ['@angular/cli/bin/ng.js', 'serve', '--proxy-config', 'back-end/proxy.mjs', '--port', `${port}`],
].map(([script, ...args]) =>
  spawn(process.execPath, [`node_modules/${script}`, ...args], { stdio: ['ignore', 'inherit', 'inherit'], env }),
);
function stop(code: number | null) {
  for (const child of children) child.kill();
  process.exit(code ?? 0);
}
for (const signal of ['SIGINT', 'SIGTERM'] as const) process.on(signal, () => stop(0));
// Neither is of use without the other.
for (const child of children) child.on('exit', stop);

// A refused connection counts as not ready yet, not as an error, so the loop goes on.
while (!(await isReachable(address))) await wait(200);

const accounts = Object.entries(new World().accounts).map(([login, { password, person, rights }]) => {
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
