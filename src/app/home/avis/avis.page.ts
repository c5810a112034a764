/*
 * Offers several ways to give an opinion: an alert for those who like the application, another for
 * those who do not, a mail, and the support page. The handlers only pass the tap on to a service
 * or navigate.
 */
import { Component, inject } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { IonContent } from '@ionic/angular/ion-content';
import { IonHeader } from '@ionic/angular/ion-header';
import { IonIcon } from '@ionic/angular/ion-icon';
import { NavController } from '@ionic/angular/nav-controller';
import { AvisService } from '@app/core/help/avis.service';
import type { TextKey } from '@app/core/texts/text-key';
import { DeviceService } from '@app/phone/device.service';
import { TranslatePipe } from '@app/ui-kit/pipes/translate.pipe';
import { BackToolbarComponent } from '@app/ui-kit/widgets/back-toolbar.component';
import { SupportMailService } from './support-mail.service';

const STORES: Readonly<Record<'android' | 'ios', TextKey>> = { android: 'avisPlayStore', ios: 'avisAppStore' };

/** Where the user says what he thinks of the application. */
@Component({
  selector: 'app-avis',
  templateUrl: './avis.page.html',
  styleUrl: './avis.page.scss',
  imports: [BackToolbarComponent, IonButton, IonContent, IonHeader, IonIcon, TranslatePipe],
})
export class AvisPage {
  private readonly avis = inject(AvisService);
  private readonly device = inject(DeviceService);
  private readonly mail = inject(SupportMailService);
  private readonly nav = inject(NavController);

  /**
   * Worked out once, when the page is created: 'ios' gives avisAppStore. Without a phone system
   * the empty value is kept and no text is looked up.
   */
  protected readonly store = this.device.phoneSystem && STORES[this.device.phoneSystem];

  protected noterApp(liked: boolean): void {
    void (liked ? this.avis.presentAlertAvisPositif() : this.avis.presentAlertAvisNegatif());
  }

  protected mailTo(): void {
    // Passes a text key, not a text; the service translates it into the subject.
    this.mail.write('commentairePourNous');
  }

  protected support(): void {
    // Makes the support page the new root, so it does not stack on top of this one.
    void this.nav.navigateRoot('/support');
  }

  protected onBack(): void {
    void this.nav.navigateRoot('/home');
  }
}
