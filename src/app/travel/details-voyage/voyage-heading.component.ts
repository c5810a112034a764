/*
 * Presents the head of a trip with its next hotel, and keeps one piece of state of its own,
 * whether the objectives are unfolded. The rest comes from the parent through inputs.
 */
import { ChangeDetectionStrategy, Component, input, signal } from '@angular/core';
import { IonIcon } from '@ionic/angular/ion-icon';
import type { ProchainHotel } from '@app/domain/travel/prestation.records';
import type { Voyage } from '@app/domain/travel/travel.records';
import { DateUtcPipe } from '@app/ui-kit/pipes/format.pipes';
import { TranslatePipe } from '@app/ui-kit/pipes/translate.pipe';
import { HotelButtonComponent } from './hotel-button.component';

/** When, where and why a trip goes, and where its traveller sleeps next. */
@Component({
  selector: 'app-voyage-heading',
  templateUrl: './voyage-heading.component.html',
  styleUrls: ['./pill.scss', './voyage-heading.component.scss'],
  imports: [DateUtcPipe, HotelButtonComponent, IonIcon, TranslatePipe],
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class VoyageHeadingComponent {
  readonly voyage = input.required<Voyage>();
  /**
   * Must be bound even when there is no hotel; null says so.
   */
  readonly nextHotel = input.required<ProchainHotel | null>();

  /**
   * Folded at first. A new trip in the input does not fold it again, as nothing links the two.
   */
  protected readonly objectif = signal(false);

  protected showObjectives(): void {
    this.objectif.update((isOpen) => !isOpen);
  }
}
