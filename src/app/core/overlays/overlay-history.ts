import { type LocationChangeListener, PathLocationStrategy, PlatformLocation } from '@angular/common';
import { Injectable, inject } from '@angular/core';
import { OpenOverlaysService } from './open-overlays.service';

interface Entry {
  readonly address: string;
  readonly state: Record<string, unknown> | null;
  /** The second entry of a page. It outlives what was open, and a reload. */
  readonly isCover: boolean;
}

const COVER = 'coversPage';

const currentEntry = (): Entry => {
  const state = history.state as Entry['state'];
  return { address: location.href, state, isCover: !!state?.[COVER] };
};

/**
 * Lets the browser's back button close what lies over the page before it leaves the page. When something opens, the
 * history gets a second entry for the same page, a cover: the way back from there closes. The router never hears of
 * covers, and the next page takes the place of one.
 */
@Injectable()
export class OverlayHistory extends PathLocationStrategy {
  private readonly overlays = inject(OpenOverlaysService);
  private entry = currentEntry();
  /** The application itself goes back, whatever is open. */
  private isLeaving = false;
  /** The router has been told of a way back, and may still refuse it: then it writes the address that was left. */
  private isAsked = false;
  /** Puts the next page in the place of the one under the cover, once the way back to that has been gone. */
  private replaceBelow?: () => void;

  constructor() {
    super(inject(PlatformLocation));
    this.overlays.opened$.subscribe(() => {
      this.isLeaving = false;
      this.cover();
    });
  }

  override pushState(state: unknown, title: string, url: string, query: string): void {
    if (this.entry.isCover) super.replaceState(state, title, url, query);
    else super.pushState(state, title, url, query);
    this.isAsked = false;
    this.cover();
  }

  override replaceState(state: object | null, title: string, url: string, query: string): void {
    const { address, isCover } = this.entry;
    const isRefused = this.isAsked;
    this.isAsked = false;
    super.replaceState(state, title, url, query);
    if (isCover && location.href === address) history.replaceState({ ...state, [COVER]: true }, '');
    else if (isCover && !isRefused) {
      this.replaceBelow = () => super.replaceState(state, title, url, query);
      history.back();
      return;
    }
    this.cover();
  }

  override back(): void {
    this.isLeaving = true;
    super.back();
  }

  override onPopState(listener: LocationChangeListener): void {
    super.onPopState((event) => {
      if (event.type !== 'popstate' || !this.isOwn()) listener(event);
    });
  }

  /** True for a step between a page and its cover, and for one that closed something instead. */
  private isOwn(): boolean {
    if (this.replaceBelow) {
      this.replaceBelow();
      this.replaceBelow = undefined;
      this.cover();
      return true;
    }
    const left = this.entry;
    this.entry = currentEntry();
    const isSamePage = this.entry.address === left.address;
    if (left.isCover && this.overlays.hasAny && !this.isLeaving) {
      // Browsers may go back by more than one entry at once.
      if (!isSamePage) history.pushState({ ...left.state, [COVER]: undefined }, '', left.address);
      this.overlays.closeTop();
      this.cover();
      return true;
    }
    if (isSamePage && left.isCover !== this.entry.isCover) {
      // Nothing was open any more: the user wants to leave the page.
      if (left.isCover) history.back();
      return true;
    }
    this.isLeaving = false;
    this.isAsked = true;
    this.cover();
    return false;
  }

  private cover(): void {
    if (this.replaceBelow) return;
    this.entry = currentEntry();
    if (this.entry.isCover || !this.overlays.hasAny) return;
    history.pushState({ ...this.entry.state, [COVER]: true }, '');
    this.entry = currentEntry();
  }
}
