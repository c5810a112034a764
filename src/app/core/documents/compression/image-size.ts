import type { ConfigGed } from '@app/core/session/user';

export interface Size {
  readonly width: number;
  readonly height: number;
}

const DEFAULT_SIDE = 1024;

/** The largest size that the company wants its pictures to have; a side that is not set counts as 1024. */
export const targetBox = (settings?: ConfigGed | null): Size => ({
  width: settings?.sizeImgW || DEFAULT_SIDE,
  height: settings?.sizeImgH || DEFAULT_SIDE,
});

/** A landscape picture is made as wide as the box, a portrait one as high; a smaller one keeps its size. */
export function fit({ width, height }: Size, box: Size): Size {
  const scale = width >= height ? box.width / width : box.height / height;
  if (scale >= 1) return { width, height };
  const scaled = (side: number) => Math.max(1, Math.trunc(side * scale));
  return { width: scaled(width), height: scaled(height) };
}
