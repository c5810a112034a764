/*
 * Draws a toolbar with a translated title and a back button, and leaves the navigation to the page
 * that uses it.
 */
import { Component, input, output } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { IonButtons } from '@ionic/angular/ion-buttons';
import { IonHeader } from '@ionic/angular/ion-header';
import { IonIcon } from '@ionic/angular/ion-icon';
import { IonTitle } from '@ionic/angular/ion-title';
import { IonToolbar } from '@ionic/angular/ion-toolbar';
import type { TextKey } from '@app/core/texts/text-key';
import { TranslatePipe } from '@app/ui-kit/pipes/translate.pipe';

/** Title and way back of the help pages. */
@Component({
  selector: 'app-page-header',
  // A text key, not a tooltip.
  host: { '[attr.title]': 'null' },
  template: `
    <ion-header class="ion-no-border">
      <ion-toolbar>
        <ion-buttons slot="start">
          <ion-button [attr.aria-label]="'retour' | translate" (click)="back.emit()">
            <ion-icon slot="icon-only" name="chevron-back" aria-hidden="true" />
          </ion-button>
        </ion-buttons>
        <ion-title>{{ title() | translate }}</ion-title>
      </ion-toolbar>
    </ion-header>
  `,
  imports: [IonButton, IonButtons, IonHeader, IonIcon, IonTitle, IonToolbar, TranslatePipe],
})
export class PageHeaderComponent {
  /**
   * A title written as a plain attribute would also stay on the host element, where the browser
   * shows it as a tooltip with the raw key; the host binding to null removes it.
   */
  readonly title = input.required<TextKey>();
  /**
   * Fires on a click and carries no value; unless the parent listens, the button has no effect.
   */
  readonly back = output();
}
