import { Component } from '@angular/core';
import { VehicleFormStore } from './vehicle-form.store';
import { VEHICLE_PAGE, VehiclePageBase } from './vehicle-page-base';

/** For those who may not change their vehicle: at most they remove its registration document. */
@Component({
  selector: 'app-details-vehicule-personnel',
  templateUrl: './vehicle-page.html',
  providers: [VehicleFormStore],
  imports: [VEHICLE_PAGE],
})
export class DetailsVehiculePersonnelPage extends VehiclePageBase {
  protected readonly title = 'detailsVehicule';
  protected readonly readOnly = true;
}
