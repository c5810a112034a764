/*
 * Draws and encodes one order away from the page, and answers with a single message: the JPEG as
 * `result`, or the error's text as `failure`.
 */
import { draw, type Order } from './draw';
import { encode } from './encode';

addEventListener('message', async ({ data: order }: MessageEvent<Order>) => {
  try {
    const surface = await draw(order, ({ width, height }) => new OffscreenCanvas(width, height));
    const toJpeg = (quality: number) => surface.convertToBlob({ type: 'image/jpeg', quality });
    postMessage({ result: await encode(toJpeg, order.maxBytes, order.lowestQuality) });
  } catch (error) {
    postMessage({ failure: (error as Error).message });
  }
});
