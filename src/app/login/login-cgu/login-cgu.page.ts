import { Component, inject, signal } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { IonHeader } from '@ionic/angular/ion-header';
import { IonItem } from '@ionic/angular/ion-item';
import { IonRadio } from '@ionic/angular/ion-radio';
import { IonRadioGroup } from '@ionic/angular/ion-radio-group';
import { NavController } from '@ionic/angular/nav-controller';
import { TranslatePipe } from '@app/ui-kit/pipes/translate.pipe';
import { BackToolbarComponent } from '@app/ui-kit/widgets/back-toolbar.component';
import { CguService } from '../cgu.service';
import { LaunchService } from '../launch/launch.service';
import { LoginCallsService } from '../login-calls.service';

/** Asks a user who is signed in for his consent to the terms of use. */
@Component({
  selector: 'app-login-cgu',
  templateUrl: './login-cgu.page.html',
  styleUrl: '../login.scss',
  imports: [BackToolbarComponent, IonContent, IonHeader, IonItem, IonRadio, IonRadioGroup, TranslatePipe],
})
export class LoginCguPage {
  private readonly calls = inject(LoginCallsService);
  private readonly launch = inject(LaunchService);
  private readonly nav = inject(NavController);
  private readonly terms = inject(CguService);

  protected readonly choice = signal<'accept' | 'refuse' | null>(null);

  /** A choice that led nowhere is taken back, so that the user can make it again. */
  protected async onSelectChoice(choice: 'accept' | 'refuse'): Promise<void> {
    this.choice.set(choice);
    if (choice === 'refuse') await this.terms.confirmRefuseCGU();
    else await this.accept();
    this.choice.set(null);
  }

  protected async onBack(): Promise<void> {
    await this.terms.leave();
  }

  private async accept(): Promise<void> {
    // Terms take time to read.
    if (!(await this.calls.answer(this.launch.isStillIn()))) return;
    if (await this.terms.acceptConsentementCGU()) await this.nav.navigateRoot('/home');
  }
}
