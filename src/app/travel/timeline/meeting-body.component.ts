/*
 * Shows when a meeting takes place, its label and, if there is one, its address. The way the day
 * is to be displayed decides everything about the time: a whole day gets a fixed text, and the
 * other ways get a start and an end written in one common pattern.
 */
import { ChangeDetectionStrategy, Component, computed, inject, input } from '@angular/core';
import { IonIcon } from '@ionic/angular/ion-icon';
import { FormatService } from '@app/domain/format/format.service';
import { type Prestation, TypeAffichageJournee } from '@app/domain/travel/prestation.records';
import { TranslatePipe } from '@app/ui-kit/pipes/translate.pipe';
import { AddressComponent } from '@app/ui-kit/travel/address.component';
import { StopsComponent } from '@app/ui-kit/travel/stops.component';

/**
 * The values are read at run time, so the enum has to be imported as a value, not as a type.
 */
const { JourneeEntiere, UnJourAvecHeures, PlusieursJoursAvecHeures } = TypeAffichageJournee;

/** When and where to meet. */
@Component({
  selector: 'app-meeting-body',
  template: `
    @if (isWholeDay()) {
      <span>{{ 'journeeEntiere' | translate }}</span>
    } @else {
      <qel-stops [from]="start()" [to]="end()" end="ellipse-outline" />
    }
    <b class="capitals">{{ presta().libelle }}</b>
    @if (presta().adresse?.formattedAddress; as address) {
      <span class="line">
        <ion-icon name="location-outline" aria-hidden="true" />
        <qel-address [address]="address" />
      </span>
    }
  `,
  styleUrl: './body.scss',
  imports: [AddressComponent, IonIcon, StopsComponent, TranslatePipe],
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class MeetingBodyComponent {
  readonly presta = input.required<Prestation>();

  private readonly format = inject(FormatService);

  private readonly display = computed(() => this.presta().typeAffichageJourneeRendezVous);
  protected readonly isWholeDay = computed(() => this.display() === JourneeEntiere);
  /**
   * Only the two ways with hours put the time (LT) before the date. A meeting over several days
   * without hours shows weekday, day and month alone.
   */
  private readonly pattern = computed(() =>
    this.display() === UnJourAvecHeures || this.display() === PlusieursJoursAvecHeures
      ? 'LT dddd Do MMMM'
      : 'dddd Do MMMM',
  );
  /**
   * Computed lazily: for a whole day the template reads neither start nor end, and nothing is
   * formatted.
   */
  protected readonly start = computed(() => this.format.formatDateUtc(this.presta().dateDebut, this.pattern()));
  protected readonly end = computed(() => this.format.formatDateUtc(this.presta().dateFin, this.pattern()));
}
