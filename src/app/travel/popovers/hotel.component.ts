/*
 * Hands the next hotel of a trip to a template that draws it, and keeps no state of its own.
 */
import { ChangeDetectionStrategy, Component, input } from '@angular/core';
import { IonIcon } from '@ionic/angular/ion-icon';
import type { ProchainHotel } from '@app/domain/travel/prestation.records';
import { DateUtcPipe, TranslateOneOrManyPipe } from '@app/ui-kit/pipes/format.pipes';
import { TranslatePipe } from '@app/ui-kit/pipes/translate.pipe';
import { AddressComponent } from '@app/ui-kit/travel/address.component';
import { TravelHorsPolitiqueComponent } from '@app/ui-kit/travel/hors-politique.component';
import { CellComponent } from '../cell.component';

/** The next hotel of a trip. */
@Component({
  selector: 'app-hotel',
  templateUrl: './hotel.component.html',
  styleUrl: './hotel.component.scss',
  imports: [
    AddressComponent,
    CellComponent,
    DateUtcPipe,
    IonIcon,
    TranslateOneOrManyPipe,
    TranslatePipe,
    TravelHorsPolitiqueComponent,
  ],
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class HotelComponent {
  /**
   * Undefined until a parent binds a hotel, which the template has to allow for. A changed hotel
   * must come as a new object, since a signal input does not notice a change made inside the old
   * one.
   */
  readonly hotel = input<ProchainHotel>();
}
