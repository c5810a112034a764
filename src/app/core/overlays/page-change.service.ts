import { Injectable, inject } from '@angular/core';
import { NavigationSkipped, NavigationStart, Router } from '@angular/router';
import { OpenOverlaysService } from './open-overlays.service';

/** Pages that hold the user until something is done, such as signing in or accepting terms: no link leads past them. */
export const isHeldPage = (url: string): boolean => /^\/(login|onboard|version|maintenance|offline)\b/.test(url);

/** True where the user has something to go on with; at a start there is no page yet. */
export const hasOwnPage = ({ navigated, url }: Router): boolean => navigated && !isHeldPage(url);

/**
 * Whatever opens a page, it comes into sight: what lay over the one before closes, also when it is the same page. From
 * one page that holds the user to the next, a question stays: it may tell why he is led there.
 */
@Injectable({ providedIn: 'root' })
export class PageChangeService {
  constructor() {
    const overlays = inject(OpenOverlaysService);
    const router = inject(Router);
    router.events.subscribe((event) => {
      if (!(event instanceof NavigationStart || event instanceof NavigationSkipped)) return;
      if (!isHeldPage(event.url) || !isHeldPage(router.url)) overlays.closeAll();
    });
  }
}
