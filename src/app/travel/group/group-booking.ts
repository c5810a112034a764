/*
 * Decides how a booking appears to the rest of the group: its icon, whether it is shown, whether
 * its time counts and which facts it lists. Everything follows from the kind of booking and its
 * fields, without any state. Facts travel as arrays, so a missing one is an empty array that
 * vanishes when spread.
 */
import type { TextKey } from '@app/core/texts/text-key';
import { type Prestation, TypePrestation, texteAdresse } from '@app/domain/travel/prestation.records';

interface BookingFact {
  /**
   * Missing for a Location, whose value stands alone.
   */
  label?: TextKey;
  value: string;
  half?: boolean;
}

/** A name of the toolkit's icons, or the classes of an icon font. */
interface BookingIcon {
  icon?: string;
  glyph?: string;
}

const CAR: BookingIcon = { icon: 'car' };

/**
 * The type promises an entry for any number, yet a kind that is not listed gives undefined;
 * bookingIcon catches that.
 */
const ICONS: Readonly<Record<number, BookingIcon>> = {
  [TypePrestation.Avion]: { icon: 'airplane' },
  [TypePrestation.Train]: { icon: 'train' },
  [TypePrestation.Hotel]: { icon: 'bed' },
  [TypePrestation.Location]: CAR,
  [TypePrestation.VehiculeSociete]: { glyph: 'qel qel-voiture-entreprise' },
  [TypePrestation.VehiculePersonnel]: { glyph: 'qel qel-Voiture-perso' },
  [TypePrestation.AvionTrain]: { glyph: 'qel qel-transport-zeph' },
  10: CAR,
  11: CAR,
  12: CAR,
  [TypePrestation.Taxi]: CAR,
  [TypePrestation.Autre]: { icon: 'calendar' },
};

/**
 * Kinds numbered above Autre without an entry share the document icon. Any other unlisted kind
 * gets an empty object, which can still be spread into a card.
 */
export const bookingIcon = (type: TypePrestation): BookingIcon =>
  ICONS[type] ?? (type > TypePrestation.Autre ? { icon: 'document-text-outline' } : {});

export const isShown = (type: TypePrestation): boolean => type !== TypePrestation.Masquee;

/** Hotels and two of the company's own kinds hold for the day. */
export const hasTime = (type: number): boolean => ![TypePrestation.Hotel as number, 51, 53].includes(type);

/** What another traveller is told of a booking. */
export function bookingFacts(prestation: Prestation): BookingFact[] {
  const { adresse, nomHotel, numeroSiege, vehicule, villeDebut, voiture } = prestation;
  const type: TypePrestation = prestation.typePrestation;
  // Unlike fact(), this keeps the line when the value is missing: a taxi without an address still
  // yields 'lieu' with an empty text.
  const place = (value?: string | null): BookingFact[] => [{ label: 'lieu', value: value ?? '' }];
  switch (type) {
    case TypePrestation.Avion:
      return place(villeDebut?.nom);
    case TypePrestation.Train:
      return [
        ...place(villeDebut?.fullName),
        ...fact('voiture', voiture, true),
        ...fact('numSiege', numeroSiege, true),
      ];
    case TypePrestation.Hotel:
      // The street decides on the address: with a commune alone the line is left out altogether.
      // The hotel's name is judged separately.
      return [...(adresse?.adresseLine ? place(hotelAddress(adresse)) : []), ...fact('nomDeLHotel', nomHotel)];
    case TypePrestation.Location:
      return [{ value: villeDebut?.fullName ?? '' }];
    case TypePrestation.VehiculeSociete:
    case TypePrestation.VehiculePersonnel:
      return fact('immatriculation', vehicule);
    case TypePrestation.Taxi:
      // The address comes as a record or as a text; both end up as one text.
      return place(texteAdresse(prestation.adresseDepart));
    default:
      // Rests on the order of the enum's numbers: kind 61 with a town tells its place, kind 20
      // with the same town tells nothing.
      return type > TypePrestation.Autre && villeDebut ? place(villeDebut.nom) : [];
  }
}

/**
 * An empty text counts as missing, like null and undefined.
 */
const fact = (label: TextKey, value?: string | null, half?: boolean): BookingFact[] =>
  value ? [{ label, value, half }] : [];

/** "8 quai Rambaud 69002 France: Lyon", without what is missing. */
function hotelAddress({ adresseLine, codePostal, pays, commune }: NonNullable<Prestation['adresse']>): string {
  const street = [adresseLine, codePostal, pays].filter(Boolean).join(' ');
  // Filtering before joining leaves no stray separator: '6 quai Rambaud' and 'Lyon' give '6 quai
  // Rambaud: Lyon', and without a commune the street stands alone.
  return [street, commune].filter(Boolean).join(': ');
}
