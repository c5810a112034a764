/*
 * Draws blue outlines over a receipt's picture, one for each zone that was read on it. Zones are
 * given in the measures of the page, so each corner is scaled to the size at which the picture is
 * shown.
 */
import type { Justificatif, Point, ZoneOcr } from './documents.records';

/** The picture must have its size on the screen before anything is drawn over it. */
const LAYOUT_TIME = 500;

export const CanvaHelper = {
  /** Outlines, on the surface over the receipt's picture, what was read on it. */
  async affichageZonesOCR(
    justif: Pick<Justificatif, 'data'>,
    image: HTMLElement,
    surface: HTMLCanvasElement,
  ): Promise<void> {
    await new Promise((resolve) => setTimeout(resolve, LAYOUT_TIME));
    const page = justif.data;
    if (!page?.encadrements) return;
    const { clientWidth: width, clientHeight: height } = image;
    // Setting the size also clears a canvas, so it has to come before the drawing.
    surface.width = width;
    surface.height = height;
    const context = surface.getContext('2d');
    if (!context) return;
    for (const zone of page.encadrements) {
      CanvaHelper.drawQuadrilateral(context, ...corners(zone), page.width, page.height, width, height);
    }
  },

  drawQuadrilateral(
    context: CanvasRenderingContext2D,
    topLeft: Point,
    topRight: Point,
    bottomRight: Point,
    bottomLeft: Point,
    pageWidth: number,
    pageHeight: number,
    width: number,
    height: number,
  ): void {
    context.beginPath();
    for (const { x, y } of [topLeft, topRight, bottomRight, bottomLeft]) {
      // After beginPath the first lineTo only sets the starting point. Each axis has its own
      // scale.
      context.lineTo((x * width) / pageWidth, (y * height) / pageHeight);
    }
    context.closePath();
    context.strokeStyle = 'blue';
    context.stroke();
  },
};

/**
 * The corners go round the zone in order; swapping two would make the outline cross itself.
 */
const corners = (zone: ZoneOcr): [Point, Point, Point, Point] => [
  zone.pointHautGauche,
  zone.pointHautDroit,
  zone.pointBasDroit,
  zone.pointBasGauche,
];
