/*
 * Turns a booking into the labelled lines that its approver reads. The labels start from a common
 * set, of which some kinds of booking replace a part. The lines come from one long array whose
 * order is the order of the result, where each entry spreads in its facts or nothing. The kind of
 * booking also decides how dates are written, how a place is described and whether price, distance
 * and cancellation appear.
 */
import type { Montant } from '@app/core/records';
import type { TextKey } from '@app/core/texts/text-key';
import type { TranslateService } from '@app/core/texts/translate.service';
import type { FormatService } from '@app/domain/format/format.service';
import { PRESTATION_TEXTS } from '@app/domain/format/state-texts';
import { nomPrenom } from '@app/domain/people/nom-prenom';
import type { PrestationControle } from '@app/domain/travel/controle.records';
import { dateLimite } from '@app/domain/travel/date-limite';
import { TypeAffichageJournee, TypePrestation, texteAdresse } from '@app/domain/travel/prestation.records';
import { type Fact, factOf } from '../facts/fact';

/**
 * Location is a kind of booking here and hides the browser's global of that name throughout this
 * module.
 */
const { Hotel, Location, Taxi, VehiculePersonnel, VehiculeSociete } = TypePrestation;

/**
 * Only the labels that vary with the kind of booking; the others stand directly in the list of
 * facts.
 */
interface Labels {
  debut: TextKey;
  fin: TextKey;
  dateDebut: TextKey;
  dateFin: TextKey;
  compagnie: TextKey;
  classe: TextKey;
}

/**
 * Has to stay complete, as each kind of booking falls back on it for the labels it doesn't
 * replace.
 */
const LABELS: Labels = {
  debut: 'depart',
  fin: 'arrivee',
  dateDebut: 'dateDeDepart',
  dateFin: 'dateDArrivee',
  compagnie: 'compagnie',
  classe: 'classe',
};

/** What some kinds of booking call it. */
const OWN_LABELS: Readonly<Partial<Record<TypePrestation, Partial<Labels>>>> = {
  [Hotel]: { debut: 'lieu', dateDebut: 'dateArrivee', dateFin: 'dateDeDepart' },
  [Location]: {
    debut: 'lieuPrise',
    fin: 'lieuRetour',
    dateDebut: 'datePrise',
    dateFin: 'dateRetour',
    compagnie: 'loueur',
    classe: 'categorie',
  },
  [Taxi]: { dateDebut: 'date', classe: 'categorie' },
};

/** All that an approver may want to know of a booking, in its order and without what is not set. */
export function prestaFacts(presta: PrestationControle, translate: TranslateService, format: FormatService): Fact[] {
  const type = presta.typePrestation;
  const isOwnDrive = type === VehiculeSociete || type === VehiculePersonnel;
  // The later spread wins: a taxi gets 'date' and 'categorie' but keeps 'depart' and 'arrivee'. A
  // kind without labels of its own spreads undefined, which adds nothing.
  const labels: Labels = { ...LABELS, ...OWN_LABELS[type] };
  const { JourneeEntiere, PlusieursJours } = TypeAffichageJournee;
  // For a drive in a company or private car the booking's own display mode decides: a whole day or
  // several days leave the time out. Among the other kinds only a hotel does so.
  const isWithoutTime = isOwnDrive
    ? presta.typeAffichageJournee === JourneeEntiere || presta.typeAffichageJournee === PlusieursJours
    : type === Hotel;

  const fact = factOf(translate);
  // Goes around factOf, so the line stays even when its value is empty.
  const always = (label: TextKey, value: string): Fact => ({ label: translate.translate(label), value });
  // A flag that is not set reads as 'non', and the line is still there.
  const yesNo = (label: TextKey, value?: boolean) => always(label, translate.translate(value ? 'oui' : 'non'));
  const date = (value?: string | null) => format.formatDateUtc(value, isWithoutTime ? 'LL' : 'LLL');
  // Deadlines keep their time of day even on a hotel booking, whose own dates are written without
  // it.
  const time = (value?: string | null) => format.formatDateUtc(value, 'LLL');
  const amount = ({ devise, montant }: Montant) => format.formatCurrency(montant, devise.code);
  const { adresseArrivee, adresseArriveeFull, adresseDepart, adresseDepartFull, prix, villeDebut, villeFin } = presta;

  // Own drives part from the rest in several places: their end date and return trip are always
  // stated, they show neither price nor cancellation, and only they have a distance, such as 120
  // with its unit for an nbKm of 120. For the other kinds an end date equal to the start date is
  // left out. The price carries info only when there are fare conditions, since spreading an empty
  // value adds nothing. place and named can stand below the return because function declarations
  // are hoisted.
  return [
    always('statut', translate.translate(PRESTATION_TEXTS[presta.statut] ?? '')),
    ...place(labels.debut, villeDebut, adresseDepart, adresseDepartFull),
    ...place(labels.fin, villeFin, adresseArrivee, adresseArriveeFull),
    ...fact(labels.dateDebut, date(presta.dateDebut)),
    ...(isOwnDrive
      ? [always('dateDeFin', date(presta.dateFin)), yesNo('allerRetour', presta.isAllerRetour)]
      : fact(labels.dateFin, presta.dateFin === presta.dateDebut ? '' : date(presta.dateFin))),
    ...fact('moyenDeReservation', presta.canalResa?.libelle),
    ...(prix && !isOwnDrive
      ? [
          {
            ...always('prix', amount(prix)),
            ...(prix.conditionTarifaire && { info: translate.translate('conditionsTarifaires') }),
          },
        ]
      : []),
    ...fact('numDossierAgencePNR', presta.pnr),
    ...fact('voyageur', nomPrenom(presta.voyageur)),
    ...fact('dateLimiteDApprobation', time(dateLimite(presta.dateLimiteApprobation))),
    ...fact(labels.compagnie, presta.compagnie?.libelle),
    ...fact('nomDeLHotel', presta.nomHotel),
    ...fact('adresse', presta.adresse?.formattedAddress),
    ...fact('nombreDeChambre', presta.nbChambres),
    ...fact('nombreDeNuits', presta.nbNuits),
    ...fact('motifHorsPolitiqueAgence', presta.motifHorsPolitique),
    ...fact(labels.classe, presta.classe?.libelle),
    ...fact('classeAvion', presta.classeAvion?.libelle),
    ...fact('classeTrain', presta.classeTrain?.libelle),
    ...fact('adresseAgencePrise', presta.adressePriseVehicule?.adresseLine),
    ...fact('adresseAgenceRetour', presta.adresseRetourVehicule?.adresseLine),
    ...fact('vehicule', presta.vehicule),
    ...fact('distance', isOwnDrive && presta.nbKm ? `${presta.nbKm} ${translate.translate('km')}` : ''),
    ...fact('nbPassagers', presta.nbPassagers),
    ...fact('volNum', presta.numeroVol),
    ...fact('terminal', presta.numeroTerminal),
    ...fact('heureLimiteEmbarquement', time(presta.heureLimiteEmbarquement)),
    ...fact('dureeDuVol', presta.dureeVolFormatted),
    ...fact('numTrain', presta.numeroTrain),
    ...fact('voiture', presta.voiture),
    ...fact('numSiege', presta.numeroSiege),
    ...fact('numDossierSncf', presta.idSNCF),
    ...fact('meilleurPrixOnline', presta.meilleurPrixOnline?.montant && amount(presta.meilleurPrixOnline)),
    ...(isOwnDrive ? [] : [yesNo('annulable', presta.isAnnulable)]),
    ...fact('informationAgence', presta.infoAgence),
    ...named(presta.libelleNombre, presta.nombre),
    ...named(presta.libelleRemarque, presta.remarque),
  ];

  /** A place is shown when its town is known, by its address where the kind of booking has one. */
  function place(
    label: TextKey,
    ville: PrestationControle['villeDebut'],
    adresse: PrestationControle['adresseDepart'],
    full: PrestationControle['adresseDepartFull'],
  ): Fact[] {
    if (!ville) return [];
    // An own drive shows the address and never the town's name, although without a town it gets no
    // line at all.
    if (isOwnDrive) return [always(label, texteAdresse(adresse))];
    // A taxi tries the full address, then the one put together by texteAdresse, then the town. The
    // || matters: an empty string moves on to the next, where ?? would stop at it. The other kinds
    // start out empty and so show the town.
    const address = type === Taxi ? full?.formattedAddress || texteAdresse(adresse) : '';
    return [always(label, address || (ville.fullName ?? ''))];
  }

  /** The back-end words these labels itself. */
  function named(label: string | null | undefined, value: string | number | null | undefined): Fact[] {
    // Zero counts as not set: 0 gives no line, 3 gives '3'. A value whose label is missing is
    // still shown, under an empty label.
    return value ? [{ label: label ?? '', value: String(value) }] : [];
  }
}
