/*
 * A plain page with a message and a button that leads home. It serves as a routed page and inside
 * a window alike, which is why going home takes two steps in a fixed order.
 */
import { Component, inject } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { IonContent } from '@ionic/angular/ion-content';
import { NavController } from '@ionic/angular/nav-controller';
import { ModalService } from '@app/core/overlays/modal.service';
import { TranslatePipe } from '@app/ui-kit/pipes/translate.pipe';

/** Stands in for an area that is still to come. */
@Component({
  selector: 'app-not-yet',
  template: `
    <ion-content class="ion-padding">
      <div class="empty-state">
        <img src="assets/icon/crossroads.svg" alt="" />
        <h1>{{ 'pasEncoreDisponible' | translate }}</h1>
        <p>{{ 'pasEncoreDisponibleAide' | translate }}</p>
        <ion-button (click)="onHome()">{{ 'accueil' | translate }}</ion-button>
      </div>
    </ion-content>
  `,
  imports: [IonButton, IonContent, TranslatePipe],
})
export class NotYetPage {
  private readonly modals = inject(ModalService);
  private readonly nav = inject(NavController);

  /**
   * The close is awaited, so navigation starts after it has settled; if it rejects, no navigation
   * happens.
   */
  protected async onHome(): Promise<void> {
    // A window that is still to come shows it too.
    await this.modals.close();
    // Sets home as the new root of the stack instead of pushing it, so the way back does not
    // return here.
    await this.nav.navigateRoot('/home');
  }
}
