/*
 * Prepares a journey for its template: the element gives the dates at once, while the passenger
 * comes from the details and may follow later.
 */
import { ChangeDetectionStrategy, Component, computed, input } from '@angular/core';
import { IonIcon } from '@ionic/angular/ion-icon';
import { nomPrenom } from '@app/domain/people/nom-prenom';
import { type Prestation, type PrestationDetails, TypePrestation } from '@app/domain/travel/prestation.records';
import { DateUtcPipe } from '@app/ui-kit/pipes/format.pipes';
import { StopsComponent } from '@app/ui-kit/travel/stops.component';
import { CellComponent } from '../cell.component';

/** A flight, a train, or both on one ticket. */
@Component({
  selector: 'app-journey-body',
  templateUrl: './journey-body.component.html',
  styleUrl: './body.scss',
  imports: [CellComponent, DateUtcPipe, IonIcon, StopsComponent],
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class JourneyBodyComponent {
  readonly presta = input.required<Prestation>();
  readonly details = input<PrestationDetails>();

  /**
   * A template reaches only members of its class, so the enum is put on it for comparisons there.
   */
  protected readonly TypePrestation = TypePrestation;
  /** Without a known end both dates are the same. */
  protected readonly hasEnd = computed(() => this.presta().dateFin !== this.presta().dateDebut);
  /**
   * Computed again when the details arrive. Until then nomPrenom is called with undefined, so it
   * has to keep accepting that.
   */
  protected readonly passenger = computed(() => nomPrenom(this.details()?.voyageur));
}
