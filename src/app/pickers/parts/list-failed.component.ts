/*
 * Shows a message with a button and does no loading itself: a press only emits retry. The parent
 * has to listen, load again and take this component away, since nothing in here changes what it
 * shows.
 */
import { ChangeDetectionStrategy, Component, output } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { TranslatePipe } from '@app/ui-kit/pipes/translate.pipe';
import { PickerMessageComponent } from './picker-message.component';

/** Stands in for a list that could not be loaded. */
@Component({
  selector: 'app-list-failed',
  template: `
    <app-picker-message picture="deconnecte">
      <p>{{ 'listeNonChargee' | translate }}</p>
      <ion-button (click)="retry.emit()">{{ 'reessayer' | translate }}</ion-button>
    </app-picker-message>
  `,
  imports: [IonButton, PickerMessageComponent, TranslatePipe],
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class ListFailedComponent {
  readonly retry = output();
}
