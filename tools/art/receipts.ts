/*
 * Saves each sample as a PDF or as a large and a small picture, and writes a pages.json that tells
 * where the framed texts lie. The samples pass one by one through one browser page: html lays the
 * receipt out at a tilt, the page is saved, then readZones measures the upright layout and turns
 * its corners by the same tilt. The page must therefore hold the sample at full size when the
 * zones are read.
 */
import { mkdirSync, statSync, writeFileSync } from 'node:fs';
import { chromium, type Page } from '@playwright/test';
import { SAMPLES, total, type Sample } from '../../back-end/world/samples.ts';
import { chromiumPath } from '../chromium.ts';

// Draws the demo receipts of the back-end again: `npx tsx tools/art/receipts.ts`, after a change of samples.ts.

const FOLDER = new URL('../../back-end/world/receipts/', import.meta.url).pathname;
const WIDTH = 600;
const HEIGHT = 660;

const html = (sample: Sample, tilt: number) => {
  const amount = (value: number) => value.toLocaleString('fr-FR', { style: 'currency', currency: sample.currency });
  const row = (label: string, value: number, name = '') =>
    `<div class="row ${name}"><span>${label}</span><span>${amount(value)}</span></div>`;
  return `<!doctype html><meta charset="utf-8"><style>
    body { margin: 0; width: ${WIDTH}px; height: ${HEIGHT}px; background: radial-gradient(circle at 30% 20%, #a57c56, #6d4a2f); }
    main { position: absolute; left: 105px; top: 55px; width: 330px; padding: 34px 30px 44px; background: #fbfaf5;
      box-shadow: 0 12px 30px #0008; font: 17px/1.7 'DejaVu Sans Mono', monospace; color: #33312c; transform: rotate(${tilt}deg); }
    h1 { font-size: 25px; text-align: center; margin: 0; } .city, footer { text-align: center; }
    .row { display: flex; justify-content: space-between; } hr { border: 0; border-top: 2px dashed #999; margin: 18px 0; }
    .total { font-size: 23px; font-weight: bold; }
  </style><main><h1 class="zone">${sample.seller}</h1><div class="city zone">${sample.city}</div><hr>
    ${sample.lines.map(([label, value]) => row(label, value)).join('')}<hr>
    ${row('TOTAL', total(sample), 'total zone')}
    ${sample.vat.map(({ rate, value }) => row(`TVA ${rate} %`, value, 'zone')).join('')}<hr>
    <div class="zone">${sample.taxNumber}</div><footer>${sample.time.slice(0, 5)}<br>Merci et à bientôt</footer></main>`;
};

/** The corners of every framed text, in pixels of the picture. */
async function readZones(page: Page, tilt: number) {
  const [paper, ...zones] = await page.$$eval('main, .zone', (elements) =>
    elements.map((element) => {
      // Offsets ignore the CSS rotation, so these are the upright boxes. The main element is
      // positioned, so the zones count from its corner and not from the page's.
      const { offsetLeft: left, offsetTop: top, offsetWidth: width, offsetHeight: height } = element as HTMLElement;
      return { left, top, width, height };
    }),
  );
  if (!paper) throw new Error('Nothing was drawn');
  const angle = (tilt * Math.PI) / 180;
  // Turns a point of the paper about the paper's middle, where CSS rotates by default, then moves
  // it to its place on the page. The paper is 390 wide (330 and two paddings of 30) and starts at
  // 105, so its middle is at x = 300.
  const turned = (x: number, y: number) => {
    const [dx, dy] = [x - paper.width / 2, y - paper.height / 2];
    return {
      x: Math.round(paper.left + paper.width / 2 + dx * Math.cos(angle) - dy * Math.sin(angle)),
      y: Math.round(paper.top + paper.height / 2 + dx * Math.sin(angle) + dy * Math.cos(angle)),
    };
  };
  return zones.map(({ left, top, width, height }) => ({
    pointHautGauche: turned(left, top),
    pointHautDroit: turned(left + width, top),
    pointBasDroit: turned(left + width, top + height),
    pointBasGauche: turned(left, top + height),
  }));
}

mkdirSync(FOLDER, { recursive: true });
const browser = await chromium.launch({ executablePath: chromiumPath() });
const page = await browser.newPage({ viewport: { width: WIDTH, height: HEIGHT } });
const pages: Record<string, object> = {};

for (const [i, sample] of SAMPLES.entries()) {
  const isPdf = sample.file.endsWith('.pdf');
  // Pictures lean by -2.5, 0 and 2.5 degrees in turn, by their place among all samples; a PDF
  // stays upright.
  const tilt = isPdf ? 0 : ((i % 3) - 1) * 2.5;
  await page.setContent(html(sample, tilt));
  const path = FOLDER + sample.file;
  if (isPdf) await page.pdf({ path, width: WIDTH, height: HEIGHT, printBackground: true, pageRanges: '1' });
  else {
    await page.screenshot({ path, quality: 65 });
    await page.addStyleTag({ content: 'html { zoom: 0.25; }' });
    const clip = { x: 0, y: 0, width: WIDTH / 4, height: HEIGHT / 4 };
    // The clip keeps the 150 by 165 pixels of the shrunken page, since the viewport is still 600
    // by 660. The name must contain .jpg, or this would overwrite the large picture.
    await page.screenshot({ path: path.replace('.jpg', '-small.jpg'), quality: 65, clip });
    // Drops the zoom, which would otherwise shrink the offsets that readZones takes.
    await page.setContent(html(sample, tilt));
  }
  pages[sample.file] = { width: WIDTH, height: HEIGHT, encadrements: await readZones(page, tilt) };
  console.log(sample.file, statSync(path).size);
}
writeFileSync(`${FOLDER}pages.json`, `${JSON.stringify(pages, null, 2)}\n`);
await browser.close();
