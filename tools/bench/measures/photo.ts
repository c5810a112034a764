/*
 * Times the built picture compression in a phone page and finds how long it keeps that page from
 * doing anything else. The script is found on disk but imported in the page from the back end's
 * address. Playwright sends hold and compress to the page as source text, so they can use nothing
 * from this module and share the photo through window; a navigation between the two would lose it.
 */
import { readFileSync, readdirSync } from 'node:fs';
import { takePhoto } from '../../../e2e/photo.ts';
import { type Bench, type Result, median } from '../measure.ts';

const BUILT = new URL('../../../dist/app/browser/', import.meta.url);

/** The built script that compresses pictures: it alone exports that name. */
function compressionScript(): string {
  const scripts = readdirSync(BUILT).filter((file) => file.endsWith('.js'));
  // The closing brace belongs to the match: the name must end an export list, as in "export{a as
  // compressImage}". Scripts that import it under another name don't match.
  const found = scripts.find((file) => readFileSync(new URL(file, BUILT), 'utf8').includes(' as compressImage}'));
  if (!found) throw new Error('The build has no script that compresses pictures.');
  return found;
}

/** A photo of 12 megapixels on its way into the document store. */
export default async function photo(bench: Bench): Promise<Result[]> {
  const script = `${bench.backEnd.url}/${compressionScript()}`;
  return bench.phone(async ({ page, timeTo }) => {
    await timeTo('/', 'ion-app');
    await page.evaluate(hold, (await takePhoto(page)).toString('base64'));
    const stalls: number[] = [];
    const time = await median(async () => {
      const { taken, stall } = await page.evaluate(compress, script);
      stalls.push(stall);
      return taken;
    });
    return [
      { what: 'Compression of a photo of 12 megapixels', value: time, unit: 'ms', limit: 1000 },
      { what: 'Longest stop of the page meanwhile', value: Math.max(...stalls), unit: 'ms', limit: 100 },
    ];
  });
}

type PhotoWindow = Window & { photo?: File };

async function hold(base64: string): Promise<void> {
  const blob = await (await fetch(`data:image/jpeg;base64,${base64}`)).blob();
  (window as PhotoWindow).photo = new File([blob], 'photo.jpg', { type: 'image/jpeg' });
}

async function compress(script: string): Promise<{ taken: number; stall: number }> {
  const { compressImage } = (await import(script)) as {
    compressImage: (file: File, maxBytes: number, settings: null, lowestQuality: number) => Promise<File>;
  };
  let stall = 0;
  let last = performance.now();
  // Ticks come late while the main thread is busy: one that runs 80 ms after the last makes the
  // stall at least 80.
  const watch = setInterval(() => {
    stall = Math.max(stall, performance.now() - last);
    last = performance.now();
  });
  const start = performance.now();
  await compressImage((window as PhotoWindow).photo!, 3072 * 1024, null, 0.8);
  clearInterval(watch);
  return { taken: performance.now() - start, stall };
}
