/*
 * Lists the trips of Alice as seeds without an owner, which `trips` in trip-samples.ts adds before
 * `trip` turns them into trips. Days count from today: negative ones are past, so trip 4 ended 40
 * days ago while trip 19 starts in 60. `train`, `hotel`, `booking` and `meeting` make the
 * bookings; `approvedOn` and `waitingSince` are spread in to supply what belongs to the approval.
 * Attachments are registered in `files` while the list is being built. The last five trips are
 * generated from a small table.
 */
import { OFFICE, PLANT } from '../addresses.ts';
import { PLACES, address, booking, BookingState, BookingType, meeting, Times } from '../bookings.ts';
import { day } from '../days.ts';
import type { Files } from '../files.ts';
import { pdf } from '../pdf.ts';
import { BRUNO, GROUPS } from '../signatories.ts';
import { TripState, type TripSeed } from '../trips.ts';
import { demonstration, earthquake, heat, measles, warned } from './alerts.ts';
import { colleagues } from './annual-meeting.ts';
import { manager, byBruno, approvedOn, waitingSince } from './approvals.ts';
import { roadshow } from './demonstration-tour.ts';
import { CHLOE, type Person } from '../people.ts';
import { fair } from './trade-fair.ts';
import { luxa, train, hotel } from './transport.ts';

/**
 * The same place object serves as destination and as the end of a route, so an entry uses one
 * constant for both. The days are written out again in each booking and have to follow those of
 * the trip: trip 2 starts on day 19 at 06:40 with its flight, its hotel runs from day 19 for 2
 * nights, and it ends on day 21 at 21:30, when the return flight lands. Where a maker from another
 * module takes the day, as in `fair(4, alice)` or `colleagues(24)`, it repeats the start of the
 * trip; `roadshow()` takes none.
 */
const { paris, lyon, lille, nantes, toulouse, marseille, vienna, berlin, munich, warsaw, milan, london, istanbul } =
  PLACES;
/**
 * The state decides which other fields an entry has, so change them together. Drafts have neither
 * `submitted` nor steps. Approved, finished and locked trips spread `approvedOn`; waiting,
 * cancelled and incomplete ones spread `waitingSince`, except trip 2, which writes its steps out.
 * The refused trip 15 sets `submitted`, a refusing signature and a `cause`. Bookings follow suit:
 * those of finished trips are `travelled`, those of the cancelled trip are `cancelled` or
 * `toCancel`. Where a hotel needs another state, `statut` stands after the spread, as it would be
 * overwritten before it.
 */
const { draft, waiting, approved, cancelled, refused, finished, locked, toComplete } = TripState;

/**
 * Ids are written by hand and used elsewhere: two notes in reports.ts carry tripId 4. The steps of
 * trip 2 have the shape that `stepsOf` gives for the project circuit: 8027 is 8000 plus person 27,
 * for whom 14 signed, and the two open steps are parallel. At the end, `as const` keeps each row a
 * tuple, so `start` is a number to reckon with: "Calibration course" (i = 0, start -75) becomes
 * trip 21, from day -75 to -74, with `approvedOn(-87)`; the row at -130 becomes trip 23 with
 * `approvedOn(-142)`.
 */
export const alices = (files: Files, alice: Person): Omit<TripSeed, 'owner'>[] => [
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
    bookings: fair(4, alice),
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
