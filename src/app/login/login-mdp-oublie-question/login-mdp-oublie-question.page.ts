/*
 * Shows the secret question of the running recovery and sends the typed answer with the recovery
 * token. Question and token come from MdpOublieService, which the pages of the recovery share. A
 * right answer stores the token of the reply there and opens the page for the new password; a
 * wrong one gives a toast, and no reply at all leaves the user where he is.
 */
import { Component, inject, signal } from '@angular/core';
import { Router } from '@angular/router';
import { IonButton } from '@ionic/angular/ion-button';
import { IonContent } from '@ionic/angular/ion-content';
import { IonHeader } from '@ionic/angular/ion-header';
import { IonIcon } from '@ionic/angular/ion-icon';
import { IonInput } from '@ionic/angular/ion-input';
import { IonTextarea } from '@ionic/angular/ion-textarea';
import { AuthService } from '@app/core/session/auth.service';
import { TranslatePipe } from '@app/ui-kit/pipes/translate.pipe';
import { LoginCallsService } from '../login-calls.service';
import { LoginHeaderComponent } from '../login-header/login-header.component';
import { MdpOublieService } from '../mdp-oublie.service';
import { ProofToastService } from '../proof-toast.service';

/** The user proves who he is with the answer to his secret question. */
@Component({
  selector: 'app-login-mdp-oublie-question',
  templateUrl: './login-mdp-oublie-question.page.html',
  styleUrl: '../login.scss',
  imports: [IonButton, IonContent, IonHeader, IonIcon, IonInput, IonTextarea, LoginHeaderComponent, TranslatePipe],
})
export class LoginMdpOublieQuestionPage {
  private readonly auth = inject(AuthService);
  private readonly calls = inject(LoginCallsService);
  private readonly recovery = inject(MdpOublieService);
  private readonly router = inject(Router);
  private readonly toast = inject(ProofToastService);

  protected readonly question = signal('');
  protected readonly reponse = signal('');
  protected readonly isSending = signal(false);

  ionViewWillEnter(): void {
    // Read on each entry, since a new recovery may bring another question; without one the text is
    // empty.
    this.question.set(this.recovery.question ?? '');
  }

  protected onBack(): void {
    void this.router.navigateByUrl('/login/login-formulaire');
  }

  protected async onValider(): Promise<void> {
    // An empty answer is not sent, nor a second one while the first is on its way.
    if (!this.reponse() || this.isSending()) return;
    this.isSending.set(true);
    const answer = await this.calls.answer(this.auth.mdpOublieReponseQuestion(this.reponse(), this.recovery.token));
    this.isSending.set(false);
    if (answer?.reponseOk) {
      // Has to be stored before the navigation, as the next page reads it from the service. A
      // reply without a token sets null, so the earlier token does not linger.
      this.recovery.token = answer.token ?? null;
      await this.router.navigateByUrl('/login/login-mdp-oublie-reinit-mdp');
    } else if (answer) {
      await this.toast.show('reponsePasCorrecte');
    }
  }
}
