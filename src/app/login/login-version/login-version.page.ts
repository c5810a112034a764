/*
 * Tells the user that the application and the back-end do not fit together, and offers one way on:
 * a button that opens the web pages in the phone's browser. It asks the back-end nothing and keeps
 * no state. The header is shown without its back button, so the page itself offers no return to
 * the sign-in.
 */
import { Component, inject } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { IonContent } from '@ionic/angular/ion-content';
import { IonHeader } from '@ionic/angular/ion-header';
import { IonIcon } from '@ionic/angular/ion-icon';
import { environment } from '@app/core/environment';
import { BrowserService } from '@app/phone/browser.service';
import { TranslatePipe } from '@app/ui-kit/pipes/translate.pipe';
import { LoginHeaderComponent } from '../login-header/login-header.component';

/** The company's back-end is too old for this application: its own pages still serve the user. */
@Component({
  selector: 'app-login-version',
  template: `
    <ion-header class="ion-no-border"><app-login-header [hasBack]="false" /></ion-header>
    <ion-content class="ion-padding">
      <div class="message">
        <p>{{ 'roamixNonCompatible' | translate }}</p>
        <img src="assets/icon/mail-illustration.svg" alt="" height="150" />
        <b>{{ 'accesVotreRoamix' | translate }}</b>
        <ion-button (click)="onClick()">
          <ion-icon slot="start" name="person" aria-hidden="true" />
          {{ 'accesPelorin' | translate }}
          <ion-icon slot="end" name="arrow-forward" aria-hidden="true" />
        </ion-button>
      </div>
    </ion-content>
  `,
  styleUrl: '../login.scss',
  imports: [IonButton, IonContent, IonHeader, IonIcon, LoginHeaderComponent, TranslatePipe],
})
export class LoginVersionPage {
  private readonly browser = inject(BrowserService);

  protected onClick(): void {
    // The address comes from the environment of the application, not from the company code that
    // the user typed. The page stays open behind the browser.
    this.browser.openOutside(environment.baseUrl);
  }
}
