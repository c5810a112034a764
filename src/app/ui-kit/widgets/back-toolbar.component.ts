/*
 * Draws an ion-toolbar with a back button, a title and whatever the screen projects after them. It
 * navigates nowhere itself: a tap on the button merely emits, and the screen decides what follows.
 * Without the back button its whole ion-buttons group goes too, so the title loses the padding
 * that depends on that neighbour.
 */
import { ChangeDetectionStrategy, Component, input, output } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { IonButtons } from '@ionic/angular/ion-buttons';
import { IonIcon } from '@ionic/angular/ion-icon';
import { IonTitle } from '@ionic/angular/ion-title';
import { IonToolbar } from '@ionic/angular/ion-toolbar';
import { TranslatePipe } from '@app/ui-kit/pipes/translate.pipe';

/** The way back, the title, and the buttons that the screen adds. Stands inside an ion-header. */
@Component({
  selector: 'qel-back-toolbar',
  template: `
    <ion-toolbar>
      @if (hasBack()) {
        <ion-buttons slot="start">
          <ion-button data-cy="btnBack" [attr.aria-label]="'retour' | translate" (click)="back.emit()">
            <ion-icon slot="icon-only" name="chevron-back" aria-hidden="true" />
          </ion-button>
        </ion-buttons>
      }
      <ion-title
        ><span>{{ text() }}</span></ion-title
      >
      <ng-content />
    </ion-toolbar>
  `,
  styles: `
    ion-buttons + ion-title {
      padding-inline: var(--space-2);
    }
    // Where the title stands nowhere else.
    :host(.whole) span {
      -webkit-line-clamp: none;
      padding-block: var(--space-2);
    }
  `,
  imports: [IonButton, IonButtons, IonIcon, IonTitle, IonToolbar, TranslatePipe],
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class BackToolbarComponent {
  /**
   * Shown as it is, unlike the button's label, which passes through the translate pipe; a screen
   * hands over finished text, not a key.
   */
  readonly text = input('');
  /** A page that the navigation bar opens has none. */
  readonly hasBack = input(true);
  readonly back = output();
}
