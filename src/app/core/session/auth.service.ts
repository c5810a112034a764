import { HttpErrorResponse } from '@angular/common/http';
import { Injectable, inject } from '@angular/core';
import { Router } from '@angular/router';
import { NavController } from '@ionic/angular/nav-controller';
import dayjs from 'dayjs';
import { Observable, defer, firstValueFrom, tap } from 'rxjs';
import { PushInfoService } from '@app/core/announcements/push-info.service';
import { AssetsService } from '@app/core/context/assets.service';
import { ContextService } from '@app/core/context/context.service';
import { companyUrl, environment } from '@app/core/environment';
import { SOON } from '@app/core/http/api.service';
import { untilAnswered } from '@app/core/http/or-stored';
import { DialogService } from '@app/core/overlays/dialog.service';
import { hasOwnPage } from '@app/core/overlays/page-change.service';
import { ToastService } from '@app/core/overlays/toast.service';
import { StorageService } from '@app/core/storage/storage.service';
import type { TextKey } from '@app/core/texts/text-key';
import { TranslateService } from '@app/core/texts/translate.service';
import { DeviceService } from '@app/phone/device.service';
import { AuthApi } from './auth.api';
import type { LoginOutcome, LoginRequest, LoginResponse, RestoreSessionResult } from './login.records';
import { LockService } from './lock.service';
import type { User } from './user';
import { versionCode } from './version-code';

const VERSION_CHECK_MINUTES = 15;
const LONG_TOAST = 15_000;

/** What a session leaves on the phone and a log-out takes away; server and company code stay for the next login. */
const SESSION_KEYS = ['token', 'idUserLog', 'idUserUsed', 'mixpanel-session', 'LastCheckVersion', 'last-user'];

/** Opens, restores and closes the session with the company's back-end, and chooses that back-end. */
@Injectable({ providedIn: 'root' })
export class AuthService extends AuthApi {
  private readonly assets = inject(AssetsService);
  private readonly context = inject(ContextService);
  private readonly device = inject(DeviceService);
  private readonly dialogs = inject(DialogService);
  private readonly lock = inject(LockService);
  private readonly nav = inject(NavController);
  private readonly pushInfo = inject(PushInfoService);
  private readonly router = inject(Router);
  private readonly storage = inject(StorageService);
  private readonly toast = inject(ToastService);
  private readonly translate = inject(TranslateService);

  /** Done once the last trouble with the session, met by any call, has led to its page. */
  recovery: Promise<void> = Promise.resolve();
  /** Done once it is known for whom the session works: a new one is for the user himself, whoever it was for before. */
  restored: Promise<unknown> = Promise.resolve();

  /** Signs in by password. An HTTP error comes back as the result: test for it first. */
  async login(request: LoginRequest): Promise<LoginOutcome | HttpErrorResponse> {
    try {
      const answer = await firstValueFrom(this.api.post<LoginResponse>('auth/login/', request));
      const success = answer.success === true;
      if (success) {
        await this.open(answer.token, (user) => void this.translate.loadTranslates(user.language, true));
      }
      this.mark(success);
      return success ? { success, status: answer.status } : { success, type: answer.type, reason: answer.reason };
    } catch (error) {
      return asHttpError(error);
    }
  }

  /** Takes up the stored session. Never fails; with "askUser" the user is read anew in any case. */
  restoreSession(askUser?: boolean): Observable<RestoreSessionResult> {
    return defer(() => {
      const result = this.restore(askUser);
      // Another one may still be asking.
      this.restored = this.restored.then(() => result);
      return result;
    });
  }

  /** Keeps the session that the back-end has just opened, and loads its user. */
  async open(token: string, then?: (user: User) => void): Promise<void> {
    void this.storage.set('baseUrl', environment.baseUrl);
    void this.storage.set('token', token);
    this.lock.open();
    await this.loadUser(then);
  }

  /**
   * A new session knows nothing of the record that was being entered: home opens. The pages that have no such record stay,
   * with the photo that is being taken over them, and ask again for what has failed meanwhile; but not for another person.
   */
  async leaveLostRecord(isOther = false): Promise<void> {
    if (!isOther && /^\/(home|justifs)\b/.test(this.router.url)) this.context.restored$.next();
    else await this.nav.navigateRoot('/home');
  }

  /**
   * Whoever has a page goes on with it, or waits behind the lock, until somebody has said that the session is lost. "Status"
   * is that of the call that failed to restore it; a refusal has none.
   */
  async goOnWithoutSession(status: number | undefined): Promise<void> {
    const isSilent = status !== undefined && (status < 400 || status >= 500);
    const staysHere = isSilent && hasOwnPage(this.router);
    if (status !== undefined && !(staysHere && this.lock.isClosed())) {
      this.toast.error(this.translate.translate('problemeAccesServeurApp'));
    }
    if (!staysHere) await this.router.navigateByUrl('/login/login-accueil');
  }

  /** Tells the application whether somebody is signed in. */
  mark(success: boolean): void {
    this.context.set({ isAuth: success, isLoaded: success });
  }

  async isUserAuth(): Promise<{ success: boolean; auth: boolean }> {
    const [value, baseUrl] = await this.storedSession();
    return firstValueFrom(this.api.post('auth/isUserAuth', { value }, { baseUrl, ...SOON }));
  }

  /** Sent once somebody subscribes. A log-out that fails clears nothing. */
  logout(): Observable<unknown> {
    return this.api.get<unknown>('auth/logout').pipe(tap(() => void this.cleanupSession()));
  }

  async cleanupSession(): Promise<void> {
    this.pushInfo.clearPush();
    await Promise.all(SESSION_KEYS.map((key) => this.storage.remove(key)));
  }

  alertLoginNoRecoveryOption(): void {
    void this.dialogs.alert({ message: this.translate.translate('loginNoRecoveryOption') });
  }

  alertLoginRecoveryByMail(): void {
    void this.dialogs.alert({ message: this.translate.translate('loginRecoveryByMail') });
  }

  /** Chooses the back-end by a company code, or by its whole address. Nothing is asked of it yet. */
  async selectUrl(value: string): Promise<void> {
    const isAddress = value.startsWith('http');
    const address = isAddress ? value : companyUrl(value);
    const before = await this.storage.get('baseUrl');
    // The session of one back-end is no business of another.
    if (before && before !== address) await this.cleanupSession();
    environment.baseUrl = address;
    if (isAddress) await this.storage.remove('codeSoc');
    else await this.storage.set('codeSoc', value);
    await this.storage.set('baseUrl', address);
  }

  /** True when the launch may go on; otherwise the version page is open. */
  async checkVersion(): Promise<boolean> {
    const last = await this.storage.get('LastCheckVersion');
    if (last && dayjs().diff(last, 'minute') <= VERSION_CHECK_MINUTES) return true;
    await this.storage.set('LastCheckVersion', dayjs().format());
    const { platform } = this.device;
    if (platform === 'web') return true;

    let passed = false;
    try {
      const numVersion = await this.storage.get('numVersion');
      const info = await firstValueFrom(this.checkAPI(numVersion, platform === 'ios' ? 'IOS' : 'ANDROID'));
      const code = versionCode(info, numVersion, await this.storage.get('minSupportedServerVersion'));
      passed = code === 1;
      if (!passed) await this.router.navigateByUrl(`/version/${code}`);
      return passed;
    } finally {
      // A version that was refused, or could not be checked, is asked about again at the next occasion.
      if (!passed) await this.storage.remove('LastCheckVersion');
    }
  }

  /** Says why a login could not be sent. 1: the company code or the version is not accepted. */
  httpErrorHandler(error: unknown): 0 | 1 {
    if (!(error instanceof HttpErrorResponse)) return 0;
    const show = (key: TextKey) => this.toast.presentCancel(this.translate.translate(key), LONG_TOAST);
    const onAndroid = this.device.isInstalledApp && this.device.platform === 'android';
    switch (error.status) {
      case 401:
        show('connexionImpossibleIdentifiants');
        return 0;
      case 500:
      case 504:
        show('connexionImpossibleServeur');
        return 0;
      case 0:
        if (onAndroid) {
          show('connexionImpossibleServeur');
          return 0;
        }
        show('connexionImpossibleCodeVersion');
        return 1;
      case 404:
      case 405:
        show('connexionImpossibleCodeVersion');
        return 1;
      case 503:
        void this.nav.navigateRoot('/maintenance');
        return 0;
      case 417:
        return 0;
      default:
        this.toast.presentCancel(`Error. Code : ${error.status}`);
        return 0;
    }
  }

  private async restore(askUser?: boolean): Promise<RestoreSessionResult> {
    const before = this.context.people();
    let result: RestoreSessionResult;
    let hasLeftColleague = false;
    try {
      const [value, baseUrl] = await this.storedSession();
      const answer = await firstValueFrom(
        this.api.post<RestoreSessionResult>(
          'auth/restore',
          { value },
          { baseUrl: baseUrl ?? environment.baseUrl, ...SOON },
        ),
      );
      if (baseUrl) environment.baseUrl = baseUrl;
      result = { success: answer.success === true, created: answer.success === true && answer.created };
      hasLeftColleague = result.created && !this.context.userLogIsUserUsed();
      // What is on its way for the colleague would be stored with the user himself.
      if (hasLeftColleague) this.context.userChange$.next(undefined);
      if (!result.success) {
        await this.storage.remove('token');
        await this.router.navigateByUrl('/login/login-accueil');
      } else if (result.created || askUser || !this.context.getUser()) {
        const load = defer(() => this.loadUser((user) => void this.translate.loadTranslates(user.language)));
        // So would what he enters for him from here on.
        await (hasLeftColleague ? this.dialogs.during(() => untilAnswered(load)) : firstValueFrom(load));
        result.isOther = !!before && before !== this.context.people();
      }
    } catch (error) {
      result = { success: false, created: false, status: asHttpError(error).status };
      if (hasLeftColleague && !this.lock.isClosed()) {
        await this.nav.navigateRoot('/login/login-accueil');
        // No way back leads to the colleague's pages.
        this.context.set({ user: undefined });
      }
    }
    this.mark(result.success);
    return result;
  }

  private async storedSession(): Promise<[token: string | null, baseUrl: string | undefined]> {
    const [token, baseUrl] = await Promise.all([this.storage.get('token'), this.storage.get('baseUrl')]);
    return [token, baseUrl ?? undefined];
  }

  private async loadUser(then?: (user: User) => void): Promise<User> {
    const user = await firstValueFrom(this.getCurrentUser());
    then?.(user);
    void this.context.setUser(user);
    await firstValueFrom(this.assets.getAssets(user.culture));
    return user;
  }
}

/** Whatever failed on the way: a fault that is no answer of the back-end counts as one without status. */
export function asHttpError(error: unknown): HttpErrorResponse {
  if (error instanceof HttpErrorResponse) return error;
  console.error(error);
  return new HttpErrorResponse({ status: 0, statusText: 'Unknown Error' });
}
