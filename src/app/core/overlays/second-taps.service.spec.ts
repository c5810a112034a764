/*
 * Clicks are sent to the body and counted there, while the service listens on the window in the
 * capture phase and so can stop one before it is counted. Plain subjects take the place of
 * overlays and router events, so that a change can be set off by hand.
 */
import { TestBed } from '@angular/core/testing';
import { NavigationStart, Router } from '@angular/router';
import { Subject } from 'rxjs';
import { OpenOverlaysService } from './open-overlays.service';
import { SecondTapsService } from './second-taps.service';

describe('the second half of a double tap', () => {
  const overlays = { opened$: new Subject<void>(), closed$: new Subject<void>() };
  const events = new Subject<unknown>();
  let taps: number;
  const count = () => taps++;
  // The service ignores clicks with a detail of 0, such as those of the keyboard; 1 makes this a
  // tap.
  const tap = (clientX = 100) =>
    document.body.dispatchEvent(new MouseEvent('click', { bubbles: true, detail: 1, clientX }));

  beforeEach(() => {
    taps = 0;
    document.body.addEventListener('click', count);
    TestBed.configureTestingModule({
      providers: [
        { provide: OpenOverlaysService, useValue: overlays },
        { provide: Router, useValue: { events } },
      ],
    });
    TestBed.inject(SecondTapsService);
  });

  afterEach(() => document.body.removeEventListener('click', count));

  it.each<[string, () => void]>([
    ['a window opens', () => overlays.opened$.next()],
    ['a window closes', () => overlays.closed$.next()],
    ['another page comes', () => events.next(new NavigationStart(1, '/home'))],
    ['the page itself says so', () => TestBed.inject(SecondTapsService).changed()],
  ])('is dropped when %s', (_, change) => {
    tap();
    change();
    tap();
    expect(taps).toBe(1);
    // Somewhere else, it is another tap.
    tap(300);
    // It lies 200 pixels from the first, against a limit of 30.
    expect(taps).toBe(2);
  });

  it('counts where nothing has changed', () => {
    tap();
    tap();
    expect(taps).toBe(2);
  });
});
