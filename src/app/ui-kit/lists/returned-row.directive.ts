import { DestroyRef, Directive, ElementRef, afterRenderEffect, inject, input } from '@angular/core';

/** Until the rows around it have their height. */
const SETTLED = 200;
const RINGED = 2000;

/** On a row of a long list: brings the one that the user comes back from to the middle, and rings it for a moment. */
@Directive({ selector: '[qelReturnedRow]' })
export class ReturnedRowDirective {
  readonly qelReturnedRow = input.required<boolean>();

  constructor() {
    const row = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
    const timers: ReturnType<typeof setTimeout>[] = [];
    const stop = () => {
      timers.splice(0).forEach(clearTimeout);
      row.classList.remove('highlight-retour');
    };
    afterRenderEffect(() => {
      stop();
      if (!this.qelReturnedRow()) return;
      const ring = () => {
        row.classList.add('highlight-retour');
        row.scrollIntoView({ behavior: 'smooth', block: 'center', inline: 'nearest' });
      };
      timers.push(setTimeout(ring, SETTLED), setTimeout(stop, RINGED));
    });
    inject(DestroyRef).onDestroy(stop);
  }
}
