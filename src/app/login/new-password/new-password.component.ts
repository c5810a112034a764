/*
 * Takes a new password twice, judges it while it is typed and hands it on once it passes. The
 * policy is fetched on creation and, with the password and the login, feeds the computed rules,
 * which in turn hold the button back. On sending, the parent's check has the back-end judge the
 * password, and only its success leads to the parent's save. The component itself thus never
 * decides where the password goes.
 */
import { ChangeDetectionStrategy, Component, computed, inject, input, signal } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { IonCard } from '@ionic/angular/ion-card';
import { IonIcon } from '@ionic/angular/ion-icon';
import { type Observable, firstValueFrom } from 'rxjs';
import { FormatService } from '@app/domain/format/format.service';
import { ToastService } from '@app/core/overlays/toast.service';
import { AuthService } from '@app/core/session/auth.service';
import type { PasswordPolicy, PolicyCheck } from '@app/core/session/login.records';
import { TranslateService } from '@app/core/texts/translate.service';
import { TranslateOneOrManyPipe } from '@app/ui-kit/pipes/format.pipes';
import { TranslatePipe } from '@app/ui-kit/pipes/translate.pipe';
import { LoginCallsService } from '../login-calls.service';
import { PasswordInputComponent } from '../password-input/password-input.component';
import { ErreurPolitiqueMdp, policyRules } from './password-policy';

/** Two fields for a new password, and what the company's policy still misses in it. */
@Component({
  selector: 'app-new-password',
  templateUrl: './new-password.component.html',
  styleUrl: './new-password.component.scss',
  imports: [IonButton, IonCard, IonIcon, PasswordInputComponent, TranslateOneOrManyPipe, TranslatePipe],
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class NewPasswordComponent {
  private readonly calls = inject(LoginCallsService);
  private readonly format = inject(FormatService);
  private readonly toast = inject(ToastService);
  private readonly translate = inject(TranslateService);

  /** The password must not contain it. */
  readonly login = input<string | null>();
  /** Has the back-end judge the password by the whole policy. */
  readonly check = input.required<(password: string) => Observable<PolicyCheck>>();
  /** Sets a password that passed. */
  readonly save = input.required<(password: string) => Promise<void>>();

  protected readonly newPassword = signal('');
  protected readonly confirmPassword = signal('');
  protected readonly passwordPolicy = signal<Partial<PasswordPolicy>>({});
  protected readonly showPasswordPolicy = signal(false);
  protected readonly rules = computed(() => policyRules(this.passwordPolicy(), this.newPassword(), this.login()));
  /**
   * False when the ban on the login is the only rule in force, as that one has no number to reach.
   */
  protected readonly hasCountedRule = computed(() =>
    this.rules().some(({ name }) => name !== 'pwdMustNotContainLogin'),
  );
  protected readonly isSending = signal(false);
  /**
   * Two different entries do not disable the button; onLogin reports them instead. While no policy
   * is loaded there are no rules, so filled fields are enough.
   */
  protected readonly disableButton = computed(
    () =>
      this.isSending() || !this.newPassword() || !this.confirmPassword() || this.rules().some(({ isMet }) => !isMet),
  );

  constructor() {
    // Until the answer comes, and after a failure, the policy stays empty and no rule is listed.
    firstValueFrom(inject(AuthService).getConfigControleMdp()).then(
      (policy) => this.passwordPolicy.set(policy ?? {}),
      // The back-end judges the password in any case.
      (error: unknown) => console.warn('no password policy', error),
    );
  }

  protected onNewPassword(password: string): void {
    this.newPassword.set(password);
    // Once shown, the policy stays, even when the field is emptied again.
    if (password) this.showPasswordPolicy.set(true);
  }

  protected async onLogin(): Promise<void> {
    if (this.disableButton()) return;
    // Read once, so that the password checked is the one saved, even if the field changes during
    // the calls.
    const password = this.newPassword();
    if (password !== this.confirmPassword()) {
      this.toast.error(this.translate.translate('passwordInvalid'));
      return;
    }
    this.isSending.set(true);
    try {
      const answer = await this.calls.answer(this.check()(password));
      // save is awaited inside the try, so the button stays off until it has finished. Without any
      // answer, neither branch runs and no refusal is shown here.
      if (answer?.success) await this.save()(password);
      else if (answer) this.toast.error(this.refusal(answer.data?.[0]));
    } finally {
      this.isSending.set(false);
    }
  }

  /**
   * Puts the first code of the answer into words: 1 names the number of former passwords that are
   * barred, 10 the dictionary, and any other or a missing code the policy as a whole. The number
   * falls back to 1 if the policy did not load.
   */
  private refusal(code: number | undefined): string {
    switch (code) {
      case ErreurPolitiqueMdp.InRecentHistory:
        return this.format.formatOneOrMany(
          this.passwordPolicy().pwdNbHistNotReuse ?? 1,
          'passwordPolicyXDernierMdpToasterSingulier',
          'passwordPolicyXDernierMdpToasterPluriel',
        );
      case ErreurPolitiqueMdp.InvalidInDico:
        return this.translate.translate('passwordPolicyPresenceDictionnaireToaster');
      default:
        return this.translate.translate('passwordPolicy');
    }
  }
}
