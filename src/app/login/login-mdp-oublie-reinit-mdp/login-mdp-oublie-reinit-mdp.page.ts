/*
 * Gives NewPasswordComponent two functions, one that checks a candidate password and one that
 * saves it, both working on the recovery data in MdpOublieService. Saving resets the password,
 * signs in with it under the login of the recovery, and then clears that data. The user is sent to
 * the login form only if the sign-in did not end with "in" and this page is still the current one.
 */
import { Component, inject, signal } from '@angular/core';
import { Router } from '@angular/router';
import { IonContent } from '@ionic/angular/ion-content';
import { IonHeader } from '@ionic/angular/ion-header';
import { ToastService } from '@app/core/overlays/toast.service';
import { AuthService } from '@app/core/session/auth.service';
import { TranslateService } from '@app/core/texts/translate.service';
import { TranslatePipe } from '@app/ui-kit/pipes/translate.pipe';
import { LoaderComponent } from '@app/ui-kit/widgets/loader.component';
import { LoginCallsService } from '../login-calls.service';
import { LoginHeaderComponent } from '../login-header/login-header.component';
import { MdpOublieService } from '../mdp-oublie.service';
import { NewPasswordComponent } from '../new-password/new-password.component';
import { PasswordLoginService } from '../password-login.service';

/** Last step of the forgotten password: sets the new one and signs in with it. */
@Component({
  selector: 'app-login-mdp-oublie-reinit-mdp',
  template: `
    @if (isLoading()) {
      <qel-loader value="connexionEnCours" />
    }
    <ion-header class="ion-no-border"><app-login-header (back)="onBack()" /></ion-header>
    <ion-content class="ion-padding">
      <h1>
        <strong>{{ 'reinitMotDePasse' | translate }}</strong>
      </h1>
      <app-new-password [login]="recovery.login" [check]="check" [save]="save" />
    </ion-content>
  `,
  styleUrl: '../login.scss',
  imports: [IonContent, IonHeader, LoaderComponent, LoginHeaderComponent, NewPasswordComponent, TranslatePipe],
})
export class LoginMdpOublieReinitMdpPage {
  private readonly auth = inject(AuthService);
  private readonly calls = inject(LoginCallsService);
  private readonly login = inject(PasswordLoginService);
  private readonly router = inject(Router);
  private readonly toast = inject(ToastService);
  private readonly translate = inject(TranslateService);

  protected readonly recovery = inject(MdpOublieService);
  protected readonly isLoading = signal(false);

  /**
   * An arrow function in a field, like save: the child component calls it on its own, and a plain
   * method would lose "this".
   */
  protected readonly check = (password: string) =>
    this.auth.mdpOublieValidateNewPasswordPolicy(this.recovery.token, password);

  protected readonly save = async (password: string): Promise<void> => {
    // After a secret question the code is null, because starting a recovery resets it; after a
    // mailed code it holds the six characters that were accepted.
    const { login, code, token } = this.recovery;
    const answer = await this.calls.answer(this.auth.mdpOublieResetPassword(password, code, token));
    // Without a reply, as after a refusal below, the recovery data stay, so the user can save
    // again without proving anew who he is.
    if (!answer) return;
    if (!answer.success) {
      this.toast.error(this.translate.translate('passwordError'));
      return;
    }
    this.isLoading.set(true);
    const result = await this.login.signIn(login ?? '', password);
    // Only now, since the reset and the sign-in both draw on these data, and whatever the sign-in
    // gave: the password has been changed and the recovery is finished.
    this.recovery.clear();
    this.isLoading.set(false);
    // The password is set: whatever kept the user out, he tries again on the form.
    if (result !== 'in' && this.router.url.includes('reinit-mdp')) this.onBack();
  };

  protected onBack(): void {
    void this.router.navigateByUrl('/login/login-formulaire');
  }
}
