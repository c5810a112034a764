import { LocationStrategy } from '@angular/common';
import { Injectable, inject } from '@angular/core';
import { NavigationCancel, NavigationEnd, NavigationError, Router } from '@angular/router';
import { NavController } from '@ionic/angular/nav-controller';
import { Subject, filter, firstValueFrom } from 'rxjs';
import { OverlayHistory } from '@app/core/overlays/overlay-history';

/** For pages that can be reached from several others. */
@Injectable({ providedIn: 'root' })
export class BackService {
  private readonly history = inject(LocationStrategy);
  private readonly nav = inject(NavController);
  private readonly router = inject(Router);
  private isLeaving = false;

  /** The phone's back key, where nothing lies over the page. It leads nowhere by itself: a page may answer to it. */
  readonly keyPressed$ = new Subject<void>();

  /** For a form that is saved, before the next page opens: that one takes its place, and no way back leads here. */
  leaveOut(): void {
    if (this.history instanceof OverlayHistory) this.history.leaveOut();
  }

  /** To the page before, or to the given one when the application was opened right here. A second tap goes no further. */
  async back(first = '/home'): Promise<void> {
    if (this.isLeaving) return;
    this.isLeaving = true;
    const left = firstValueFrom(
      this.router.events.pipe(
        filter(
          (event) =>
            event instanceof NavigationEnd || event instanceof NavigationCancel || event instanceof NavigationError,
        ),
      ),
    );
    const { navigationId = 1 } = (history.state ?? {}) as { navigationId?: number };
    if (navigationId > 1) this.nav.back();
    else void this.nav.navigateRoot(first);
    await left;
    this.isLeaving = false;
  }
}
