import type { ConfigGed } from '@app/core/session/user';

export interface Size {
  readonly width: number;
  readonly height: number;
}

const DEFAULT_SIDE = 1024;
/** A picture that is longer than so many times its width is a receipt of a supermarket, or a long screenshot. */
const LONG = 3;

/** The largest size that the company wants its pictures to have; a side that is not set counts as 1024. */
export const targetBox = (settings?: ConfigGed | null): Size => ({
  width: settings?.sizeImgW || DEFAULT_SIDE,
  height: settings?.sizeImgH || DEFAULT_SIDE,
});

/**
 * A landscape picture is made as wide as the box, a portrait one as high; a smaller one keeps its size. Of a long one nobody
 * could read the lines then: it gets the area of the box.
 */
export function fit({ width, height }: Size, box: Size): Size {
  const isLong = Math.max(width, height) > LONG * Math.min(width, height);
  const toSide = width >= height ? box.width / width : box.height / height;
  const scale = isLong ? Math.sqrt((box.width * box.height) / (width * height)) : toSide;
  if (scale >= 1) return { width, height };
  const scaled = (side: number) => Math.max(1, Math.trunc(side * scale));
  return { width: scaled(width), height: scaled(height) };
}
