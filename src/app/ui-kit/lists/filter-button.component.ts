import { ChangeDetectionStrategy, Component, input } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { IonIcon } from '@ionic/angular/ion-icon';
import { TranslatePipe } from '@app/ui-kit/pipes/translate.pipe';

/**
 * Opens the filters of a list, over whose end it floats, and tells how many are in force. The page puts it into the slot
 * "fixed" and listens for taps on the element itself.
 */
@Component({
  selector: 'qel-filter-button',
  template: `
    <ion-button shape="round">
      <ion-icon slot="start" name="options-outline" aria-hidden="true" />
      {{ 'filtrer' | translate }}
      @if (count()) {
        <span>{{ count() }}</span>
      }
    </ion-button>
  `,
  styles: `
    ion-button {
      margin: 0;
    }
    span {
      min-width: 22px;
      margin-inline-start: var(--space-2);
      padding: 2px var(--space-1);
      border-radius: var(--radius-full);
      background: var(--ion-color-primary-contrast);
      color: var(--ion-color-primary);
      font-size: var(--text-s);
      line-height: 18px;
    }
  `,
  imports: [IonButton, IonIcon, TranslatePipe],
  host: { class: 'floating' },
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class FilterButtonComponent {
  readonly count = input(0);
}
