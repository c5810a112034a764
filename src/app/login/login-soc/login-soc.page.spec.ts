/*
 * Takes LoginSocPage from a typed company code to its outcome, with hand-made services and a
 * company page that plays a list of states. signIn renders the page, submits the code and feeds
 * the states one by one to the handlers that the page under test registered. The tests then look
 * at which browser call was made and whether a token was spent.
 */
import { TestBed } from '@angular/core/testing';
import { provideRouter } from '@angular/router';
import { DialogService } from '@app/core/overlays/dialog.service';
import { AuthService } from '@app/core/session/auth.service';
import { BrowserService } from '@app/phone/browser.service';
import { DeviceService } from '@app/phone/device.service';
import { TokenLoginService } from '../token-login.service';
import { LoginSocPage } from './login-soc.page';

const ADDRESS = 'https://sign-in.example/start?company=abc';
const COMPANY_NETWORK = 6;
const COMPANY_PAGE = 8;

/**
 * A short timer lets the pending promise chains run out before the next state is played or a
 * result is checked.
 */
const settle = () => new Promise((resolve) => setTimeout(resolve, 5));

/** Types the code on that phone; the company's page then shows each of these states in turn, or fails with a code. */
async function signIn(platform: string, authmode: number, states: unknown[] = []) {
  // Does nothing until the page under test registers its own "loadstop" handler.
  let load = () => undefined as void;
  let fail: (error: { code: number }) => void;
  const page = {
    addEventListener: (event: string, handler: (error?: object) => void) => {
      if (event === 'loadstop') load = handler;
      if (event === 'loaderror') fail = handler;
    },
    // Answers at once and takes one state off the list, which is what brings the loop below to its
    // end.
    executeScript: (_script: object, done: (results: unknown[]) => void) => done([states.shift()]),
    close: vi.fn(),
  };
  const browser = { openInside: vi.fn(() => page), openOutside: vi.fn(), leaveFor: vi.fn() };
  const auth = {
    selectUrl: () => Promise.resolve(),
    authMode: () => Promise.resolve({ success: true, authmode }),
    getUrlPortail: () => Promise.resolve({ success: true, urlADFSInstall: ADDRESS }),
  };
  const tokens = { processADFS: vi.fn(() => Promise.resolve(false)) };
  TestBed.configureTestingModule({
    providers: [
      provideRouter([]),
      { provide: AuthService, useValue: auth },
      { provide: TokenLoginService, useValue: tokens },
      { provide: BrowserService, useValue: browser },
      { provide: DeviceService, useValue: { platform } },
      { provide: DialogService, useValue: { alert: () => Promise.resolve('cancel') } },
    ],
  });
  const fixture = TestBed.createComponent(LoginSocPage);
  await fixture.whenStable();
  const element = fixture.nativeElement as HTMLElement;
  element.querySelector('ion-input')!.dispatchEvent(new CustomEvent('ionInput', { detail: { value: 'ABC' } }));
  element.querySelector('form')!.dispatchEvent(new Event('submit', { cancelable: true }));
  await settle();
  // A number is played as a load error with that code, anything else as a finished load whose
  // script returns it.
  while (states.length) {
    if (typeof states[0] === 'number') fail!({ code: states.shift() as number });
    else load();
    await settle();
  }
  return { page, browser, tokens };
}

it.each(['android', 'ios'])('waits on %s for the page with the token, and spends it once', async (platform) => {
  const { page, tokens, browser } = await signIn(platform, COMPANY_PAGE, [
    { protocol: 'https:', token: '' },
    -999,
    { protocol: 'https:', token: 'a%2Bb%3D' },
    { protocol: 'https:', token: 'a%2Bb%3D' },
  ]);
  expect(browser.openInside).toHaveBeenCalledWith(ADDRESS);
  // "ABC" was typed and arrives in lower case; "a%2Bb%3D" arrives decoded as "a+b=". The empty
  // token and the overtaken load (-999) end nothing, and the second token finds the promise
  // already settled, so there is one call.
  expect(tokens.processADFS.mock.calls).toEqual([['abc', 'a+b=']]);
  expect(page.close).toHaveBeenCalled();
});

it.each([
  { platform: 'android', mode: COMPANY_NETWORK, states: [{ protocol: 'chrome-error:', token: '' }] },
  { platform: 'android', mode: COMPANY_PAGE, states: [null] },
  { platform: 'ios', mode: COMPANY_PAGE, states: [-1003] },
  { platform: 'ios', mode: COMPANY_NETWORK, states: [] },
])("leaves it to the phone's browser: $platform, mode $mode, $states", async ({ platform, mode, states }) => {
  const { tokens, browser } = await signIn(platform, mode, states);
  // The address has a query already, so the parameter is joined with "&". The last case has no
  // states because that page is never opened inside.
  expect(browser.openOutside.mock.calls).toEqual([[`${ADDRESS}&modeScheme=1`]]);
  expect(tokens.processADFS).not.toHaveBeenCalled();
});
