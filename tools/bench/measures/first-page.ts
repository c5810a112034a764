/*
 * Weighs the scripts that load before the welcome page, then times that page on a slowed
 * processor. The two use separate phones, so the weighing does not disturb the timing.
 */
import { gzipSync } from 'node:zlib';
import { type Bench, type Result, median } from '../measure.ts';

const SLOWED_BY = 4;
const WELCOME = 'app-login-accueil ion-button';

/** What stands between a new user and the welcome page. */
export default async function firstPage(bench: Bench): Promise<Result[]> {
  const scripts = await bench.phone(async ({ page, timeTo }) => {
    const sizes: Promise<number>[] = [];
    let waiting = true;
    page.on('response', (response) => {
      if (waiting && response.request().resourceType() === 'script') {
        // Reading a body takes time, so the promises are gathered here and awaited after the page
        // is seen. The size is that of a gzip made here, however the script was sent.
        sizes.push(response.body().then((body) => gzipSync(body).length));
      }
    });
    await timeTo('/', WELCOME);
    waiting = false;
    return (await Promise.all(sizes)).reduce((sum, size) => sum + size, 0);
  });
  const time = await median(() => bench.phone(({ timeTo }) => timeTo('/', WELCOME), { slowedBy: SLOWED_BY }));
  return [
    { what: 'Script before the welcome page, gzipped', value: scripts / 1024, unit: 'kB', limit: 250 },
    { what: `Welcome page, processor ${SLOWED_BY} times slower`, value: time, unit: 'ms', limit: 2000 },
  ];
}
