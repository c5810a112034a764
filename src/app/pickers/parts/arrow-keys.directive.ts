import { Directive, ElementRef, inject } from '@angular/core';

/** Lets the arrow keys walk from the search field through the rows of a list; Enter in the field goes to the first. */
@Directive({ selector: '[appArrowKeys]', host: { '(keydown)': 'onKey($event)' } })
export class ArrowKeysDirective {
  private readonly host = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;

  protected onKey(event: KeyboardEvent): void {
    const from = event.target as HTMLElement;
    const isField = from instanceof HTMLInputElement;
    const step = event.key === 'ArrowDown' || (isField && event.key === 'Enter') ? 1 : event.key === 'ArrowUp' ? -1 : 0;
    if (!step || event.isComposing) return;
    const stops = [...this.host.querySelectorAll<HTMLElement>('input[role=searchbox], button.pick-row')];
    const stop = stops[stops.indexOf(from) + step];
    if (!stop || !stops.includes(from)) return;
    event.preventDefault();
    stop.focus();
  }
}
