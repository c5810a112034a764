import { Component, inject, signal, viewChild } from '@angular/core';
import { Router } from '@angular/router';
import { IonButton } from '@ionic/angular/ion-button';
import { IonContent } from '@ionic/angular/ion-content';
import { IonHeader } from '@ionic/angular/ion-header';
import { IonIcon } from '@ionic/angular/ion-icon';
import { IonInput } from '@ionic/angular/ion-input';
import {
  RECAPTCHA_LOADER_OPTIONS,
  RecaptchaComponent,
  RecaptchaLoaderService,
  type RecaptchaLoaderOptions,
  RecaptchaModule,
} from 'ng-recaptcha-2';
import { AuthService } from '@app/core/session/auth.service';
import { type MdpOublieResponse, TypeRstPassword } from '@app/core/session/login.records';
import type { TextKey } from '@app/core/texts/text-key';
import { TranslatePipe } from '@app/ui-kit/pipes/translate.pipe';
import { LoginCallsService } from '../login-calls.service';
import { LoginHeaderComponent } from '../login-header/login-header.component';
import { MdpOublieService } from '../mdp-oublie.service';
import { ProofToastService } from '../proof-toast.service';

/** Why the back-end refuses to start a recovery; the other codes say nothing that helps the user. */
enum ErreurReinitMdp {
  RecaptchaError = 4,
  UserError = 7,
  EmailError = 8,
  QuestionError = 9,
}

const ERROR_TEXTS: Readonly<Record<number, TextKey | undefined>> = {
  [ErreurReinitMdp.RecaptchaError]: 'saisieReCaptchaPlusValide',
  [ErreurReinitMdp.UserError]: 'identifiantExistePas',
  [ErreurReinitMdp.EmailError]: 'noMailAdressesSaved',
  [ErreurReinitMdp.QuestionError]: 'noSecretQuestionSaved',
};

/** The check box speaks French, like the pages of the desktop application that it is known from. */
const IN_FRENCH: RecaptchaLoaderOptions = {
  onBeforeLoad(url) {
    url.searchParams.set('hl', 'fr');
    return { url };
  },
};

/** Forgotten password: the back-end decides by which way the user proves who he is. */
@Component({
  selector: 'app-login-mdp-oublie',
  templateUrl: './login-mdp-oublie.page.html',
  styleUrls: ['../login.scss', './login-mdp-oublie.page.scss'],
  imports: [IonButton, IonContent, IonHeader, IonIcon, IonInput, LoginHeaderComponent, RecaptchaModule, TranslatePipe],
  // The loader that the module brings along would not see the option.
  providers: [RecaptchaLoaderService, { provide: RECAPTCHA_LOADER_OPTIONS, useValue: IN_FRENCH }],
})
export class LoginMdpOubliePage {
  private readonly auth = inject(AuthService);
  private readonly calls = inject(LoginCallsService);
  private readonly recovery = inject(MdpOublieService);
  private readonly router = inject(Router);
  private readonly toast = inject(ProofToastService);

  private readonly checkBox = viewChild(RecaptchaComponent);
  private checkBoxToken: string | null = null;

  protected readonly login = signal('');
  protected readonly reCaptchaConfig = signal<{ siteKey: string } | null>(null);
  protected readonly disabledValider = signal(true);
  /** A tick serves once: a second request with it would report a failure that did not happen. */
  protected readonly isSending = signal(false);

  async ionViewWillEnter(): Promise<void> {
    const config = await this.calls.answer(this.auth.getReCaptcha());
    if (config) this.reCaptchaConfig.set(config);
  }

  protected onBack(): void {
    void this.router.navigateByUrl('/login/login-formulaire');
  }

  /** Also told, with null, when the tick has expired. */
  protected handleSuccess(token: string | null): void {
    this.checkBoxToken = token;
    this.disabledValider.set(false);
  }

  protected async onValider(): Promise<void> {
    if (this.isSending()) return;
    this.isSending.set(true);
    await this.send(this.login()).finally(() => this.isSending.set(false));
  }

  private async send(login: string): Promise<void> {
    if (!login) {
      await this.toast.show('leChampLoginEstObligatoire');
      return;
    }
    // A code mailed for an earlier attempt proves nothing now.
    this.recovery.code = null;
    const answer = await this.calls.answer(this.auth.mdpOublie(login, this.checkBoxToken));
    if (!answer) return;
    this.recovery.login = login;
    if (answer.success) await this.openProof(answer);
    else await this.showError(answer.error);
  }

  private async openProof({ resetPasswordMode, token, question }: MdpOublieResponse): Promise<void> {
    switch (resetPasswordMode) {
      case TypeRstPassword.Mail:
        this.recovery.token = token ?? null;
        await this.router.navigateByUrl('/login/login-mdp-oublie-saisie-code');
        break;
      case TypeRstPassword.Question:
        this.recovery.token = token ?? null;
        this.recovery.question = question ?? null;
        await this.router.navigateByUrl('/login/login-mdp-oublie-question');
        break;
      case TypeRstPassword.Aucun:
        await this.toast.show('loginNoRecoveryOption');
        break;
      default:
        console.error('TypeRstPassword invalide');
    }
  }

  private async showError(error: number | undefined): Promise<void> {
    // A tick serves once: the user has to be able to set it again.
    if (error === ErreurReinitMdp.RecaptchaError) this.checkBox()?.reset();
    const text = ERROR_TEXTS[error ?? -1];
    if (text) await this.toast.show(text);
  }
}
