import { day } from './days.ts';
import type { StoredFile } from './files.ts';

/** States of a trip. */
export const TripState = { draft: 1, waiting: 2, approved: 3, refused: 5, finished: 6 } as const;

const place = (nom: string, trigramme: string, country: string) => ({
  nom,
  libelle: `${nom} (${trigramme})`,
  trigramme,
  fullName: `${nom}, ${country}`,
});
const PARIS = place('Paris', 'CDG', 'France');
const LYON = place('Lyon', 'LYS', 'France');
const VIENNA = place('Vienna', 'VIE', 'Austria');
const BERLIN = place('Berlin', 'BER', 'Germany');
const WARSAW = place('Warsaw', 'WAW', 'Poland');

const address = (adresseLine: string, codePostal: string, commune: string, pays: string) => ({
  adresseLine,
  codePostal,
  commune,
  pays,
  formattedAddress: `${adresseLine}, ${codePostal} ${commune}, ${pays}`,
});

export const BookingType = { flight: 1, train: 2, hotel: 3, car: 4, taxi: 17 } as const;

const KINDS: Record<number, { libelle: string; icone: string }> = {
  [BookingType.flight]: { libelle: 'Flight', icone: 'qel-avion' },
  [BookingType.train]: { libelle: 'Train', icone: 'qel-train' },
  [BookingType.hotel]: { libelle: 'Hotel', icone: 'qel-hotel' },
  [BookingType.car]: { libelle: 'Car rental', icone: 'qel-voiture' },
  [BookingType.taxi]: { libelle: 'Taxi', icone: 'qel-taxi' },
};

interface BookingSeed {
  id: number;
  type: number;
  dateDebut: string;
  dateFin: string;
  villeDebut: ReturnType<typeof place>;
  villeFin?: ReturnType<typeof place>;
  price: number;
  more?: BookingMore;
  details?: BookingDetails;
}

/** Members of the timeline's record that only some kinds carry. */
interface BookingMore {
  statut?: number;
  duree?: string;
  voiture?: string;
  numeroSiege?: string;
  heureLimiteEmbarquement?: string;
  nomHotel?: string;
  adresse?: ReturnType<typeof address>;
  nombre?: number;
  voyageur?: { nom: string; prenom: string };
  listEmpreinte?: { empreinteCarbone: number; typeTransport: string }[];
  alertesSecurite?: { niveau: number; alertes: { id: number }[] };
}

/** What the traveller sees once he opens the booking. */
interface BookingDetails {
  pnr?: string;
  numConfirmation?: string;
  numeroVol?: string;
  numeroTerminal?: string;
  dureeVolFormatted?: string;
  numeroTrain?: string;
  compagnie?: { code: string; libelle: string };
  classe?: { code: string; libelle: string };
}

function booking({ id, type, price, more, details, villeFin, ...dates }: BookingSeed) {
  const prix = { montant: price, devise: { code: 'EUR' } };
  const canalResa = { libelle: 'Travel desk' };
  const voyageur = { nom: 'Martin', prenom: 'Alice' };
  return {
    id,
    typePrestation: type,
    typePrestationLibelle: KINDS[type]?.libelle ?? '',
    icone: KINDS[type]?.icone ?? '',
    categorieTypePresta: 1,
    typeTimeLineElement: 1,
    typeAffichageJournee: 4,
    isShowOnTimeLine: true,
    infoDateTravel: { categorie: 1 },
    statut: 4,
    villeFin: villeFin ?? dates.villeDebut,
    voyageur,
    canalResa,
    isAnnulable: true,
    isHorsPolitique: false,
    prix,
    ...dates,
    ...more,
    details: { canalResa, voyageur, prix, isHorsPolitique: false, ...details },
  };
}

export type Booking = ReturnType<typeof booking>;

/** A warning about the place of a trip. Its two readers confirm it each for himself. */
export interface SecurityAlert {
  id: number;
  libelle: string;
  niveau: number;
  zone: string;
  message: string;
  isLectureExigee: boolean;
  readAt: { traveller?: string; approver?: string };
}

const demonstration = (id: number, zone: string): SecurityAlert => ({
  id,
  libelle: 'Demonstrations in the centre',
  niveau: 1,
  zone,
  message: '<p>Marches are announced for the weekend. <b>Keep away from the main squares</b> and allow more time.</p>',
  isLectureExigee: true,
  readAt: {},
});

export interface Appointment {
  id: number;
  libelle: string;
  dateDebut: string;
  dateFin: string;
  adresse: { formattedAddress: string };
  libelleSource: string;
  commentaire: string;
}

interface TripSeed {
  id: number;
  owner: number;
  state: number;
  purpose: string;
  start: string;
  end: string;
  destination: ReturnType<typeof place>;
  submitted?: string;
  decided?: string;
  /** Why it was refused. */
  cause?: string;
  alerts?: SecurityAlert[];
  appointments?: Appointment[];
  /** Colleagues who travel along. */
  companions?: number[];
  bookings?: BookingSeed[];
}

const trip = ({ bookings = [], alerts = [], appointments = [], companions = [], ...seed }: TripSeed) => ({
  ...seed,
  alerts,
  appointments,
  companions,
  attachments: [] as StoredFile[],
  number: String(2400 + seed.id),
  bookings: bookings.map(booking),
});

export type Trip = ReturnType<typeof trip>;

export const trips = (): Trip[] => [
  trip({
    id: 1,
    owner: 1,
    state: TripState.draft,
    purpose: 'Supplier audit',
    start: day(34, '08:00'),
    end: day(36, '18:00'),
    destination: BERLIN,
    bookings: [
      {
        id: 11,
        type: BookingType.train,
        dateDebut: day(34, '08:05'),
        dateFin: day(34, '16:10'),
        villeDebut: PARIS,
        villeFin: BERLIN,
        price: 148,
        more: { statut: 0, duree: '8 h 05', voiture: '12', numeroSiege: '64' },
        details: { numeroTrain: 'ICE 9551', classe: { code: '2', libelle: 'Second class' } },
      },
    ],
  }),
  trip({
    id: 2,
    owner: 1,
    state: TripState.waiting,
    purpose: 'Customer workshop',
    submitted: day(-2, '17:05'),
    appointments: [
      {
        id: 1,
        libelle: 'Workshop with the customer',
        dateDebut: day(20, '09:00'),
        dateFin: day(20, '17:00'),
        adresse: { formattedAddress: 'ul. Prosta 68, 00-838 Warszawa, Poland' },
        libelleSource: 'Calendar',
        commentaire: 'Bring the two prototypes.',
      },
    ],
    start: day(19, '06:40'),
    end: day(21, '21:30'),
    destination: WARSAW,
    bookings: [
      {
        id: 21,
        type: BookingType.flight,
        dateDebut: day(19, '06:40'),
        dateFin: day(19, '09:00'),
        villeDebut: PARIS,
        villeFin: WARSAW,
        price: 236.4,
        more: { statut: 1, heureLimiteEmbarquement: day(19, '06:20') },
        details: { numeroVol: 'LX 1346', dureeVolFormatted: '2 h 20', compagnie: { code: 'LX', libelle: 'Luxa Air' } },
      },
      {
        id: 22,
        type: BookingType.hotel,
        dateDebut: day(19, '14:00'),
        dateFin: day(21, '11:00'),
        villeDebut: WARSAW,
        price: 212,
        more: {
          statut: 1,
          nomHotel: 'Hotel Wisła',
          adresse: address('ul. Dobra 42', '00-312', 'Warszawa', 'Poland'),
          nombre: 2,
        },
      },
    ],
  }),
  trip({
    id: 3,
    owner: 1,
    state: TripState.approved,
    purpose: 'Measurement trade fair',
    submitted: day(-12, '09:00'),
    decided: day(-11, '15:30'),
    alerts: [demonstration(1, 'Vienna')],
    companions: [3],
    start: day(4, '07:15'),
    end: day(7, '20:40'),
    destination: VIENNA,
    bookings: [
      {
        id: 31,
        type: BookingType.flight,
        dateDebut: day(4, '07:15'),
        dateFin: day(4, '09:20'),
        villeDebut: PARIS,
        villeFin: VIENNA,
        price: 189.9,
        more: {
          heureLimiteEmbarquement: day(4, '06:50'),
          listEmpreinte: [{ empreinteCarbone: 182.4, typeTransport: 'airplane' }],
          alertesSecurite: { niveau: 1, alertes: [{ id: 1 }] },
        },
        details: {
          pnr: 'K7QX2M',
          numeroVol: 'LX 2210',
          numeroTerminal: '2D',
          dureeVolFormatted: '2 h 05',
          compagnie: { code: 'LX', libelle: 'Luxa Air' },
          classe: { code: 'Y', libelle: 'Economy' },
        },
      },
      {
        id: 32,
        type: BookingType.hotel,
        dateDebut: day(4, '15:00'),
        dateFin: day(7, '11:00'),
        villeDebut: VIENNA,
        price: 402,
        more: {
          nomHotel: 'Hotel Am Kanal',
          adresse: address('Lände 18', '1020', 'Wien', 'Austria'),
          nombre: 3,
          alertesSecurite: { niveau: 1, alertes: [{ id: 1 }] },
        },
        details: { numConfirmation: 'AK-55812', pnr: 'K7QX2M', classe: { code: '4', libelle: '4 stars' } },
      },
      {
        id: 33,
        type: BookingType.train,
        dateDebut: day(7, '12:30'),
        dateFin: day(7, '20:40'),
        villeDebut: VIENNA,
        villeFin: PARIS,
        price: 134,
        more: {
          duree: '8 h 10',
          voiture: '7',
          numeroSiege: '31',
          listEmpreinte: [{ empreinteCarbone: 12.7, typeTransport: 'train' }],
        },
        details: { pnr: 'T4RN81', numeroTrain: 'RJ 162', classe: { code: '1', libelle: 'First class' } },
      },
    ],
  }),
  trip({
    id: 4,
    owner: 1,
    state: TripState.finished,
    purpose: 'Sales training',
    submitted: day(-60, '10:00'),
    decided: day(-59, '11:00'),
    start: day(-41, '07:00'),
    end: day(-40, '19:00'),
    destination: LYON,
    bookings: [
      {
        id: 41,
        type: BookingType.train,
        dateDebut: day(-41, '07:00'),
        dateFin: day(-41, '09:02'),
        villeDebut: PARIS,
        villeFin: LYON,
        price: 74,
        more: { statut: 8, duree: '2 h 02' },
        details: { numeroTrain: '6603', classe: { code: '2', libelle: 'Second class' } },
      },
    ],
  }),
  trip({
    id: 5,
    owner: 3,
    state: TripState.waiting,
    purpose: 'Recruitment day',
    submitted: day(-1, '12:20'),
    alerts: [demonstration(2, 'Lyon')],
    start: day(12, '08:00'),
    end: day(12, '19:30'),
    destination: LYON,
    bookings: [
      {
        id: 51,
        type: BookingType.train,
        dateDebut: day(12, '08:00'),
        dateFin: day(12, '10:02'),
        villeDebut: PARIS,
        villeFin: LYON,
        price: 92,
        more: { duree: '2 h 02', voyageur: { nom: 'Petit', prenom: 'Chloé' } },
      },
    ],
  }),
];
