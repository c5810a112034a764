// Draws the icons and the start pictures of the phones and the browser from the logo: npx tsx tools/art/icons.ts
import { mkdirSync, readFileSync, writeFileSync } from 'node:fs';
import { dirname } from 'node:path';
import { chromium } from '@playwright/test';
import config from '../../capacitor.config.json';
import { chromiumPath } from '../chromium.ts';

const ANDROID = 'android/app/src/main/res';
const IOS = 'ios/App/App/Assets.xcassets';
const WEB = 'src/public';

/** The logo is a white sign on a rounded square, in a box of this side. */
const SIDE = 48;
const logo = readFileSync('src/assets/icon/logo.svg', 'utf8');
const shapes = [...logo.matchAll(/<(?:rect|path) (.*?)\/>/g)].map(([, attributes = '']) => {
  const values = [...attributes.matchAll(/([\w-]+)="(.*?)"/g)].map(
    ([, name = '', value = '']) => [name, value] as const,
  );
  return Object.fromEntries(values) as Record<string, string>;
});
const [square, ...sign] = shapes;
if (!square?.fill || !square.rx || !sign.length) throw new Error('The logo is no longer a sign on a square');

function write(file: string, content: string | Buffer): void {
  mkdirSync(dirname(file), { recursive: true });
  writeFileSync(file, content);
}

const radius = Number(square.rx);
const arc = (x: number, y: number) => `a${radius} ${radius} 0 0 1 ${x} ${y}`;
const edge = SIDE - 2 * radius;
const squarePath = [
  `M${radius} 0h${edge}${arc(radius, radius)}v${edge}${arc(-radius, radius)}`,
  `h${-edge}${arc(-radius, -radius)}v${-edge}${arc(radius, -radius)}z`,
].join('');

/** Sharp at every size: Android draws it itself. The shapes' box takes that part of the picture's side. */
function vector(file: string, size: number, part: number, parts: Record<string, string>[]): void {
  const side = SIDE / part;
  const names = { fill: 'fillColor', stroke: 'strokeColor', 'stroke-width': 'strokeWidth', d: 'pathData' };
  const paths = parts.map((shape) => {
    const attributes = Object.entries({ ...names, 'stroke-linecap': 'strokeLineCap' })
      .filter(([name]) => shape[name] && shape[name] !== 'none')
      .map(([name, android]) => `\n            android:${android}="${shape[name]}"`);
    return `        <path${attributes.join('')} />\n`;
  });
  const shift = Number(((side - SIDE) / 2).toFixed(2));
  write(
    `${ANDROID}/drawable/${file}.xml`,
    `<?xml version="1.0" encoding="utf-8"?>
<vector xmlns:android="http://schemas.android.com/apk/res/android"
    android:width="${size}dp"
    android:height="${size}dp"
    android:viewportWidth="${Number(side.toFixed(2))}"
    android:viewportHeight="${Number(side.toFixed(2))}">
    <group
        android:translateX="${shift}"
        android:translateY="${shift}">
${paths.join('')}    </group>
</vector>
`,
  );
}

const whole = [{ fill: square.fill, d: squarePath }, ...sign];
vector('splash', 88, 1, whole);
// The system cuts a circle of two thirds out of the first picture, and one of 66 from 108 points out of the icon.
vector('splash_icon', 288, 88 / 288, whole);
vector('ic_launcher_foreground', 108, 0.8 * (72 / 108), sign);
vector('ic_notification', 24, 4 / 3, sign);

const browser = await chromium.launch({ executablePath: chromiumPath() });
const page = await browser.newPage();

/** The logo in the middle, on nothing or on a colour; on its own colour its square is not seen. */
async function picture(file: string, size: number, part = 1, background = 'transparent'): Promise<void> {
  await page.setViewportSize({ width: size, height: size });
  await page.setContent(`<style>body { margin: 0; height: 100vh; display: grid; place-items: center;
    background: ${background}; } svg { width: ${size * part}px; height: ${size * part}px; }</style>${logo}`);
  write(file, await page.screenshot({ omitBackground: background === 'transparent' }));
}

// For the versions of Android that know no other icon.
for (const [density, size] of Object.entries({ mdpi: 48, hdpi: 72, xhdpi: 96, xxhdpi: 144, xxxhdpi: 192 })) {
  await picture(`${ANDROID}/mipmap-${density}/ic_launcher.png`, size);
}
await picture(`${IOS}/AppIcon.appiconset/AppIcon-512@2x.png`, 1024, 0.8, square.fill);
// Fills the height of the screen, where the logo is then as large as on the page that follows.
await picture(`${IOS}/Splash.imageset/splash.png`, 2732, 0.104, config.backgroundColor);
await picture(`${WEB}/icon-192.png`, 192);
await picture(`${WEB}/icon-512.png`, 512);
await picture(`${WEB}/icon-maskable-512.png`, 512, 0.8, square.fill);
await picture(`${WEB}/apple-touch-icon.png`, 180, 0.8, square.fill);
await browser.close();
