/*
 * Sends a login and password to the session service and turns the answer into one of three
 * outcomes for the caller. An HTTP failure arrives as a returned value, not as a thrown error, and
 * goes to the shared handler. After a success the launch is awaited before the caller hears "in".
 * Refusals end in a toast, except for the terms, which are left to the caller.
 */
import { HttpErrorResponse } from '@angular/common/http';
import { Injectable, inject } from '@angular/core';
import { LaunchService } from '@app/login/launch/launch.service';
import { ToastService } from '@app/core/overlays/toast.service';
import { AuthService } from '@app/core/session/auth.service';
import { LoginResult, loginRequest } from '@app/core/session/login.records';
import { parseStored } from '@app/core/storage/json';
import { StorageService } from '@app/core/storage/storage.service';
import type { TextKey } from '@app/core/texts/text-key';
import { TranslateService } from '@app/core/texts/translate.service';
import { type LockedUser, countLock } from './lockout';
import { LoginCallsService } from './login-calls.service';

/** Signs in by password and lets the launch go on from there, or tells why not. */
@Injectable({ providedIn: 'root' })
export class PasswordLoginService {
  private readonly auth = inject(AuthService);
  private readonly calls = inject(LoginCallsService);
  private readonly launch = inject(LaunchService);
  private readonly storage = inject(StorageService);
  private readonly toast = inject(ToastService);
  private readonly translate = inject(TranslateService);

  /** "terms": they have to be accepted first. Nothing was said about it yet. */
  async signIn(login: string, password: string): Promise<'in' | 'refused' | 'terms'> {
    this.toast.clearErrors();
    const result = await this.auth.login(loginRequest(login, password));
    if (result instanceof HttpErrorResponse) {
      this.auth.httpErrorHandler(result);
      return 'refused';
    }
    if (result.success) {
      await this.calls.answer(this.launch.launchWithNewSession(result.status));
      return 'in';
    }
    // Tested before the type, so that a user who only has to accept the terms gets no refusal
    // toast.
    if (result.reason === 'CGU') return 'terms';
    if (result.type === LoginResult.NotAuthenticatedLockedClient) {
      await this.timerLockedUser(login);
    } else {
      this.toast.error(this.translate.translate(refusalText(result.type)));
    }
    return 'refused';
  }

  /**
   * Lets countLock work out the new list and the minutes from what is stored, and writes the list
   * back before the message shows, so that the next refusal counts on from it.
   */
  private async timerLockedUser(login: string): Promise<void> {
    const known = parseStored<LockedUser[]>(await this.storage.get('usersLocked'), []);
    const { minutes, list } = countLock(login, known, Date.now());
    await this.storage.set('usersLocked', JSON.stringify(list));
    // One minute has a text of its own without a number; any other count, say 5, is passed to the
    // text as its argument.
    this.toast.error(
      minutes === 1
        ? this.translate.translate('compteBloqueUneMinute')
        : this.translate.translate('compteBloqueXMinute', minutes),
    );
  }
}

/**
 * An answer may carry no type: undefined falls to the default text, like each type without a case
 * here.
 */
function refusalText(type: LoginResult | undefined): TextKey {
  switch (type) {
    case LoginResult.NotAuthenticated:
      return 'connexionImpossibleIdentifiants';
    case LoginResult.SucessButNoValidPersonne:
      return 'loginConnectionError';
    default:
      return 'connexionImpossibleDefault';
  }
}
