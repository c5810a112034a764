/*
 * Signs a user in by company code, either through the application's own form or through a page of
 * the company. onNext selects the back-end for the code, asks it for the mode and, for the two
 * company modes, opens the address it gives. The token comes back in one of two ways: read from
 * the page opened inside the application, or as a route parameter when a link leads back here.
 * Both ways end in signIn, which spends the token with the company code and then clears it.
 */
import { Component, inject, signal } from '@angular/core';
import { ActivatedRoute, Router } from '@angular/router';
import { IonButton } from '@ionic/angular/ion-button';
import { IonContent } from '@ionic/angular/ion-content';
import { IonHeader } from '@ionic/angular/ion-header';
import { IonIcon } from '@ionic/angular/ion-icon';
import { IonInput } from '@ionic/angular/ion-input';
import { DialogService } from '@app/core/overlays/dialog.service';
import { ToastService } from '@app/core/overlays/toast.service';
import { AuthService } from '@app/core/session/auth.service';
import { StorageService } from '@app/core/storage/storage.service';
import { TranslateService } from '@app/core/texts/translate.service';
import { BrowserService, type InAppPage } from '@app/phone/browser.service';
import { DeviceService } from '@app/phone/device.service';
import { TranslatePipe } from '@app/ui-kit/pipes/translate.pipe';
import { LoaderComponent } from '@app/ui-kit/widgets/loader.component';
import { LoginHeaderComponent } from '../login-header/login-header.component';
import { TokenLoginService } from '../token-login.service';
import { BegunSignIn } from './begun-sign-in';
import { readSignInToken } from './sign-in-page';

/** Ways of signing in that lead over a page of the company's own. */
const COMPANY_NETWORK = 6;
const COMPANY_PAGE = 8;

/**
 * A token with this value is passed on like any other, but without showing the loader.
 */
const NO_MATCH = 'NOMATCH';

/** The company code chooses the back-end, which says how its users sign in. Their own sign-in page leads back here. */
@Component({
  selector: 'app-login-soc',
  templateUrl: './login-soc.page.html',
  styleUrls: ['../login.scss', './login-soc.page.scss'],
  imports: [IonButton, IonContent, IonHeader, IonIcon, IonInput, LoaderComponent, LoginHeaderComponent, TranslatePipe],
})
export class LoginSocPage {
  private readonly auth = inject(AuthService);
  private readonly begun = inject(BegunSignIn);
  private readonly browser = inject(BrowserService);
  private readonly device = inject(DeviceService);
  private readonly dialogs = inject(DialogService);
  private readonly router = inject(Router);
  private readonly storage = inject(StorageService);
  private readonly toast = inject(ToastService);
  private readonly tokens = inject(TokenLoginService);
  private readonly translate = inject(TranslateService);

  protected readonly url = signal('');
  protected readonly isLoading = signal(false);
  /** What the company's sign-in page gave, until it is spent. */
  protected readonly token = signal(inject(ActivatedRoute).snapshot.paramMap.get('token'));

  /**
   * Fills in the code stored by an earlier attempt, which a link leading back relies on, since the
   * link itself carries only the token. signIn clears the token, so entering the same page again
   * does not spend it twice.
   */
  async ionViewWillEnter(): Promise<void> {
    const code = await this.getCode();
    this.url.set(code);
    const token = this.token();
    if (token) await this.signIn(code, token);
  }

  protected async getCode(): Promise<string> {
    return (await this.storage.get('codeSoc')) ?? '';
  }

  protected onBack(): void {
    void this.router.navigateByUrl('/login/login-accueil');
  }

  /**
   * Trims and lowers the code, so " ABC " becomes "abc", and shows that form in the field too.
   * selectUrl must finish before openLogin asks for the mode. A failure in either ends in the same
   * message, and the loader goes off in any case.
   */
  protected async onNext(): Promise<void> {
    if (this.isLoading()) return;
    const code = this.url().trim().toLowerCase();
    if (!code) {
      this.toast.error(this.translate.translate('saisirCodeSociete'));
      return;
    }
    this.isLoading.set(true);
    this.url.set(code);
    try {
      await this.auth.selectUrl(code);
      await this.openLogin(code);
    } catch (error) {
      console.error(error);
      this.toast.error(this.translate.translate('errorCodeSocServeurApp'));
    } finally {
      this.isLoading.set(false);
    }
  }

  private async openLogin(code: string): Promise<void> {
    const { success, authmode } = await this.auth.authMode();
    if (!success) throw new Error('the back-end does not say how to sign in');
    // Stored only once the back-end has answered, so a code that fails earlier does not replace
    // the last good one.
    await this.storage.set('codeSoc', code);
    if (authmode !== COMPANY_NETWORK && authmode !== COMPANY_PAGE) {
      await this.router.navigateByUrl('/login/login-formulaire');
      return;
    }
    const portal = await this.auth.getUrlPortail();
    if (!portal.success) throw new Error('the back-end has no sign-in page');
    this.openBrowser(portal.urlADFSInstall, authmode);
  }

  /**
   * Chooses between three ways out: the phone's browser for mode 6 on iOS, a page inside the
   * application where openInside gives one, and otherwise leaving for the address. Only the last
   * and the first need a link back, so only they note the beginning and add the parameter.
   */
  private openBrowser(address: string, mode: number): void {
    if (this.device.platform === 'ios' && mode === COMPANY_NETWORK) {
      this.openOutside(address);
      return;
    }
    const page = this.browser.openInside(address);
    if (page) {
      void this.followSignIn(page, address);
      return;
    }
    // The noted time lets SignInLinkGuard accept the returning link even if a session token is
    // stored.
    void this.begun.begin();
    this.browser.leaveFor(leadingBack(address));
  }

  private openOutside(address: string): void {
    void this.begun.begin();
    this.browser.openOutside(leadingBack(address));
  }

  /**
   * Runs on after onNext has ended and switched the loader off. If the user closes the page
   * himself, the promise never settles and nothing here follows, while the form stays usable.
   */
  private async followSignIn(page: InAppPage, address: string): Promise<void> {
    const token = await readSignInToken(page);
    if (token === null) {
      await this.alertADFS(address);
      return;
    }
    this.token.set(token);
    await this.signIn(this.url(), token);
  }

  private async signIn(code: string, token: string): Promise<void> {
    this.isLoading.set(token !== NO_MATCH);
    try {
      // Without a company code the token cannot be spent; it is still cleared below.
      if (code) await this.tokens.processADFS(code, token);
    } finally {
      // Where no other page opened, the code can be typed again.
      this.token.set(null);
      this.isLoading.set(false);
    }
  }

  /** Within the company's network its page opens in the phone's own browser only. */
  private async alertADFS(address: string): Promise<void> {
    // The answer is not looked at: whichever way the alert ends, the phone's browser opens next.
    await this.dialogs.alert({
      header: this.translate.translate('connexion'),
      message: this.translate.translate('adfsDetect'),
    });
    this.openOutside(address);
  }
}

/** Asks the sign-in page to end on an address of this application. */
function leadingBack(address: string): string {
  // An address ending in "?company=abc" gets "&modeScheme=1"; one without a query gets
  // "?modeScheme=1".
  return `${address}${address.includes('?') ? '&' : '?'}modeScheme=1`;
}
