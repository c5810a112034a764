import { Component, inject } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { NavController } from '@ionic/angular/nav-controller';
import { TranslatePipe } from '@app/ui-kit/pipes/translate.pipe';
import { PageHeaderComponent } from '../page-header.component';

/** Tells whom to ask for help. */
@Component({
  selector: 'app-support',
  template: `
    <app-page-header title="supportUtilisateur" (back)="onBack()" />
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
  imports: [IonContent, PageHeaderComponent, TranslatePipe],
})
export class SupportPage {
  private readonly nav = inject(NavController);

  protected onBack(): void {
    void this.nav.navigateRoot('/home');
  }
}
