import { ChangeDetectorRef, Directive, inject } from '@angular/core';

/** A page on its way out keeps what it shows, although its submission is over and forgotten. */
@Directive({ host: { '(ionViewWillEnter)': 'view.reattach()', '(ionViewWillLeave)': 'view.detach()' } })
export class StillWhileLeavingDirective {
  protected readonly view = inject(ChangeDetectorRef);
}
