/*
 * Draws a button for the next hotel, with a small sign for the security level of the place, and
 * opens the details in a popover. The sign is derived from the hotel input through a fixed table,
 * while a signal of its own tells assistive technology whether the popover is open.
 */
import { ChangeDetectionStrategy, Component, computed, inject, input, signal } from '@angular/core';
import { IonIcon } from '@ionic/angular/ion-icon';
import { PopoverService } from '@app/core/overlays/popover.service';
import { NiveauAlerte } from '@app/domain/travel/alertes.records';
import type { ProchainHotel } from '@app/domain/travel/prestation.records';
import { TranslatePipe } from '@app/ui-kit/pipes/translate.pipe';
import { HotelComponent } from '../popovers/hotel.component';

/**
 * The three numbered levels share one icon and differ by colour alone. The Record type makes the
 * compiler ask for an entry when a level is added.
 */
const PICTOS: Readonly<Record<NiveauAlerte, readonly [icon: string, color: string]>> = {
  [NiveauAlerte.information]: ['information', 'primary'],
  [NiveauAlerte.niveau1]: ['warning', 'warning'],
  [NiveauAlerte.niveau2]: ['warning', 'caution'],
  [NiveauAlerte.niveau3]: ['warning', 'danger'],
};

/** Opens the next hotel, and shows on its corner how safe the place is. */
@Component({
  selector: 'app-hotel-button',
  template: `
    <button type="button" [attr.aria-expanded]="downHotel()" (click)="showHotel($event)">
      <i class="qel qel-hotel1" aria-hidden="true"></i>
      {{ 'hotel' | translate }}
      <ion-icon class="chevron" name="chevron-down" aria-hidden="true" />
      @if (picto(); as picto) {
        <span [class]="'picto ion-color-' + picto[1]"><ion-icon [name]="picto[0]" aria-hidden="true" /></span>
      }
    </button>
  `,
  styleUrls: ['./pill.scss', './hotel-button.component.scss'],
  imports: [IonIcon, TranslatePipe],
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class HotelButtonComponent {
  readonly hotel = input.required<ProchainHotel>();

  private readonly popovers = inject(PopoverService);

  protected readonly downHotel = signal(false);
  /**
   * A hotel without alerts or without a level is looked up under -1, for which the table has no
   * entry: the result is undefined and the template draws no sign. With niveau2 it is the warning
   * icon in the colour caution.
   */
  protected readonly picto = computed(() => PICTOS[this.hotel().alertesSecurite?.niveau ?? (-1 as NiveauAlerte)]);

  /**
   * The flag is raised before the popover is asked for and lowered when the promise of show
   * resolves, so aria-expanded is true in between. The event goes along to the popover service.
   */
  protected async showHotel(event: Event): Promise<void> {
    this.downHotel.set(true);
    await this.popovers.show(HotelComponent, { hotel: this.hotel() }, { event, cssClass: 'popover-css-hotel' });
    this.downHotel.set(false);
  }
}
