import { Component } from '@angular/core';
import { VehicleFormStore } from './vehicle-form.store';
import { VEHICLE_PAGE, VehiclePageBase } from './vehicle-page-base';

/** Where the user enters or changes a vehicle of his own. */
@Component({
  selector: 'app-saisie-vehicule-personnel',
  templateUrl: './vehicle-page.html',
  providers: [VehicleFormStore],
  imports: [VEHICLE_PAGE],
})
export class SaisieVehiculePersonnelPage extends VehiclePageBase {
  protected readonly title = 'ajoutVehicule';
  protected readonly readOnly = false;
}
