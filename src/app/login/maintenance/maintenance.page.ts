import { HttpErrorResponse } from '@angular/common/http';
import { Component, inject, signal } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { IonContent } from '@ionic/angular/ion-content';
import { IonFooter } from '@ionic/angular/ion-footer';
import { NavController } from '@ionic/angular/nav-controller';
import { firstValueFrom } from 'rxjs';
import { AuthService } from '@app/core/session/auth.service';
import { StorageService } from '@app/core/storage/storage.service';
import { TranslatePipe } from '@app/ui-kit/pipes/translate.pipe';

/** Waits with the user while the back-end is being serviced. */
@Component({
  selector: 'app-maintenance',
  templateUrl: './maintenance.page.html',
  styleUrls: ['../login.scss', './maintenance.page.scss'],
  imports: [IonButton, IonContent, IonFooter, TranslatePipe],
})
export class MaintenancePage {
  private readonly auth = inject(AuthService);
  private readonly nav = inject(NavController);
  private readonly storage = inject(StorageService);

  protected readonly isAsking = signal(false);

  protected async onRetry(): Promise<void> {
    if (this.isAsking()) return;
    this.isAsking.set(true);
    try {
      if (await this.isBack()) await this.enter();
    } finally {
      this.isAsking.set(false);
    }
  }

  /** Any answer but "under maintenance" counts. */
  private isBack(): Promise<boolean> {
    return this.auth.checkMaintenance().then(
      () => true,
      (error: unknown) => !(error instanceof HttpErrorResponse && error.status === 503),
    );
  }

  private async enter(): Promise<void> {
    const code = await this.storage.get('codeSoc');
    if (code) await this.auth.selectUrl(code);
    if (await this.storage.get('token')) {
      const { success, status } = await firstValueFrom(this.auth.restoreSession());
      if (success) {
        await this.nav.navigateRoot('/home');
        return;
      }
      // Back under maintenance, or used on another device: a page is open for that already.
      if (status === 503 || status === 422) return;
      await this.storage.remove('token');
    }
    await this.nav.navigateRoot('/login/login-accueil');
  }
}
