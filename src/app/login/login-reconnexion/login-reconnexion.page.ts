/*
 * Shows the lock on the user's session and lets him choose between taking the session back and
 * logging out. The lock is read on entry for display and once more when he continues, because it
 * may have changed while he was deciding. If a lock is still there he has to confirm; then the
 * session is restored and the application launched with it. Leaving logs him out and opens the
 * welcome page.
 */
import { Component, inject, signal } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { IonContent } from '@ionic/angular/ion-content';
import { IonFooter } from '@ionic/angular/ion-footer';
import { IonHeader } from '@ionic/angular/ion-header';
import { IonIcon } from '@ionic/angular/ion-icon';
import { IonItem } from '@ionic/angular/ion-item';
import { IonRadio } from '@ionic/angular/ion-radio';
import { IonRadioGroup } from '@ionic/angular/ion-radio-group';
import { IonTitle } from '@ionic/angular/ion-title';
import { IonToolbar } from '@ionic/angular/ion-toolbar';
import { NavController } from '@ionic/angular/nav-controller';
import { firstValueFrom } from 'rxjs';
import { DialogService } from '@app/core/overlays/dialog.service';
import { ToastService } from '@app/core/overlays/toast.service';
import { LaunchService } from '@app/login/launch/launch.service';
import { AuthService } from '@app/core/session/auth.service';
import type { InfoVerrou } from '@app/core/session/login.records';
import { TranslateService } from '@app/core/texts/translate.service';
import { TranslatePipe } from '@app/ui-kit/pipes/translate.pipe';
import { LoginCallsService } from '../login-calls.service';

/** Somebody signed in as this user on another device: he takes his session back, or leaves. */
@Component({
  selector: 'app-login-reconnexion',
  templateUrl: './login-reconnexion.page.html',
  styleUrl: '../login.scss',
  imports: [
    IonButton,
    IonContent,
    IonFooter,
    IonHeader,
    IonIcon,
    IonItem,
    IonRadio,
    IonRadioGroup,
    IonTitle,
    IonToolbar,
    TranslatePipe,
  ],
})
export class LoginReconnexionPage {
  private readonly auth = inject(AuthService);
  private readonly calls = inject(LoginCallsService);
  private readonly dialogs = inject(DialogService);
  private readonly launch = inject(LaunchService);
  private readonly nav = inject(NavController);
  private readonly toast = inject(ToastService);
  private readonly translate = inject(TranslateService);

  /**
   * Undefined until the back-end has answered, and also when its answer names no lock.
   */
  protected readonly verrou = signal<InfoVerrou['lock']>(undefined);
  /**
   * Taking the session back is the choice made beforehand.
   */
  protected readonly relogin = signal(true);
  /**
   * True while checkVerrou runs, the question to the user included, so that a second press cannot
   * start it twice.
   */
  protected readonly check = signal(false);

  async ionViewWillEnter(): Promise<void> {
    const answer = await this.calls.answer(this.auth.infoVerrou());
    if (answer?.success) this.verrou.set(answer.lock);
    else if (answer) this.toast.error('Echec verrou');
  }

  protected reconnectChoice(flag: boolean): void {
    this.relogin.set(flag);
  }

  protected async onContinuer(): Promise<void> {
    if (this.relogin()) await this.checkVerrou();
    else await this.onBack();
  }

  private async checkVerrou(): Promise<void> {
    if (this.check()) return;
    this.check.set(true);
    try {
      const answer = await this.calls.answer(this.auth.infoVerrou());
      // No reply ends the attempt without a toast from this page; the finally below still frees
      // the button.
      if (!answer) return;
      // Three cases: a failure shows the message of the back-end or a fixed text; a lock type of
      // 0, or none given, goes straight to tryRelogin; a type above 0, say 2, asks the user first,
      // and a no leaves everything as it is.
      if (!answer.success) this.toast.error(answer.message ?? 'Echec verrou');
      else if (!((answer.lock?.typeVerrou ?? 0) > 0) || (await this.presentAlertReconnexion())) await this.tryRelogin();
    } finally {
      this.check.set(false);
    }
  }

  private presentAlertReconnexion(): Promise<boolean> {
    // Checked by checkVerrou, which goes on only if this resolves to true.
    return this.dialogs.confirm(
      {
        header: this.translate.translate('reconnexion'),
        message: this.translate.translate('reconnexionMessage'),
      },
      'meReconnecter',
    );
  }

  private async tryRelogin(): Promise<void> {
    const { success } = await firstValueFrom(this.auth.restoreSession());
    // The launch needs the restored session, so it starts only after a success; otherwise the user
    // stays here and can try again or leave.
    if (success) await this.calls.answer(this.launch.launchWithNewSession());
    else this.toast.error('Echec reconnexion');
  }

  /** The session is lost already, so the log-out may fail: the phone must forget it in any case. */
  private async onBack(): Promise<void> {
    // The catch also covers a log-out that completes without a value, for which firstValueFrom
    // rejects.
    await firstValueFrom(this.auth.logout()).catch(() => this.auth.cleanupSession());
    // Sets a new root, so the back button does not return to this page.
    await this.nav.navigateRoot('/login/login-accueil');
  }
}
