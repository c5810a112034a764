/*
 * Runs the real AuthService on an HTTP back-end and a key store that live in memory, and checks
 * the requests it sends, what it leaves in storage and the pages it opens. The map and the
 * injector are built anew before each test. Router and NavController share one spy, so a page
 * counts as opened whichever of them was used. A test starts a method, lets its storage reads
 * finish with settle, then answers the request by hand; until then the method's promise stays
 * pending.
 */
import { HttpErrorResponse, provideHttpClient } from '@angular/common/http';
import { HttpTestingController, provideHttpClientTesting } from '@angular/common/http/testing';
import { TestBed } from '@angular/core/testing';
import { Router } from '@angular/router';
import { NavController } from '@ionic/angular/nav-controller';
import { firstValueFrom, of } from 'rxjs';
import { PushInfoService } from '@app/core/announcements/push-info.service';
import { AssetsService } from '@app/core/context/assets.service';
import { ContextService } from '@app/core/context/context.service';
import { environment } from '@app/core/environment';
import { DialogService } from '@app/core/overlays/dialog.service';
import { ToastService } from '@app/core/overlays/toast.service';
import { TranslateService } from '@app/core/texts/translate.service';
import { DeviceService } from '@app/phone/device.service';
import { SecureStorageService } from '@app/phone/secure-storage.service';
import { AuthService } from './auth.service';
import type { User } from './user';

/**
 * A whole second on purpose of comparison: checkVersion stores dayjs().format(), which has no
 * milliseconds, and the web test expects exactly this time back.
 */
const NOW = Date.parse('2026-03-02T08:00:00.000Z');
/**
 * Also what companyUrl makes of the code "abc", as the selectUrl test below relies on.
 */
const SERVER = 'https://abc.pelorin.example';

let auth: AuthService;
let http: HttpTestingController;
let stored: Map<string, string>;
/**
 * One object for all tests: the service reads it at call time, so a test changes the platform by
 * assignment and beforeEach puts "android" back.
 */
const device = { platform: 'android', isInstalledApp: true };
const openPage = vi.fn(() => Promise.resolve(true));
const toast = { error: vi.fn(), presentCancel: vi.fn() };

/**
 * A real timer, not just a resolved promise: storage reads take several promise turns before the
 * request goes out, and expectOne fails if it looks too early.
 */
const settle = () => new Promise((resolve) => setTimeout(resolve, 5));

// The test files share it.
afterEach(() => (environment.baseUrl = ''));

beforeEach(() => {
  vi.clearAllMocks();
  device.platform = 'android';
  environment.baseUrl = 'https://default.example';
  stored = new Map([
    ['token', 'T'],
    ['baseUrl', SERVER],
    ['numVersion', '20301001'],
    ['minSupportedServerVersion', '7030000'],
  ]);
  TestBed.configureTestingModule({
    providers: [
      provideHttpClient(),
      provideHttpClientTesting(),
      { provide: Router, useValue: { navigateByUrl: openPage } },
      { provide: PushInfoService, useValue: { clearPush: () => undefined, checkPushInfo: () => undefined } },
      { provide: NavController, useValue: { navigateRoot: openPage } },
      { provide: DeviceService, useValue: device },
      { provide: DialogService, useValue: { during: (work: () => unknown) => work() } },
      { provide: ToastService, useValue: toast },
      { provide: AssetsService, useValue: { getAssets: () => of([]) } },
      {
        provide: TranslateService,
        useValue: { translate: (key: string) => key, loadTranslates: () => Promise.resolve() },
      },
      {
        provide: SecureStorageService,
        useValue: {
          // A missing key reads as null here, while the tests that look into the map itself see
          // undefined.
          get: (key: string) => Promise.resolve(stored.get(key) ?? null),
          set: (key: string, value: string) => Promise.resolve(stored.set(key, value)),
          remove: (key: string) => Promise.resolve(stored.delete(key)),
        },
      },
    ],
  });
  auth = TestBed.inject(AuthService);
  http = TestBed.inject(HttpTestingController);
});

// Real time comes back first, because verify throws when a request was sent that no test step has
// picked up. A request that was picked up but left unanswered does not count as open.
afterEach(() => {
  vi.useRealTimers();
  http.verify();
});

describe('restoring a session', () => {
  const user = { language: 'en', culture: 'en-US', userLog: { id: 1 }, userUsed: { id: 1 } } as User;

  // Plays one whole restore. A number as the answer stands for a failed call with that status, an
  // object for the body of a 200. The user request is looked for with match, which accepts none,
  // so that "loadsUser" can report whether it was sent. Both addresses are on the stored server,
  // although the environment starts with the default one.
  async function restore(answer: object | number, { askUser = false, userStatus = 200 } = {}) {
    const result = firstValueFrom(auth.restoreSession(askUser));
    await settle();
    const call = http.expectOne(`${SERVER}/api/auth/restore`);
    expect(call.request.body).toEqual({ value: 'T' });
    if (typeof answer === 'number') call.flush(null, { status: answer, statusText: 'x' });
    else call.flush(answer);
    await settle();
    const calls = http.match(`${SERVER}/api/users/me`);
    calls.forEach((each) => each.flush(userStatus === 200 ? user : null, { status: userStatus, statusText: 'x' }));
    return { ...(await result), loadsUser: calls.length === 1 };
  }

  // An answer with success false is a refusal: the token goes and the login page opens, once.
  it('forgets a token that the back-end refuses', async () => {
    expect(await restore({ success: false })).toMatchObject({ success: false, created: false });
    expect(stored.has('token')).toBe(false);
    expect(openPage.mock.calls).toEqual([['/login/login-accueil']]);
  });

  // Here nobody has refused the token, so it must survive for a later attempt. The restore itself
  // opens no page; the status in the result lets the caller decide.
  it.each([0, 500, 503])('keeps it when the call fails with %s', async (status) => {
    expect(await restore(status)).toMatchObject({ success: false, created: false, status });
    expect(stored.get('token')).toBe('T');
    expect(openPage).not.toHaveBeenCalled();
  });

  // The user is read when the session is new, when the caller asks for it, or when the context has
  // none. Only the third row meets none of these and saves the request.
  it.each([
    { created: true, askUser: false, isKnown: true, loadsUser: true },
    { created: false, askUser: true, isKnown: true, loadsUser: true },
    { created: false, askUser: false, isKnown: true, loadsUser: false },
    { created: false, askUser: false, isKnown: false, loadsUser: true },
  ])('%j', async ({ created, askUser, isKnown, loadsUser }) => {
    if (isKnown) void TestBed.inject(ContextService).setUser(user);
    expect(await restore({ success: true, created }, { askUser })).toMatchObject({ success: true, created, loadsUser });
    expect(TestBed.inject(ContextService).getUser()).toEqual(user);
    // Taken over from storage once the restore has been answered; before that the environment
    // still held the default address.
    expect(environment.baseUrl).toBe(SERVER);
  });

  // The user read anew has the ids 1 and 1. Known before as 1 and 2, he counts as another person,
  // because either id may differ; with nobody known before, there is no one to differ from.
  // "askUser" is needed, since a known user is otherwise not read again and isOther is not set.
  it.each([
    { before: undefined, isOther: false },
    { before: { log: 1, used: 1 }, isOther: false },
    { before: { log: 1, used: 2 }, isOther: true },
    { before: { log: 2, used: 2 }, isOther: true },
  ])('tells whether it is for another person: %j', async ({ before, isOther }) => {
    const former = { ...user, userLog: { id: before?.log }, userUsed: { id: before?.used } } as User;
    if (before) void TestBed.inject(ContextService).setUser(former);
    expect(await restore({ success: true }, { askUser: true })).toMatchObject({ isOther });
  });

  // The context knows the person signed in as 1. With used 2 he was working for a colleague, and a
  // new session is for himself: when his own record then fails to load, the colleague's page must
  // not stay open. With used 1 the page is his own and stays.
  it.each([
    { used: 1, opened: [] },
    { used: 2, opened: [['/login/login-accueil']] },
  ])('leaves the page of a colleague where a new one does not tell for whom it is: %j', async ({ used, opened }) => {
    vi.spyOn(console, 'error').mockImplementation(() => undefined);
    void TestBed.inject(ContextService).setUser({ ...user, userUsed: { id: used } } as User);
    await restore({ success: true, created: true }, { userStatus: 500 });
    expect(openPage.mock.calls).toEqual(opened);
  });

  it('waits for no answer for ever', async () => {
    void firstValueFrom(auth.restoreSession(true));
    await settle();
    const call = http.expectOne(`${SERVER}/api/auth/restore`);
    call.flush({ success: true });
    await settle();
    // A request, not the user record of the outer scope. It stays unanswered, as only its timeout
    // matters.
    const user = http.expectOne(`${SERVER}/api/users/me`);
    void auth.checkCGU();
    // No settle is needed: checkCGU sends its request at once.
    const terms = http.expectOne(`${SERVER}/api/auth/cgu/check`);
    for (const { request } of [call, user, terms]) expect(request.timeout).toBeGreaterThan(0);
  });

  // The session itself was accepted, yet the failed user request replaces that result with a
  // failure.
  it('fails when the user cannot be read', async () => {
    vi.spyOn(console, 'error').mockImplementation(() => undefined);
    expect(await restore({ success: true, created: true }, { userStatus: 500 })).toMatchObject({ success: false });
  });
});

describe('without a session', () => {
  // Statuses below 400 or from 500 on mean that the back-end itself has not spoken, so a page is
  // kept. 401 and a missing status are its refusal. The last two rows are just as silent as the
  // first, but have no page worth keeping.
  it.each([
    { why: 'no answer', status: 0, url: '/home', stays: true },
    { why: 'a gateway answers', status: 502, url: '/home', stays: true },
    { why: 'the back-end says no', status: 401, url: '/home', stays: false },
    { why: 'it refuses the session', status: undefined, url: '/home', stays: false },
    { why: 'no page yet', status: 0, url: '', stays: false },
    { why: 'a page that only waits', status: 0, url: '/maintenance', stays: false },
  ])('who has a page keeps it until the back-end says no: $why', async ({ status, url, stays }) => {
    Object.assign(TestBed.inject(Router), { navigated: !!url, url });
    await auth.goOnWithoutSession(status);
    expect(openPage.mock.calls).toEqual(stays ? [] : [['/login/login-accueil']]);
  });
});

describe('the version check', () => {
  const ago = (ms: number) => new Date(NOW - ms).toISOString();
  // Together with the stored version numbers this gives code 1, the only one that lets the launch
  // go on.
  const info = { statusClient: 1, statusLatest: 1, currentVersionServer: 7030000, latestVersionStore: 20301001 };

  beforeEach(() => {
    // Only Date is replaced. With setTimeout replaced too, settle would never end.
    vi.useFakeTimers({ now: NOW, toFake: ['Date'] });
  });

  // dayjs counts full minutes and the limit of 15 is inclusive: 16 minutes less 1 ms count as 15
  // and ask nothing, 16 minutes ask again.
  it.each([
    { minutes: '15:59', last: ago(16 * 60_000 - 1), asks: false },
    { minutes: '16:00', last: ago(16 * 60_000), asks: true },
  ])('$minutes after the last one asks: $asks', async ({ last, asks }) => {
    stored.set('LastCheckVersion', last);
    const result = auth.checkVersion();
    await settle();
    const calls = http.match('https://default.example/api/auth/infoversion');
    expect(calls).toHaveLength(asks ? 1 : 0);
    calls.forEach((call) => call.flush(info));
    expect(await result).toBe(true);
  });

  // The time is written before the platform is looked at. That no request went out is checked by
  // verify after the test.
  it('asks nothing on the web, and notes the time all the same', async () => {
    device.platform = 'web';
    expect(await auth.checkVersion()).toBe(true);
    expect(Date.parse(stored.get('LastCheckVersion')!)).toBe(NOW);
  });

  // The time noted at the start has to be taken back, or the next launch within the limit would
  // pass without a check.
  it('asks again at once after a version that was refused', async () => {
    const result = auth.checkVersion();
    await settle();
    http.expectOne(({ url }) => url.endsWith('infoversion')).flush({ ...info, statusClient: 3 });
    expect(await result).toBe(false);
    expect(openPage.mock.calls).toEqual([['/version/3']]);
    expect(stored.has('LastCheckVersion')).toBe(false);
  });
});

it.each([
  { value: 'abc', baseUrl: SERVER, codeSoc: 'abc' },
  { value: 'https://x.example/y', baseUrl: 'https://x.example/y', codeSoc: undefined },
])('chooses the back-end of $value', async ({ value, baseUrl, codeSoc }) => {
  // An old code makes the difference visible: a company code overwrites it, a whole address
  // removes it.
  stored.set('codeSoc', 'old');
  await auth.selectUrl(value);
  expect([environment.baseUrl, stored.get('baseUrl'), stored.get('codeSoc')]).toEqual([baseUrl, baseUrl, codeSoc]);
});

// The platform matters for status 0 only: the installed Android app blames the server, iOS the
// code or version. The result is 1 just where that last text is shown; 417 shows none.
it.each([
  { status: 401, platform: 'ios', text: 'connexionImpossibleIdentifiants', result: 0 },
  { status: 0, platform: 'android', text: 'connexionImpossibleServeur', result: 0 },
  { status: 0, platform: 'ios', text: 'connexionImpossibleCodeVersion', result: 1 },
  { status: 404, platform: 'android', text: 'connexionImpossibleCodeVersion', result: 1 },
  { status: 504, platform: 'ios', text: 'connexionImpossibleServeur', result: 0 },
  { status: 417, platform: 'ios', text: undefined, result: 0 },
  { status: 418, platform: 'ios', text: 'Error. Code : 418', result: 0 },
])('says "$text" for a $status on $platform', ({ status, platform, text, result }) => {
  device.platform = platform;
  expect(auth.httpErrorHandler(new HttpErrorResponse({ status }))).toBe(result);
  // Without a toast there is no first call, which gives the undefined of the 417 row. The texts
  // are keys because translate returns its key.
  expect((toast.presentCancel.mock.calls[0] as string[] | undefined)?.[0]).toBe(text);
});
