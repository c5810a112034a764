/*
 * Times the counters of the home page for a signed-in user on a slowed processor, then reads the
 * script memory in another phone at full speed.
 */
import { type Bench, type Result, median } from '../measure.ts';

const SLOWED_BY = 4;
const COUNTER = 'qel-home-card';

/** A user who comes back, and what the application then weighs. */
export default async function home(bench: Bench): Promise<Result[]> {
  const options = { slowedBy: SLOWED_BY, signedIn: true };
  const time = await median(() => bench.phone(({ timeTo }) => timeTo('/home', COUNTER), options));
  const memory = await bench.phone(
    async ({ devtools, timeTo }) => {
      await timeTo('/home', COUNTER);
      // Without this, garbage not yet collected would count as memory in use and the figure would
      // vary by chance.
      await devtools.send('HeapProfiler.collectGarbage');
      return (await devtools.send('Runtime.getHeapUsage')).usedSize;
    },
    { signedIn: true },
  );
  return [
    { what: `Counters of the home page, processor ${SLOWED_BY} times slower`, value: time, unit: 'ms', limit: 3000 },
    { what: 'Memory of the scripts on the home page', value: memory / 1024 / 1024, unit: 'MB', limit: 30 },
  ];
}
