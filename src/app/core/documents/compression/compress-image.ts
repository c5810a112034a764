/*
 * Turns a picture file into a JPEG file scaled to the company's box and, where the quality limit
 * allows, within maxBytes. The bytes and limits are packed into one order, which a worker handles
 * where OffscreenCanvas exists and the page itself otherwise. Both ways share `draw` and `encode`,
 * so they follow the same rules of size and quality.
 */
import type { ConfigGed } from '@app/core/session/user';
import { draw, type Order } from './draw';
import { encode } from './encode';
import { targetBox } from './image-size';

type Outcome = { readonly result: Blob } | { readonly failure: string };

export async function compressImage(
  file: File,
  maxBytes: number,
  settings: ConfigGed | null | undefined,
  lowestQuality: number,
): Promise<File> {
  const content = await file.arrayBuffer().catch(() => {
    throw new Error('FileReader failed');
  });
  const order: Order = { content, type: file.type, box: targetBox(settings), maxBytes, lowestQuality };
  const result = await (typeof OffscreenCanvas === 'undefined' ? inPage(order) : inWorker(order));
  // The name is kept as it was, so a `.png` keeps its extension although the content is now JPEG.
  return new File([result], file.name, { type: 'image/jpeg', lastModified: Date.now() });
}

/** Keeps the page free to move meanwhile. */
async function inWorker(order: Order): Promise<Blob> {
  const worker = new Worker(new URL('./compress.worker', import.meta.url), { type: 'module' });
  try {
    const outcome = await new Promise<Outcome>((resolve, reject) => {
      worker.onmessage = ({ data }: MessageEvent<Outcome>) => resolve(data);
      // Errors while drawing or encoding arrive as a `failure` message; this one is for what the
      // worker does not catch, such as a script that does not load.
      worker.onerror = ({ message }) => reject(new Error(message));
      // The buffer is transferred, not copied: `order.content` can't be used on this side
      // afterwards.
      worker.postMessage(order, [order.content]);
    });
    if ('failure' in outcome) throw new Error(outcome.failure);
    return outcome.result;
  } finally {
    worker.terminate();
  }
}

/** For browsers whose workers cannot draw; the decoding and each encoding still run beside the page. */
async function inPage(order: Order): Promise<Blob> {
  const surface = await draw(order, (size) => Object.assign(document.createElement('canvas'), size));
  const toJpeg = (quality: number) =>
    new Promise<Blob | null>((resolve) => surface.toBlob(resolve, 'image/jpeg', quality));
  return encode(toJpeg, order.maxBytes, order.lowestQuality);
}
