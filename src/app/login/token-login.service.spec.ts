/*
 * Runs TokenLoginService against fake services, once for a scanned code and once for the company's
 * own page. A helper sets up the test bed for one back-end answer and returns the auth mock, the
 * service and a list of what the user got to see. Each row pairs an answer with the expected texts
 * and routes, and the tests also check which calls reached the auth mock.
 */
import { HttpErrorResponse } from '@angular/common/http';
import { TestBed } from '@angular/core/testing';
import { Router } from '@angular/router';
import { MenuController } from '@ionic/angular/menu-controller';
import { NavController } from '@ionic/angular/nav-controller';
import { firstValueFrom, of, throwError } from 'rxjs';
import { PushInfoService } from '@app/core/announcements/push-info.service';
import { DialogService } from '@app/core/overlays/dialog.service';
import { ToastService } from '@app/core/overlays/toast.service';
import { AuthService } from '@app/core/session/auth.service';
import { StorageService } from '@app/core/storage/storage.service';
import { TranslateService } from '@app/core/texts/translate.service';
import { TokenLoginService } from './token-login.service';

const IN = { success: true, token: 'S' };
/**
 * Carries a token even when refused, so the tests can tell that the session is opened for the
 * terms and left alone for other refusals.
 */
const refused = (message: string) => ({ success: false, message, token: 'S' });

/** A back-end that gives this answer to the token. */
function answering(answer: typeof IN | HttpErrorResponse) {
  // Toasts, dialog texts and routes all land in this one list, so its order also proves that a
  // message came before the change of page.
  const shown: string[] = [];
  const show = (text: string) => void shown.push(text);
  // An answer without a token is the HttpErrorResponse. It is thrown, not returned, so that the
  // service's own catch is put to use.
  const auth = {
    selectUrl: vi.fn(() => Promise.resolve()),
    loginByToken: vi.fn(() => firstValueFrom('token' in answer ? of(answer) : throwError(() => answer))),
    open: vi.fn(() => Promise.resolve()),
    mark: vi.fn(),
    // Lets the version check pass; with false, a successful sign-in over the company's page would
    // open no page.
    checkVersion: () => Promise.resolve(true),
    // Only a 404 gives 1, the result on which the service opens another page.
    httpErrorHandler: ({ status }: HttpErrorResponse) => (status === 404 ? 1 : 0),
  };
  const provide = (token: unknown, useValue: object) => ({ provide: token, useValue });
  TestBed.configureTestingModule({
    providers: [
      provide(AuthService, auth),
      provide(Router, { navigateByUrl: show }),
      provide(NavController, { navigateRoot: show }),
      provide(MenuController, { enable: () => undefined }),
      provide(PushInfoService, { checkPushInfo: () => undefined }),
      // Nobody closes it.
      provide(DialogService, { alert: ({ message }: { message: string }) => new Promise(() => show(message)) }),
      provide(ToastService, { error: show }),
      provide(StorageService, { get: () => Promise.resolve(null) }),
      provide(TranslateService, { translate: (key: string) => key }),
    ],
  });
  return { auth, shown, tokens: TestBed.inject(TokenLoginService) };
}

// The code that was already used shows its dialog and then "errHappen", but no route: the dialog's
// promise never settles, so the navigation chained to it does not run.
it.each([
  { answer: IN, isIn: true, says: [] },
  { answer: refused('CGU'), isIn: true, says: [] },
  { answer: refused('NotAuthenticatedLockedClient'), says: ['tropEchecs', 'errHappen'] },
  { answer: refused('TokenInstallRoamixAlreadyUsed'), says: ['authqr1<br><br>authqr2', 'errHappen'] },
  { answer: refused('other'), says: ['loginError', 'errHappen'] },
  { answer: new HttpErrorResponse({ status: 404 }), says: ['/login/login-version'] },
])('a scanned code, answered by $answer', async ({ answer, isIn = false, says }) => {
  const { auth, shown, tokens } = answering(answer);
  expect(await tokens.processQR('https://ABC.example/Installation.aspx?M_TOKEN=YWJj')).toBe(isIn);
  // The scanned host is in capitals and expected in small letters, which holds the service to
  // lower-casing the server.
  expect(auth.selectUrl).toHaveBeenCalledWith('https://abc.example');
  expect(auth.loginByToken).toHaveBeenCalledWith('YWJj', false);
  expect(auth.open.mock.calls).toEqual(isIn ? [['S']] : []);
  expect(shown).toEqual(says);
});

it.each([
  { answer: IN, says: ['/home'], opens: true },
  { answer: refused('CGU'), says: ['/login/login-cgu'], opens: true },
  { answer: refused('other'), says: ['loginError', 'errHappen', '/login/login-accueil'], opens: false },
  { answer: new HttpErrorResponse({ status: 404 }), says: ['/login/login-formulaire'], opens: false },
])("the company's own page, its token answered by $answer", async ({ answer, says, opens }) => {
  const { auth, shown, tokens } = answering(answer);
  await tokens.processADFS('abc', 'T');
  expect(auth.loginByToken).toHaveBeenCalledWith('T', true);
  expect(auth.open).toHaveBeenCalledTimes(opens ? 1 : 0);
  // A thrown error skips mark, so a call is expected only for a real answer, with its success
  // value. For the terms that is false, although the session was opened.
  expect(auth.mark.mock.calls).toEqual('success' in answer ? [[answer.success]] : []);
  expect(shown).toEqual(says);
});
