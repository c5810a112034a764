import { Injectable, inject } from '@angular/core';
import { NavigationStart, Router } from '@angular/router';
import { OpenOverlaysService } from './open-overlays.service';

/** Pages that hold the user until something is done, such as signing in or accepting terms: no link leads past them. */
export const isHeldPage = (url: string): boolean => /^\/(login|onboard|version|maintenance|offline)\b/.test(url);

/** What lay over the page before would cover such a page, and ask for what nobody can have any more. */
@Injectable({ providedIn: 'root' })
export class HeldPagesService {
  constructor() {
    const overlays = inject(OpenOverlaysService);
    inject(Router).events.subscribe((event) => {
      if (event instanceof NavigationStart && isHeldPage(event.url)) overlays.closeAll();
    });
  }
}
