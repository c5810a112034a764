/*
 * Checks that pictures from the library are made smaller before they reach the store and stay
 * upright and readable. The tests import a picture through the page and take the stored bytes from
 * `backEnd.world`; `look` then decodes these in the browser to measure them.
 */
import type { Page } from '@playwright/test';
import { becomeAndroid } from './android.ts';
import { expect, test } from './fixture.ts';
import { takePhoto } from './photo.ts';

/** Size of a picture and the colour near its top right corner, as a browser shows it. */
const look = (page: Page, picture: string) =>
  page.evaluate(async (address) => {
    const image = new Image();
    image.src = address;
    // Until the picture is decoded its size and pixels cannot be relied on.
    await image.decode();
    const canvas = new OffscreenCanvas(image.width, image.height);
    const context = canvas.getContext('2d')!;
    context.drawImage(image, 0, 0);
    // One pixel, 40 in from the right and 40 down. The limits are loose because JPEG does not keep
    // colours exactly.
    const [red = 0, green = 0] = context.getImageData(image.width - 40, 40, 1, 1).data;
    return { width: image.width, height: image.height, corner: red > 200 && green < 60 ? 'red' : 'grey' };
  }, picture);

test('a large photo from the library reaches the store small and upright', async ({ backEnd, page, signIn }) => {
  await signIn('alice', '/justifs');
  const buffer = await takePhoto(page);
  // The photo has to exceed the 3 MiB limit, or the check on the stored size would prove nothing.
  expect(buffer.length).toBeGreaterThan(3072 * 1024);
  const before = backEnd.world.receipts.all.length;

  // Set up before the clicks, as the event would be missed afterwards.
  const choosing = page.waitForEvent('filechooser');
  // Without a tap a browser opens no window for files.
  await page.getByRole('button', { name: 'Add receipts' }).click();
  await page.getByRole('button', { name: 'Import' }).click();
  const stored = page.waitForResponse('**/api/ged/create');
  await (await choosing).setFiles({ name: 'IMG_2041.JPG', mimeType: 'image/jpeg', buffer });

  await stored;
  expect(backEnd.world.receipts.all).toHaveLength(before + 1);
  const { bytes } = backEnd.world.receipts.all.at(-1)!;
  expect(bytes.length).toBeLessThanOrEqual(3072 * 1024);
  const seen = await look(page, `data:image/jpeg;base64,${bytes.toString('base64')}`);
  // The red corner tells that the picture was not stored turned or mirrored, which the size alone
  // could not show.
  expect(seen).toEqual({ width: 1200, height: 1600, corner: 'red' });
});

test('a long receipt from a phone’s library can still be read in the store', async ({ backEnd, page, signIn }) => {
  await becomeAndroid(page);
  await signIn('alice', '/justifs');
  await page.evaluate(async () => {
    const receipt = new OffscreenCanvas(1000, 6000);
    const context = receipt.getContext('2d')!;
    context.fillStyle = 'white';
    context.fillRect(0, 0, 1000, 6000);
    context.fillStyle = 'black';
    context.font = '40px monospace';
    // Random digits in 119 lines of text keep the picture from compressing too easily.
    for (let y = 50; y < 6000; y += 50) context.fillText(`${y} bottles of water  ${Math.random()}`, 40, y);
    window.phone.photos.push(URL.createObjectURL(await receipt.convertToBlob({ type: 'image/jpeg' })));
  });
  const before = backEnd.world.receipts.all.length;
  await page.getByRole('button', { name: 'Add receipts' }).click();
  await page.getByRole('button', { name: 'Import' }).click();
  await expect.poll(() => backEnd.world.receipts.all.length).toBe(before + 1);
  const { bytes } = backEnd.world.receipts.all.at(-1)!;
  // Both sides shrink to about 65%. Held to a height of 1600 like the photo above, the receipt
  // would be only some 267 pixels wide.
  expect(await look(page, `data:image/jpeg;base64,${bytes.toString('base64')}`)).toMatchObject({
    width: 652,
    height: 3921,
  });
});
