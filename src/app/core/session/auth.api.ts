/*
 * Gathers the back-end calls for signing in, terms, version checks and passwords, as thin wrappers
 * that fix path, body and answer type. Some hand back the observable for the caller to subscribe
 * to; others turn it into a promise with firstValueFrom, which takes the first answer and rejects
 * on an error. The class stores no answer and no token: what one step yields, the caller has to
 * pass to the next.
 */
import { inject } from '@angular/core';
import { firstValueFrom } from 'rxjs';
import { ApiService, SOON } from '@app/core/http/api.service';
import type { ApiResult } from '@app/core/http/envelopes';
import type {
  InfoVerrou,
  InfoVersion,
  MdpOublieResponse,
  PasswordPolicy,
  PolicyCheck,
  TokenLoginResponse,
} from './login.records';
import type { User } from './user';

/** Calls made before anybody signed in. */
const OPEN = { session: false } as const;

/** The plain calls of the session and password groups; AuthService adds what hangs together with them. */
export abstract class AuthApi {
  /**
   * inject works only in an injection context, so a subclass has to be created by Angular's
   * injector or within such a context.
   */
  protected readonly api = inject(ApiService);

  getCurrentUser() {
    return this.api.get<User>('users/me', SOON);
  }

  /** With the token of a QR code, or with that of the company's own sign-in page (adfs). */
  loginByToken(token: string, adfs: boolean) {
    return firstValueFrom(this.api.post<TokenLoginResponse>('auth/token', { token, adfs }));
  }

  /**
   * An answer of null resolves like any other, so the caller has to allow for it.
   */
  checkCGU() {
    return firstValueFrom(this.api.get<ApiResult | null>('auth/cgu/check', SOON));
  }

  acceptCGU() {
    return firstValueFrom(this.api.get<ApiResult>('auth/cgu/accept'));
  }

  infoVerrou() {
    return this.api.get<InfoVerrou>('auth/lockInfos');
  }

  /**
   * Where both option sets hold the same key, the one spread last wins.
   */
  checkAPI(numVersionClient: string | null, osApp: 'ANDROID' | 'IOS') {
    return this.api.post<InfoVersion>('auth/infoversion', { numVersionClient, osApp }, { ...OPEN, ...SOON });
  }

  checkMaintenance() {
    return firstValueFrom(this.api.get<ApiResult>('auth/ping', { ...OPEN, ...SOON }));
  }

  authMode() {
    return firstValueFrom(this.api.get<{ success: boolean; authmode: number }>('auth/mode', OPEN));
  }

  getUrlMode() {
    return firstValueFrom(this.api.get<{ success: boolean; urlADFSInstall: string }>('auth/url', OPEN));
  }

  getUrlPortail(_baseUrl?: string) {
    return this.getUrlMode();
  }

  getConfigControleMdp() {
    return this.api.get<PasswordPolicy | null>('auth/getComplexityConfig');
  }

  /**
   * Three calls check a new password against the policy: this one sends it alone,
   * validateNewPasswordPolicyById with an id, mdpOublieValidateNewPasswordPolicy with a token.
   */
  validateNewPasswordPolicy(value: string) {
    return this.api.post<PolicyCheck>('pwd/policy', { value }, OPEN);
  }

  validateNewPasswordPolicyById(id: number, password: string) {
    return this.api.post<PolicyCheck>('auth/policy', { id, password }, OPEN);
  }

  /**
   * An answer of false resolves just like true and does not reject, so the caller must look at the
   * value.
   */
  updatePassword(value: string) {
    return firstValueFrom(this.api.post<boolean>('pwd/updatePwd', { value }));
  }

  getReCaptcha() {
    return this.api.get<{ siteKey: string }>('auth/recaptcha');
  }

  resetPassword(password: string, code: string, token: string) {
    return this.api.post<ApiResult>('auth/reset-password', { password, code, token }, OPEN);
  }

  resetPasswordActive() {
    return this.api.get<{ isActive?: boolean }>('auth/reset-password-active');
  }

  mdpOublie(userLogin: string, recaptchaToken: string | null) {
    return this.api.post<MdpOublieResponse>('auth/mdp-oublie', { userLogin, culture: null, recaptchaToken }, OPEN);
  }

  validateCodeEmailResetPassword(code: string, token: string | null) {
    return this.api.post<ApiResult>('auth/validate-code-email-reset-password', { code, token }, OPEN);
  }

  mdpOublieResetPassword(password: string, code: string | null, token: string | null) {
    return this.api.post<ApiResult>('auth/mdp-oublie-reset-password', { password, code, token }, OPEN);
  }

  mdpOublieValidateNewPasswordPolicy(token: string | null, password: string) {
    return this.api.post<PolicyCheck>('auth/mdp-oublie-policy', { token, password }, OPEN);
  }

  /**
   * The token is optional in the answer, whatever reponseOk says, so a caller has to handle its
   * absence.
   */
  mdpOublieReponseQuestion(reponse: string, token: string | null) {
    return this.api.post<{ reponseOk: boolean; token?: string }>(
      'auth/mdp-oublie-reponse-question',
      { reponse, token },
      OPEN,
    );
  }
}
