import { Directive, ElementRef, inject } from '@angular/core';

/** Something that receives the error lines of controls in place of their frame. */
export interface ErrorHolder {
  readonly el: Element;
}

@Directive({ selector: '[controlErrorContainer]', exportAs: 'controlErrorContainer' })
export class ControlErrorContainerDirective implements ErrorHolder {
  readonly el = inject<ElementRef<Element>>(ElementRef).nativeElement;
}
