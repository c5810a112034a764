/*
 * Draws the summary of one vehicle as a card, with the plate at the top and make, type, fuel and
 * power at the bottom. It only displays: the texts appear as they come in the summary, apart from
 * the capitals that the styles give to make and type. The card fills the height of its container
 * but keeps a minimum, so short and long entries can line up.
 */
import { ChangeDetectionStrategy, Component, input } from '@angular/core';
import type { VehiculePersonnelResume } from '@app/domain/vehicles/vehicule-personnel.records';

/** A vehicle as its registration document shows it. */
@Component({
  selector: 'app-vehicle-card',
  template: `
    @let shown = vehicule();
    <strong>{{ shown.numPlaque }}</strong>
    <p>
      <span class="name">{{ shown.marque }} {{ shown.typeVehicule }}</span>
      <span>{{ shown.typeCarburantLibelle }}</span>
      <span>{{ shown.puissanceFiscale }}</span>
    </p>
  `,
  styles: `
    :host {
      display: flex;
      height: 100%;
      min-height: 184px;
      flex-direction: column;
      align-items: flex-start;
      justify-content: space-between;
      gap: var(--space-4);
      padding: var(--space-4);
      border-radius: var(--radius-l);
      background: var(--color-surface);
      box-shadow: var(--shadow-card);
    }
    // A number plate is white in every theme.
    strong {
      padding: var(--space-1) var(--space-3);
      border: solid var(--ion-color-primary);
      border-width: 0 12px;
      border-radius: var(--radius-s);
      background: #fff;
      box-shadow: 0 0 0 1px var(--color-border);
      color: #001d36;
      font-size: var(--text-l);
      letter-spacing: 0.04em;
      overflow-wrap: anywhere;
    }
    p {
      margin: 0;
    }
    span {
      display: block;
      overflow-wrap: anywhere;
    }
    .name {
      font-weight: 650;
      text-transform: uppercase;
    }
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class VehicleCardComponent {
  /**
   * Required, so the template can read its fields without a guard. A field that is null or
   * undefined is drawn as empty text by Angular's interpolation.
   */
  readonly vehicule = input.required<VehiculePersonnelResume>();
}
