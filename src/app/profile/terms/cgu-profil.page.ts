/*
 * Lets the user withdraw consent to the terms of use, after which he is logged out. The button
 * asks for confirmation, and only a yes passes withdraw to ActionService. withdraw then works in a
 * fixed order: the refusal is stored, success is told, the session is ended and the login page
 * opens. A failure to store it stops the sequence before the logout.
 */
import { Component, inject } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { IonContent } from '@ionic/angular/ion-content';
import { IonHeader } from '@ionic/angular/ion-header';
import { NavController } from '@ionic/angular/nav-controller';
import { orStored, untilAnswered } from '@app/core/http/or-stored';
import { Refusal } from '@app/core/http/refusal';
import { ActionService } from '@app/core/overlays/action.service';
import { DialogService } from '@app/core/overlays/dialog.service';
import { ToastService } from '@app/core/overlays/toast.service';
import { AuthService } from '@app/core/session/auth.service';
import { TranslateService } from '@app/core/texts/translate.service';
import { ProfilService } from '@app/domain/people/profil.service';
import { TranslatePipe } from '@app/ui-kit/pipes/translate.pipe';
import { BackToolbarComponent } from '@app/ui-kit/widgets/back-toolbar.component';
import { MENU } from '@app/domain/people/save-profil.service';

/** Where the terms of use can be read, and the way to withdraw the consent to them. */
@Component({
  selector: 'app-cgu-profil',
  template: `
    <ion-header class="ion-no-border">
      <qel-back-toolbar [text]="'zephCGU' | translate" (back)="onBack()" />
    </ion-header>

    <ion-content class="ion-padding">
      <div>
        <h1>{{ 'CGU' | translate }}</h1>
        <p>{{ 'zephAccederCGU' | translate }}</p>
        <img src="assets/icon/terms.svg" alt="" />
        <ion-button color="danger" (click)="OnRetirerConsentementCGU()">
          {{ 'withdrawConsent' | translate }}
        </ion-button>
      </div>
    </ion-content>
  `,
  styles: `
    div {
      display: flex;
      flex-direction: column;
      align-items: center;
      gap: var(--space-4);
      text-align: center;
    }

    h1 {
      margin: var(--space-5) 0 0;
    }

    p {
      margin: 0;
      color: var(--color-text-muted);
    }

    ion-button {
      --border-radius: var(--radius-full);
    }

    img {
      width: 160px;
      margin-block: var(--space-4);
    }
  `,
  imports: [BackToolbarComponent, IonButton, IonContent, IonHeader, TranslatePipe],
})
export class CguProfilPage {
  private readonly actions = inject(ActionService);
  private readonly auth = inject(AuthService);
  private readonly dialogs = inject(DialogService);
  private readonly nav = inject(NavController);
  private readonly profil = inject(ProfilService);
  private readonly toast = inject(ToastService);
  private readonly translate = inject(TranslateService);

  protected onBack(): void {
    // The target is fixed, so the way back leads to the menu whichever page came before.
    void this.nav.navigateBack(MENU);
  }

  protected async OnRetirerConsentementCGU(): Promise<void> {
    const isSure = await this.dialogs.confirm(
      {
        header: this.translate.translate('zephRefuserCGU'),
        message: this.translate.translate('loginCGURefuseModalMessage'),
        destructive: true,
      },
      'refuser',
    );
    if (isSure) await this.actions.run(() => this.withdraw());
  }

  private async withdraw(): Promise<void> {
    // When it is unclear whether the refusal arrived, the second function finds out from the
    // current state of the terms. Still accepted gives undefined, meaning it was not stored; no
    // longer accepted gives { result: true }, the same shape as a positive answer, so the check
    // below serves both ways.
    const { result } = await orStored(this.profil.refuseCGU(), async () => {
      const areAccepted = (await this.auth.checkCGU())?.success;
      return areAccepted ? undefined : { result: true };
    });
    // An answer can arrive and still say no; thrown here, it keeps the success message and the
    // logout from following.
    if (!result) throw new Refusal(this.translate.translate('refuseCGUFailed'));
    this.toast.success(this.translate.translate('refuseCGUSuccess'));
    // Who is logged out already may log out again.
    await untilAnswered(this.auth.logout());
    // Comes after the logout has been dealt with, and as a new root, so that no page of the ended
    // session is left to go back to.
    await this.nav.navigateRoot('/login/login-accueil');
  }
}
