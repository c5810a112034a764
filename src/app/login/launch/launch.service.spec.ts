/*
 * Runs the real LaunchService against fakes and checks which pages it opens and whether it shows
 * the lock. Each test states its situation as a few changes to `signedIn`; `launchIn` turns them
 * into providers and hands back the service with records of what it did. Storage, network page and
 * lock service are not replaced, so their effects reach the fakes beneath them. Tests of a cold
 * start call `init` before `launchFromInit`, since the start relies on the connection that `init`
 * has read.
 */
import { Location } from '@angular/common';
import { HttpErrorResponse } from '@angular/common/http';
import { TestBed } from '@angular/core/testing';
import { Router } from '@angular/router';
import { NavController } from '@ionic/angular/nav-controller';
import { firstValueFrom, of, throwError } from 'rxjs';
import { PushInfoService } from '@app/core/announcements/push-info.service';
import { ContextService } from '@app/core/context/context.service';
import { ImportFileService } from '@app/domain/receipts/import-file.service';
import { ModalService } from '@app/core/overlays/modal.service';
import { ProfilService } from '@app/domain/people/profil.service';
import { AuthService } from '@app/core/session/auth.service';
import { LockService } from '@app/core/session/lock.service';
import { TravelSaisieVoyagesService } from '@app/domain/travel/travel-saisie-voyages.service';
import { NetworkStatusService } from '@app/phone/network-status.service';
import { PushService } from '@app/phone/push.service';
import { SecureStorageService } from '@app/phone/secure-storage.service';
// The lock's window is loaded when it is due: here ahead of the tests, whose time is limited.
import '../code-secu/code-secu.component';
import { LaunchService } from './launch.service';

/**
 * The clock stands still here, so 59,999 and 60,000 ms of absence fall exactly on either side of
 * the lock's limit.
 */
const NOW = Date.parse('2026-03-02T08:00:00.000Z');
/**
 * One shared instance, so that a test can check with `toBe` that this very error comes out of a
 * launch.
 */
const down = new HttpErrorResponse({ status: 500 });

/**
 * What the fakes answer. An HttpErrorResponse in `version`, `terms` or `code` makes that call fail
 * instead of answering.
 */
interface World {
  /**
   * The browser's address. It stays the same when a page is opened, whereas the router's `url`
   * follows the pages.
   */
  at: string;
  stored: Record<string, string>;
  connected: boolean;
  /**
   * `created` counts only after a success and leads to the home page; `status` is read only after
   * a failure.
   */
  restore: { success: boolean; created: boolean; status?: number };
  /** The application was only left: it still has its page, and knows the user. */
  isBack: boolean;
  /**
   * False stops the launch without a page of its own: neither the terms nor the lock are reached.
   */
  version: boolean | HttpErrorResponse;
  /** Null: an empty answer. */
  terms: boolean | null | HttpErrorResponse;
  /**
   * False makes the log-out call fail, which leaves the clean-up to `cleanupSession`.
   */
  logout: boolean;
  /** Undefined: the user is never asked for one. */
  code: string | HttpErrorResponse | undefined;
  /** How the lock was left. */
  role: string;
  file: boolean;
  /**
   * The total the trips call reports; anything above 0 keeps a shared file from becoming a receipt
   * at once.
   */
  trips: number;
  worksForHimself: boolean;
}

/**
 * Unchanged, this world opens no page: the session is accepted, the terms too, no code is asked
 * and '/' is not a waiting page. Whatever a test sees comes from its own change.
 */
const signedIn: World = {
  at: '/',
  stored: { 'premier-lancement': 'false', token: 'T' },
  connected: true,
  restore: { success: true, created: false },
  isBack: true,
  version: true,
  terms: true,
  logout: true,
  code: undefined,
  role: 'ok',
  file: false,
  trips: 0,
  worksForHimself: true,
};

/** A launch service in that world, and what it did there. */
function launchIn(change: Partial<World>) {
  // The merge is shallow: a `stored` given by a test replaces the whole record. With `{ token: 'T'
  // }` alone, 'premier-lancement' is gone and the launch takes it for a first start.
  const world = { ...signedIn, ...change };
  // A copy, so a test can change what is stored between two launches without touching `signedIn`.
  const stored = new Map(Object.entries(world.stored));
  const pages: string[] = [];
  // `push` gives the new length, at least 1, so the promise yields true like a navigation that
  // succeeded.
  const open = (page: string) => Promise.resolve(!!pages.push(page));
  const lock = vi.fn(() => {
    // The lock must be open before the window reports 'ok': `codeSecuProcess` asks again as long
    // as it finds the lock closed, and would go on asking here.
    if (world.role === 'ok') TestBed.inject(LockService).open();
    return Promise.resolve({ role: world.role });
  });
  const cleanupSession = vi.fn();
  // An empty code or a failing call still counts as active, so that `codeSecuProcess` gets as far
  // as fetching it. Without a user it asks for nothing.
  const user = world.isBack ? { activeCodeSecu: world.code !== undefined } : undefined;
  const selectUrl = vi.fn(() => Promise.resolve());
  const promised = <T>(value: T | HttpErrorResponse) =>
    firstValueFrom(value instanceof HttpErrorResponse ? throwError(() => value) : of(value));

  const fakes: [unknown, object][] = [
    [
      Router,
      {
        navigateByUrl: open,
        navigated: world.isBack,
        currentNavigation: () => null,
        get url() {
          return pages.at(-1) ?? world.at;
        },
      },
    ],
    [Location, { path: () => world.at }],
    [NavController, { navigateRoot: open, navigateForward: open }],
    [NetworkStatusService, { isConnected: () => Promise.resolve(world.connected), onChange: () => undefined }],
    [
      SecureStorageService,
      {
        get: (key: string) => Promise.resolve(stored.get(key) ?? null),
        set: (key: string, value: string) => Promise.resolve(stored.set(key, value)),
        remove: (key: string) => Promise.resolve(stored.delete(key)),
      },
    ],
    [
      AuthService,
      {
        selectUrl,
        restoreSession: () => of(world.restore),
        checkVersion: () => promised(world.version),
        // Null is passed on as it is, so that `finalize` meets an empty answer and not a `success`
        // of null.
        checkCGU: () => promised(world.terms).then((success) => (success === null ? null : { success })),
        logout: () => (world.logout ? of({}) : throwError(() => down)),
        cleanupSession,
        goOnWithoutSession: () => open('/login/login-accueil'),
        leaveLostRecord: () => open('/home'),
      },
    ],
    [ContextService, { getUser: () => user, user: () => user, userLogIsUserUsed: () => world.worksForHimself }],
    [
      ProfilService,
      { getCodeSecu: () => (world.code instanceof HttpErrorResponse ? throwError(() => down) : of(world.code)) },
    ],
    [ModalService, { show: lock }],
    [PushService, { register: () => Promise.resolve() }],
    [PushInfoService, { checkPushInfo: () => Promise.resolve() }],
    [
      ImportFileService,
      {
        isImportingFile: () => Promise.resolve(world.file),
        readFileDataToImport: () => Promise.resolve(),
        importFileToJustif: () => Promise.resolve(),
        clear: () => undefined,
        emitUpdateJustifsEvent: () => undefined,
      },
    ],
    [TravelSaisieVoyagesService, { voyages: () => of({ data: [], pagination: { nbRecordsTotal: world.trips } }) }],
  ];
  TestBed.configureTestingModule({ providers: fakes.map(([provide, useValue]) => ({ provide, useValue })) });
  return { launch: TestBed.inject(LaunchService), pages, stored, lock, cleanupSession, selectUrl };
}

beforeEach(() => {
  // Only Date is faked. Real timers go on, so whatever waits for one still ends.
  vi.useFakeTimers({ now: NOW, toFake: ['Date'] });
});
afterEach(() => vi.useRealTimers());

describe('a cold start', () => {
  // Pages are listed in the order they open; an empty list means that the user stays where he is.
  it.each<[why: string, world: Partial<World>, pages: string[]]>([
    ['a first start shows the slides, signed in or not', { stored: { token: 'T' } }, ['/onboard']],
    ['without a network', { connected: false }, ['/offline/information-offline']],
    ['nobody is signed in', { stored: { 'premier-lancement': 'false' } }, ['/login/login-accueil']],
    ['in the middle of a login', { stored: { 'premier-lancement': 'false' }, at: '/login/login-soc' }, []],
    ["the developers' login", { stored: { 'premier-lancement': 'false' }, at: '/login' }, []],
    ['an open session keeps the page', { at: '/justifs' }, []],
    ['an open session ends the maintenance', { at: '/maintenance' }, ['/home']],
    ['a version that fits by now ends the wait for it', { at: '/version/2' }, ['/home']],
    ['a new session opens the home page', { restore: { success: true, created: true } }, ['/home']],
    ['a refused session', { restore: { success: false, created: false } }, ['/login/login-accueil']],
    ['no answer', { restore: { success: false, created: false, status: 0 } }, ['/login/login-accueil']],
    ['maintenance has its page already', { restore: { success: false, created: false, status: 503 } }, []],
    [
      'so has an account used elsewhere',
      { isBack: true, restore: { success: false, created: false, status: 422 } },
      [],
    ],
    ['a version page is open', { version: false, restore: { success: true, created: true } }, []],
    ['terms not accepted', { terms: false, restore: { success: true, created: true } }, ['/login/login-cgu']],
    ['a shared file becomes a receipt', { file: true }, ['/justifs']],
    ['unless it may belong to a trip', { file: true, trips: 1 }, ['/import/doc']],
    ['of his own', { file: true, trips: 1, worksForHimself: false }, ['/justifs']],
  ])('%s', async (_why, world, pages) => {
    // `isBack` comes first so that a row can override it, as the one with status 422 does: with a
    // known user the launch leaves the page in place, without one it would open the login.
    const found = launchIn({ isBack: false, ...world });
    await found.launch.init();
    await found.launch.launchFromInit();
    expect(found.pages).toEqual(pages);
  });

  it('fails with a call that fails, where no lock is due', async () => {
    const { launch } = launchIn({ terms: down });
    await launch.init();
    // `run` has a `finally` but no `catch`, so the error reaches the caller after the launch was
    // counted as ended.
    await expect(launch.launchFromInit()).rejects.toBe(down);
  });

  it('reads afresh whether the slides were seen', async () => {
    const { launch, pages, stored } = launchIn({ stored: { token: 'T' } });
    await launch.init();
    await launch.launchFromInit();
    stored.set('premier-lancement', 'false');
    // No second `init` is needed, as `launchOnline` does not look at the connection. True asks for
    // the home page, which an accepted session would not open from '/'.
    await launch.launchOnline(true);
    expect(pages).toEqual(['/onboard', '/home']);
  });
});

it.each([
  ['its code', { codeSoc: 'acme', baseUrl: 'https://acme.example' }, 'acme'],
  ['its address', { baseUrl: 'https://acme.example' }, 'https://acme.example'],
])('a password is sent to the company known by %s', async (_by, stored, company) => {
  // Without a token a login page is kept, yet the company must already be selected by then. The
  // first row stores both values and shows that `codeSoc` wins over `baseUrl`.
  const at = '/login/login-formulaire';
  const { launch, selectUrl } = launchIn({ at, stored: { 'premier-lancement': 'false', ...stored } });
  await launch.init();
  await launch.launchFromInit();
  expect(selectUrl).toHaveBeenCalledExactlyOnceWith(company);
});

it('a login whose password has expired leads to its change', async () => {
  const { launch, pages } = launchIn({});
  // The change of password comes before `finalize`, so neither the terms nor the lock are dealt
  // with in this launch.
  await launch.launchWithNewSession(2);
  expect(pages).toEqual(['/login/login-reinit-mdp']);
});

describe('the lock', () => {
  // The date is stored as JSON, quotes included. A negative `ms` puts the departure in the future.
  const leftFor = (ms: number) => ({ ...signedIn.stored, 'last-background': JSON.stringify(new Date(NOW - ms)) });

  // An absence counts as short below 60,000 ms and not below zero. An empty code is asked for even
  // after 1000 ms, because `codeSecuProcess` checks it before the time away.
  it.each([
    { away: 59_999, code: '0123', isAsked: false },
    { away: 60_000, code: '0123', isAsked: true },
    { away: -1000, code: '0123', isAsked: true, why: 'the clock was set back' },
    { away: 1000, code: '', isAsked: true, why: 'there is no code yet' },
  ])('asks after $away ms with the code "$code": $isAsked', async ({ away, code, isAsked, why }) => {
    const { launch, lock } = launchIn({ stored: leftFor(away), code });
    expect(await launch.codeSecuProcess()).toBe(true);
    expect(lock.mock.calls, why).toHaveLength(isAsked ? 1 : 0);
  });

  it('asks although the answer about the terms is empty', async () => {
    const { launch, pages, lock } = launchIn({ code: '0123', terms: null });
    await launch.launch();
    // Terms that are not accepted do not skip the lock: `finalize` passes it first and opens the
    // page of the terms afterwards.
    expect(pages).toEqual(['/login/login-cgu']);
    expect(lock).toHaveBeenCalledOnce();
  });

  it.each([true, false])('signs out whoever gives up, also where the log-out is answered: %s', async (logout) => {
    const { launch, pages, cleanupSession } = launchIn({ code: '0123', role: 'back', logout });
    await launch.launch();
    expect(pages).toEqual(['/login/login-accueil']);
    // `cleanupSession` runs only in the `catch` of the log-out; the login page opens in both
    // cases.
    expect(cleanupSession).toHaveBeenCalledTimes(logout ? 0 : 1);
  });

  it.each<[string, Partial<World>]>([
    ['the code', { code: down }],
    ['the version check', { version: down }],
    ['the terms', { terms: down }],
  ])('stays closed over the page when there is no answer about %s', async (_what, world) => {
    const { launch, pages } = launchIn({ code: '0123', ...world });
    // The error itself does not matter here. Each of the three calls fails before anything opens
    // the lock, so the lock has to be still closed and the list of pages empty.
    await launch.launch().catch(() => undefined);
    expect([pages, TestBed.inject(LockService).isClosed()]).toEqual([[], true]);
  });
});
