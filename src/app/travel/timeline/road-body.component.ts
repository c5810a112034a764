/*
 * Prepares a rental, a taxi or a vehicle for one shared template. Most of it works out how to
 * write dates and places briefly: the pattern depends on the display of the day, and the return is
 * left out where it would repeat the pick-up. An address goes before a town on both sides.
 */
import { ChangeDetectionStrategy, Component, computed, input } from '@angular/core';
import { NgTemplateOutlet } from '@angular/common';
import { IonIcon } from '@ionic/angular/ion-icon';
import {
  type Prestation,
  type PrestationDetails,
  TypeAffichageJournee,
  TypePrestation,
  texteAdresse,
} from '@app/domain/travel/prestation.records';
import { DateUtcPipe, TranslateOneOrManyPipe } from '@app/ui-kit/pipes/format.pipes';
import { LabelledPipe, TranslatePipe } from '@app/ui-kit/pipes/translate.pipe';
import { AddressComponent } from '@app/ui-kit/travel/address.component';
import { StopsComponent } from '@app/ui-kit/travel/stops.component';
import { CellComponent } from '../cell.component';

const { JourneeEntiere, UnJourAvecHeures, PlusieursJours, PlusieursJoursAvecHeures } = TypeAffichageJournee;

/** How a rental's pick-up and return are written. */
const RENTAL_DATES: Readonly<Partial<Record<TypeAffichageJournee, string>>> = {
  [UnJourAvecHeures]: 'ddd D MMM - HH:mm',
  [PlusieursJours]: 'ddd D MMM',
  [PlusieursJoursAvecHeures]: 'ddd D MMM - HH:mm',
};

/** A rented car, a taxi, or a vehicle of the company's or the traveller's own. */
@Component({
  selector: 'app-road-body',
  templateUrl: './road-body.component.html',
  styleUrl: './body.scss',
  imports: [
    AddressComponent,
    CellComponent,
    DateUtcPipe,
    IonIcon,
    LabelledPipe,
    NgTemplateOutlet,
    StopsComponent,
    TranslateOneOrManyPipe,
    TranslatePipe,
  ],
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class RoadBodyComponent {
  readonly presta = input.required<Prestation>();
  readonly details = input<PrestationDetails>();

  /**
   * This enum, the next one and the function are members only so that the template can use them.
   */
  protected readonly TypePrestation = TypePrestation;
  protected readonly TypeAffichageJournee = TypeAffichageJournee;
  protected readonly texteAdresse = texteAdresse;

  protected readonly isWholeDay = computed(() => this.presta().typeAffichageJournee === JourneeEntiere);
  /**
   * Undefined for a whole day, or when the display is not given: the table has no pattern for
   * either, and the template has to allow for that.
   */
  protected readonly rentalDates = computed(() => RENTAL_DATES[this.presta().typeAffichageJournee!]);
  /**
   * Compared with false on purpose: a missing flag does not count as a return elsewhere.
   */
  protected readonly isReturnedElsewhere = computed(() => this.presta().retourAgenceDepart === false);
  /**
   * An address line that is missing or blank gives way to the name of the town.
   */
  protected readonly pickUpPlace = computed(
    () => this.presta().adressePriseVehicule?.adresseLine || this.presta().villeDebut?.fullName,
  );
  /** Neither place is written twice. */
  protected readonly returnAddress = computed(() => {
    const address = this.presta().adresseRetourVehicule?.adresseLine;
    // Two missing addresses are equal as well and give undefined.
    return address === this.presta().adressePriseVehicule?.adresseLine ? undefined : address;
  });
  /**
   * Stands in for returnAddress when there is no address line for the return. From Lyon to Paris
   * without one it gives Paris; from Lyon to Lyon, or with an address, undefined.
   */
  protected readonly returnTown = computed(() => {
    const { adresseRetourVehicule, villeDebut, villeFin } = this.presta();
    const isShown = !adresseRetourVehicule?.adresseLine && villeFin?.fullName !== villeDebut?.fullName;
    return isShown ? villeFin?.fullName : undefined;
  });
}
