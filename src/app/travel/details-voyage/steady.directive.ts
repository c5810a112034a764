import { DestroyRef, Directive, ElementRef, afterNextRender, inject } from '@angular/core';

/**
 * Around what goes on filling in while it is read: keeps in place what the traveller touched last, or what he scrolled
 * to, while things above it grow. Not every browser does that by itself. Stands inside an ion-content.
 */
@Directive({ selector: '[appSteady]', host: { '(pointerdown)': 'hold($event.target)' } })
export class SteadyDirective {
  private readonly host = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
  private readonly destroyRef = inject(DestroyRef);
  private scroller?: HTMLElement;
  private held: { readonly element: Element; top: number } | null = null;

  constructor() {
    afterNextRender(() => void this.watch());
  }

  /** For what has just come there and has to be seen. Who has gone on to the next screen is left in peace. */
  showTop(): void {
    const { scroller } = this;
    if (!scroller || scroller.scrollTop > scroller.clientHeight) return;
    this.held = null;
    scroller.scrollTo({ top: 0, behavior: 'instant' });
  }

  protected hold(element: EventTarget | null): void {
    this.held = element instanceof Element ? { element, top: element.getBoundingClientRect().top } : null;
  }

  private async watch(): Promise<void> {
    const scroller = await this.host.closest('ion-content')?.getScrollElement();
    if (!scroller) return;
    this.scroller = scroller;
    scroller.style.overflowAnchor = 'none';

    const onScroll = () => {
      const { left, top, width, height } = scroller.getBoundingClientRect();
      const element = document.elementFromPoint(left + width / 2, top + height / 3);
      this.hold(scroller.scrollTop > 0 && element && this.host.contains(element) ? element : null);
    };
    // Called between layout and paint: nobody sees the step.
    const resized = new ResizeObserver(() => {
      if (!this.held?.element.isConnected) return;
      scroller.scrollTop += this.held.element.getBoundingClientRect().top - this.held.top;
    });
    scroller.addEventListener('scroll', onScroll, { passive: true });
    resized.observe(this.host);
    this.destroyRef.onDestroy(() => {
      scroller.removeEventListener('scroll', onScroll);
      resized.disconnect();
    });
  }
}
