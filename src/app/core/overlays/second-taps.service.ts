import { Injectable, inject } from '@angular/core';
import { NavigationStart, Router } from '@angular/router';
import { filter, merge } from 'rxjs';
import { OpenOverlaysService } from './open-overlays.service';

/** So soon after the first, and so near, a tap is the second half of a double tap. */
const PAUSE = 400;
const DISTANCE = 30;

/**
 * When a tap leads to another page, or opens or closes something over it, a second one in haste would hit what has just
 * come to lie under the finger: it is dropped.
 */
@Injectable({ providedIn: 'root' })
export class SecondTapsService {
  private last?: MouseEvent;
  private hasChanged = false;

  constructor() {
    const { opened$, closed$ } = inject(OpenOverlaysService);
    const left$ = inject(Router).events.pipe(filter((event) => event instanceof NavigationStart));
    merge(opened$, closed$, left$).subscribe(() => this.changed());
    window.addEventListener('click', (tap) => this.onTap(tap), { capture: true });
  }

  /** To be called by what a tap sets going where the same place then means something else, without a window. */
  changed(): void {
    this.hasChanged = true;
  }

  private onTap(tap: MouseEvent): void {
    // The keyboard and scripts click too.
    if (!tap.detail) return;
    const { last } = this;
    if (
      last &&
      this.hasChanged &&
      tap.timeStamp - last.timeStamp < PAUSE &&
      Math.hypot(tap.clientX - last.clientX, tap.clientY - last.clientY) < DISTANCE
    ) {
      tap.preventDefault();
      tap.stopImmediatePropagation();
      return;
    }
    this.last = tap;
    this.hasChanged = false;
  }
}
