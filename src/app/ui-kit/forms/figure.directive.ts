import { Directive, ElementRef, booleanAttribute, inject, input } from '@angular/core';

/** On a box for a figure: entering it selects what it holds, so that what is typed takes its place. */
@Directive({
  selector: 'input[qelFigure]',
  host: { '(focus)': 'onFocus()', '(click)': 'onClick()', '(input)': 'isEntering = false' },
})
export class FigureDirective {
  private readonly element = inject<ElementRef<HTMLInputElement>>(ElementRef).nativeElement;

  readonly qelFigure = input(true, { transform: booleanAttribute });

  protected isEntering = false;

  select(): void {
    // select() would focus the box once more.
    if (this.qelFigure()) this.element.setSelectionRange(0, this.element.value.length);
  }

  protected onFocus(): void {
    this.isEntering = true;
    this.select();
  }

  /** The tap that entered the box has put the caret under the finger since; the next one may. */
  protected onClick(): void {
    if (this.isEntering) this.select();
    this.isEntering = false;
  }
}
