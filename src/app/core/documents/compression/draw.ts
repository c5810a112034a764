import { type Size, fit } from './image-size';

/** Everything that one compression needs, in a form that travels to a worker. */
export interface Order {
  readonly content: ArrayBuffer;
  readonly type: string;
  readonly box: Size;
  readonly maxBytes: number;
  readonly lowestQuality: number;
}

/** Draws the picture upright and scaled, on the surface that the caller makes for the size. */
export async function draw<S extends OffscreenCanvas | HTMLCanvasElement>(
  { content, type, box }: Order,
  makeSurface: (size: Size) => S,
): Promise<S> {
  const image = await createImageBitmap(new Blob([content], { type })).catch(() => {
    throw new Error('Image loading failed');
  });
  const size = fit(image, box);
  const surface = makeSurface(size);
  const context = (surface as OffscreenCanvas).getContext('2d', { willReadFrequently: true })!;
  // JPEG knows no transparency: what is clear would turn black.
  context.fillStyle = 'white';
  context.fillRect(0, 0, size.width, size.height);
  context.imageSmoothingQuality = 'medium';
  context.drawImage(image, 0, 0, size.width, size.height);
  image.close();
  return surface;
}
