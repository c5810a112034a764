export interface Point {
  readonly x: number;
  readonly y: number;
}

export interface Size {
  readonly width: number;
  readonly height: number;
}

/** How a picture is shown: its scale, and how far its middle lies from the middle of the frame. */
export interface PictureView extends Point {
  readonly scale: number;
}

export const WHOLE: PictureView = { scale: 1, x: 0, y: 0 };
export const MAX_SCALE = 3;

/** Changes the scale so that the point, seen from the middle of the frame, keeps its place. */
export function zoomAt(view: PictureView, scale: number, point: Point): PictureView {
  const bounded = Math.min(MAX_SCALE, Math.max(1, scale));
  const factor = bounded / view.scale;
  return {
    scale: bounded,
    x: point.x - (point.x - view.x) * factor,
    y: point.y - (point.y - view.y) * factor,
  };
}

export const move = (view: PictureView, from: Point, to: Point): PictureView => ({
  ...view,
  x: view.x + to.x - from.x,
  y: view.y + to.y - from.y,
});

/** No edge of the picture comes further in than the frame's, as far as the picture fills it. */
export function keepInside(view: PictureView, picture: Size, frame: Size): PictureView {
  const bound = (offset: number, size: number, room: number) => {
    const most = Math.max(0, (size * view.scale - room) / 2);
    return Math.max(-most, Math.min(most, offset));
  };
  return {
    scale: view.scale,
    x: bound(view.x, picture.width, frame.width),
    y: bound(view.y, picture.height, frame.height),
  };
}
