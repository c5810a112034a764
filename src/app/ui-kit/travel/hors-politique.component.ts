import { ChangeDetectionStrategy, Component } from '@angular/core';
import { IonIcon } from '@ionic/angular/ion-icon';
import { TranslatePipe } from '@app/ui-kit/pipes/translate.pipe';

/** Marks what is booked outside the company's travel policy. */
@Component({
  selector: 'travel-hors-politique',
  template: `
    <ion-icon name="warning" color="danger" aria-hidden="true" />
    {{ 'horsPolitique' | translate }}
  `,
  styles: `
    :host {
      display: flex;
      align-items: center;
      gap: var(--space-2);
      font-weight: 500;
    }
  `,
  imports: [IonIcon, TranslatePipe],
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class TravelHorsPolitiqueComponent {}
