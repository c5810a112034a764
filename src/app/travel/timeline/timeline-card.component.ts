/*
 * Frames an element of a trip with what its cards have in common and picks the body to put inside.
 * The kind is derived from the element first; the body follows from the kind, while picture,
 * button and state are worked out from the element by the helpers of the look. Whether the card is
 * open is its own local state. A tap on the state opens a popover that explains it.
 */
import { ChangeDetectionStrategy, Component, computed, inject, input, signal } from '@angular/core';
import { IonIcon } from '@ionic/angular/ion-icon';
import { PopoverService } from '@app/core/overlays/popover.service';
import { EtatPrestation, type Prestation, type PrestationDetails } from '@app/domain/travel/prestation.records';
import { TravelPictoAlerteComponent } from '@app/ui-kit/badges/travel-picto-alerte.component';
import { DateUtcPipe } from '@app/ui-kit/pipes/format.pipes';
import { TranslatePipe } from '@app/ui-kit/pipes/translate.pipe';
import { EmpreinteCarboneEstimationComponent } from '../empreinte-carbone/empreinte-carbone-estimation.component';
import { TravelHorsPolitiqueComponent } from '@app/ui-kit/travel/hors-politique.component';
import { StatusComponent } from '../popovers/status.component';
import { CardDetailsComponent } from './card-details.component';
import { cardKind } from './card-kind';
import { LOOKS, cardPicture, cardToggle, getStatus } from './card-look';
import { JourneyBodyComponent } from './journey-body.component';
import { MeetingBodyComponent } from './meeting-body.component';
import { OtherBodyComponent } from './other-body.component';
import { RoadBodyComponent } from './road-body.component';

/**
 * An element of a trip: what all cards share, around the body of its kind. The details come after the card, and leave
 * it open or closed as it is.
 */
@Component({
  selector: 'app-timeline-card',
  templateUrl: './timeline-card.component.html',
  styleUrl: './timeline-card.component.scss',
  imports: [
    CardDetailsComponent,
    DateUtcPipe,
    EmpreinteCarboneEstimationComponent,
    IonIcon,
    JourneyBodyComponent,
    MeetingBodyComponent,
    OtherBodyComponent,
    RoadBodyComponent,
    TranslatePipe,
    TravelHorsPolitiqueComponent,
    TravelPictoAlerteComponent,
  ],
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class TimelineCardComponent {
  /** Of a kind that has a card. */
  readonly presta = input.required<Prestation>();
  /**
   * Bound later than the element, if at all; nothing computed in this class depends on it.
   */
  readonly details = input<PrestationDetails>();
  readonly isPassed = input(false);

  private readonly popovers = inject(PopoverService);

  /**
   * On the class so that the template can compare the state with it.
   */
  protected readonly Confirmee = EtatPrestation.Confirmee;
  protected readonly isOpen = signal(false);

  /**
   * The assertion rests on the rule for presta: an element without a card would give undefined
   * here, and body and picture would fail on it.
   */
  protected readonly kind = computed(() => cardKind(this.presta())!);
  protected readonly body = computed(() => LOOKS[this.kind()].body);
  protected readonly picture = computed(() => cardPicture(this.presta()));
  protected readonly toggle = computed(() => cardToggle(this.presta()));
  /**
   * Undefined for an issued ticket, which has no word in the table.
   */
  protected readonly status = computed(() => getStatus(this.presta().statut));
  /**
   * Rules out 'autre' and 'service' by their common body. 'vehicule' needs a test of its own,
   * because it shares the body 'road' with rentals and taxis, which do pass.
   */
  protected readonly hasEmpreinte = computed(() => this.body() !== 'other' && this.kind() !== 'vehicule');

  /**
   * The popover requires text for both channel and type, so a missing label is passed as an empty
   * one. The tap goes along as the event, from which an Ionic popover takes its position.
   */
  protected showStatus(event: Event): void {
    const { canalResa, statut, typePrestationLibelle } = this.presta();
    void this.popovers.show(
      StatusComponent,
      { canal: canalResa?.libelle ?? '', statut, type: typePrestationLibelle ?? '' },
      { event, cssClass: 'popover-css-status', showBackdrop: false },
    );
  }
}
