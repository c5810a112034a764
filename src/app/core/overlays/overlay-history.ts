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
/** The addresses of the pages below an entry, the nearest first. A form has two pages at the most. */
const BELOW = 'below';
const DEPTH = 2;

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
  /** The page has served its purpose: the next one takes its place. */
  private isDone = false;
  /** Puts the next page in the place of the one under the cover, once the way back to that has been gone. */
  private replaceBelow?: () => void;

  constructor() {
    super(inject(PlatformLocation));
    this.overlays.opened$.subscribe(() => {
      this.isLeaving = false;
      this.cover();
    });
  }

  /** For a form that is saved: no way back leads to it again. Where the next page lies right below, that one is it. */
  leaveOut(): void {
    this.isDone = true;
  }

  override pushState(state: object | null, title: string, url: string, query: string): void {
    const { address, isCover } = this.entry;
    if (this.isDone) {
      this.isDone = false;
      const next = new URL(this.prepareExternalUrl(url), location.href).href;
      const steps = this.below.indexOf(next) + 1;
      if (steps)
        this.putBelow(steps + Number(isCover), { ...state, [BELOW]: this.below.slice(steps) }, title, url, query);
      else this.replaceState(state, title, url, query);
      return;
    }
    const above = { ...state, [BELOW]: [address, ...this.below].slice(0, DEPTH) };
    if (isCover) super.replaceState(above, title, url, query);
    else super.pushState(above, title, url, query);
    this.isAsked = false;
    this.cover();
  }

  override replaceState(state: object | null, title: string, url: string, query: string): void {
    const { address, isCover } = this.entry;
    const isRefused = this.isAsked;
    this.isAsked = this.isDone = false;
    // A caller may hand on the state that he found.
    const same = { ...state, [BELOW]: this.below, [COVER]: undefined };
    super.replaceState(same, title, url, query);
    if (isCover && location.href === address) history.replaceState({ ...same, [COVER]: true }, '');
    else if (isCover && !isRefused) {
      this.putBelow(1, same, title, url, query);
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

  private get below(): readonly string[] {
    return (this.entry.state?.[BELOW] as string[] | undefined) ?? [];
  }

  private putBelow(steps: number, ...page: [state: object, title: string, url: string, query: string]): void {
    this.replaceBelow = () => super.replaceState(...page);
    history.go(-steps);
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
    this.isLeaving = this.isDone = false;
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
