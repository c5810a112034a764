/*
 * Sign-in form on which the user chooses the server as well as the credentials. Entering the page
 * fills in the address, a stored one before the environment's, and turns the side menu off.
 * Signing in first hands the address to AuthService, then sends login and password; success leads
 * to the home page with the menu on again, failure to a toast with the form left as typed.
 */
import { Component, inject, signal } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { IonButtons } from '@ionic/angular/ion-buttons';
import { IonContent } from '@ionic/angular/ion-content';
import { IonHeader } from '@ionic/angular/ion-header';
import { IonInput } from '@ionic/angular/ion-input';
import { IonMenuButton } from '@ionic/angular/ion-menu-button';
import { IonSpinner } from '@ionic/angular/ion-spinner';
import { IonTitle } from '@ionic/angular/ion-title';
import { IonToolbar } from '@ionic/angular/ion-toolbar';
import { MenuController } from '@ionic/angular/menu-controller';
import { NavController } from '@ionic/angular/nav-controller';
import { environment } from '@app/core/environment';
import { ToastService } from '@app/core/overlays/toast.service';
import { AuthService } from '@app/core/session/auth.service';
import { loginRequest } from '@app/core/session/login.records';
import { StorageService } from '@app/core/storage/storage.service';
import { TranslateService } from '@app/core/texts/translate.service';
import { TranslatePipe } from '@app/ui-kit/pipes/translate.pipe';
import { PasswordInputComponent } from '../password-input/password-input.component';

/** Signs in on any server, by its address; opened only by typing "/login". */
@Component({
  templateUrl: './login-developpeur.page.html',
  styleUrl: '../login.scss',
  imports: [
    IonButton,
    IonButtons,
    IonContent,
    IonHeader,
    IonInput,
    IonMenuButton,
    IonSpinner,
    IonTitle,
    IonToolbar,
    PasswordInputComponent,
    TranslatePipe,
  ],
})
export class LoginDeveloppeurPage {
  private readonly auth = inject(AuthService);
  private readonly menu = inject(MenuController);
  private readonly nav = inject(NavController);
  private readonly storage = inject(StorageService);
  private readonly toast = inject(ToastService);
  private readonly translate = inject(TranslateService);

  /**
   * Stands until ionViewWillEnter finds a stored address; an empty or missing one leaves it in
   * place.
   */
  protected readonly url = signal(environment.baseUrl);
  protected readonly login = signal('');
  protected readonly password = signal('');
  protected readonly isLoading = signal(false);

  async ionViewWillEnter(): Promise<void> {
    const stored = await this.storage.get('baseUrl');
    if (stored) this.url.set(stored);
    // Stays off until onLogin has succeeded.
    await this.menu.enable(false);
  }

  protected async onLogin(): Promise<void> {
    if (this.isLoading()) return;
    this.isLoading.set(true);
    // The address has to be selected before the login goes out. One slash at the end is cut:
    // "host/app/" becomes "host/app", and "host/app" stays as it is.
    await this.auth.selectUrl(this.url().replace(/\/$/, ''));
    const result = await this.auth.login(loginRequest(this.login(), this.password()));
    this.isLoading.set(false);
    // The reply may come without a success field, hence the "in" test; a missing field and a false
    // one both count as failure.
    if (!('success' in result && result.success)) {
      this.toast.error(this.translate.translate('loginError'));
      return;
    }
    await this.nav.navigateRoot('/home');
    await this.menu.enable(true);
  }
}
