/*
 * Turns pointer events into a view (scale and offset) that the template applies as a CSS
 * transform. Each finger's last position is kept in a map: one finger moves the view, a second one
 * scales it, and the last to lift may complete a double tap. Every change passes through show,
 * which bounds the offset before it reaches the signal.
 */
import { Component, ElementRef, computed, inject, input, signal, viewChild } from '@angular/core';
import { CanvaHelper } from '@app/domain/receipts/canva-helper';
import type { Justificatif } from '@app/domain/receipts/documents.records';
import { MAX_SCALE, type PictureView, type Point, WHOLE, keepInside, move, zoomAt } from './picture-view';

/**
 * Milliseconds between the ends of two taps that count as one double tap.
 */
const DOUBLE_TAP = 300;
/** A finger never stands quite still. */
const STILL = 12;

/** A picture to look into: two fingers or a double tap bring it nearer, one finger moves it. */
@Component({
  selector: 'app-zoom-picture',
  template: `
    <div class="sheet" [class.held]="held()" [style.transform]="transform()">
      <img #picture alt="" draggable="false" [src]="src()" (load)="onLoad()" />
      <canvas #surface></canvas>
    </div>
  `,
  styleUrl: './zoom-picture.component.scss',
  host: {
    '(pointerdown)': 'onDown($event)',
    '(pointermove)': 'onMove($event)',
    '(pointerup)': 'onUp($event)',
    '(pointercancel)': 'onUp($event)',
  },
})
export class ZoomPictureComponent {
  readonly src = input.required<string>();
  /** What was read on the receipt is outlined, when given. */
  readonly zones = input<Pick<Justificatif, 'data'> | null>();

  private readonly host = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
  private readonly picture = viewChild.required<ElementRef<HTMLImageElement>>('picture');
  private readonly surface = viewChild.required<ElementRef<HTMLCanvasElement>>('surface');

  private readonly view = signal<PictureView>(WHOLE);
  protected readonly held = signal(false);
  /**
   * Translate stands before scale so that the offset stays in screen pixels and is not multiplied
   * by the scale.
   */
  protected readonly transform = computed(() => {
    const { scale, x, y } = this.view();
    return `translate(${x}px, ${y}px) scale(${scale})`;
  });

  /**
   * Pointer id to last known position, from the middle of the frame. An entry lives from
   * pointerdown to pointerup or pointercancel.
   */
  private readonly fingers = new Map<number, Point>();
  private start: Point = WHOLE;
  private lastTap = { time: 0, x: 0, y: 0 };

  protected onLoad(): void {
    const zones = this.zones();
    // Waits for the load event, since the outlines are drawn over a picture whose size must be
    // known.
    if (zones) {
      void CanvaHelper.affichageZonesOCR(zones, this.picture().nativeElement, this.surface().nativeElement);
    }
  }

  protected onDown(event: PointerEvent): void {
    // Capture keeps move and up events coming here when the finger leaves the element; otherwise
    // an entry could linger in the map.
    this.host.setPointerCapture(event.pointerId);
    this.start = this.pointOf(event);
    this.fingers.set(event.pointerId, this.start);
    this.held.set(true);
  }

  protected onMove(event: PointerEvent): void {
    const from = this.fingers.get(event.pointerId);
    // A mouse also moves without a button pressed; such a pointer has no entry.
    if (!from) return;
    const to = this.pointOf(event);
    this.fingers.set(event.pointerId, to);
    const other = [...this.fingers].find(([id]) => id !== event.pointerId)?.[1];
    if (other) {
      // Fingers 100 px apart that spread to 150 give 1.5. The floor of 1 avoids a division by zero
      // when they meet. The resting finger is the fixed point of the zoom.
      const growth = distance(other, to) / Math.max(1, distance(other, from));
      this.show(zoomAt(this.view(), this.view().scale * growth, other));
    } else {
      this.show(move(this.view(), from, to));
    }
  }

  protected onUp(event: PointerEvent): void {
    // Only the last finger to lift goes on, so the end of a pinch is judged once.
    if (!this.fingers.delete(event.pointerId) || this.fingers.size) return;
    this.held.set(false);
    const point = this.pointOf(event);
    if (event.type === 'pointercancel' || distance(this.start, point) > STILL) return;
    // The second tap may land up to 48 px from the first, as a finger seldom hits the same spot
    // twice.
    const isSecond = event.timeStamp - this.lastTap.time < DOUBLE_TAP && distance(this.lastTap, point) < 4 * STILL;
    // Time 0 after a double tap makes the next tap a first one again, so three quick taps do not
    // toggle twice.
    this.lastTap = { time: isSecond ? 0 : event.timeStamp, ...point };
    // From the whole picture, a tap at x = 50 asks for 50 - 50 * 3 = -100; show then limits that
    // to the picture's edges.
    if (isSecond) this.show(this.view().scale > 1 ? WHOLE : zoomAt(WHOLE, MAX_SCALE, point));
  }

  private show(view: PictureView): void {
    // The client size ignores CSS transforms, so this is the size at scale 1, which keepInside
    // multiplies itself.
    const { clientWidth: width, clientHeight: height } = this.picture().nativeElement;
    const frame = { width: this.host.clientWidth, height: this.host.clientHeight };
    this.view.set(keepInside(view, { width, height }, frame));
  }

  /** Seen from the middle of the frame. */
  private pointOf({ clientX, clientY }: PointerEvent): Point {
    const { left, top, width, height } = this.host.getBoundingClientRect();
    return { x: clientX - left - width / 2, y: clientY - top - height / 2 };
  }
}

const distance = (a: Point, b: Point): number => Math.hypot(a.x - b.x, a.y - b.y);
