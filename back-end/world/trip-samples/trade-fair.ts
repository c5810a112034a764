/*
 * Builds the bookings of one journey to a fair in Vienna, from the freight collected a week ahead
 * to the drive home on the evening of the third day after `start`. All dates derive from `start`,
 * and the traveller gives only his name. Most elements come straight from booking(), while
 * train(), hotel(), meeting() and memo() shorten the usual ones. The list is not in order of date,
 * so a caller that needs one sorts it, as dismantling() does. That caller also adds the company
 * car and the parking, which are not in this list.
 */
import { HOME, OFFICE } from '../addresses.ts';
import {
  PLACES,
  address,
  booking,
  BookingState,
  BookingType,
  euros,
  meeting,
  memo,
  Times,
  type Booking,
} from '../bookings.ts';
import { day } from '../days.ts';
import type { Person } from '../people.ts';
import { FILES } from '../reference.ts';
import { warned } from './alerts.ts';
import { first, economy, luxa, train, hotel } from './transport.ts';

/**
 * The legs join up: Paris to Vienna by plane, on to Graz by rented car, back to Vienna by train,
 * then home to Paris. Whoever changes the end of one leg must change the start of the next.
 */
const { paris, vienna, graz } = PLACES;

/** One element of every kind, for three nights from so many days on. */
export function fair(start: number, { nom, prenom }: Person): Booking[] {
  // Counts days from `start`, while day(), train() and hotel() take the full offset. That is why
  // the train below gets start + 3 and the hotel plain `start`. With start = 10, on(-7, '09:00')
  // is day(3, '09:00') and on(3, '20:30') is day(13, '20:30'). The fee, the insurance and the
  // invitation pass no time.
  const on = (days: number, time?: string) => day(start + days, time);
  // The flight out and the combined ticket home share this one object. trip() later sets a
  // voyageur of the same shape on every booking itself.
  const voyageur = { nom, prenom };
  // Several values are written by hand and must follow the times beside them. The flight from
  // 07:15 to 09:20 states 2 h 05, the insurance from day 0 to day 3 counts 4 days with both ends
  // included, and the rented car is back at 10:00 for the train at 10:26. Only the train computes
  // its duration. The hotel is spread into a new object because hotel() has no parameter for
  // security alerts.
  return [
    booking(
      BookingType.freight,
      [paris, vienna],
      [on(-7, '09:00'), on(-5, '17:00')],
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
        remarque: 'Crate 2 holds the laser bench: keep it upright.',
      },
    ),
    memo('Take the exhibitor badge and two adaptors. The hall opens to exhibitors at 8.', on(0, '06:00')),
    booking(
      BookingType.flight,
      [paris, vienna],
      [on(0, '07:15'), on(0, '09:20')],
      189.9,
      {
        heureLimiteEmbarquement: on(0, '06:50'),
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
        voyageur,
      },
      {
        prix: { ...euros(189.9), conditionTarifaire: 'Exchangeable for 60 EUR, no refund.' },
        meilleurPrixOnline: euros(164),
      },
    ),
    booking(
      BookingType.taxi,
      [vienna],
      [on(0, '09:50'), on(0, '10:25')],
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
      ...hotel(vienna, 'Hotel Am Kanal', address('Lände 18', '1020', 'Wien', 'Austria'), start, 3),
      alertesSecurite: warned(2, 2),
    },
    meeting(
      'Dinner with the distributor',
      [on(0, '19:00'), on(0, '22:00')],
      address('Taborstraße 33', '1020', 'Wien', 'Austria'),
      { dossier1: FILES[0], commentaire: 'Table for six, booked in the name of Lumen.' },
    ),
    booking(
      BookingType.pass,
      [vienna],
      [on(1, '08:00'), on(2, '18:00')],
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
      [on(2, '18:30'), on(3, '10:00')],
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
    train([graz, vienna], start + 3, '10:26', '13:02', 39.5, BookingState.issued),
    booking(
      BookingType.flightAndTrain,
      [vienna, paris],
      [on(3, '14:40'), on(3, '20:10')],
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
        voyageur,
        remarque: 'One ticket for both: change at the airport station.',
      },
    ),
    booking(
      BookingType.ownCar,
      [paris],
      [on(3, '20:30'), on(3, '21:10')],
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
    booking(BookingType.fee, [paris], [on(0), on(0)], 12),
    booking(BookingType.insurance, [vienna], [on(0), on(3)], 18.5, {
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
    booking(BookingType.invitation, [paris, vienna], [on(0), on(0)], 0, {
      statut: BookingState.toConfirm,
      dateLimiteApprobation: on(-2, '18:00'),
    }),
  ];
}
