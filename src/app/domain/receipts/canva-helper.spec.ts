/*
 * Checks that a zone read on a receipt is drawn at the scale of the displayed picture, by
 * recording the calls on a stubbed canvas context.
 */
import { CanvaHelper } from './canva-helper';

const corner = (x: number, y: number) => ({ x, y });

describe('zones over the picture of a receipt', () => {
  it('outlines what was read at the size at which the picture is shown', async () => {
    // The drawing first waits for the layout, so the promise is awaited only after the timers have
    // run.
    vi.useFakeTimers();
    const path: string[] = [];
    const context = {
      beginPath: () => path.push('begin'),
      lineTo: (x: number, y: number) => path.push(`${x},${y}`),
      closePath: () => path.push('close'),
      stroke: () => path.push('stroke'),
    };
    const surface = { width: 0, height: 0, getContext: () => context } as unknown as HTMLCanvasElement;
    const image = { clientWidth: 300, clientHeight: 800 } as HTMLElement;
    const zone = {
      pointHautGauche: corner(60, 40),
      pointHautDroit: corner(540, 20),
      pointBasDroit: corner(546, 80),
      pointBasGauche: corner(66, 100),
    };

    const drawn = CanvaHelper.affichageZonesOCR(
      { data: { width: 600, height: 400, encadrements: [zone] } },
      image,
      surface,
    );
    await vi.runAllTimersAsync();
    await drawn;
    vi.useRealTimers();

    expect([surface.width, surface.height]).toEqual([300, 800]);
    // The width halves and the height doubles: (60, 40) becomes 60 * 300 / 600 = 30 and 40 * 800 /
    // 400 = 80.
    expect(path).toEqual(['begin', '30,80', '270,40', '273,160', '33,200', 'close', 'stroke']);
  });
});
