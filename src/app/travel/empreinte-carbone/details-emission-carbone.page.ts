import { Component, inject } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { IonContent } from '@ionic/angular/ion-content';
import { IonHeader } from '@ionic/angular/ion-header';
import { NavController } from '@ionic/angular/nav-controller';
import { ModalService } from '@app/core/overlays/modal.service';
import { TranslatePipe } from '@app/ui-kit/pipes/translate.pipe';
import { BackToolbarComponent } from '@app/ui-kit/widgets/back-toolbar.component';
import { IframeCarbonePage } from './iframe-carbone.page';

/** What the carbon estimates mean, and the way to a calculator for other journeys. */
@Component({
  selector: 'app-details-emission-carbone',
  template: `
    <ion-header class="ion-no-border">
      <qel-back-toolbar [text]="'empreinteCarboneEdition' | translate" (back)="onBack()" />
    </ion-header>
    <ion-content class="ion-padding">
      <p [innerHTML]="'emissionCarboneExplication' | translate"></p>
      <p [innerHTML]="'emissionCarboneExplicationLien' | translate"></p>
      <ion-button expand="block" (click)="onOpenCalculateur()">
        <i slot="start" class="qel qel-leaf" aria-hidden="true"></i>
        {{ 'calculerImpactDesTransports' | translate }}
      </ion-button>
    </ion-content>
  `,
  imports: [BackToolbarComponent, IonButton, IonContent, IonHeader, TranslatePipe],
})
export class DetailsEmissionCarbonePage {
  private readonly modals = inject(ModalService);
  private readonly nav = inject(NavController);

  protected async onBack(): Promise<void> {
    // After a reload there is no trip behind this page.
    if (!(await this.nav.pop())) await this.nav.navigateBack('/travel-saisie/liste-voyages');
  }

  protected onOpenCalculateur(): void {
    void this.modals.show(IframeCarbonePage, { isModal: true });
  }
}
