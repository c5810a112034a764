/*
 * Trades a token for a session, whether it comes from a scanned code or from the company's sign-in
 * page. Both public methods go through loginQR, which picks the server, sends the token, opens the
 * session and returns the answer or an HTTP error. After that they differ: the scanned code
 * reports to its caller whether the user is in, while the company's page is followed by navigation
 * from here. A refusal other than the terms is announced twice, first with its cause by loginQR,
 * then with a general text by the calling method.
 */
import { HttpErrorResponse } from '@angular/common/http';
import { Injectable, inject } from '@angular/core';
import { Router } from '@angular/router';
import { MenuController } from '@ionic/angular/menu-controller';
import { NavController } from '@ionic/angular/nav-controller';
import { PushInfoService } from '@app/core/announcements/push-info.service';
import { settings } from '@app/core/environment';
import { DialogService } from '@app/core/overlays/dialog.service';
import { ToastService } from '@app/core/overlays/toast.service';
import { AuthService, asHttpError } from '@app/core/session/auth.service';
import type { TokenLoginResponse } from '@app/core/session/login.records';
import { StorageService } from '@app/core/storage/storage.service';
import { TranslateService } from '@app/core/texts/translate.service';
import { readQrText } from './qr-text';

/** Signs in without a password: with a scanned code, or over the company's own sign-in page. */
@Injectable({ providedIn: 'root' })
export class TokenLoginService {
  private readonly auth = inject(AuthService);
  private readonly dialogs = inject(DialogService);
  private readonly menu = inject(MenuController);
  private readonly nav = inject(NavController);
  private readonly pushInfo = inject(PushInfoService);
  private readonly router = inject(Router);
  private readonly storage = inject(StorageService);
  private readonly toast = inject(ToastService);
  private readonly translate = inject(TranslateService);

  /** Signs in from the text of a scanned code; true once the user is in. */
  async processQR(text: string): Promise<boolean> {
    const code = readQrText(text);
    if (!code) {
      this.toast.error(this.translate.translate('qrInvalide'));
      return false;
    }
    const answer = await this.loginQR(code.token, code.server);
    if (answer instanceof HttpErrorResponse) {
      // Only a result of 1 opens the version page from here; the caller hears false either way.
      if (this.auth.httpErrorHandler(answer) === 1) await this.router.navigateByUrl('/login/login-version');
      return false;
    }
    // Who has yet to accept the terms is in: their page opens first.
    const isIn = answer.success || answer.message === 'CGU';
    if (!isIn) this.toast.error(this.translate.translate('errHappen'));
    return isIn;
  }

  /** Ends the company's own sign-in, whose page handed over the token. */
  async processADFS(server: string, token: string): Promise<false> {
    // This word comes in place of a token and is caught before the back-end is asked.
    if (token === 'NOMATCH') {
      this.toast.error(this.translate.translate('adfsNoMatch'));
      return false;
    }
    const answer = await this.loginQR(token, server, true);
    if (answer instanceof HttpErrorResponse) {
      if (this.auth.httpErrorHandler(answer) === 1) await this.router.navigateByUrl('/login/login-formulaire');
    } else if (answer.success) {
      // When the version check gives false, this method opens no page itself.
      if (await this.auth.checkVersion()) await this.openAfterAdfs();
    } else if (answer.message === 'CGU') {
      await this.router.navigateByUrl('/login/login-cgu');
    } else {
      this.toast.error(this.translate.translate('errHappen'));
      await this.router.navigateByUrl('/login/login-accueil');
    }
    return false;
  }

  /**
   * An error thrown by one of its steps goes through asHttpError and is returned, so callers test
   * the answer with instanceof and need no catch of their own.
   */
  private async loginQR(token: string, server: string, adfs = false): Promise<TokenLoginResponse | HttpErrorResponse> {
    try {
      await this.auth.selectUrl(server.toLowerCase());
      const answer = await this.auth.loginByToken(token, adfs);
      if (answer.success || answer.message === 'CGU') {
        // With the terms still to be accepted, success is false, yet the token is good for a
        // session and is opened like any other.
        await this.auth.open(answer.token);
      } else {
        this.showTokenRefusal(answer.message);
      }
      // Reached only if no step above threw. For the terms it passes false, even though the
      // session is open.
      this.auth.mark(answer.success);
      return answer;
    } catch (error) {
      return asHttpError(error);
    }
  }

  private alertQR(): void {
    const message = `${this.translate.translate('authqr1')}<br><br>${this.translate.translate('authqr2')}`;
    // Not awaited, so the refusal returns to its caller at once; the start page opens only after
    // the dialog is closed.
    void this.dialogs.alert({ message }).then(() => this.router.navigateByUrl('/login/login-accueil'));
  }
  private showTokenRefusal(message: string | undefined): void {
    switch (message) {
      case 'NotAuthenticatedLockedClient':
        this.toast.error(this.translate.translate('tropEchecs'));
        break;
      case 'TokenInstallRoamixAlreadyUsed':
        this.alertQR();
        break;
      case 'TokenInstallRoamixInvalid':
        // Here the back-end's message is itself the key of the text, so the two must keep the same
        // spelling.
        this.toast.error(this.translate.translate(message));
        break;
      default:
        this.toast.error(this.translate.translate('loginError'));
    }
  }

  private async openAfterAdfs(): Promise<void> {
    const launchUrl = await this.storage.get('appLaunchUrl');
    // Nothing stored, or an address that starts with the universal link, leads to "/home"; any
    // other address leads to the receipts. The time in the receipts route makes it a different
    // route from one moment to the next.
    const toReceipts = launchUrl && !launchUrl.startsWith(settings.universalLink);
    await this.nav.navigateRoot(toReceipts ? `/justifs/${Date.now()}` : '/home');
    await this.menu.enable(true);
    void this.pushInfo.checkPushInfo();
  }
}
