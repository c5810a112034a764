/*
 * Collects login and password and leaves the sign-in itself to PasswordLoginService, whose result
 * decides whether the terms of use are shown. Entering the page resets what an earlier visit left
 * and loads the extras: whether a password can be reset, the terms in the chosen language, and the
 * list of languages. Accepting the terms runs the same sign-in again with the values still held in
 * the form signals.
 */
import { Component, inject, signal, viewChild } from '@angular/core';
import { Router } from '@angular/router';
import { IonButton } from '@ionic/angular/ion-button';
import { IonContent } from '@ionic/angular/ion-content';
import { IonFooter } from '@ionic/angular/ion-footer';
import { IonHeader } from '@ionic/angular/ion-header';
import { IonIcon } from '@ionic/angular/ion-icon';
import { IonInput } from '@ionic/angular/ion-input';
import { firstValueFrom } from 'rxjs';
import { DialogService } from '@app/core/overlays/dialog.service';
import { ProfilService } from '@app/domain/people/profil.service';
import type { CodeLibelle } from '@app/core/records';
import { AuthService } from '@app/core/session/auth.service';
import { LangueFormatPipe } from '@app/ui-kit/pipes/small.pipes';
import { TranslatePipe } from '@app/ui-kit/pipes/translate.pipe';
import { BackToolbarComponent } from '@app/ui-kit/widgets/back-toolbar.component';
import { LoaderComponent } from '@app/ui-kit/widgets/loader.component';
import { MarkupDirective } from '@app/ui-kit/widgets/markup.directive';
import { CguService } from '../cgu.service';
import { LoginCallsService } from '../login-calls.service';
import { LoginHeaderComponent } from '../login-header/login-header.component';
import { PasswordInputComponent } from '../password-input/password-input.component';
import { PasswordLoginService } from '../password-login.service';
import { type TraductionsCgu, UserService } from '../user.service';

/** Login and password. Terms of use that wait for a yes take the place of the form. */
@Component({
  selector: 'app-login-formulaire',
  templateUrl: './login-formulaire.page.html',
  styleUrls: ['../login.scss', './login-formulaire.page.scss'],
  imports: [
    BackToolbarComponent,
    IonButton,
    IonContent,
    IonFooter,
    IonHeader,
    IonIcon,
    IonInput,
    LangueFormatPipe,
    LoaderComponent,
    LoginHeaderComponent,
    MarkupDirective,
    PasswordInputComponent,
    TranslatePipe,
  ],
})
export class LoginFormulairePage {
  private readonly auth = inject(AuthService);
  private readonly calls = inject(LoginCallsService);
  private readonly dialogs = inject(DialogService);
  private readonly passwordLogin = inject(PasswordLoginService);
  private readonly profil = inject(ProfilService);
  private readonly router = inject(Router);
  private readonly terms = inject(CguService);
  private readonly users = inject(UserService);

  /**
   * Undefined while the field is not rendered, so it is called with "?.".
   */
  private readonly passwordInput = viewChild(PasswordInputComponent);

  protected readonly form = { login: signal(''), password: signal('') };
  protected readonly isLoading = signal(false);
  protected readonly resetPasswordActive = signal(false);
  protected readonly cgu = signal(false);
  protected readonly cguTrads = signal<TraductionsCgu | null>(null);
  protected readonly langues = signal<CodeLibelle[]>([]);
  protected readonly selectedLanguage = signal('FR');

  async ionViewWillEnter(): Promise<void> {
    // Ionic can keep a page alive and show it again, so the terms and a password left readable are
    // reset on entry and not only at construction.
    this.cgu.set(false);
    this.passwordInput()?.hide();
    try {
      // The three calls run one after the other, and the first failure skips the rest. If the
      // terms fail, for instance, resetPasswordActive is already set while the languages keep
      // their former value.
      const { isActive } = await firstValueFrom(this.auth.resetPasswordActive());
      this.resetPasswordActive.set(isActive === true);
      this.cguTrads.set(await firstValueFrom(this.users.getCGU(this.selectedLanguage())));
      const langues = await firstValueFrom(this.profil.getLangages());
      // Anything but an array would break a list in the template, so it is replaced by an empty
      // one.
      this.langues.set(Array.isArray(langues) ? langues : []);
    } catch (error) {
      // The form works without them.
      console.warn('login form incomplete', error);
    }
  }

  protected onBack(): void {
    void this.router.navigateByUrl('/login/login-soc');
  }

  protected onMdpOublie(): void {
    // The time in the address makes it differ from that of an earlier visit, so the router does
    // not take it for a page already open.
    void this.router.navigateByUrl(`/login/login-mdp-oublie/${Date.now()}`);
  }

  protected async onLogin(): Promise<void> {
    if (this.isLoading()) return;
    this.isLoading.set(true);
    try {
      const result = await this.passwordLogin.signIn(this.form.login(), this.form.password());
      // The one result that this page acts on; for the others it only stops the loader.
      if (result === 'terms') this.cgu.set(true);
    } finally {
      // In a finally, because a sign-in that throws would otherwise leave isLoading set, and the
      // guard above would ignore further attempts.
      this.isLoading.set(false);
    }
  }

  protected async switchLanguage({ code }: CodeLibelle): Promise<void> {
    if (!code || code === this.selectedLanguage()) return;
    await this.dialogs.during(async () => {
      const texts = await this.calls.answer(this.users.getCGU(code));
      // Without the texts nothing changes: the chosen language and the terms on screen are set
      // together or not at all.
      if (!texts) return;
      this.selectedLanguage.set(code);
      this.cguTrads.set(texts);
    });
  }

  /** Accepts the terms and signs in again; where that leads is up to the launch. */
  protected async onAcceptCGU(): Promise<void> {
    // The form signals still hold what was typed, so onLogin needs no new input; a refusal by the
    // service stops here.
    if (await this.terms.acceptConsentementCGU()) await this.onLogin();
  }

  protected async onRefuseCGU(): Promise<void> {
    await this.terms.confirmRefuseCGU();
  }
}
