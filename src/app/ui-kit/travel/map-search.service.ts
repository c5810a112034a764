import { Injectable, inject } from '@angular/core';
import { settings } from '@app/core/environment';
import { BrowserService } from '@app/phone/browser.service';

/** Signs that would end the text within an address, and that no whole address has encoded. */
const ENDS = /[&#+]/g;

export const mapAddress = (text: string): string =>
  settings.mapSearch + encodeURI(text).replace(ENDS, encodeURIComponent);

/** Shows places on a map, outside the application. */
@Injectable({ providedIn: 'root' })
export class MapSearchService {
  private readonly browser = inject(BrowserService);

  search(text: string): void {
    this.browser.openOutside(mapAddress(text));
  }
}
