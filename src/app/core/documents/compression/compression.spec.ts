/*
 * Checks the two calculations behind a compressed picture, its size and its series of qualities,
 * without a real canvas.
 */
import { encode } from './encode';
import { fit, targetBox } from './image-size';

describe('size of a compressed picture', () => {
  const hd = { width: 4000, height: 3000 };
  const portrait = { width: 3000, height: 4000 };

  // Exactly three times as long is not yet long: 1000 x 3000 is scaled by 1024 / 3000 to 341 x
  // 1024. At 1000 x 6000 the area counts: the root of 1024 * 1024 / 6,000,000 is about 0.418,
  // which gives 418 x 2508.
  it.each([
    ['no settings', undefined, hd, { width: 1024, height: 768 }],
    ['a box of the company', { sizeImgW: 1600, sizeImgH: 1200 }, hd, { width: 1600, height: 1200 }],
    ['only the height set, landscape', { sizeImgW: 0, sizeImgH: 800 }, hd, { width: 1024, height: 768 }],
    ['only the height set, portrait', { sizeImgH: 800 }, portrait, { width: 600, height: 800 }],
    ['a small picture', undefined, { width: 300, height: 200 }, { width: 300, height: 200 }],
    ['three times as long as wide', undefined, { width: 1000, height: 3000 }, { width: 341, height: 1024 }],
    ['a long receipt', undefined, { width: 1000, height: 6000 }, { width: 418, height: 2508 }],
    ['one that lies', { sizeImgW: 1600, sizeImgH: 1600 }, { width: 9000, height: 1000 }, { width: 4800, height: 533 }],
    ['a small long one', undefined, { width: 300, height: 3000 }, { width: 300, height: 3000 }],
  ])('%s', (_, settings, size, expected) => {
    expect(fit(size, targetBox(settings))).toEqual(expected);
  });
});

describe('encoding', () => {
  // Each call uses up one size; once none is left it gives null, as a canvas does that can't
  // encode.
  const encoder = (sizes: number[]) =>
    vi.fn((_quality: number) => Promise.resolve(sizes.length ? new Blob(['x'.repeat(sizes.shift()!)]) : null));

  it('stops at the first result that fits', async () => {
    const toJpeg = encoder([50, 30, 10, 5]);
    expect((await encode(toJpeg, 10, 0.8)).size).toBe(10);
    expect(toJpeg.mock.calls.map(([quality]) => Number(quality.toFixed(4)))).toEqual([1, 0.9, 0.85]);
  });

  it('takes the eleventh result, however large', async () => {
    const toJpeg = encoder(Array.from({ length: 20 }, (_, i) => 100 - i));
    // Halving never quite reaches 0.8, so the count ends the loop: the eleventh size is 100 - 10 =
    // 90.
    expect((await encode(toJpeg, 10, 0.8)).size).toBe(90);
  });

  it('says when the browser cannot encode', async () => {
    await expect(encode(encoder([]), 10, 0.8)).rejects.toThrow('Canvas to Blob failed');
  });
});
