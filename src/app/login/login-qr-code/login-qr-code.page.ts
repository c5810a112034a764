/*
 * Opens the camera reader in a modal and signs in with the text it returns. TokenLoginService
 * judges the text; if it accepts, LaunchService starts the application with the new session and
 * may move the user on by itself. The welcome page is where the user lands after a closed reader,
 * a refused code, or a launch that led nowhere. The loader covers the sign-in only, not the scan.
 */
import { Component, inject, signal } from '@angular/core';
import { Router } from '@angular/router';
import { IonButton } from '@ionic/angular/ion-button';
import { IonContent } from '@ionic/angular/ion-content';
import { IonHeader } from '@ionic/angular/ion-header';
import { IonIcon } from '@ionic/angular/ion-icon';
import { NavController } from '@ionic/angular/nav-controller';
import { CameraService } from '@app/domain/receipts/camera.service';
import { TypePermission } from '@app/core/documents/permissions.service';
import { LaunchService } from '@app/login/launch/launch.service';
import { type ModalResult, ModalService } from '@app/core/overlays/modal.service';
import { ToastService } from '@app/core/overlays/toast.service';
import { TranslateService } from '@app/core/texts/translate.service';
import { TranslatePipe } from '@app/ui-kit/pipes/translate.pipe';
import { LoaderComponent } from '@app/ui-kit/widgets/loader.component';
import { LoginCallsService } from '../login-calls.service';
import { LoginHeaderComponent } from '../login-header/login-header.component';
import { TokenLoginService } from '../token-login.service';

/** Signs in with the code that the desktop application shows. */
@Component({
  selector: 'app-login-qr-code',
  templateUrl: './login-qr-code.page.html',
  styleUrls: ['../login.scss', './login-qr-code.page.scss'],
  imports: [IonButton, IonContent, IonHeader, IonIcon, LoaderComponent, LoginHeaderComponent, TranslatePipe],
})
export class LoginQrCodePage {
  private readonly camera = inject(CameraService);
  private readonly calls = inject(LoginCallsService);
  private readonly launch = inject(LaunchService);
  private readonly modals = inject(ModalService);
  private readonly nav = inject(NavController);
  private readonly router = inject(Router);
  private readonly toast = inject(ToastService);
  private readonly tokens = inject(TokenLoginService);
  private readonly translate = inject(TranslateService);

  protected readonly isLoading = signal(false);

  protected onBack(): void {
    this.nav.back();
  }

  protected async startQrReader(): Promise<void> {
    // Without the permission the reader is not opened and the user stays on this page.
    if (!(await this.camera.checkPermissions(TypePermission.camera))) return;
    const text = await this.scan();
    // Null, undefined and an empty text are treated alike, as a reader closed without a code.
    if (!text) {
      await this.router.navigateByUrl('/login/login-accueil');
      return;
    }
    this.isLoading.set(true);
    try {
      await this.signIn(text);
    } finally {
      // In a finally, so that the loader also goes when the sign-in throws.
      this.isLoading.set(false);
    }
  }

  private async scan(): Promise<string | null | undefined> {
    // Imported on demand: the code of the reader is loaded at the first scan and does not weigh on
    // the page itself.
    const { LecteurQrCodeComponent } = await import('../lecteur-qr-code/lecteur-qr-code.component');
    const look = { cssClass: 'barcode-scanning-modal', showBackdrop: false };
    const { data }: ModalResult<string> = await this.modals.show(LecteurQrCodeComponent, {}, look);
    return data;
  }

  private async signIn(text: string): Promise<void> {
    if (await this.tokens.processQR(decoded(text))) {
      // The launch may have begun to navigate by the time this returns. The router keeps the old
      // address until a navigation ends, so the test below also asks for a current one; the
      // address alone would send the user to the welcome page over the launch's own choice.
      await this.calls.answer(this.launch.launchWithNewSession());
      // The code is used up: the welcome page tries the session again.
      if (this.router.url === '/login/login-qr-code' && !this.router.currentNavigation())
        await this.router.navigateByUrl('/login/login-accueil');
      return;
    }
    // A back-end that does not fit the application has a page of its own.
    if (this.router.url === '/login/login-version') return;
    // Reached only if the code was refused and the version page has not taken over.
    this.toast.error(this.translate.translate('zephQrInvalide'));
    await this.router.navigateByUrl('/login/login-accueil');
  }
}

/** A text that only looks percent-encoded is taken as it stands. */
function decoded(text: string): string {
  // Malformed escapes make decodeURIComponent throw. "a%20b" becomes "a b", while "100%" throws
  // and comes back unchanged.
  try {
    return decodeURIComponent(text);
  } catch {
    return text;
  }
}
