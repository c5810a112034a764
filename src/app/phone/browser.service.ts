import { Injectable } from '@angular/core';
import { type InAppPage, openPageOutside } from './outside-windows';

export type { InAppPage } from './outside-windows';

/** Shows web pages beside or within the application. */
@Injectable({ providedIn: 'root' })
export class BrowserService {
  /** In the phone's own browser, or in another tab if a tap asks for it. The application stays where it is. */
  openOutside(address: string): void {
    openPageOutside(webAddress(address));
  }

  /** Within the application, or null where that is not possible. */
  openInside(address: string): InAppPage | null {
    const browser = window.cordova?.InAppBrowser;
    return browser?.open(webAddress(address), '_blank', 'location=no,clearcache=yes,toolbar=no,hidden=no') ?? null;
  }

  /** "mailto:" and the like: the phone's application for such addresses opens, this one stays where it is. */
  handOver(address: string): void {
    window.location.assign(address);
  }

  /** In place of the application, which the page leads back to. */
  leaveFor(address: string): void {
    window.location.assign(webAddress(address));
  }
}

/** The address comes from a back-end: one that carries a script instead must not run here. */
function webAddress(address: string): string {
  const { protocol, href } = new URL(address);
  if (protocol !== 'https:' && protocol !== 'http:') throw new Error(`not a web page: ${protocol}`);
  return href;
}
