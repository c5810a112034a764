/*
 * Shows a fixed help message under a toolbar, with no data to load. The picture has an empty alt
 * text because it is decoration, which screen readers then skip. The only action is the way back.
 */
import { Component, inject } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { IonHeader } from '@ionic/angular/ion-header';
import { NavController } from '@ionic/angular/nav-controller';
import { TranslatePipe } from '@app/ui-kit/pipes/translate.pipe';
import { BackToolbarComponent } from '@app/ui-kit/widgets/back-toolbar.component';

/** Tells whom to ask for help. */
@Component({
  selector: 'app-support',
  template: `
    <ion-header class="ion-no-border">
      <qel-back-toolbar [text]="'supportUtilisateur' | translate" (back)="onBack()" />
    </ion-header>
    <ion-content>
      <div class="empty-state">
        <img src="assets/icon/crossroads.svg" alt="" />
        <h2>{{ 'besoinAide' | translate }}</h2>
        <p>{{ 'detailAide' | translate }}</p>
      </div>
    </ion-content>
  `,
  styles: `
    img {
      width: 140px;
    }

    h2 {
      margin: 0;
      color: var(--color-text);
    }

    p {
      max-width: 36em;
      margin: 0;
    }
  `,
  imports: [BackToolbarComponent, IonContent, IonHeader, TranslatePipe],
})
export class SupportPage {
  private readonly nav = inject(NavController);

  /**
   * Makes the home page the root of the navigation stack instead of popping this one, so it works
   * even when the page was opened directly and has nothing beneath it.
   */
  protected onBack(): void {
    void this.nav.navigateRoot('/home');
  }
}
