import { DestroyRef, Directive, ElementRef, afterRenderEffect, inject, input } from '@angular/core';
import type { RowReturn } from '@app/domain/approval/returning-list';
import { atRealHeights } from './real-heights';

/** Until the rows around it have their height. */
const SETTLED = 200;
const RINGED = 2000;

/**
 * On a row of a long list: brings the one that the user comes back to into the middle, and rings it for a moment when
 * it is the one that he had opened.
 */
@Directive({ selector: '[qelReturnedRow]' })
export class ReturnedRowDirective {
  readonly qelReturnedRow = input.required<RowReturn | null>();

  constructor() {
    const row = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
    const timers: ReturnType<typeof setTimeout>[] = [];
    const stop = () => {
      timers.splice(0).forEach(clearTimeout);
      row.classList.remove('highlight-retour');
    };
    afterRenderEffect(() => {
      stop();
      const how = this.qelReturnedRow();
      if (!how) return;
      const arrive = () => {
        row.classList.toggle('highlight-retour', how === 'opened');
        atRealHeights(row.closest('qel-paged-list'), () =>
          row.scrollIntoView({ behavior: 'instant', block: 'center', inline: 'nearest' }),
        );
      };
      timers.push(setTimeout(arrive, SETTLED), setTimeout(stop, RINGED));
    });
    inject(DestroyRef).onDestroy(stop);
  }
}
