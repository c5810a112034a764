/*
 * Shows a vehicle's plate and brand as a tappable row, with room for content of the parent such as
 * badges. It has no output: the click on the inner button bubbles up to the host element, where
 * the list hears it. An incomplete vehicle differs only in the colour of its arrow, which is
 * hidden from screen readers, so the content has to say it in words.
 */
import { ChangeDetectionStrategy, Component, booleanAttribute, input } from '@angular/core';
import { IonIcon } from '@ionic/angular/ion-icon';
import { IonItem } from '@ionic/angular/ion-item';
import type { VehiculeSociete } from '@app/domain/vehicles/releve-compteur.records';

/** A company vehicle that leads to its readings. The list listens for taps on the element itself. */
@Component({
  selector: 'app-vehicle-row',
  template: `
    <ion-item button lines="none" [detail]="false">
      <ion-icon slot="start" name="car" aria-hidden="true" />
      <div>
        <strong>{{ vehicule().numPlaque }}</strong>
        @if (vehicule().marque) {
          ({{ vehicule().marque }})
        }
        <ng-content />
      </div>
      <ion-icon slot="end" name="chevron-forward" [color]="isIncomplete() ? 'danger' : 'primary'" aria-hidden="true" />
    </ion-item>
  `,
  styles: `
    :host {
      display: block;
      margin: 0 var(--space-4) var(--space-3);
    }
    ion-item {
      --min-height: 64px;
      border-radius: var(--radius-l);
      box-shadow: var(--shadow-card);
    }
    ion-icon {
      margin-inline: 0 var(--space-3);
    }
    ion-icon[slot='end'] {
      margin-inline: 0;
      font-size: 20px;
    }
    div {
      --badge-white-space: normal;
      margin-block: var(--space-2);
      overflow-wrap: anywhere;
    }
  `,
  imports: [IonIcon, IonItem],
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class VehicleRowComponent {
  /**
   * The brand may be absent; its brackets then disappear with it.
   */
  readonly vehicule = input.required<VehiculeSociete>();
  /** A reading is missing. */
  readonly isIncomplete = input(false, { transform: booleanAttribute });
}
