/*
 * Explains the carbon estimates in two translated texts and offers a button that opens the
 * calculator above the page. It loads nothing and keeps no state: both handlers only pass on to a
 * service, one to go back, the other to show the modal.
 */
import { Component, inject } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { IonContent } from '@ionic/angular/ion-content';
import { IonHeader } from '@ionic/angular/ion-header';
import { BackService } from '@app/core/navigation/back.service';
import { ModalService } from '@app/core/overlays/modal.service';
import { TranslatePipe } from '@app/ui-kit/pipes/translate.pipe';
import { BackToolbarComponent } from '@app/ui-kit/widgets/back-toolbar.component';
import { MarkupDirective } from '@app/ui-kit/widgets/markup.directive';
import { IframeCarbonePage } from './iframe-carbone.page';

/** What the carbon estimates mean, and the way to a calculator for other journeys. */
@Component({
  selector: 'app-details-emission-carbone',
  template: `
    <ion-header class="ion-no-border">
      <qel-back-toolbar [text]="'empreinteCarboneEdition' | translate" (back)="onBack()" />
    </ion-header>
    <ion-content class="ion-padding">
      <p [qelMarkup]="'emissionCarboneExplication' | translate"></p>
      <p [qelMarkup]="'emissionCarboneExplicationLien' | translate"></p>
      <ion-button expand="block" (click)="onOpenCalculateur()">
        <i slot="start" class="qel qel-leaf" aria-hidden="true"></i>
        {{ 'calculerImpactDesTransports' | translate }}
      </ion-button>
    </ion-content>
  `,
  styles: `
    i {
      margin-inline-end: var(--space-2);
    }
  `,
  imports: [BackToolbarComponent, IonButton, IonContent, IonHeader, MarkupDirective, TranslatePipe],
})
export class DetailsEmissionCarbonePage {
  private readonly backService = inject(BackService);
  private readonly modals = inject(ModalService);

  protected onBack(): void {
    // No address is named here, so the page need not know what opened it.
    void this.backService.back();
  }

  protected onOpenCalculateur(): void {
    // The key has to match the input of IframeCarbonePage. Left out, that input stays false, and
    // the back button of the calculator would navigate to this page's address instead of closing
    // the modal.
    void this.modals.show(IframeCarbonePage, { isModal: true });
  }
}
