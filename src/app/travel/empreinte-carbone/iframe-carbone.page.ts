/*
 * Shows an outside calculator in a sandboxed frame under the application's own toolbar. The same
 * component serves as a modal and as a routed page, and one input decides how it is left. Until
 * the frame reports its load event, a spinner lies in the middle of the content.
 */
import { Component, inject, input, signal } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { IonHeader } from '@ionic/angular/ion-header';
import { IonSpinner } from '@ionic/angular/ion-spinner';
import { NavController } from '@ionic/angular/nav-controller';
import { settings } from '@app/core/environment';
import { OwnWindow } from '@app/core/overlays/own-window';
import { SafeUrlPipe } from '@app/ui-kit/pipes/safe.pipes';
import { TranslatePipe } from '@app/ui-kit/pipes/translate.pipe';
import { BackToolbarComponent } from '@app/ui-kit/widgets/back-toolbar.component';

/** The public calculator of another publisher, in a frame that reaches nothing of the application. */
@Component({
  selector: 'app-iframe-carbone',
  template: `
    <ion-header class="ion-no-border">
      <qel-back-toolbar [text]="'empreinteCarboneEdition' | translate" (back)="onBack()" />
    </ion-header>
    <ion-content>
      @if (!isLoaded()) {
        <ion-spinner [attr.aria-label]="'chargement' | translate" />
      }
      <iframe
        sandbox="allow-forms allow-popups allow-same-origin allow-scripts"
        referrerpolicy="no-referrer"
        [title]="'calculerImpactDesTransports' | translate"
        [src]="address | safeUrl"
        (load)="isLoaded.set(true)"
      ></iframe>
    </ion-content>
  `,
  styles: `
    iframe {
      display: block;
      width: 100%;
      height: 100%;
      border: 0;
    }
    ion-spinner {
      position: absolute;
      inset: 0;
      margin: auto;
    }
  `,
  imports: [BackToolbarComponent, IonContent, IonHeader, IonSpinner, SafeUrlPipe, TranslatePipe],
})
export class IframeCarbonePage {
  /** False when the router shows it. */
  readonly isModal = input(false);

  private readonly ownWindow = inject(OwnWindow);
  private readonly nav = inject(NavController);

  /**
   * Put together from the settings and fixed text only. Angular refuses a plain string as the
   * source of a frame, hence the safeUrl pipe in the template.
   */
  protected readonly address = `${settings.carbonCalculator}/transport/itineraire?theme=default`;
  /**
   * Nothing sets it back to false, so moving on to further pages within the frame brings no second
   * spinner.
   */
  protected readonly isLoaded = signal(false);

  protected async onBack(): Promise<void> {
    // A modal is closed, since it has no route of its own to leave. The routed page names its
    // target instead of relying on the history, so back also works when the page was opened
    // directly by its address.
    if (this.isModal()) await this.ownWindow.close();
    else await this.nav.navigateBack('/travel-saisie/details-emission-carbone');
  }
}
