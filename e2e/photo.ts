import type { Page } from '@playwright/test';

/** Says in the file that the camera was held upright: viewers turn the picture to the right. */
const HELD_UPRIGHT = Buffer.from('ffe1002245786966000049492a0008000000010012010300010000000600000000000000', 'hex');

/** A photo of 12 megapixels, as grainy and heavy as a real one, with a red corner that ends up at the top right. */
export async function takePhoto(page: Page): Promise<Buffer> {
  const base64 = await page.evaluate(async () => {
    const grain = new OffscreenCanvas(500, 500);
    const brush = grain.getContext('2d')!;
    const image = brush.createImageData(grain.width, grain.height);
    for (let i = 0; i < image.data.length; i++) image.data[i] = i % 4 === 3 ? 255 : 80 + Math.random() * 90;
    brush.putImageData(image, 0, 0);

    const photo = new OffscreenCanvas(4000, 3000);
    const context = photo.getContext('2d')!;
    context.fillStyle = context.createPattern(grain, 'repeat')!;
    context.fillRect(0, 0, photo.width, photo.height);
    context.fillStyle = 'red';
    context.fillRect(0, 0, 800, 800);

    const reader = new FileReader();
    reader.readAsDataURL(await photo.convertToBlob({ type: 'image/jpeg', quality: 0.9 }));
    await new Promise((resolve) => (reader.onload = resolve));
    return (reader.result as string).split(',')[1]!;
  });
  const jpeg = Buffer.from(base64, 'base64');
  return Buffer.concat([jpeg.subarray(0, 2), HELD_UPRIGHT, jpeg.subarray(2)]);
}
