/*
 * Builds the entries of a trip's timeline: bookings, meetings and memos, all in one record type.
 * The factory for bookings looks up label, icon and category by type, then writes dates, places
 * and price both on the record and into its details, so that the list and the opened booking
 * agree. Meetings and memos start from a common blank without price or type instead. What the
 * entry is can be read from typeTimeLineElement, which the two predicates at the end test.
 */
import type { Montant } from '@app/core/records';
import type { Prestation, PrestationDetails } from '@app/domain/travel/prestation.records';
import type { Address } from './addresses.ts';

// Bookings bear the names of the interface: they are sent as they stand.

export interface Place {
  nom: string;
  libelle: string;
  trigramme: string;
  fullName: string;
}

/**
 * Derives both display names from the parts: "Paris (CDG)" as the label and "Paris, France" as the
 * full name.
 */
const place = (nom: string, trigramme: string, country: string): Place => ({
  nom,
  libelle: `${nom} (${trigramme})`,
  trigramme,
  fullName: `${nom}, ${country}`,
});

/**
 * Bookings refer to these objects directly, without a copy, so a change to one shows in every
 * booking that names the place.
 */
export const PLACES = {
  paris: place('Paris', 'CDG', 'France'),
  lyon: place('Lyon', 'LYS', 'France'),
  lille: place('Lille', 'LIL', 'France'),
  nantes: place('Nantes', 'NTE', 'France'),
  toulouse: place('Toulouse', 'TLS', 'France'),
  marseille: place('Marseille', 'MRS', 'France'),
  vienna: place('Vienna', 'VIE', 'Austria'),
  graz: place('Graz', 'GRZ', 'Austria'),
  berlin: place('Berlin', 'BER', 'Germany'),
  munich: place('Munich', 'MUC', 'Germany'),
  warsaw: place('Warsaw', 'WAW', 'Poland'),
  milan: place('Milan', 'MXP', 'Italy'),
  london: place('London', 'LHR', 'United Kingdom'),
  istanbul: place('Istanbul', 'IST', 'Türkiye'),
};

/**
 * The numbers are sent as they stand and also key KINDS. A type added here needs a row there, or
 * its bookings come out with an empty label and the bare icon "qel-".
 */
export const BookingType = {
  flight: 1,
  train: 2,
  hotel: 3,
  rental: 4,
  companyCar: 5,
  ownCar: 6,
  /** For the accounts alone: no screen shows it. */
  fee: 7,
  flightAndTrain: 8,
  taxi: 17,
  parking: 51,
  pass: 53,
  freight: 55,
  insurance: 61,
  invitation: 71,
} as const;

export const BookingState = {
  requested: 0,
  toBook: 1,
  booked: 2,
  toConfirm: 3,
  confirmed: 4,
  issued: 5,
  toCancel: 6,
  cancelled: 7,
  travelled: 8,
} as const;

/** Which parts of its two dates a booking shows. */
export const Times = { wholeDay: 1, hours: 2, days: 3, daysAndHours: 4, hour: 5 } as const;

const Category = { booking: 1, service: 3, document: 4 } as const;
const Element = { booking: 1, meeting: 2, memo: 3 } as const;

/**
 * The glyph is put behind "qel-" unchanged, capitals included, so "avion" becomes "qel-avion" and
 * "Voiture-perso" keeps its V. The last member is the default for showing the entry on the
 * timeline; a caller can override it through more.
 */
const KINDS: Record<number, [label: string, glyph: string, category: number, isOnTimeline: boolean]> = {
  [BookingType.flight]: ['Flight', 'avion', Category.booking, true],
  [BookingType.train]: ['Train', 'train', Category.booking, true],
  [BookingType.hotel]: ['Hotel', 'hotel', Category.booking, true],
  [BookingType.rental]: ['Car rental', 'voiture', Category.booking, true],
  [BookingType.companyCar]: ['Company car', 'voiture-entreprise', Category.booking, true],
  [BookingType.ownCar]: ['Own car', 'Voiture-perso', Category.booking, true],
  [BookingType.fee]: ['Agency fee', 'frais', Category.booking, true],
  [BookingType.flightAndTrain]: ['Flight and train', 'transport-zeph', Category.booking, true],
  [BookingType.taxi]: ['Taxi', 'taxi', Category.booking, true],
  [BookingType.parking]: ['Parking', 'parking', Category.booking, true],
  [BookingType.pass]: ['Fair pass', 'badge', Category.service, true],
  [BookingType.freight]: ['Freight', 'colis', Category.booking, true],
  [BookingType.insurance]: ['Travel insurance', 'shield_dcp', Category.service, false],
  [BookingType.invitation]: ['Letter of invitation', 'document', Category.document, false],
};

/** What only the approver of a trip reads of its bookings. */
interface ApproverDetails {
  prix?: Montant & { conditionTarifaire?: string };
  motifHorsPolitique?: string;
  meilleurPrixOnline?: Montant;
  nbChambres?: number;
  nbNuits?: number;
}

/**
 * Dates are required here and the price may be null, which is how meetings and memos have it;
 * check it before reading an amount.
 */
export interface Booking extends Prestation {
  /** One of BookingType. */
  typePrestation: number;
  dateDebut: string;
  dateFin: string;
  prix: Montant | null;
  /** What the traveller sees once he opens the booking. */
  details: PrestationDetails;
  /**
   * Kept apart from details, since details are what the traveller sees. The factories always set
   * it, empty where there is nothing to tell.
   */
  approverDetails: ApproverDetails;
}

export const euros = (montant: number): Montant => ({ montant, devise: { code: 'EUR' } });

/**
 * Takes all four parts as given and has no position on the map, unlike the function of the same
 * name in addresses.ts.
 */
export const address = (adresseLine: string, codePostal: string, commune: string, pays: string) => ({
  adresseLine,
  codePostal,
  commune,
  pays,
  formattedAddress: `${adresseLine}, ${codePostal} ${commune}, ${pays}`,
});

type Period = [start: string, end: string];
/**
 * Leaves out dates and price on purpose: more reaches only the outer record, so passing them there
 * would make it differ from its details. They have parameters of their own.
 */
type More = Omit<Partial<Prestation>, 'dateDebut' | 'dateFin' | 'prix'>;

/** A booking from one place to another; a stay names one place. */
export function booking(
  type: number,
  [from, to = from]: [Place, Place?],
  [dateDebut, dateFin]: Period,
  price: number,
  more: More = {},
  details: PrestationDetails = {},
  approverDetails: ApproverDetails = {},
): Booking {
  // An unknown type does not fail; it yields a booking without a label that still appears on the
  // timeline.
  const [label, glyph, category, isShowOnTimeLine] = KINDS[type] ?? ['', '', Category.booking, true];
  // Goes into the record and its details alike. isHorsPolitique is taken out of more here because
  // more itself is not spread into the details. Both levels share the same price object: changing
  // its amount in place shows in both, while assigning a new prix to the record leaves the details
  // with the old one.
  const both = {
    dateDebut,
    dateFin,
    villeDebut: from,
    villeFin: to,
    canalResa: { libelle: 'Travel desk' },
    prix: euros(price),
    isHorsPolitique: more.isHorsPolitique ?? false,
  };
  // The order of the spreads decides who wins: more comes after the defaults, so a caller can set
  // another statut, id or way of showing the times, and details comes last within its own object.
  // A place replaced through more changes the record alone.
  return {
    id: 0,
    typePrestation: type,
    typePrestationLibelle: label,
    icone: `qel-${glyph}`,
    categorieTypePresta: category,
    infoDateTravel: { categorie: category },
    typeTimeLineElement: Element.booking,
    isShowOnTimeLine,
    statut: BookingState.confirmed,
    typeAffichageJournee: Times.daysAndHours,
    isAnnulable: true,
    ...both,
    ...more,
    details: { ...both, libelleRemarque: 'Remark', ...details },
    approverDetails,
  };
}

/**
 * The common base of meetings and memos. Type 0 is no BookingType and finds no row in KINDS, so
 * code that looks up the type has to rule these entries out first, for instance with isBooked.
 */
const unbooked = (dateDebut: string, dateFin: string) => ({
  id: 0,
  typePrestation: 0,
  categorieTypePresta: 0,
  isShowOnTimeLine: true,
  statut: BookingState.confirmed,
  dateDebut,
  dateFin,
  prix: null,
  details: {},
  approverDetails: {},
});

/**
 * Only the formatted line of the address is needed, so both an Address and the result of address()
 * fit.
 */
export const meeting = (
  libelle: string,
  [start, end]: Period,
  adresse: Pick<Address, 'formattedAddress'>,
  more: More = {},
): Booking => ({
  ...unbooked(start, end),
  typeTimeLineElement: Element.meeting,
  typeAffichageJourneeRendezVous: Times.hours,
  libelle,
  adresse,
  ...more,
});

/**
 * A memo marks a moment rather than a span: its one date serves as start and end.
 */
export const memo = (commentaire: string, date: string): Booking => ({
  ...unbooked(date, date),
  typeTimeLineElement: Element.memo,
  commentaire,
});

/**
 * Says what kind of entry it is, not how far the booking got: one with the state requested or
 * cancelled counts too.
 */
export const isBooked = ({ typeTimeLineElement }: Booking) => typeTimeLineElement === Element.booking;
export const isMeeting = ({ typeTimeLineElement }: Booking) => typeTimeLineElement === Element.meeting;
