/*
 * Fills the empty-state widget with a message and a button for trying again. It loads nothing
 * itself; the screen listens for the retry and swaps this widget out when it has something to
 * show.
 */
import { ChangeDetectionStrategy, Component, input, output } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import type { TextKey } from '@app/core/texts/text-key';
import { TranslatePipe } from '@app/ui-kit/pipes/translate.pipe';
import { EmptyStateComponent } from './empty-state.component';

/** Stands in for what could not be loaded, and lets the user try again. */
@Component({
  selector: 'qel-load-failed',
  template: `
    <qel-empty-state picture="deconnecte">
      <p>{{ text() | translate }}</p>
      <ion-button (click)="retry.emit()">{{ 'reessayer' | translate }}</ion-button>
    </qel-empty-state>
  `,
  imports: [EmptyStateComponent, IonButton, TranslatePipe],
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class LoadFailedComponent {
  /**
   * A key, not finished text: the template translates it. A screen may pass a more fitting one.
   */
  readonly text = input<TextKey>('listeNonChargee');
  readonly retry = output();
}
