import { Directive, inject, input } from '@angular/core';
import { BrowserService } from '@app/phone/browser.service';

/**
 * Shows a text with markup from outside. Bold words, lists and links survive, scripts and handlers do not; a link opens
 * beside the application, which would otherwise make room for the page.
 */
@Directive({
  selector: '[qelMarkup]',
  host: { '[innerHTML]': 'qelMarkup()', '(click)': 'onClick($event)' },
})
export class MarkupDirective {
  private readonly browser = inject(BrowserService);

  readonly qelMarkup = input.required<string>();

  protected onClick(event: Event): void {
    const link = (event.target as Element).closest('a');
    if (!link?.href) return;
    event.preventDefault();
    if (/^https?:$/.test(link.protocol)) this.browser.openOutside(link.href);
    else if (/^(mailto|tel|sms):$/.test(link.protocol)) this.browser.handOver(link.href);
  }
}
