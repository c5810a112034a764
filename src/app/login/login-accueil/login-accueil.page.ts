/*
 * Start of the login for a user without an open session: it leads to the form or to the QR code,
 * or tries the stored session once more. Whether a token is stored decides `hasSession`, which is
 * read again on each entry and after each retry.
 */
import { Component, inject, signal } from '@angular/core';
import { Router } from '@angular/router';
import { IonButton } from '@ionic/angular/ion-button';
import { IonContent } from '@ionic/angular/ion-content';
import { IonHeader } from '@ionic/angular/ion-header';
import { IonIcon } from '@ionic/angular/ion-icon';
import { MenuController } from '@ionic/angular/menu-controller';
import { StorageService } from '@app/core/storage/storage.service';
import { LaunchService } from '@app/login/launch/launch.service';
import { TranslatePipe } from '@app/ui-kit/pipes/translate.pipe';
import { LoginCallsService } from '../login-calls.service';
import { LoginHeaderComponent } from '../login-header/login-header.component';

@Component({
  selector: 'app-login-accueil',
  templateUrl: './login-accueil.page.html',
  styleUrls: ['../login.scss', './login-accueil.page.scss'],
  imports: [IonButton, IonContent, IonHeader, IonIcon, LoginHeaderComponent, TranslatePipe],
})
export class LoginAccueilPage {
  private readonly calls = inject(LoginCallsService);
  private readonly launch = inject(LaunchService);
  private readonly menu = inject(MenuController);
  private readonly router = inject(Router);
  private readonly storage = inject(StorageService);

  /** Only the back-end did not answer: nobody has to sign in again once it does. */
  protected readonly hasSession = signal(false);
  protected readonly isAsking = signal(false);

  /**
   * Ionic may keep the page alive beneath others, so the check belongs to entering it and not to
   * its creation.
   */
  async ionViewWillEnter(): Promise<void> {
    void this.menu.enable(false);
    await this.lookForSession();
  }

  protected async onRetry(): Promise<void> {
    this.isAsking.set(true);
    // `answer` turns a failure into undefined, so the lines below run in either case and
    // `isAsking` does not stay true. On success the launch itself opens the home page.
    await this.calls.answer(this.launch.launchOnline(true));
    // The back-end may have refused it, or the user given up at the lock.
    await this.lookForSession();
    this.isAsking.set(false);
  }

  protected onLoginFormulaire(): void {
    void this.router.navigateByUrl('/login/login-soc');
  }

  protected onLoginQR(): void {
    void this.router.navigateByUrl('/login/login-qr-code');
  }

  private async lookForSession(): Promise<void> {
    // Only the token's presence counts; whether it is still accepted shows in the next launch.
    this.hasSession.set(!!(await this.storage.get('token')));
  }
}
