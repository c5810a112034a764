// Draws the pictures behind the trips of the home page: npx tsx tools/art/voyages.ts
// Deep colours throughout, since the trip's name is written over them in white.
import { mkdir } from 'node:fs/promises';
import { chromium } from '@playwright/test';
import { chromiumPath } from '../chromium.ts';

/**
 * The paths below write 640 and 360 out as numbers, so a change here alone does not resize the
 * scenes.
 */
const WIDTH = 640;
const HEIGHT = 360;
const FOLDER = 'src/assets/next-voyages';

/** From the top of the sky to the ground: sky, horizon, sun, far, middle, near. */
type Palette = [string, string, string, string, string, string];

/**
 * The sky takes the first three colours. Indexes 3 to 5 are for the ground, each darker than the
 * one before, so that near layers stand out from those behind.
 */
const dusk: Palette = ['#2b2a5e', '#5a3b78', '#f2a65a', '#43306b', '#2f2555', '#1d1840'];
const ocean: Palette = ['#12476b', '#1c6686', '#f4d58d', '#14527a', '#0e3f63', '#0a2c49'];
const forest: Palette = ['#1f5a5c', '#33766d', '#f3e3a1', '#23605a', '#184a47', '#0f3333'];
const sand: Palette = ['#7a3b4a', '#a2574c', '#ffd08a', '#84414a', '#632f42', '#431f33'];
const night: Palette = ['#101d42', '#1d3163', '#f4efd9', '#1a2a58', '#13204a', '#0b1433'];
const slate: Palette = ['#2e4a68', '#48688a', '#f7dfb2', '#35557a', '#26405f', '#182c45'];

/**
 * The helpers return SVG text, so a scene is a sum of strings, and what comes later in it covers
 * what came before.
 */
const rect = (x: number, y: number, width: number, height: number, fill: string, radius = 0) =>
  `<rect x="${x}" y="${y}" width="${width}" height="${height}" rx="${radius}" fill="${fill}"/>`;
const disc = (x: number, y: number, radius: number, fill: string) =>
  `<circle cx="${x}" cy="${y}" r="${radius}" fill="${fill}"/>`;
const shape = (d: string, fill: string) => `<path d="${d}" fill="${fill}"/>`;
const stroke = (d: string, color: string, width: number, dashes = 'none') =>
  `<path d="${d}" fill="none" stroke="${color}" stroke-width="${width}" stroke-dasharray="${dashes}" stroke-linecap="round" stroke-linejoin="round"/>`;
/**
 * SVG scales the content first and moves it after, so x and y stay in pixels of the picture
 * whatever the scale.
 */
const put = (x: number, y: number, scale: number, content: string) =>
  `<g transform="translate(${x} ${y}) scale(${scale})">${content}</g>`;
const row = (count: number, draw: (index: number) => string) =>
  Array.from({ length: count }, (_, i) => draw(i)).join('');

/**
 * The horizon fills everything down to the bottom edge, so no gap shows wherever the ground of a
 * scene begins.
 */
const sky = ([top, horizon, sun]: Palette, x = 470, y = 120, radius = 38) =>
  rect(0, 0, WIDTH, HEIGHT, top) + shape('M0 130Q160 90 320 130T640 120V360H0z', horizon) + disc(x, y, radius, sun);

/**
 * Each t mirrors the curve before it, so crests and dips alternate over five arcs of 160. They
 * make 800, which covers the width with a shift of up to 160. Such a curve reaches half of its
 * control height: y 230 and height 60 put the crests at 200 and the dips at 260.
 */
const hills = (y: number, height: number, fill: string, shift = 0) =>
  shape(`M${-shift} ${y}q80 ${-height} 160 0t160 0 160 0 160 0 160 0V360H${-shift}z`, fill);

/**
 * Five peaks of 160, with the same room for a shift as the hills. Straight lines reach the full
 * height: y 260 and height 110 put the third and highest peak at 260 - 132 = 128.
 */
const peaks = (y: number, height: number, fill: string, shift = 0) =>
  shape(
    `M${-shift} ${y}${[1, 0.7, 1.2, 0.8, 1].map((part) => `l80 ${-height * part} 80 ${height * part}`).join('')}V360H${-shift}z`,
    fill,
  );

const skyline = (y: number, fill: string, light: string, shift = 0) =>
  row(13, (i) => {
    // The remainder gives uneven heights from 50 to 139 that are the same on each run: without a
    // shift the first towers are 50, 97 and 54 high.
    const height = 50 + ((i * 47 + shift) % 90);
    // Three windows side by side, each at one of three levels. The lowest ends 12 + 26 + 7 = 45
    // below the roof, so it fits even a tower of 50.
    const windows = row(3, (w) => rect(i * 50 + 9 + w * 11, y - height + 12 + ((i + w) % 3) * 13, 5, 7, light));
    return rect(i * 50, y - height, 44, height + 200, fill) + windows;
  });

/**
 * The count is rounded up so that the trees reach the right edge: a step of 36 gives 18 trees, 648
 * wide. The ground starts one pixel above their feet, so the two overlap.
 */
const pines = (y: number, fill: string, step: number) =>
  row(Math.ceil(WIDTH / step), (i) => {
    const height = 44 + ((i * 29) % 34);
    return shape(`M${i * step} ${y}l${step / 2} ${-height} ${step / 2} ${height}z`, fill);
  }) + rect(0, y - 1, WIDTH, 200, fill);

/**
 * The x must be that of the sun in the sky. Below it four bars of light narrow from 88 to 34: each
 * starts 9 further right and is 18 shorter, so they stay centred. The waves start at 559 at most
 * and are 70 long, so they end inside the picture.
 */
const sea = (y: number, [, horizon, sun, , middle]: Palette, x = 470) =>
  rect(0, y, WIDTH, 200, middle) +
  row(4, (i) => rect(x - 44 + i * 9, y + 12 + i * 15, 88 - i * 18, 4, sun, 2)) +
  row(5, (i) => rect((i * 137) % 560, y + 20 + i * 19, 70, 3, horizon, 2));

const cloud = (x: number, y: number, scale: number, fill: string) =>
  put(x, y, scale, shape('M12 28a12 12 0 0 1 1-24A16 16 0 0 1 43 6a11 11 0 0 1 3 22z', fill));

/**
 * The point x, y is the top of the balloon, in its middle; the basket ends 120 below it, times the
 * scale.
 */
const balloon = (x: number, y: number, scale: number, fill: string, band: string) =>
  put(
    x,
    y,
    scale,
    shape('M0 0c30 0 44 22 44 42 0 24-24 38-34 56h-20c-10-18-34-32-34-56C-44 22-30 0 0 0z', fill) +
      shape('M0 0c14 0 18 22 18 42 0 24-8 38-11 56H-7c-3-18-11-32-11-56C-18 22-14 0 0 0z', band) +
      rect(-9, 106, 18, 14, '#3a2430', 3),
  );

/**
 * The point x, y is the foot of the trunk, and the leaves start where the trunk ends: at 110, 340
 * with a scale of 1.5 that is 125, 196.
 */
const palm = (x: number, y: number, scale: number, fill: string) =>
  put(
    x,
    y,
    scale,
    stroke('M0 0q-8-50 10-96', fill, 8) +
      stroke('M10-96q-34-22-56 8M10-96q-20-40-48-30M10-96q6-36 36-34M10-96q36-16 52 14M10-96q24 4 26 36', fill, 9),
  );

/**
 * The round ends add 1.5 to each end of a dash, so 12 and 12 show as dashes of 15 and gaps of 9.
 */
const road = (ground: string, fill: string, mark: string) =>
  rect(0, 250, WIDTH, 110, ground) +
  shape('M120 360Q220 300 330 284T400 250h10q60 22-10 46t-60 64z', fill) +
  stroke('M232 354q40-34 118-58t56-42', mark, 3, '12 12');

/**
 * The wheels come first so that the body hides their tops and only the lowest 8 pixels show.
 */
const carFromBehind = (x: number, y: number, fill: string, glass: string) =>
  row(2, (i) => rect(x + 6 + i * 46, y + 40, 14, 18, '#141a2e', 4)) +
  shape(`M${x + 10} ${y + 20}l8-18q2-4 6-4h24q4 0 6 4l8 18z`, fill) +
  shape(`M${x + 17} ${y + 18}l6-13h26l6 13z`, glass) +
  rect(x, y + 18, 72, 32, fill, 9) +
  row(2, (i) => rect(x + 5 + i * 49, y + 26, 13, 7, '#ff8a7a', 3)) +
  rect(x + 27, y + 36, 18, 7, '#f4efd9', 2);

const plane = (x: number, y: number, scale: number, fill: string, shade: string) =>
  put(
    x,
    y,
    scale,
    shape('M0 34q4-14 30-16l120-2q34 0 46 16 2 10-14 12L40 48Q6 48 0 34z', fill) +
      shape('M4 30L-10-10h20l26 28z', shade) +
      shape('M86 36L50 84h22l62-46z', shade) +
      row(9, (i) => disc(52 + i * 12, 27, 3, shade)),
  );

/**
 * Three carriages of 150 at every 154 leave gaps of 4, and the front joins on at 3 * 154 = 462.
 * The wheels reach 61 below y; scenes draw the track after the train, from 58 or 60 below y, to
 * cover their lowest edge.
 */
const train = (x: number, y: number, fill: string, band: string, glass: string) =>
  put(
    x,
    y,
    1,
    row(
      3,
      (i) => rect(i * 154, 0, 150, 52, fill, 6) + row(5, (w) => rect(i * 154 + 12 + w * 27, 11, 20, 15, glass, 3)),
    ) +
      shape('M462 0h64q44 8 62 44 2 8-8 8H462z', fill) +
      shape('M522 10h10q22 6 36 20h-46z', glass) +
      rect(0, 36, 574, 6, band) +
      row(8, (i) => disc(30 + i * 72, 54, 7, '#141a2e')),
  );

/**
 * The car faces right and ends 212 from x, times the scale. The beam of light in voiture3 depends
 * on it: the car ends at 190 + 212 * 1.1 = 423 and the beam starts at 425.
 */
const car = (x: number, y: number, scale: number, fill: string, glass: string) =>
  put(
    x,
    y,
    scale,
    shape('M4 52q-2-22 20-24l26-4Q70 0 96 0h36q26 0 44 26l24 6q14 4 12 22 0 6-8 6H12q-8 0-8-8z', fill) +
      shape('M62 26q14-17 34-17h10v17zM114 9h18q18 0 30 17h-48z', glass) +
      row(2, (i) => disc(50 + i * 114, 60, 18, '#141a2e') + disc(50 + i * 114, 60, 8, '#8b97b5')),
  );

/**
 * The wall runs down to the bottom edge, so the ground has to be drawn after it. Of five windows
 * in reading order, the first, second and fourth are light. With a multiple of five columns the
 * dark ones would line up in vertical stripes.
 */
const hotel = (x: number, y: number, columns: number, floors: number, fill: string, light: string, dark: string) =>
  rect(x, y, columns * 34 + 16, 360 - y, fill, 4) +
  row(columns * floors, (i) =>
    rect(x + 16 + (i % columns) * 34, y + 18 + Math.floor(i / columns) * 34, 18, 20, (i * 7) % 5 < 3 ? light : dark, 2),
  );

/**
 * Fixed places within the upper 170 pixels. They belong after the sky and before the buildings,
 * which then hide the stars behind them.
 */
const stars = row(26, (i) => disc((i * 149) % WIDTH, (i * 61) % 170, 1.5, '#c9d3ee'));

/**
 * Each key becomes a file name, and parts are added from back to front. The windows of avion2 look
 * out on one view: their viewBoxes start at 0, 190 and 380, so the sun at 250 shows in the middle
 * one, and each needs a clip id of its own. In all7 the hangers all end at 210, from 24 long in
 * the middle to 66 at the sides. In train3 the sleepers follow squares, so their gaps widen
 * towards the viewer: they lie 0, 4.4, 17.6 and 39.6 below the first.
 */
const scenes: Record<string, string> = {
  all1: sky(dusk) + peaks(260, 110, dusk[3]) + peaks(300, 90, dusk[4], 80) + hills(320, 30, dusk[5]),
  all2: sky(ocean, 430, 140, 46) + sea(210, ocean, 430) + shape('M0 230q70-70 150-20t130 30l-40 20H0z', ocean[5]),
  all3: sky(night, 110, 80, 28) + stars + skyline(300, night[3], '#e8b962') + rect(0, 296, WIDTH, 80, night[5]),
  all4: sky(forest) + hills(230, 60, forest[3]) + pines(280, forest[4], 36) + pines(330, forest[5], 52),
  all5: sky(sand, 330, 130, 52) + hills(240, 50, sand[3], 40) + hills(280, 60, sand[4], 120) + hills(320, 40, sand[5]),
  all6:
    sky(slate, 120, 110) +
    balloon(420, 40, 1.1, '#b4503c', '#d88a4a') +
    balloon(250, 90, 0.6, '#2f6f7a', '#5aa0a0') +
    hills(290, 50, slate[4]) +
    hills(325, 30, slate[5], 90),
  all7:
    sky(dusk, 320, 170, 48) +
    sea(230, dusk, 320) +
    stroke('M-20 190Q150 190 170 110 320 260 470 110 490 190 660 190', '#b3543f', 5) +
    rect(164, 96, 12, 160, '#b3543f') +
    rect(464, 96, 12, 160, '#b3543f') +
    rect(0, 206, WIDTH, 10, '#b3543f') +
    row(13, (i) => rect(200 + i * 20, 186 - Math.abs(6 - i) * 7, 2, 24 + Math.abs(6 - i) * 7, '#b3543f')),
  all8:
    sky(ocean, 140, 100, 32) +
    sea(240, ocean, 140) +
    shape('M430 262q60-50 210-40v60H400z', ocean[5]) +
    shape('M508 226l10-120h24l10 120z', '#c7d3df') +
    shape('M513 170h34l2 24h-38z', '#b4503c') +
    rect(512, 86, 36, 20, '#f4d58d', 3) +
    shape('M506 88l24-22 24 22z', '#b4503c'),
  all9: sky(forest, 420, 110) + peaks(240, 90, forest[3], 40) + road(forest[4], '#2b3a45', '#cfd8cf'),
  all10:
    sky(sand, 440, 150, 50) +
    sea(230, sand, 440) +
    hills(350, 40, sand[5], 60) +
    palm(110, 340, 1.5, '#2c1526') +
    palm(190, 350, 1, '#2c1526'),

  avion1:
    sky(ocean, 520, 90, 34) +
    cloud(40, 60, 2, ocean[1]) +
    plane(210, 120, 1.2, '#d5e0ea', '#3b6dff') +
    cloud(-20, 230, 4.5, ocean[3]) +
    cloud(190, 250, 4.5, ocean[4]) +
    cloud(410, 225, 5, ocean[3]) +
    rect(0, 340, WIDTH, 20, ocean[4]),
  avion2:
    rect(0, 0, WIDTH, HEIGHT, '#26344f') +
    row(
      3,
      (i) =>
        rect(60 + i * 190, 50, 140, 200, '#3d4f70', 60) +
        `<svg x="${74 + i * 190}" y="64" width="112" height="172" viewBox="${i * 190} 40 112 172">` +
        `<clipPath id="w${i}">${rect(i * 190, 40, 112, 172, '#000', 50)}</clipPath><g clip-path="url(#w${i})">` +
        sky(dusk, 250, 130, 32) +
        hills(190, 26, dusk[3], 30) +
        '</g></svg>',
    ) +
    rect(0, 290, WIDTH, 8, '#3d4f70'),
  avion3:
    sky(sand, 150, 150, 46) +
    skyline(300, sand[3], sand[1], 30) +
    rect(0, 270, WIDTH, 90, sand[5]) +
    row(7, (i) => rect(20 + i * 100, 312, 50, 5, '#d9b88f', 2)) +
    `<g transform="rotate(-14 330 170)">${plane(230, 110, 1.1, '#ead9cf', '#b4503c')}</g>`,

  hotel1:
    sky(night, 530, 80, 28) +
    stars +
    hotel(190, 70, 7, 7, '#2c3f78', '#e8b962', '#1a2a58') +
    rect(0, 330, WIDTH, 30, night[5]),
  hotel2:
    rect(0, 0, WIDTH, HEIGHT, '#34406b') +
    rect(70, 40, 200, 150, '#1a2a58', 6) +
    disc(210, 90, 22, '#f4efd9') +
    shape('M76 184v-30l40-30 46 34 40-22 62 36v12z', '#111c40') +
    rect(0, 280, WIDTH, 80, '#222b4d') +
    rect(330, 150, 250, 90, '#7a4a52', 14) +
    rect(320, 220, 290, 70, '#8fa2cf', 12) +
    rect(345, 196, 100, 40, '#c9d3ee', 12) +
    rect(465, 196, 100, 40, '#c9d3ee', 12) +
    rect(320, 246, 290, 60, '#3f5fae', 10),
  hotel3:
    sky(ocean, 120, 110, 40) +
    sea(240, ocean, 120) +
    hotel(350, 90, 6, 5, '#3f7f93', '#f4d58d', '#1c5770') +
    shape('M250 330q120-50 390-40v80H200z', '#0a2c49') +
    palm(300, 320, 1.4, '#08233a') +
    palm(600, 310, 1.1, '#08233a'),

  train1:
    sky(forest, 120, 100) +
    peaks(240, 100, forest[3]) +
    train(-40, 168, '#b9cfc6', '#b4503c', '#1f4a50') +
    rect(0, 226, WIDTH, 14, '#12302f') +
    row(7, (i) => rect(20 + i * 100, 240, 18, 120, '#12302f')) +
    hills(340, 30, forest[5]),
  train2:
    sky(dusk, 500, 100) +
    hills(230, 60, dusk[3]) +
    train(60, 216, '#8a92c4', '#f2a65a', '#221c48') +
    rect(0, 276, WIDTH, 5, '#0f0c26') +
    rect(0, 281, WIDTH, 90, dusk[5]),
  train3:
    sky(slate, 320, 90, 34) +
    peaks(230, 80, slate[3]) +
    rect(0, 228, WIDTH, 140, slate[4]) +
    shape('M310 228h20l150 132H160z', slate[5]) +
    stroke('M314 230L220 360M326 230l94 130', '#a9bad0', 5) +
    row(6, (i) => rect(306 - i * i * 4.4, 238 + i * i * 4.4, 28 + i * i * 8.8, 3 + i, '#6d5a58')),

  voiture1:
    sky(sand, 470, 130, 46) +
    hills(240, 60, sand[3]) +
    rect(0, 270, WIDTH, 90, '#2d1a2b') +
    row(7, (i) => rect(10 + i * 100, 326, 50, 5, '#d9b88f', 2)) +
    car(190, 206, 1.15, '#3b6dff', '#182447'),
  voiture2:
    sky(slate) +
    peaks(250, 100, slate[3], 60) +
    road(slate[4], '#16202e', '#c9d3ee') +
    carFromBehind(268, 288, '#e0913d', '#182c45'),
  voiture3:
    sky(night, 540, 70, 26) +
    stars +
    skyline(270, night[3], '#e8b962', 20) +
    rect(0, 262, WIDTH, 98, '#0b1433') +
    row(7, (i) => rect(10 + i * 100, 322, 50, 5, '#7d8bb5', 2)) +
    shape('M425 236l215-30v70z', '#4c5687') +
    car(190, 200, 1.1, '#b4503c', '#0b1433'),
};

await mkdir(FOLDER, { recursive: true });
const browser = await chromium.launch({ executablePath: chromiumPath() });
const page = await browser.newPage({ viewport: { width: WIDTH, height: HEIGHT } });
for (const [name, scene] of Object.entries(scenes)) {
  // The viewBox has the size of the viewport, so one unit is one pixel.
  await page.setContent(
    `<body style="margin:0"><svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 ${WIDTH} ${HEIGHT}" style="display:block">${scene}</svg>`,
  );
  await page.screenshot({ path: `${FOLDER}/${name}.png` });
}
await browser.close();
