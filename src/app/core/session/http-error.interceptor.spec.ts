/*
 * Sends calls through the real interceptor, ApiService and AuthService, makes them fail, and
 * checks which recovery calls follow and which page opens. Calls are answered in two ways: "fail"
 * answers those still open in the controller, while "sent" takes all open ones out, lists them and
 * keeps them for "answer". A call must therefore be listed by "sent" before "answer" can reach it.
 * Pages opened through NavController are only recorded and do not move the Router.
 */
import { HTTP_INTERCEPTORS, provideHttpClient, withInterceptorsFromDi } from '@angular/common/http';
import { HttpTestingController, provideHttpClientTesting } from '@angular/common/http/testing';
import { TestBed } from '@angular/core/testing';
import { Router, provideRouter } from '@angular/router';
import { NavController } from '@ionic/angular/nav-controller';
import { PushInfoService } from '@app/core/announcements/push-info.service';
import { ApiService } from '@app/core/http/api.service';
import { ToastService } from '@app/core/overlays/toast.service';
import { SecureStorageService } from '@app/phone/secure-storage.service';
import { HttpErrorInterceptor } from './http-error.interceptor';

let http: HttpTestingController;
let stored: Map<string, string>;
const opened = vi.fn();
const failed = vi.fn();

const settle = () => new Promise((resolve) => setTimeout(resolve, 5));
/**
 * Sends at once. The error callback shows that the caller still gets his error, and keeps it from
 * surfacing as an unhandled one.
 */
const ask = (path: string) => TestBed.inject(ApiService).get(path).subscribe({ error: failed });
/**
 * Takes the calls out of the controller as it answers them, so a later "sent" lists only what came
 * after. It does nothing when none matches.
 */
const fail = (path: string, status: number) =>
  http.match(`/api/${path}`).forEach((call) => call.flush(null, { status, statusText: 'x' }));

/** The calls sent since the last look, by path. */
function sent(): string[] {
  return http
    .match(() => true)
    .map((call) => {
      // A later call to the same address replaces the former one.
      waiting.set(call.request.url, call);
      return call.request.url.replace('/api/', '');
    });
}
/**
 * Not emptied between tests, so "sent" has to list a call in the same test that answers it.
 */
const waiting = new Map<string, ReturnType<HttpTestingController['expectOne']>>();
const answer = async (path: string, body: unknown, status = 200) => {
  const call = waiting.get(`/api/${path}`)!;
  if (status === 200) call.flush(body as object);
  else call.flush(null, { status, statusText: 'x' });
  // The recovery goes on in promises after the answer; its next call or page shows only after this
  // pause.
  await settle();
};

beforeEach(() => {
  vi.spyOn(console, 'warn').mockImplementation(() => undefined);
  vi.spyOn(console, 'error').mockImplementation(() => undefined);
  // The reset also drops the resolved value, so it is set again for the code that awaits
  // navigateRoot.
  opened.mockReset().mockResolvedValue(true);
  failed.mockReset();
  // There is no company code, so a recovery goes straight to the token without choosing a
  // back-end.
  stored = new Map([['token', 'T']]);
  TestBed.configureTestingModule({
    providers: [
      provideHttpClient(withInterceptorsFromDi()),
      provideHttpClientTesting(),
      provideRouter([{ path: '**', children: [] }]),
      { provide: HTTP_INTERCEPTORS, useClass: HttpErrorInterceptor, multi: true },
      { provide: PushInfoService, useValue: { clearPush: () => undefined, checkPushInfo: () => undefined } },
      { provide: NavController, useValue: { navigateRoot: opened } },
      { provide: ToastService, useValue: { error: vi.fn() } },
      {
        provide: SecureStorageService,
        useValue: {
          get: (key: string) => Promise.resolve(stored.get(key) ?? null),
          set: (key: string, value: string) => Promise.resolve(stored.set(key, value)),
          remove: (key: string) => Promise.resolve(stored.delete(key)),
        },
      },
    ],
  });
  http = TestBed.inject(HttpTestingController);
});

it.each([
  { path: 'home', status: 503, pages: [['/maintenance']] },
  { path: 'home', status: 200, pages: [] },
  { path: 'auth/restore', status: 200, pages: [] },
])('opens the maintenance page only if the next call fails too: $path, $status', async ({ path, status, pages }) => {
  // The third row needs an open page: without one, a 503 of "auth/restore" leads to maintenance at
  // once, with no ping in between.
  await TestBed.inject(Router).navigateByUrl('/home');
  ask(path);
  fail(path, 503);
  expect(failed).toHaveBeenCalledOnce();
  expect(sent()).toEqual(['auth/ping']);
  await answer('auth/ping', { success: true }, status);
  expect(opened.mock.calls).toEqual(pages);
});

// The 417 of "home" starts the recovery, and that of "sos/detail" finds it begun. "travel/next" is
// left open, to fail only after the recovery is over.
it('restores a lost session once for all the calls that failed with it', async () => {
  ['home', 'sos/detail', 'travel/next'].forEach(ask);
  fail('home', 417);
  fail('sos/detail', 417);
  await settle();
  expect(sent()).toEqual(['travel/next', 'auth/restore']);
  await answer('auth/restore', { success: true, created: true });
  expect(sent()).toEqual(['users/me']);
  await answer('users/me', null, 500);
  expect(stored.get('token'), 'nobody has refused it').toBe('T');

  // Sent before the recovery, failed after it.
  await answer('travel/next', null, 417);
  // The call noted the number of recoveries when it was sent, 0, and it is 1 by now. This
  // comparison still covers it when no recovery is running any more.
  expect(sent()).toEqual([]);
});

// With no token there is nothing to send to the back-end, and the start page is not one on which
// somebody is already signing in.
it('opens the welcome page without a call when no token is stored', async () => {
  stored.clear();
  ask('home');
  fail('home', 417);
  await settle();
  expect(sent()).toEqual([]);
  expect(opened.mock.calls).toEqual([['/login/login-accueil']]);
});

// A recovery call goes out after the counter has risen, so it does not count as served. What stops
// it is its address, listed for that status among the recovery calls.
it.each([
  { status: 417, call: 'auth/restore' },
  { status: 422, call: 'auth/isUserAuth' },
])('does not recover from a $status of $call, with which it recovers itself', async ({ status, call }) => {
  ask('home');
  fail('home', status);
  await settle();
  expect(sent()).toEqual([call]);
  await answer(call, null, status);
  expect(sent()).toEqual([]);
});

// While the session stands, the token is kept for taking the account back. Otherwise a log-out is
// tried, and its own 422 starts nothing new but still clears the phone.
it.each([
  { auth: true, page: '/login/login-reconnexion', token: 'T' },
  { auth: false, page: '/login/login-accueil', token: undefined },
])('leads to $page when the account is used elsewhere and "auth" is $auth', async ({ auth, page, token }) => {
  ask('home');
  fail('home', 422);
  await settle();
  expect(sent()).toEqual(['auth/isUserAuth']);
  await answer('auth/isUserAuth', { success: true, auth });
  if (!auth) {
    expect(sent()).toEqual(['auth/logout']);
    await answer('auth/logout', null, 422);
  }
  expect(opened.mock.calls).toEqual([[page]]);
  expect(stored.get('token'), 'a lost session is forgotten though the log-out failed').toBe(token);
});

// A 422 of "auth/restore" is not among the exceptions, and recoveries are told apart by status, so
// this one starts while that of the 417 is running. The first then leaves the page to the second,
// and just one opens.
it('handles an account used elsewhere that shows only when the session is restored', async () => {
  ask('home');
  fail('home', 417);
  await settle();
  expect(sent()).toEqual(['auth/restore']);
  await answer('auth/restore', null, 422);
  expect(sent()).toEqual(['auth/isUserAuth']);
  await answer('auth/isUserAuth', { success: true, auth: true });
  expect(opened.mock.calls).toEqual([['/login/login-reconnexion']]);
});
