/*
 * Checks the mailed code as soon as it is complete, with no button to press. Typed and pasted
 * codes both go through onChange, which sends the code with the recovery token. An accepted code
 * is kept in MdpOublieService for the page that sets the new password; a refused one gives a
 * toast.
 */
import { Component, inject, signal } from '@angular/core';
import { Router } from '@angular/router';
import { IonButton } from '@ionic/angular/ion-button';
import { IonContent } from '@ionic/angular/ion-content';
import { IonHeader } from '@ionic/angular/ion-header';
import { IonIcon } from '@ionic/angular/ion-icon';
import { IonInput } from '@ionic/angular/ion-input';
import { AuthService } from '@app/core/session/auth.service';
import { ClipboardService } from '@app/phone/clipboard.service';
import { TranslatePipe } from '@app/ui-kit/pipes/translate.pipe';
import { LoginCallsService } from '../login-calls.service';
import { LoginHeaderComponent } from '../login-header/login-header.component';
import { MdpOublieService } from '../mdp-oublie.service';
import { ProofToastService } from '../proof-toast.service';

/**
 * Reaching this length starts the check, and a pasted text must have it exactly.
 */
const CODE_LENGTH = 6;

/** The user proves who he is with the code that was mailed to him. */
@Component({
  selector: 'app-login-mdp-oublie-saisie-code',
  templateUrl: './login-mdp-oublie-saisie-code.page.html',
  styleUrls: ['../login.scss', './login-mdp-oublie-saisie-code.page.scss'],
  imports: [IonButton, IonContent, IonHeader, IonIcon, IonInput, LoginHeaderComponent, TranslatePipe],
})
export class LoginMdpOublieSaisieCodePage {
  private readonly auth = inject(AuthService);
  private readonly calls = inject(LoginCallsService);
  private readonly clipboard = inject(ClipboardService);
  private readonly recovery = inject(MdpOublieService);
  private readonly router = inject(Router);
  private readonly toast = inject(ProofToastService);

  protected readonly code = signal('');

  protected onBack(): void {
    void this.router.navigateByUrl('/login/login-formulaire');
  }

  protected async onChange(code: string): Promise<void> {
    // An unchanged value sends nothing, so a refused code goes out again only after the field has
    // held something else.
    if (code === this.code()) return;
    this.code.set(code);
    // Shorter input is just remembered: "12345" waits, and a sixth character sends the code.
    if (code.length !== CODE_LENGTH) return;
    const answer = await this.calls.answer(this.auth.validateCodeEmailResetPassword(code, this.recovery.token));
    if (answer?.success) {
      // The reset request sends this code along with the token, which stays the same on this way.
      this.recovery.code = code;
      await this.router.navigateByUrl('/login/login-mdp-oublie-reinit-mdp');
    } else if (answer) {
      await this.toast.show('codeErroneVerifierVotreEmail');
    }
  }

  protected async onColler(): Promise<void> {
    const text = await this.clipboard.readText();
    // A text of another length, or one that does not begin with a number, such as "abcdef", leaves
    // the field as it was.
    if (text.length !== CODE_LENGTH || Number.isNaN(Number.parseInt(text, 10))) {
      await this.toast.show('laValeurPressePapierCorrespondPas');
      return;
    }
    await this.onChange(text);
  }

  protected onRenvoyerCode(): void {
    // Login, token and code belong to the attempt given up here; the new one starts from nothing.
    this.recovery.clear();
    void this.router.navigateByUrl(`/login/login-mdp-oublie/${Date.now()}`);
  }
}
