import { Directive, ElementRef, inject } from '@angular/core';

/** Rows of closed sections are no stops. */
const STOPS = 'input[role=searchbox], summary, button.pick-row:not(details:not([open]) *)';

/**
 * The keyboard in a picker: the search field takes the focus once the picker is there, the arrow keys walk from it
 * through the rows, Enter in the field goes to the first.
 */
@Directive({ selector: '[appArrowKeys]', host: { '(ionViewDidEnter)': 'onEnter()', '(keydown)': 'onKey($event)' } })
export class ArrowKeysDirective {
  private readonly host = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;

  protected onEnter(): void {
    this.host.querySelector<HTMLElement>('input.first-focus')?.focus();
  }

  protected onKey(event: KeyboardEvent): void {
    const from = event.target as HTMLElement;
    const isField = from instanceof HTMLInputElement;
    const step = event.key === 'ArrowDown' || (isField && event.key === 'Enter') ? 1 : event.key === 'ArrowUp' ? -1 : 0;
    if (!step || event.isComposing) return;
    const stops = [...this.host.querySelectorAll<HTMLElement>(STOPS)];
    const stop = stops[stops.indexOf(from) + step];
    if (!stop || !stops.includes(from)) return;
    event.preventDefault();
    stop.focus();
  }
}
