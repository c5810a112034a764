/*
 * Checks the arithmetic of zooming, moving and bounding a picture on plain numbers, without any
 * element.
 */
import { MAX_SCALE, WHOLE, keepInside, move, zoomAt } from './picture-view';

describe('view of a picture', () => {
  it('keeps what is under the finger under the finger', () => {
    const finger = { x: 50, y: -20 };
    const near = zoomAt(WHOLE, 2, finger);
    // The factor is 2, so x = 50 - (50 - 0) * 2 = -50 and y = -20 - (-20 - 0) * 2 = 20.
    expect(near).toEqual({ scale: 2, x: -50, y: 20 });
    expect(zoomAt(near, 1, finger)).toEqual(WHOLE);
    expect(zoomAt(WHOLE, 9, finger).scale).toBe(MAX_SCALE);
  });

  it('does not let the picture leave its frame', () => {
    const frame = { width: 400, height: 800 };
    const picture = { width: 400, height: 300 };
    const pulled = move({ scale: 2, x: 0, y: 0 }, { x: 0, y: 0 }, { x: 900, y: 900 });
    // Twice as wide as the frame, and still lower than it.
    expect(keepInside(pulled, picture, frame)).toEqual({ scale: 2, x: 200, y: 0 });
    // At scale 1 the picture is no larger than the frame in either direction, so both offsets fall
    // back to 0.
    expect(keepInside({ ...pulled, scale: 1 }, picture, frame)).toEqual(WHOLE);
  });
});
