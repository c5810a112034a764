/*
 * Runs the service against a real router with one catch-all route and checks, for pairs of
 * addresses, whether a change of page closes what is open.
 */
import { TestBed } from '@angular/core/testing';
import { Router, provideRouter } from '@angular/router';
import { PageChangeService } from './page-change.service';
import { OpenOverlaysService } from './open-overlays.service';

it.each([
  ['/home', '/maintenance', true],
  ['/justifs', '/login/login-accueil', true],
  // A used code is explained while the user is led back.
  ['/login/login-qr-code', '/login/login-accueil', false],
  ['/home', '/justifs', true],
  ['/home', '/home', true],
])('from %s to %s, closing what is open: %s', async (from, to, closes) => {
  const closeAll = vi.fn();
  TestBed.configureTestingModule({
    providers: [
      provideRouter([{ path: '**', children: [] }]),
      { provide: OpenOverlaysService, useValue: { closeAll } },
    ],
  });
  const router = TestBed.inject(Router);
  await router.navigateByUrl(from);
  // Created only after the first navigation, so that reaching the starting page is not counted: a
  // call can come only from the second.
  TestBed.inject(PageChangeService);
  await router.navigateByUrl(to);
  expect(closeAll).toHaveBeenCalledTimes(Number(closes));
});
