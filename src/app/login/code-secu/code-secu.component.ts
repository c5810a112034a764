/*
 * Runs the code screen in two modes. To unlock, the completed entry is compared with codeSecu; in
 * init mode the user types a code, passes onDefinir, types it again and has it saved by
 * onConfirmer. The expected signal holds the reference and tempCode the latest entry to check
 * against it. Every way out closes the overlay with a role that tells the opener what happened.
 */
import { Component, inject, input, linkedSignal, signal, viewChild } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { IonContent } from '@ionic/angular/ion-content';
import { IonHeader } from '@ionic/angular/ion-header';
import { IonIcon } from '@ionic/angular/ion-icon';
import { AlertComponent, TypeAlert } from '@app/ui-kit/widgets/alert.component';
import { OwnWindow } from '@app/core/overlays/own-window';
import { LockService } from '@app/core/session/lock.service';
import { ProfilService } from '@app/domain/people/profil.service';
import { TranslatePipe } from '@app/ui-kit/pipes/translate.pipe';
import { BackToolbarComponent } from '@app/ui-kit/widgets/back-toolbar.component';
import { LoginCallsService } from '../login-calls.service';
import { CodeInputComponent } from './code-input.component';

/**
 * The lock over the application: asks for the user's four digits, or has him choose them. Closes with the role "ok",
 * "set" once they are chosen, or "back" when he gives up.
 */
@Component({
  selector: 'app-code-secu',
  templateUrl: './code-secu.component.html',
  styleUrl: './code-secu.component.scss',
  imports: [
    AlertComponent,
    BackToolbarComponent,
    CodeInputComponent,
    IonButton,
    IonContent,
    IonHeader,
    IonIcon,
    TranslatePipe,
  ],
})
export class CodeSecuComponent {
  private readonly calls = inject(LoginCallsService);
  private readonly lock = inject(LockService);
  private readonly ownWindow = inject(OwnWindow);
  private readonly profil = inject(ProfilService);

  private readonly entry = viewChild.required(CodeInputComponent);

  /** True while the user has no code yet. */
  readonly init = input(false);
  readonly codeSecu = input('');

  /** The code to compare with: the user's own, or the one that he has just chosen. */
  private readonly expected = linkedSignal(() => this.codeSecu());
  private tempCode = '';

  protected readonly TypeAlert = TypeAlert;
  /**
   * True once four digits are in, whether or not they are the right ones.
   */
  protected readonly isCodeOk = signal(false);
  protected readonly showConfirme = signal(false);
  protected readonly erreur = signal(false);
  protected readonly erreur4chiffres = signal(false);
  protected readonly erreurSameCode = signal(false);

  ionViewDidEnter(): void {
    this.entry().focus();
  }

  protected onCodeCompleted(code: string): void {
    this.isCodeOk.set(true);
    this.erreur.set(false);
    this.erreur4chiffres.set(false);
    this.erreurSameCode.set(false);
    // The first entry in init mode becomes the reference; a repeated one, or one meant to unlock,
    // goes to tempCode. The value set here lasts until codeSecu changes, which would reset
    // expected.
    if (this.init() && !this.showConfirme()) this.expected.set(code);
    else this.tempCode = code;
  }

  protected async onDeverouiller(): Promise<void> {
    if (this.tempCode === this.expected()) {
      await this.close('ok');
    } else {
      this.refuse(this.erreur);
    }
  }

  protected onDefinir(): void {
    const [first, ...others] = this.expected();
    // Refuses four equal digits: '1111' fails, '1112' passes. An empty code is refused too, since
    // every is true for an empty list.
    if (others.every((digit) => digit === first)) {
      this.refuse(this.erreur4chiffres);
      return;
    }
    this.isCodeOk.set(false);
    // From here on, a completed code goes to tempCode; without this step the second entry would
    // overwrite the first and nothing would be compared.
    this.showConfirme.set(true);
    this.entry().reset();
  }

  protected async onConfirmer(): Promise<void> {
    // After a mismatch the first code stays the reference, and the user repeats the second entry.
    if (this.tempCode !== this.expected()) {
      this.refuse(this.erreurSameCode);
      return;
    }
    const answer = await this.calls.answer(this.profil.saveCodeSecu(this.tempCode));
    // Unless the back-end confirms the save, the screen stays open and the lock is not released.
    if (answer?.success) await this.close('set');
  }

  /**
   * Leaves without calling unlock, unlike the other two roles.
   */
  protected async onBack(): Promise<void> {
    await this.ownWindow.close(undefined, 'back');
  }

  private async close(role: 'ok' | 'set'): Promise<void> {
    void this.lock.unlock();
    await this.ownWindow.close(undefined, role);
  }

  /**
   * Takes the signal of the message to show. The message outlives the emptied field and goes away
   * when the next four digits are complete.
   */
  private refuse(error: typeof this.erreur): void {
    error.set(true);
    this.isCodeOk.set(false);
    this.entry().reset();
  }
}
