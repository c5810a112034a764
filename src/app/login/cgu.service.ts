/*
 * Carries out the user's choice on the terms of use. Accepting is a call to the back-end whose
 * outcome is returned to the caller; refusing asks for confirmation, then logs out and returns to
 * the login page. Both calls pass through LoginCallsService, where undefined stands for a call
 * that failed.
 */
import { Injectable, inject } from '@angular/core';
import { Router } from '@angular/router';
import { DialogService } from '@app/core/overlays/dialog.service';
import { ToastService } from '@app/core/overlays/toast.service';
import { AuthService } from '@app/core/session/auth.service';
import { TranslateService } from '@app/core/texts/translate.service';
import { LoginCallsService } from './login-calls.service';

/** The user's answer to the terms of use. Who declines them is signed out: the back-end hears of no refusal. */
@Injectable({ providedIn: 'root' })
export class CguService {
  private readonly auth = inject(AuthService);
  private readonly calls = inject(LoginCallsService);
  private readonly dialogs = inject(DialogService);
  private readonly router = inject(Router);
  private readonly toast = inject(ToastService);
  private readonly translate = inject(TranslateService);

  async acceptConsentementCGU(): Promise<boolean> {
    const answer = await this.calls.answer(this.auth.acceptCGU());
    // This message is for an answer that arrived without success; after a failed call there is no
    // answer, and the method just returns false.
    if (answer && !answer.success) this.toast.error(this.translate.translate('errHappen'));
    return !!answer?.success;
  }

  async confirmRefuseCGU(): Promise<void> {
    const role = await this.dialogs.alert({
      header: this.translate.translate('zephRefuserCGU'),
      message: this.translate.translate('loginCGURefuseModalMessage'),
      buttons: [
        { text: this.translate.translate('annuler'), role: 'cancel', cssClass: 'secondary' },
        {
          text: this.translate.translate('refuser'),
          role: 'destructive',
          cssClass: 'custom-alert-supprimer-droite',
        },
      ],
    });
    // Any role but 'destructive', such as 'cancel', changes nothing. The toast waits for leave, so
    // it does not announce a refusal when the log-out failed.
    if (role === 'destructive' && (await this.leave()))
      this.toast.success(this.translate.translate('refuseCGUSuccess'));
  }

  /** False when the log-out failed: the user is then still signed in, and on the same page. */
  async leave(): Promise<boolean> {
    // Compares with undefined instead of testing for truth, so an empty answer such as null still
    // counts as a log-out.
    if ((await this.calls.answer(this.auth.logout())) === undefined) return false;
    return this.router.navigateByUrl('/login/login-accueil');
  }
}
