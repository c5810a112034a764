/*
 * Drives OverlayHistory through the browser's own history, with plain elements that send the
 * toolkit's overlay events. The steps that reach Location's subscribers are gathered and compared
 * with the current path and the overlays still attached. A step through the history ends later, so
 * the tests wait for it before they look.
 */
import { BrowserPlatformLocation, Location, LocationStrategy, PlatformLocation } from '@angular/common';
import { TestBed } from '@angular/core/testing';
import { OverlayHistory } from './overlay-history';

/** A window, or a veil that nothing closes but the work under it. */
function openOverlay(kind: 'Modal' | 'Loading'): HTMLElement {
  const overlay = document.body.appendChild(document.createElement('div'));
  // OpenOverlaysService listens on the document, so the events have to bubble.
  const tell = (step: string) => overlay.dispatchEvent(new Event(`ion${kind}${step}`, { bubbles: true }));
  // The event goes first: from a removed element it would no longer reach the document.
  const dismiss = vi.fn(() => {
    tell('WillDismiss');
    overlay.remove();
    return Promise.resolve(true);
  });
  // This flag decides in closeTop whether a way back closes the overlay; a veil stays.
  Object.assign(overlay, { backdropDismiss: kind === 'Modal', dismiss });
  tell('WillPresent');
  return overlay;
}
const close = (overlay: HTMLElement) => (overlay as unknown as { dismiss: () => void }).dismiss();
/** Resolves when the step through the history, and those that it brings about, are done. */
const settled = () =>
  new Promise<void>((resolve) => {
    // Each popstate starts the 50 ms anew, since one step may cause another, as when a leftover
    // cover is passed. Without any popstate this never resolves.
    let rest: ReturnType<typeof setTimeout>;
    const onStep = () => {
      clearTimeout(rest);
      rest = setTimeout(() => {
        window.removeEventListener('popstate', onStep);
        resolve();
      }, 50);
    };
    window.addEventListener('popstate', onStep);
  });

describe('history with windows over the page', () => {
  let location: Location;
  /** What the router is told of. */
  let steps: string[];

  beforeEach(() => {
    TestBed.configureTestingModule({
      providers: [
        { provide: LocationStrategy, useClass: OverlayHistory },
        { provide: PlatformLocation, useClass: BrowserPlatformLocation },
      ],
    });
    location = TestBed.inject(Location);
    steps = [];
    location.subscribe(({ url }) => steps.push(url ?? ''));
    for (const page of ['/first', '/second', '/third']) location.go(page);
  });
  afterEach(() => document.body.replaceChildren());

  const back = async () => {
    history.back();
    await settled();
  };

  // Two windows share one cover. The first way back closes the upper one and pushes a new cover
  // for the lower; the second closes that and pushes none, so the third leaves.
  it('closes one after the other before it leaves the page', async () => {
    const [lower, upper] = [openOverlay('Modal'), openOverlay('Modal')];
    await back();
    expect([lower.isConnected, upper.isConnected]).toEqual([true, false]);
    await back();
    expect(lower.isConnected).toBe(false);
    expect(steps).toEqual([]);
    expect(location.path()).toBe('/third');
    await back();
    expect(steps).toEqual(['/second']);
  });

  // The first leftover cover is replaced by /fourth. The second stays above it, so one press takes
  // two steps: from cover to /fourth, then on to /third.
  it('leaves no step behind what was closed otherwise, nor below the next page', async () => {
    close(openOverlay('Modal'));
    location.go('/fourth');
    close(openOverlay('Modal'));
    await back();
    await back();
    expect(steps).toEqual(['/third', '/second']);
  });

  // Two entries below the cover of /third lies /second. The page is pushed again on top of it,
  // which is why the next way back still finds /second.
  it('stays on the page when the browser goes back by several entries', async () => {
    const overlay = openOverlay('Modal');
    history.go(-2);
    await settled();
    expect([overlay.isConnected, location.path(), steps]).toEqual([false, '/third', []]);
    await back();
    expect(steps).toEqual(['/second']);
  });

  it('keeps the user on the page under a veil, but not the application itself', async () => {
    const veil = openOverlay('Loading');
    await back();
    expect([veil.isConnected, location.path(), steps]).toEqual([true, '/third', []]);
    // Unlike history.back(), this marks the step as the application's own, so the open veil does
    // not hold it. The veil then gets a cover over /second.
    location.back();
    await settled();
    expect([veil.isConnected, location.path(), steps]).toEqual([true, '/second', ['/second']]);
    await back();
    close(veil);
    expect(location.path()).toBe('/second');
    await back();
    expect(steps).toEqual(['/second', '/first']);
  });

  it.each(['Modal', 'Loading'] as const)('lets a page take the place of another after or under a %s', async (kind) => {
    const overlay = openOverlay(kind);
    if (kind === 'Modal') close(overlay);
    location.replaceState('/instead');
    await settled();
    expect([location.path(), steps]).toEqual(['/instead', []]);
    if (kind === 'Loading') close(overlay);
    await back();
    expect(steps).toEqual(['/second']);
  });

  // Only two addresses below an entry are remembered. In the second row /list is the second one,
  // so with the veil's cover the way is three entries back. In the last row /note is the third and
  // no longer known, so it takes the place of /saved and /second stays below.
  it.each([
    { from: ['/note'], to: '/note', then: '/third' },
    { from: ['/list', '/form'], to: '/list', then: '/third' },
    { from: ['/note'], to: '/other', then: '/note' },
    { from: ['/note', '/first', '/second'], to: '/note', then: '/second' },
  ])('never leads back to a form that was saved: $from, $to', async ({ from, to, then }) => {
    for (const page of [...from, '/saved']) location.go(page);
    const veil = openOverlay('Loading');
    (TestBed.inject(LocationStrategy) as OverlayHistory).leaveOut();
    location.go(to);
    await settled();
    close(veil);
    expect([location.path(), steps]).toEqual([to, []]);
    await back();
    expect(steps).toEqual([then]);
  });

  // The refused way back has left the history at /second, with a leftover cover above. Writing
  // /third turns that cover into the page again, instead of replacing /second below it.
  it('keeps the page below the one that a question keeps the user on', async () => {
    await back();
    close(openOverlay('Modal'));
    // The router writes the address that it stays on.
    location.replaceState('/third');
    await back();
    await back();
    expect(steps).toEqual(['/second', '/second', '/first']);
  });

  it('survives a page that replaces its own entry, as a first navigation does', async () => {
    const overlay = openOverlay('Modal');
    // The address is unchanged, so the entry keeps its cover mark; without that, the way back
    // would reach the router and leave the window open.
    location.replaceState('/third');
    await back();
    expect([overlay.isConnected, steps]).toEqual([false, []]);
  });
});
