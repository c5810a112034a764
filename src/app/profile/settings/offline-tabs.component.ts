/*
 * Shows a bar with two tabs, each of which passes a fixed path to open. The buttons navigate by
 * click handler, as the bar stands alone and not inside Ionic's tabs container.
 */
import { Component, inject } from '@angular/core';
import { IonIcon } from '@ionic/angular/ion-icon';
import { IonLabel } from '@ionic/angular/ion-label';
import { IonTabBar } from '@ionic/angular/ion-tab-bar';
import { IonTabButton } from '@ionic/angular/ion-tab-button';
import { NavController } from '@ionic/angular/nav-controller';
import { TranslatePipe } from '@app/ui-kit/pipes/translate.pipe';

/** The way out of the settings without a network. */
@Component({
  selector: 'app-offline-tabs',
  template: `
    <ion-tab-bar>
      <ion-tab-button (click)="open('/home')">
        <ion-icon name="home" aria-hidden="true" />
        <ion-label>{{ 'accueil' | translate }}</ion-label>
      </ion-tab-button>
      <ion-tab-button (click)="open('/justifs')">
        <ion-icon name="copy" aria-hidden="true" />
        <ion-label>{{ 'mesJustifs' | translate }}</ion-label>
      </ion-tab-button>
    </ion-tab-bar>
  `,
  imports: [IonIcon, IonLabel, IonTabBar, IonTabButton, TranslatePipe],
})
export class OfflineTabsComponent {
  private readonly nav = inject(NavController);

  protected open(path: string): void {
    // Makes the target the new root of the navigation stack; navigateForward would keep the
    // settings underneath as a page to come back to.
    void this.nav.navigateRoot(path);
  }
}
