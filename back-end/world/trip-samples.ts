import { HOME, OFFICE, PLANT } from './addresses.ts';
import {
  address,
  booking,
  BookingState,
  BookingType,
  euros,
  meeting,
  memo,
  PLACES,
  Times,
  type Booking,
  type Place,
} from './bookings.ts';
import { day } from './days.ts';
import type { Files } from './files.ts';
import { pdf } from './pdf.ts';
import type { Person } from './people.ts';
import { FILES } from './reference.ts';
import { BRUNO, GROUPS, type Step } from './signatories.ts';
import { trip, TripState, type SecurityAlert, type Trip, type TripSeed } from './trips.ts';

const {
  paris,
  lyon,
  lille,
  nantes,
  toulouse,
  marseille,
  vienna,
  graz,
  berlin,
  munich,
  warsaw,
  milan,
  london,
  istanbul,
} = PLACES;

const ALICE = 1;
const CHLOE = 3;

const alert = (libelle: string, niveau: number, zone: string, message: string, mustRead = false): SecurityAlert => ({
  id: 0,
  libelle,
  niveau,
  zone,
  message,
  isLectureExigee: mustRead,
  readAt: {},
});

const demonstration = (zone: string) =>
  alert(
    'Demonstrations in the centre',
    1,
    zone,
    '<p>Marches are announced for the weekend. <b>Keep away from the main squares</b> and allow more time.</p>',
    true,
  );
const earthquake = (zone: string) =>
  alert(
    'Earthquake: some roads are closed',
    3,
    zone,
    '<p>Several districts are without electricity.</p><ul><li>Call the assistance before you leave.</li>' +
      '<li>Carry water and a torch.</li><li>Do not enter damaged buildings.</li></ul>',
    true,
  );
const heat = (zone: string) =>
  alert('Heat wave', 2, zone, '<p>Up to 39 °C in the afternoon. Drink enough and avoid the midday sun.</p>');
const measles = () =>
  alert('Check your vaccinations', 0, ' ', '<p>Cases of measles rise worldwide. Ask your doctor for a booster.</p>');

/** The level of a booking's alerts, and how many there are. */
const warned = (niveau: number, count = 1) => ({
  niveau,
  alertes: Array.from({ length: count }, (_, i) => ({ id: i })),
});

const manager = (signed?: Step['signed']): Step => {
  return { label: 'Manager', signatory: BRUNO, isParallel: false, signed };
};
const byBruno = (at: string, refuses = false) => ({ at, by: 2, inNameOf: 2, refuses });
const approvedOn = (offset: number) => ({
  submitted: day(offset - 1, '09:10'),
  steps: [manager(byBruno(day(offset, '15:30')))],
});
const waitingSince = (offset: number) => ({ submitted: day(offset, '17:05'), steps: [manager()] });

const second = { code: '2', libelle: 'Second class' };
const first = { code: '1', libelle: 'First class' };
const economy = { code: 'Y', libelle: 'Economy' };
const luxa = { code: 'LX', libelle: 'Luxa Air' };

const train = (places: [Place, Place], offset: number, from: string, to: string, price: number, statut?: number) =>
  booking(
    BookingType.train,
    places,
    [day(offset, from), day(offset, to)],
    price,
    { ...(statut !== undefined && { statut }), duree: duration(from, to), voiture: '12', numeroSiege: '64' },
    { numeroTrain: '6603', classe: second },
  );

function duration(from: string, to: string): string {
  const minutes = (time: string) => Number(time.slice(0, 2)) * 60 + Number(time.slice(3));
  const length = minutes(to) - minutes(from);
  return `${Math.floor(length / 60)} h ${String(length % 60).padStart(2, '0')}`;
}

const hotel = (place: Place, name: string, street: ReturnType<typeof address>, from: number, nights: number) =>
  booking(
    BookingType.hotel,
    [place],
    [day(from, '15:00'), day(from + nights, '11:00')],
    134 * nights,
    { nomHotel: name, adresse: street, nombre: nights },
    { numConfirmation: `HB-${55_800 + from}`, pnr: 'K7QX2M', classe: { code: '4', libelle: '4 stars' } },
    { nbChambres: 1, nbNuits: nights },
  );

/** One element of every kind. */
const fair = (): Booking[] => [
  booking(
    BookingType.freight,
    [paris, vienna],
    [day(-3, '09:00'), day(-1, '17:00')],
    264,
    { statut: BookingState.travelled },
    {
      libelleDateDebut: 'Collected',
      libelleDateFin: 'Delivered',
      libelleVilleDepart: 'From',
      libelleVilleArrivee: 'To',
      isClasseVisible: true,
      libelleClasse: 'Service',
      classe: { code: 'EXP', libelle: 'Express' },
      isCompagnieVisible: true,
      libelleCompagnie: 'Carrier',
      compagnie: { code: 'BRM', libelle: 'Brumaire Cargo' },
      isNombreVisible: true,
      libelleNombre: 'Crates',
      nombre: 3,
      isRemarqueVisible: true,
      libelleRemarque: 'Remark',
      remarque: 'Crate 2 holds the laser bench: keep it upright.',
    },
  ),
  memo('Take the exhibitor badge and two adaptors. The hall opens to exhibitors at 8.', day(4, '06:00')),
  booking(
    BookingType.flight,
    [paris, vienna],
    [day(4, '07:15'), day(4, '09:20')],
    189.9,
    {
      heureLimiteEmbarquement: day(4, '06:50'),
      listEmpreinte: [{ empreinteCarbone: 182.4, typeTransport: 'avion' }],
      alertesSecurite: warned(1),
    },
    {
      pnr: 'K7QX2M',
      numeroVol: 'LX 2210',
      numeroTerminal: '2D',
      dureeVolFormatted: '2 h 05',
      compagnie: luxa,
      classe: economy,
      voyageur: { nom: 'Martin', prenom: 'Alice' },
    },
    {
      prix: { ...euros(189.9), conditionTarifaire: 'Exchangeable for 60 EUR, no refund.' },
      meilleurPrixOnline: euros(164),
    },
  ),
  booking(
    BookingType.taxi,
    [vienna],
    [day(4, '09:50'), day(4, '10:25')],
    42,
    {
      adresseDepartFull: address('Flughafen, Ankunft 1', '1300', 'Wien', 'Austria'),
      adresseArriveeFull: address('Lände 18', '1020', 'Wien', 'Austria'),
      listEmpreinte: [{ empreinteCarbone: 2.314, typeTransport: 'taxi' }],
    },
    {
      numConfirmation: 'TX-4471',
      heureDescription: '9:50, with a name sign at the exit',
      libClasseExt: 'Estate car',
      nbPassagers: 2,
      infoAgence: 'The driver waits 45 minutes free of charge.',
    },
  ),
  {
    ...hotel(vienna, 'Hotel Am Kanal', address('Lände 18', '1020', 'Wien', 'Austria'), 4, 3),
    alertesSecurite: warned(2, 2),
  },
  meeting(
    'Dinner with the distributor',
    [day(4, '19:00'), day(4, '22:00')],
    address('Taborstraße 33', '1020', 'Wien', 'Austria'),
    { dossier1: FILES[0], commentaire: 'Table for six, booked in the name of Lumen.' },
  ),
  booking(
    BookingType.pass,
    [vienna],
    [day(5, '08:00'), day(6, '18:00')],
    95,
    { alertesSecurite: warned(0) },
    {
      libelleDateDebut: 'Valid from',
      libelleDateFin: 'Valid until',
      isVilleVisible: true,
      libelleVille: 'Place',
      isNombreVisible: true,
      libelleNombre: 'Badges',
      nombre: 2,
    },
  ),
  booking(
    BookingType.rental,
    [vienna, graz],
    [day(6, '18:30'), day(7, '10:00')],
    148,
    {
      isHorsPolitique: true,
      vehicule: 'Velmont Estate or similar',
      nomAgenceDepart: 'Carrelo, Wien Mitte',
      nomAgenceRetour: 'Carrelo, Graz Hauptbahnhof',
      retourAgenceDepart: false,
      adressePriseVehicule: address('Landstraßer Hauptstraße 1', '1030', 'Wien', 'Austria'),
      adresseRetourVehicule: address('Bahnhofgürtel 89', '8020', 'Graz', 'Austria'),
      listEmpreinte: [{ empreinteCarbone: 31.6, typeTransport: 'voiture' }],
      alertesSecurite: warned(3),
      remarque: 'The motorway sticker is included.',
    },
    { pnr: 'CR8812', classe: { code: 'E', libelle: 'Estate car' }, nbPassagers: 2, nbKm: 200, nbJours: 1 },
    { motifHorsPolitique: 'A larger car than the policy allows, for the laser bench.' },
  ),
  train([graz, vienna], 7, '10:26', '13:02', 39.5, BookingState.issued),
  booking(
    BookingType.flightAndTrain,
    [vienna, paris],
    [day(7, '14:40'), day(7, '20:10')],
    211,
    {
      listEmpreinte: [
        { empreinteCarbone: 96.2, typeTransport: 'avion' },
        { empreinteCarbone: 4.318, typeTransport: 'train' },
      ],
    },
    {
      classeAvion: economy,
      classeTrain: first,
      voyageur: { nom: 'Martin', prenom: 'Alice' },
      remarque: 'One ticket for both: change at the airport station.',
    },
  ),
  booking(
    BookingType.ownCar,
    [paris],
    [day(7, '20:30'), day(7, '21:10')],
    0,
    {
      typeAffichageJournee: Times.hours,
      vehicule: 'GH-482-LM',
      adresseDepart: OFFICE,
      adresseArrivee: HOME,
      isAllerRetour: false,
      remarque: 'The car is in the company’s garage, level 2.',
    },
    { nbKm: 9, nbPassagers: 1 },
  ),
  booking(BookingType.fee, [paris], [day(4), day(4)], 12),
  booking(BookingType.insurance, [vienna], [day(4), day(7)], 18.5, {
    isVilleVisible: true,
    libelleVille: 'Valid in',
    isCompagnieVisible: true,
    libelleCompagnie: 'Insurer',
    compagnieZeph: { libelle: 'Mutuelle des Quais' },
    isNombreVisible: true,
    libelleNombre: 'Days covered',
    nombre: 4,
    dateLimiteApprobation: '0001-01-01T00:00:00Z',
    remarque: 'Call the insurer before you see a doctor.',
  }),
  booking(BookingType.invitation, [paris, vienna], [day(4), day(4)], 0, {
    statut: BookingState.toConfirm,
    dateLimiteApprobation: day(2, '18:00'),
  }),
];

/** Twelve towns in twelve days, each with its train, taxis, meeting and hotel. */
const roadshow = (): Booking[] =>
  [lyon, marseille, toulouse, nantes, lille, paris, lyon, marseille, toulouse, nantes, lille, paris].flatMap(
    (town, i, towns) => {
      const date = 60 + i;
      const station = address('Place de la Gare', '', town.nom, 'France');
      const customer = address(`${7 + 4 * i} rue des Ateliers`, '', town.nom, 'France');
      const ride = (from: string, to: string, ends: ReturnType<typeof address>[]) =>
        booking(BookingType.taxi, [town], [day(date, from), day(date, to)], 16 + i, {
          adresseDepartFull: ends[0],
          adresseArriveeFull: ends[1],
        });
      return [
        train([towns[i - 1] ?? paris, town], date, '07:04', '09:10', 58 + 3 * i),
        ride('09:20', '09:40', [station, customer]),
        meeting(`Demonstration in ${town.nom}`, [day(date, '10:00'), day(date, '16:00')], customer),
        ride('16:10', '16:30', [customer, station]),
        hotel(town, 'Hotel de la Gare', station, date, 1),
      ];
    },
  );

const colleagues = (start: number) => [
  { person: CHLOE, bookings: [train([paris, lyon], start, '08:00', '10:02', 74)] },
  {
    person: 12,
    bookings: [
      booking(BookingType.flight, [toulouse, lyon], [day(start, '08:20'), day(start, '09:25')], 118),
      hotel(lyon, 'Hotel des Deux Fleuves', address('6 quai Rambaud', '69002', 'Lyon', 'France'), start, 1),
      booking(BookingType.taxi, [lyon], [day(start, '09:40'), day(start, '10:15')], 38, {
        adresseDepart: address('Aéroport Saint-Exupéry', '69125', 'Colombier-Saugnieu', 'France'),
      }),
    ],
  },
  {
    person: 19,
    bookings: [
      booking(BookingType.companyCar, [lille, lyon], [day(start, '05:30'), day(start, '12:00')], 0, {
        vehicule: 'FX-118-RT',
        typeAffichageJournee: Times.hour,
        adresseDepart: address('24 rue Esquermoise', '59800', 'Lille', 'France'),
        adresseArrivee: PLANT,
      }),
      booking(BookingType.parking, [lyon], [day(start, '12:00'), day(start + 1, '17:00')], 24),
      booking(BookingType.fee, [lyon], [day(start), day(start)], 12),
    ],
  },
  { person: 26, bookings: [] },
];

const { draft, waiting, approved, cancelled, refused, finished, locked, toComplete } = TripState;

const alices = (files: Files): Omit<TripSeed, 'owner'>[] => [
  {
    id: 1,
    state: draft,
    purpose: 'Supplier audit',
    start: day(34, '08:00'),
    end: day(36, '18:00'),
    destination: berlin,
    project: 3,
    bookings: [train([paris, berlin], 34, '08:05', '16:10', 148, BookingState.requested)],
  },
  {
    id: 2,
    state: waiting,
    purpose: 'Customer workshop',
    start: day(19, '06:40'),
    end: day(21, '21:30'),
    destination: warsaw,
    project: 1,
    isShared: true,
    remark: 'The customer pays for the hotel of the second night.',
    submitted: day(-4, '17:05'),
    // Somebody signed for the manager, the project is still undecided.
    steps: [
      {
        label: 'Manager',
        signatory: { id: 8027, members: [27] },
        isParallel: false,
        signed: { at: day(-3, '08:40'), by: 14, inNameOf: 27 },
      },
      { label: 'Project owner', signatory: BRUNO, isParallel: true },
      { label: 'Management', signatory: GROUPS.directors, isParallel: true },
    ],
    attachments: [
      files.add(
        'Agenda.pdf',
        pdf('Customer workshop', '', '09:00 Welcome', '09:30 Calibration on site'),
        'application/pdf',
      ),
    ],
    bookings: [
      booking(
        BookingType.flight,
        [paris, warsaw],
        [day(19, '06:40'), day(19, '09:00')],
        236.4,
        { statut: BookingState.toBook, heureLimiteEmbarquement: day(19, '06:20') },
        { numeroVol: 'LX 1346', dureeVolFormatted: '2 h 20', compagnie: luxa },
      ),
      {
        ...hotel(warsaw, 'Hotel Wisła', address('ul. Dobra 42', '00-312', 'Warszawa', 'Poland'), 19, 2),
        statut: BookingState.booked,
      },
      meeting(
        'Workshop with the customer',
        [day(20, '09:00'), day(20, '17:00')],
        address('ul. Prosta 68', '00-838', 'Warszawa', 'Poland'),
        { commentaire: 'Bring the two prototypes.' },
      ),
      booking(
        BookingType.flight,
        [warsaw, paris],
        [day(21, '19:05'), day(21, '21:30')],
        198,
        { statut: BookingState.toBook },
        { numeroVol: 'LX 1349', compagnie: luxa },
      ),
    ],
  },
  {
    id: 3,
    state: approved,
    purpose: 'Measurement trade fair',
    start: day(4, '07:15'),
    end: day(7, '21:10'),
    destination: vienna,
    missionType: 3,
    project: 1,
    ...approvedOn(-11),
    breach: { reason: 'Larger car', comment: 'The laser bench does not fit into a small one.' },
    alerts: [demonstration('Vienna'), heat('Vienna'), earthquake('Graz'), measles()],
    companions: [{ person: CHLOE, bookings: [train([paris, vienna], 4, '07:10', '18:20', 139)] }],
    attachments: [files.add('Exhibitor guide.pdf', pdf('Exhibitor guide', '', 'Hall B, stand 214'), 'application/pdf')],
    bookings: fair(),
  },
  {
    id: 4,
    state: finished,
    purpose: 'Sales training',
    start: day(-41, '07:00'),
    end: day(-40, '19:00'),
    destination: lyon,
    missionType: 2,
    ...approvedOn(-59),
    bookings: [train([paris, lyon], -41, '07:00', '09:02', 74, BookingState.travelled)],
  },
  {
    id: 6,
    state: draft,
    purpose: 'Visit to the distributor',
    start: day(27, '09:30'),
    end: day(29, '22:00'),
    destination: istanbul,
    circuit: 'project',
    alerts: [earthquake('Istanbul'), measles()],
    bookings: [
      booking(BookingType.flight, [paris, istanbul], [day(27, '09:30'), day(27, '14:05')], 342, {
        statut: BookingState.requested,
        alertesSecurite: warned(3),
      }),
    ],
  },
  {
    id: 7,
    state: draft,
    purpose: 'Department seminar',
    start: day(41, '08:00'),
    end: day(42, '17:00'),
    destination: lyon,
  },
  {
    id: 8,
    state: draft,
    purpose: 'Monthly review',
    start: day(13, '07:30'),
    end: day(13, '19:00'),
    destination: lille,
    isAutomatic: true,
    bookings: [train([paris, lille], 13, '07:46', '08:48', 44, BookingState.requested)],
  },
  {
    id: 9,
    state: draft,
    purpose: 'Board presentation',
    start: day(48, '10:00'),
    end: day(48, '20:00'),
    destination: london,
    circuit: 'project',
    isAutomatic: true,
    breach: { reason: 'Booked by the traveller', comment: 'The board’s office has the tickets already.' },
  },
  {
    id: 10,
    state: draft,
    purpose: 'Spare parts for the plant',
    start: day(-2, '06:30'),
    end: day(-1, '21:00'),
    destination: lyon,
    bookings: [train([paris, lyon], -2, '06:58', '09:02', 88)],
  },
  {
    id: 11,
    state: draft,
    purpose: 'Research partnership',
    start: day(55, '07:00'),
    end: day(57, '19:00'),
    destination: munich,
    missing: 'Choose the project that pays for this trip.',
    bookings: [train([paris, munich], 55, '07:20', '13:08', 119, BookingState.toConfirm)],
  },
  {
    id: 12,
    state: waiting,
    purpose: 'Repair at a customer',
    start: day(0, '06:00'),
    end: day(1, '20:00'),
    destination: nantes,
    ...waitingSince(-1),
    bookings: [train([paris, nantes], 0, '06:10', '08:20', 79, BookingState.booked)],
  },
  {
    id: 13,
    state: toComplete,
    purpose: 'Job fair',
    start: day(1, '08:00'),
    end: day(1, '18:30'),
    destination: lille,
    ...waitingSince(-3),
    bookings: [train([paris, lille], 1, '08:16', '09:18', 44, BookingState.toConfirm)],
  },
  {
    id: 14,
    state: cancelled,
    purpose: 'Press tour',
    start: day(9, '08:00'),
    end: day(10, '20:00'),
    destination: milan,
    ...waitingSince(-15),
    bookings: [
      train([paris, milan], 9, '08:40', '15:50', 96, BookingState.cancelled),
      {
        ...hotel(milan, 'Albergo dei Giardini', address('Via Palestro 8', '20121', 'Milano', 'Italy'), 9, 1),
        statut: BookingState.toCancel,
      },
    ],
  },
  {
    id: 15,
    state: refused,
    purpose: 'User conference',
    start: day(30, '08:00'),
    end: day(33, '20:00'),
    destination: london,
    submitted: day(-6, '10:20'),
    steps: [manager(byBruno(day(-5, '09:15'), true))],
    cause: 'Two colleagues go already. The talks can be followed online.',
    bookings: [hotel(london, 'The Lock House', address('14 Wharf Road', 'N1 7GR', 'London', 'United Kingdom'), 30, 3)],
  },
  {
    id: 16,
    state: locked,
    purpose: 'Acceptance of the test bench',
    start: day(16, '07:00'),
    end: day(17, '19:30'),
    destination: toulouse,
    ...approvedOn(-8),
    bookings: [
      booking(BookingType.rental, [toulouse], [day(16), day(17)], 82, {
        typeAffichageJournee: Times.days,
        retourAgenceDepart: true,
        nomAgenceDepart: 'Carrelo, Toulouse-Blagnac',
      }),
    ],
  },
  {
    id: 17,
    state: TripState.unknown,
    purpose: 'Imported booking',
    start: day(22, '09:00'),
    end: day(22, '19:00'),
    destination: marseille,
    supplier: 'Voyagelis',
    bookings: [train([paris, marseille], 22, '09:08', '12:14', 92, BookingState.issued)],
  },
  {
    id: 18,
    state: approved,
    purpose: 'Annual meeting',
    start: day(24, '07:00'),
    end: day(25, '19:00'),
    destination: lyon,
    ...approvedOn(-20),
    companions: colleagues(24),
    bookings: [
      booking(BookingType.companyCar, [paris, lyon], [day(24, '07:00'), day(24, '12:00')], 0, {
        typeAffichageJournee: Times.wholeDay,
        vehicule: 'FX-207-QB',
        adresseDepart: OFFICE,
        adresseArrivee: PLANT,
        isAllerRetour: true,
      }),
      hotel(lyon, 'Hotel des Deux Fleuves', address('6 quai Rambaud', '69002', 'Lyon', 'France'), 24, 1),
    ],
  },
  {
    id: 19,
    state: approved,
    purpose: 'Demonstration tour',
    start: day(60, '07:04'),
    end: day(72, '11:00'),
    destination: marseille,
    project: 5,
    ...approvedOn(-2),
    bookings: roadshow(),
  },
  {
    id: 20,
    state: approved,
    purpose: 'Standards committee',
    start: day(45, '13:00'),
    end: day(46, '16:00'),
    destination: berlin,
    ...approvedOn(-7),
    supplier: 'Voyagelis',
    // Chloé has booked for both.
    companions: [{ person: CHLOE, organises: true, bookings: [train([paris, berlin], 45, '08:05', '16:10', 148)] }],
    bookings: [
      hotel(berlin, 'Hotel am Kiehlufer', address('Kiehlufer 75', '12059', 'Berlin', 'Germany'), 45, 1),
      booking(BookingType.invitation, [berlin], [day(45), day(45)], 0),
    ],
  },
  ...(
    [
      ['Calibration course', 2, munich, -75],
      ['Customer audit', 1, toulouse, -96],
      ['Measurement trade fair', 3, milan, -130],
      ['Plant visit', 1, lyon, -158],
      ['Team days', 1, nantes, -190],
    ] as const
  ).map(([purpose, missionType, destination, start], i) => ({
    id: 21 + i,
    state: finished,
    purpose,
    missionType,
    destination,
    start: day(start, '08:00'),
    end: day(start + 1, '19:00'),
    ...approvedOn(start - 12),
    bookings: [train([paris, destination], start, '08:10', '12:40', 96, BookingState.travelled)],
  })),
];

const chloes = (): Omit<TripSeed, 'owner'>[] => [
  {
    id: 5,
    state: waiting,
    purpose: 'Recruitment day',
    start: day(12, '08:00'),
    end: day(12, '19:30'),
    destination: lyon,
    ...waitingSince(-1),
    alerts: [demonstration('Lyon')],
    bookings: [train([paris, lyon], 12, '08:00', '10:02', 92)],
  },
  {
    id: 31,
    state: draft,
    purpose: 'Visit of the schools',
    start: day(38, '08:30'),
    end: day(39, '18:00'),
    destination: toulouse,
    bookings: [train([paris, toulouse], 38, '08:38', '12:58', 84, BookingState.requested)],
  },
];

/** What other colleagues wait for: [traveller, purpose, destination, days until the start, nights]. */
const OTHERS: [number, string, Place, number, number, Partial<TripSeed>?][] = [
  [12, 'Installation at the customer', toulouse, 3, 2, { project: 2 }],
  [19, 'Delivery of the optics', berlin, 6, 1],
  [26, 'Warranty case', milan, 8, 2, { breach: { reason: 'Late booking', comment: 'The line stands still.' } }],
  [33, 'Negotiation of the frame contract', london, 11, 1, { isShared: true, project: 4 }],
  [41, 'First aid course', lille, 14, 0, { missionType: 2 }],
  [48, 'Service visit', marseille, 15, 1, { alerts: [heat('Marseille')] }],
  [58, 'Joint research', munich, 18, 4, { companions: [{ person: 61, bookings: [] }] }],
  [61, 'Customer day', nantes, 21, 1],
  [77, 'Inventory of the spare parts', lyon, 25, 2],
  [84, 'Quality audit', warsaw, 29, 3, { project: 6, alerts: [measles()] }],
  [92, 'Design review', berlin, 33, 1],
  [105, 'Trade fair, dismantling', vienna, 7, 1, { missionType: 3 }],
];

/** All trips; the calls of the demo accounts come across every state that a screen can show. */
export function trips(people: (id: number) => Person, files: Files): Trip[] {
  const others = OTHERS.map(([owner, purpose, destination, start, nights, more], i): TripSeed => ({
    id: 40 + i,
    owner,
    state: waiting,
    purpose,
    destination,
    start: day(start, '07:30'),
    end: day(start + nights, '19:00'),
    ...waitingSince(-1 - (i % 5)),
    bookings: [
      train([paris, destination], start, '07:36', '13:10', 88 + 7 * i, BookingState.toBook),
      ...(nights
        ? [hotel(destination, 'Hotel Central', address('1 Station Square', '', destination.nom, ''), start, nights)]
        : []),
    ],
    ...more,
  }));
  const of = (owner: number) => (seed: Omit<TripSeed, 'owner'>) => ({ owner, ...seed });
  return [...alices(files).map(of(ALICE)), ...chloes().map(of(CHLOE)), ...others].map((seed) => trip(seed, people));
}

/** Travellers whose record somebody else holds: an approver cannot decide about their trips meanwhile. */
export const recordHolders = (): Record<number, { kind: number; by?: number }> => ({
  19: { kind: 1, by: 19 },
  26: { kind: 4, by: 88 },
  92: { kind: 2 },
});
