/*
 * Lets a signed-in user replace his password and only then opens the application.
 * NewPasswordComponent receives the functions that check and save; saving first makes sure that
 * the session still holds, then sends the password, navigates, and turns the menu on. The flag
 * isChanged links save to canLeave: as long as it is false, leaving the page ends the session.
 */
import { Component, inject } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { IonHeader } from '@ionic/angular/ion-header';
import { MenuController } from '@ionic/angular/menu-controller';
import { NavController } from '@ionic/angular/nav-controller';
import { PushInfoService } from '@app/core/announcements/push-info.service';
import { ContextService } from '@app/core/context/context.service';
import { ToastService } from '@app/core/overlays/toast.service';
import { AuthService } from '@app/core/session/auth.service';
import { StorageService } from '@app/core/storage/storage.service';
import { TranslateService } from '@app/core/texts/translate.service';
import { TranslatePipe } from '@app/ui-kit/pipes/translate.pipe';
import { LaunchService } from '../launch/launch.service';
import { LoginCallsService } from '../login-calls.service';
import { LoginHeaderComponent } from '../login-header/login-header.component';
import { NewPasswordComponent } from '../new-password/new-password.component';

/** The password has expired: the user, already signed in, chooses another before he enters. */
@Component({
  selector: 'app-login-reinit-mdp',
  template: `
    <ion-header class="ion-no-border"><app-login-header (back)="onBack()" /></ion-header>
    <ion-content class="ion-padding">
      <h1>
        <strong>{{ 'reinitMotDePasse' | translate }}</strong>
      </h1>
      <app-new-password [login]="user?.userLog?.code" [check]="check" [save]="save" />
    </ion-content>
  `,
  styleUrl: '../login.scss',
  imports: [IonContent, IonHeader, LoginHeaderComponent, NewPasswordComponent, TranslatePipe],
})
export class LoginReinitMdpPage {
  private readonly auth = inject(AuthService);
  private readonly calls = inject(LoginCallsService);
  private readonly launch = inject(LaunchService);
  private readonly menu = inject(MenuController);
  private readonly nav = inject(NavController);
  private readonly pushInfo = inject(PushInfoService);
  private readonly storage = inject(StorageService);
  private readonly toast = inject(ToastService);
  private readonly translate = inject(TranslateService);

  /**
   * Taken once, when the page is created; the template and the check both use this same user.
   */
  protected readonly user = inject(ContextService).getUser();
  private isChanged = false;

  /** Asked by the router. Whoever leaves with the old password is not let in, wherever he goes. */
  async canLeave(): Promise<true> {
    // Awaited before the router gets its yes, so the session is cleaned up by the time the next
    // page opens. Leaving itself is not held back.
    if (!this.isChanged) await this.auth.cleanupSession();
    return true;
  }

  /**
   * An arrow function, as is save, so that "this" survives being handed to the child. Without a
   * user the id sent is 0.
   */
  protected readonly check = (password: string) =>
    this.auth.validateNewPasswordPolicyById(this.user?.userLog?.id ?? 0, password);

  protected readonly save = async (password: string): Promise<void> => {
    // He may have looked for a password in another application.
    if (!(await this.calls.answer(this.launch.isStillIn()))) return;
    const changed = await this.calls.answer(this.auth.updatePassword(password));
    // Undefined means that no result came, and the page adds no toast; the falsy results left for
    // the next test are refusals of the password.
    if (changed === undefined) return;
    if (!changed) {
      this.toast.error(this.translate.translate('passwordError'));
      return;
    }
    // Must come before the navigation: the router asks canLeave on the way out, and with the flag
    // still false the session would be cleaned up just after the password was changed.
    this.isChanged = true;
    // A stored launch address takes the user to the justifs page instead of home; the time in the
    // path sets this visit apart from earlier ones.
    if (await this.storage.get('appLaunchUrl')) await this.nav.navigateForward(`/justifs/${Date.now()}`);
    else await this.nav.navigateRoot('/home');
    await this.menu.enable(true);
    // Not awaited: the user is already in, and this check need not hold up the end of saving.
    void this.pushInfo.checkPushInfo();
  };

  protected onBack(): void {
    // Before a change this also costs the user his session, through canLeave.
    this.nav.back();
  }
}
