import { Directive, ElementRef, type OnChanges, inject, input } from '@angular/core';
import { splitByTerm } from '@app/core/texts/fold';

/** Writes a text as it stands and marks where the term was found; for long lists, where markup would take too long. */
@Directive({ selector: '[qelMarked]' })
export class MarkedTextDirective implements OnChanges {
  private readonly host = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;

  readonly qelMarked = input.required<string>();
  readonly term = input('');

  ngOnChanges(): void {
    this.host.replaceChildren(
      ...splitByTerm(this.qelMarked(), this.term()).map(({ text, found }) => (found ? mark(text) : text)),
    );
  }
}

function mark(text: string): HTMLElement {
  const element = document.createElement('span');
  element.className = 'ngb-highlight';
  element.textContent = text;
  return element;
}
