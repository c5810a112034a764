import { HttpErrorResponse } from '@angular/common/http';
import { Component, inject, signal } from '@angular/core';
import { FormControl, FormGroup, ReactiveFormsModule } from '@angular/forms';
import { Router } from '@angular/router';
import { IonButton } from '@ionic/angular/ion-button';
import { IonContent } from '@ionic/angular/ion-content';
import { IonFooter } from '@ionic/angular/ion-footer';
import { IonHeader } from '@ionic/angular/ion-header';
import { IonIcon } from '@ionic/angular/ion-icon';
import { IonInput } from '@ionic/angular/ion-input';
import { IonTitle } from '@ionic/angular/ion-title';
import { IonToolbar } from '@ionic/angular/ion-toolbar';
import { firstValueFrom } from 'rxjs';
import { LaunchService } from '@app/core/launch/launch.service';
import { DialogService } from '@app/core/overlays/dialog.service';
import { ToastService } from '@app/core/overlays/toast.service';
import { ProfilService } from '@app/core/profile/profil.service';
import type { CodeLibelle } from '@app/core/records';
import { AuthService } from '@app/core/session/auth.service';
import { LoginResult, loginRequest } from '@app/core/session/login.records';
import { parseStored } from '@app/core/storage/json';
import { StorageService } from '@app/core/storage/storage.service';
import type { TextKey } from '@app/core/texts/text-key';
import { TranslateService } from '@app/core/texts/translate.service';
import { SafeHtmlPipe } from '@app/ui-kit/pipes/safe.pipes';
import { LangueFormatPipe } from '@app/ui-kit/pipes/small.pipes';
import { TranslatePipe } from '@app/ui-kit/pipes/translate.pipe';
import { LoaderComponent } from '@app/ui-kit/widgets/loader.component';
import { type LockedUser, countLock } from '../lockout';
import { LoginHeaderComponent } from '../login-header/login-header.component';
import { type TraductionsCgu, UserService } from '../user.service';

/** Login and password. Terms of use that wait for a yes take the place of the form. */
@Component({
  selector: 'app-login-formulaire',
  templateUrl: './login-formulaire.page.html',
  styleUrl: './login-formulaire.page.scss',
  imports: [
    IonButton,
    IonContent,
    IonFooter,
    IonHeader,
    IonIcon,
    IonInput,
    IonTitle,
    IonToolbar,
    LangueFormatPipe,
    LoaderComponent,
    LoginHeaderComponent,
    ReactiveFormsModule,
    SafeHtmlPipe,
    TranslatePipe,
  ],
})
export class LoginFormulairePage {
  private readonly auth = inject(AuthService);
  private readonly dialogs = inject(DialogService);
  private readonly launch = inject(LaunchService);
  private readonly profil = inject(ProfilService);
  private readonly router = inject(Router);
  private readonly storage = inject(StorageService);
  private readonly toast = inject(ToastService);
  private readonly translate = inject(TranslateService);
  private readonly users = inject(UserService);

  protected readonly form = new FormGroup({
    login: new FormControl('', { nonNullable: true }),
    password: new FormControl('', { nonNullable: true }),
  });
  protected readonly isLoading = signal(false);
  protected readonly type = signal<'password' | 'text'>('password');
  protected readonly resetPasswordActive = signal(false);
  protected readonly cgu = signal(false);
  protected readonly cguTrads = signal<TraductionsCgu | null>(null);
  protected readonly langues = signal<CodeLibelle[]>([]);
  private selectedLanguage = 'FR';

  async ionViewWillEnter(): Promise<void> {
    this.type.set('password');
    try {
      const { isActive } = await firstValueFrom(this.auth.resetPasswordActive());
      this.resetPasswordActive.set(isActive === true);
      this.cguTrads.set(await firstValueFrom(this.users.getCGU(this.selectedLanguage)));
      const langues = await firstValueFrom(this.profil.getLangages());
      this.langues.set(Array.isArray(langues) ? langues : []);
    } catch (error) {
      // The form works without them.
      console.warn('login form incomplete', error);
    }
  }

  protected onBack(): void {
    void this.router.navigateByUrl('/login/login-soc');
  }

  protected onShow(): void {
    this.type.update((type) => (type === 'password' ? 'text' : 'password'));
  }

  protected onMdpOublie(): void {
    void this.router.navigateByUrl(`/login/login-mdp-oublie/${Date.now()}`);
  }

  protected async onLogin(): Promise<void> {
    if (this.isLoading()) return;
    this.isLoading.set(true);
    try {
      await this.login();
    } finally {
      this.isLoading.set(false);
    }
  }

  protected async switchLanguage({ code }: CodeLibelle): Promise<void> {
    if (!code || code === this.selectedLanguage) return;
    await this.dialogs.during(async () => {
      const texts = await firstValueFrom(this.users.getCGU(code)).catch(() => null);
      if (!texts) return;
      this.selectedLanguage = code;
      this.cguTrads.set(texts);
    });
  }

  /** Accepts the terms and signs in again; where that leads is up to the launch. */
  protected async onAcceptCGU(): Promise<void> {
    await this.auth.acceptCGU();
    await this.onLogin();
  }

  protected async onRefuseCGU(): Promise<void> {
    const refused = await this.dialogs.confirm(
      {
        header: this.translate.translate('zephRefuserCGU'),
        message: this.translate.translate('loginCGURefuseModalMessage'),
      },
      'refuser',
    );
    if (!refused) return;
    this.toast.success(this.translate.translate('refuseCGUSuccess'));
    await firstValueFrom(this.auth.logout());
    await this.router.navigateByUrl('/login/login-accueil');
  }

  private async login(): Promise<void> {
    const { login, password } = this.form.getRawValue();
    const result = await this.auth.login(loginRequest(login, password));
    if (result instanceof HttpErrorResponse) {
      this.auth.httpErrorHandler(result);
    } else if (result.success) {
      await this.launch.launchWithNewSession(result.status);
    } else if (result.reason === 'CGU') {
      this.cgu.set(true);
    } else if (result.type === LoginResult.NotAuthenticatedLockedClient) {
      await this.showLock(login);
    } else {
      this.toast.error(this.translate.translate(refusalText(result.type)));
    }
  }

  private async showLock(login: string): Promise<void> {
    const known = parseStored<LockedUser[]>(await this.storage.get('usersLocked'), []);
    const { minutes, list } = countLock(login, known, Date.now());
    await this.storage.set('usersLocked', JSON.stringify(list));
    this.toast.error(
      minutes === 1
        ? this.translate.translate('compteBloqueUneMinute')
        : this.translate.translate('compteBloqueXMinute', minutes),
    );
  }
}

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
