/*
 * Draws a footer with a short text and one button, whose click is passed on as an output. It
 * neither opens a form nor knows what was searched for, so the parent has to react to the event.
 */
import { ChangeDetectionStrategy, Component, output } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { IonFooter } from '@ionic/angular/ion-footer';
import { IonToolbar } from '@ionic/angular/ion-toolbar';
import { TranslatePipe } from '@app/ui-kit/pipes/translate.pipe';

/** For the user who finds a professional nowhere. */
@Component({
  selector: 'app-not-found-footer',
  template: `
    <ion-footer>
      <ion-toolbar>
        <p class="muted">{{ 'psNotFound' | translate }}</p>
        <ion-button expand="block" fill="clear" (click)="enter.emit()">
          {{ 'ajouterTemporairement' | translate }}
        </ion-button>
      </ion-toolbar>
    </ion-footer>
  `,
  styles: `
    p {
      margin: var(--space-2) 0 0;
      text-align: center;
    }
  `,
  imports: [IonButton, IonFooter, IonToolbar, TranslatePipe],
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class NotFoundFooterComponent {
  /**
   * Carries no value; it only says that the button was pressed.
   */
  readonly enter = output();
}
