import {
  Component,
  Directive,
  ElementRef,
  ViewEncapsulation,
  afterNextRender,
  afterRenderEffect,
  booleanAttribute,
  computed,
  contentChildren,
  inject,
  input,
  model,
  untracked,
  viewChild,
} from '@angular/core';
import { DotsComponent } from './dots.component';
import { followMouse } from './follow-mouse';

/** The strip at the edge of the screen in which a swipe leads back to the page before. */
const EDGE = 50;

/** One of the things that a carousel shows. */
@Directive({ selector: '[qelSlide]', host: { '[class.is-active]': 'carousel.active() === this' } })
export class SlideDirective {
  protected readonly carousel = inject(CarouselComponent);
  readonly element = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
}

/** Things side by side: the finger, or the mouse, pushes from one to the next. */
@Component({
  selector: 'qel-carousel',
  template: `
    <div
      #track
      class="track"
      (scroll)="onScroll()"
      (pointerdown)="onGrab($event)"
      (dragstart)="$event.preventDefault()"
    >
      <ng-content />
    </div>
    @if (dots() && slides().length > 1) {
      <qel-dots [count]="slides().length" [index]="index()" />
    }
  `,
  styleUrl: './carousel.component.scss',
  // The slides are elements of the screen that holds the carousel.
  imports: [DotsComponent],
  encapsulation: ViewEncapsulation.None,
  host: { '[style.--per-view]': 'perView()' },
})
export class CarouselComponent {
  /** How many slides fit side by side; above 1 the neighbours of the slide in the middle show their edges. */
  readonly perView = input(1);
  readonly dots = input(false, { transform: booleanAttribute });
  /** The slide in the middle. It can lie past the end for the moment in which slides are taken away. */
  readonly index = model(0);

  protected readonly slides = contentChildren(SlideDirective);
  readonly active = computed(() => this.slides()[this.index()]);

  private readonly track = viewChild.required<ElementRef<HTMLElement>>('track');
  /** The slide that the user was last told to see. */
  private reached = 0;
  /** The slide on its way to the middle: those that pass by do not count. */
  private heading?: number;

  constructor() {
    afterRenderEffect(() => {
      const [index, slides] = [this.index(), this.slides()];
      untracked(() => this.show(index, slides.length));
    });
    afterNextRender(() => {
      const keepPage = (event: TouchEvent) => {
        if (event.touches[0]!.clientX < EDGE) event.stopPropagation();
      };
      this.track().nativeElement.addEventListener('touchstart', keepPage, { passive: true });
    });
  }

  protected onScroll(): void {
    const at = this.position();
    if (this.heading !== undefined && this.heading !== at) return;
    this.heading = undefined;
    this.reached = at;
    this.index.set(at);
  }

  /** Whatever was on its way has come, or was stopped by another movement. */
  protected onScrollEnd(): void {
    this.heading = undefined;
    this.onScroll();
  }

  protected onGrab(event: PointerEvent): void {
    this.heading = undefined;
    const track = this.track().nativeElement;
    // A carousel within a slide moves by itself.
    const isOurs = (event.target as Element).closest('.track') === track;
    if (isOurs && event.pointerType === 'mouse' && event.button === 0)
      followMouse(track, event, () => this.scrollTo(this.position()));
  }

  private show(index: number, count: number): void {
    if (index >= count) {
      this.reached = this.position();
      this.index.set(this.reached);
    } else if (index !== this.reached) {
      this.reached = index;
      if (index !== this.position()) this.heading = index;
      this.scrollTo(index);
    }
  }

  private scrollTo(index: number): void {
    this.track().nativeElement.scrollLeft = index * this.step();
  }

  private position(): number {
    const at = Math.round(this.track().nativeElement.scrollLeft / this.step()) || 0;
    // The phone lets the finger pull beyond both ends.
    return Math.max(0, Math.min(at, this.slides().length - 1));
  }

  /** From one slide to the next. */
  private step(): number {
    const [first, second] = this.slides();
    return second ? second.element.offsetLeft - first!.element.offsetLeft : 1;
  }
}

/** What a template needs for a carousel. */
export const CAROUSEL = [CarouselComponent, SlideDirective] as const;
