/*
 * Draws a row with the logo and, if asked, a back button that knows no destination: the click is
 * passed on through the output and the page around it decides where to go.
 */
import { ChangeDetectionStrategy, Component, input, output } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { IonIcon } from '@ionic/angular/ion-icon';
import { TranslatePipe } from '@app/ui-kit/pipes/translate.pipe';
import { LogoComponent } from '@app/ui-kit/widgets/logo.component';

/** Top of the pages before login: the logo, and on most of them the way back. Stands inside an ion-header. */
@Component({
  selector: 'app-login-header',
  template: `
    @if (hasBack()) {
      <ion-button fill="clear" [attr.aria-label]="'retour' | translate" (click)="back.emit()">
        <ion-icon slot="icon-only" name="chevron-back" aria-hidden="true" />
      </ion-button>
    }
    <qel-logo />
  `,
  styles: `
    :host {
      display: flex;
      align-items: center;
      min-height: 64px;
      padding: env(safe-area-inset-top) var(--space-4) 0;
    }
    ion-button {
      margin-inline-start: calc(-1 * var(--space-3));
    }
  `,
  imports: [IonButton, IonIcon, LogoComponent, TranslatePipe],
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class LoginHeaderComponent {
  /**
   * On unless the page passes false; the button is then not rendered, and back has nothing left to
   * emit it.
   */
  readonly hasBack = input(true);
  readonly back = output();
}
