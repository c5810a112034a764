/*
 * Lets the user ask by hand whether the back-end has come back, and starts the application again
 * once it has. onRetry first checks for maintenance and launches only if that is over; otherwise
 * the page simply stays. isAsking spans both steps, so a second tap meanwhile does nothing.
 */
import { HttpErrorResponse } from '@angular/common/http';
import { Component, inject, signal } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { IonContent } from '@ionic/angular/ion-content';
import { IonFooter } from '@ionic/angular/ion-footer';
import { AuthService } from '@app/core/session/auth.service';
import { LaunchService } from '@app/login/launch/launch.service';
import { TranslatePipe } from '@app/ui-kit/pipes/translate.pipe';
import { LoginCallsService } from '../login-calls.service';

/** Waits with the user while the back-end is being serviced. */
@Component({
  selector: 'app-maintenance',
  templateUrl: './maintenance.page.html',
  styleUrls: ['../login.scss', './maintenance.page.scss'],
  imports: [IonButton, IonContent, IonFooter, TranslatePipe],
})
export class MaintenancePage {
  private readonly auth = inject(AuthService);
  private readonly calls = inject(LoginCallsService);
  private readonly launch = inject(LaunchService);

  protected readonly isAsking = signal(false);

  protected async onRetry(): Promise<void> {
    if (this.isAsking()) return;
    this.isAsking.set(true);
    try {
      if (await this.isBack()) await this.calls.answer(this.launch.launchOnline(true));
    } finally {
      this.isAsking.set(false);
    }
  }

  /** Any answer but "under maintenance" counts. */
  private isBack(): Promise<boolean> {
    // Turns a failure into an answer: status 503 gives false, while a 500 or a lost connection
    // gives true and leaves it to the launch to deal with that. It therefore never rejects for a
    // failed request.
    return this.auth.checkMaintenance().then(
      () => true,
      (error: unknown) => !(error instanceof HttpErrorResponse && error.status === 503),
    );
  }
}
