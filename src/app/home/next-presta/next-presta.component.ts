/*
 * Works out what the card of the next booking displays. Everything derives from the single input
 * through computed signals: presta unwraps the booking, body turns its type number into a kind of
 * layout, and the others prepare the title and the text lines for the template. The class holds no
 * state of its own, so a new input refreshes the whole card.
 */
import { ChangeDetectionStrategy, Component, computed, input } from '@angular/core';
import { IonIcon } from '@ionic/angular/ion-icon';
import dayjs from 'dayjs';
import type { TextKey } from '@app/core/texts/text-key';
import {
  CategorieTypePresta,
  type ProchainePresta,
  TypePrestation,
  texteAdresse,
} from '@app/domain/travel/prestation.records';
import { TravelPictoAlerteComponent } from '@app/ui-kit/badges/travel-picto-alerte.component';
import { DateUtcPipe, TranslateOneOrManyPipe } from '@app/ui-kit/pipes/format.pipes';
import { TranslatePipe } from '@app/ui-kit/pipes/translate.pipe';

type Body = 'plane' | 'rail' | 'hotel' | 'rental' | 'taxi' | 'vehicle' | 'other';

/**
 * A type without an entry here, and not above Taxi, gets no body; the tests expect an empty card
 * for 7, 9 and 16.
 */
const BODIES: Readonly<Partial<Record<TypePrestation, Body>>> = {
  [TypePrestation.Avion]: 'plane',
  [TypePrestation.Train]: 'rail',
  [TypePrestation.Hotel]: 'hotel',
  [TypePrestation.Location]: 'rental',
  [TypePrestation.VehiculeSociete]: 'vehicle',
  [TypePrestation.VehiculePersonnel]: 'vehicle',
  [TypePrestation.AvionTrain]: 'rail',
  [TypePrestation.Taxi]: 'taxi',
};

const TITLES: Readonly<Record<number, TextKey>> = {
  [CategorieTypePresta.Reservation]: 'maProchainePresta',
  [CategorieTypePresta.Service]: 'monProchainService',
};

/** The user's next booking, with the lines that matter for its kind. Times are those of the place, kept as UTC. */
@Component({
  selector: 'qel-next-presta',
  templateUrl: './next-presta.component.html',
  styleUrl: './next-presta.component.scss',
  imports: [DateUtcPipe, IonIcon, TranslateOneOrManyPipe, TranslatePipe, TravelPictoAlerteComponent],
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class NextPrestaComponent {
  readonly nextPresta = input<ProchainePresta>();

  /**
   * Turns a null booking into undefined, so that the signals below have one empty case to handle.
   */
  protected readonly presta = computed(() => this.nextPresta()?.prestation ?? undefined);

  protected readonly body = computed((): Body | undefined => {
    const type = this.presta()?.typePresta.idTypePrestation;
    if (!type) return undefined;
    // Relies on the numeric order of the enum: whatever lies above Taxi is another service. With
    // Taxi at 17, type 18 gives 'other', while 7 is looked up and gives undefined.
    return type > TypePrestation.Taxi ? 'other' : BODIES[type];
  });

  protected readonly title = computed((): TextKey | undefined =>
    this.body() === 'other' ? TITLES[this.presta()?.model?.categorieTypePresta ?? 0] : 'maProchainePresta',
  );

  /** Coach, seat and reference of a train; its number and class only accompany them. */
  protected readonly trainDetails = computed((): { label: TextKey; value: string }[] => {
    const presta = this.presta();
    // AvionTrain shares the rail body but stops here, so it has no details.
    if (presta?.typePresta.idTypePrestation !== TypePrestation.Train) return [];
    const { trainNumber, classeLibelle, voiture, siegeNumber, pnr } = presta;
    // Train number 6603 alone gives an empty list; with seat 61 the list is train 6603, siege 61.
    if (!voiture && !siegeNumber && !pnr) return [];
    const details: { label: TextKey; value?: string | null }[] = [
      { label: 'train', value: trainNumber },
      { label: 'classe', value: classeLibelle },
      { label: 'voiture', value: voiture },
      { label: 'siege', value: siegeNumber },
      { label: 'dossier', value: pnr },
    ];
    // Drops the empty values and, unlike a plain filter, narrows the rest to strings without a
    // cast.
    return details.flatMap(({ label, value }) => (value ? { label, value } : []));
  });

  protected readonly hotel = computed(() => {
    const { nomHotel, adresse, ville } = this.presta() ?? {};
    // 'Central' and '1 quai' give 'Central - 1 quai'. One of them alone stands without the dash,
    // and when both are missing the empty string falls through to the city.
    return [nomHotel, adresse?.formattedAddress].filter(Boolean).join(' - ') || ville?.libelle;
  });

  protected readonly agency = computed(() => {
    const { villeDebut, compagnieLibelle } = this.presta() ?? {};
    return [villeDebut?.nom, compagnieLibelle].filter(Boolean).join(' - ');
  });

  protected readonly departure = computed(() => texteAdresse(this.presta()?.adresseDepart));

  /** A start at midnight stands for a booking without a time of day. */
  protected showTimePersoPro(value: string | null | undefined): boolean {
    // Read in UTC because local time would move midnight: in Paris in winter it would become 01:00
    // and be shown as a real time. The call needs the utc plugin of dayjs to be registered
    // beforehand.
    return !!value && dayjs.utc(value).format('HH:mm') !== '00:00';
  }
}
