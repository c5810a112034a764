import { Injectable } from '@angular/core';
import { Subject } from 'rxjs';

export interface Overlay {
  readonly isConnected: boolean;
  readonly backdropDismiss?: boolean;
  readonly tagName?: string;
  /** The say of a window in its own closing. */
  canDismiss?: unknown;
  dismiss(data?: unknown, role?: string): Promise<boolean>;
}

const KINDS = ['ActionSheet', 'Alert', 'Loading', 'Modal', 'Popover'];

/** Of two overlays that close at the same time the toolkit takes neither for the last, and the page stays locked. */
function releasePage(): void {
  document.querySelector('ion-app > ion-router-outlet')?.removeAttribute('aria-hidden');
  document.body.classList.remove('backdrop-no-scroll');
}

/** Everything that lies over the page, the latest on top, whoever opened it. */
@Injectable({ providedIn: 'root' })
export class OpenOverlaysService {
  private readonly overlays = new Set<Overlay>();

  /** Counts the pages that have closed all: a window asked for before the last of them comes too late. */
  closings = 0;

  readonly opened$ = new Subject<void>();
  readonly closed$ = new Subject<void>();

  constructor() {
    for (const kind of KINDS) {
      const overlayOf = ({ target }: Event) => target as unknown as Overlay;
      document.addEventListener(`ion${kind}WillPresent`, (event) => this.opened(overlayOf(event)));
      document.addEventListener(`ion${kind}WillDismiss`, (event) => this.closed(overlayOf(event)));
    }
  }

  /** Called by what is no window of the toolkit. */
  opened(overlay: Overlay): void {
    this.overlays.add(overlay);
    this.opened$.next();
  }

  closed(overlay: Overlay): void {
    this.overlays.delete(overlay);
    if (!this.hasAny) releasePage();
    this.closed$.next();
  }

  get hasAny(): boolean {
    return !!this.top;
  }

  /** As a tap beside it would. What such a tap does not close, as the veil or the lock, stays, and so does what refuses. */
  closeTop(): void {
    const { top } = this;
    if (!top?.backdropDismiss) return;
    this.overlays.delete(top);
    void top.dismiss(undefined, 'backdrop').then((isClosed) => {
      if (isClosed || !top.isConnected) return;
      this.overlays.add(top);
      this.opened$.next();
    });
  }

  /**
   * For a page that comes whatever the user is about. The lock and the offline page stay in front of it, and a veil
   * ends with its work; a question goes even where only its buttons decide.
   */
  closeAll(): void {
    this.closings++;
    for (const overlay of [...this.overlays].reverse()) {
      if (!overlay.backdropDismiss && overlay.tagName !== 'ION-ALERT') continue;
      this.overlays.delete(overlay);
      if ('canDismiss' in overlay) overlay.canDismiss = true;
      void overlay.dismiss(undefined, 'backdrop');
    }
  }

  private get top(): Overlay | undefined {
    return [...this.overlays].filter(({ isConnected }) => isConnected).at(-1);
  }
}
