import type { CodeLibelle, Montant, Personne } from '@app/core/records';
import type { Adresse } from '@app/domain/reference/reference.records';
import type { NiveauAlerte } from './alertes.records';
import type { VilleVoyage } from './travel.records';

/** State of a booking. */
export enum EtatPrestation {
  Demande = 0,
  AReserver = 1,
  Reservee = 2,
  AConfirmer = 3,
  Confirmee = 4,
  Emise = 5,
  AAnnuler = 6,
  Annulee = 7,
  Voyagee = 8,
}

/** Kind of a booking. Those above `Autre` are the company's own; a few more codes exist that no screen draws. */
export enum TypePrestation {
  Avion = 1,
  Train = 2,
  Hotel = 3,
  Location = 4,
  VehiculeSociete = 5,
  VehiculePersonnel = 6,
  /** Left out of every list. */
  Masquee = 7,
  AvionTrain = 8,
  Taxi = 17,
  Autre = 20,
}

export enum CategorieTypePresta {
  Reservation = 1,
  Service = 3,
  Document = 4,
}

/** What stands on the timeline without having been booked. */
export enum TypeTimeLineElement {
  RendezVous = 2,
  Memo = 3,
}

/** Which parts of its two dates a booking shows. */
export enum TypeAffichageJournee {
  JourneeEntiere = 1,
  UnJourAvecHeures = 2,
  PlusieursJours = 3,
  PlusieursJoursAvecHeures = 4,
  UneHeure = 5,
}

type Libelle = Pick<CodeLibelle, 'libelle'>;
type Nom = Pick<Personne, 'nom' | 'prenom'>;

/** An estimate in kilograms of CO₂. */
export interface ImpactCarbone {
  empreinteCarbone: number;
  /** Name of a glyph. */
  typeTransport: string;
}

export interface AlertesPrestation {
  niveau?: NiveauAlerte | null;
  alertes?: unknown[] | null;
}

/** An element of a trip: a booking, a service, a document, a meeting or a memo. */
export interface Prestation {
  id: number;
  /** Other codes than the named ones come too, here and in the next one. */
  typePrestation: TypePrestation;
  typePrestationLibelle?: string | null;
  categorieTypePresta?: CategorieTypePresta;
  /** A `TypeTimeLineElement`, or another code for a booking. */
  typeTimeLineElement?: number;
  isShowOnTimeLine: boolean;
  infoDateTravel?: { categorie?: CategorieTypePresta | null } | null;
  /** Class of a glyph. */
  icone?: string | null;
  statut: EtatPrestation;

  dateDebut?: string | null;
  dateFin?: string | null;
  typeAffichageJournee?: TypeAffichageJournee;
  typeAffichageJourneeRendezVous?: TypeAffichageJournee;
  heureLimiteEmbarquement?: string | null;
  duree?: string | null;
  dateLimiteApprobation?: string | null;

  villeDebut?: VilleVoyage | null;
  villeFin?: VilleVoyage | null;
  adresse?: Adresse | null;
  /** Some lists send a taxi's as a text. */
  adresseDepart?: Adresse | string | null;
  adresseArrivee?: Adresse | string | null;
  isAllerRetour?: boolean;
  adresseDepartFull?: Adresse | null;
  adresseArriveeFull?: Adresse | null;
  adressePriseVehicule?: Adresse | null;
  adresseRetourVehicule?: Adresse | null;
  nomAgenceDepart?: string | null;
  nomAgenceRetour?: string | null;
  retourAgenceDepart?: boolean;
  nomHotel?: string | null;

  /** What is rented, or the plate of one's own vehicle. */
  vehicule?: string | null;
  /** Coach of a train. */
  voiture?: string | null;
  numeroSiege?: string | null;

  voyageur?: Nom | null;
  canalResa?: Libelle | null;
  isAnnulable?: boolean;
  isHorsPolitique?: boolean;
  prix?: Montant | null;
  remarque?: string | null;

  /** Of a meeting. */
  libelle?: string | null;
  dossier1?: CodeLibelle | null;
  commentaire?: string | null;

  isVilleVisible?: boolean;
  libelleVille?: string | null;
  isCompagnieVisible?: boolean;
  libelleCompagnie?: string | null;
  compagnieZeph?: Libelle | null;
  isClasseVisible?: boolean;
  libelleClasse?: string | null;
  classeZeph?: Libelle | null;
  isNombreVisible?: boolean;
  libelleNombre?: string | null;
  nombre?: number | null;

  listEmpreinte?: ImpactCarbone[] | null;
  alertesSecurite?: AlertesPrestation | null;
}

/** What the traveller's card of a booking shows beyond the timeline. Its labels come in the user's language. */
export interface PrestationDetails {
  isHorsPolitique?: boolean;
  pnr?: string | null;
  numConfirmation?: string | null;
  canalResa?: Libelle | null;
  compagnie?: CodeLibelle | null;
  classe?: CodeLibelle | null;
  classeAvion?: Libelle | null;
  classeTrain?: Libelle | null;
  numeroVol?: string | null;
  dureeVolFormatted?: string | null;
  numeroTerminal?: string | null;
  numeroTrain?: string | null;
  idSNCF?: string | null;
  voyageur?: Nom | null;
  /** A passenger from outside the company. */
  nomVoyageurExterne?: string | null;
  nbPassagers?: number | null;
  nbKm?: number | null;
  nbJours?: number | null;
  prix?: Montant | null;
  heureDescription?: string | null;
  libClasseExt?: string | null;
  infoAgence?: string | null;
  remarque?: string | null;
  dateDebut?: string | null;
  dateFin?: string | null;
  libelleDateDebut?: string | null;
  libelleDateFin?: string | null;
  villeDebut?: VilleVoyage | null;
  villeFin?: VilleVoyage | null;
  libelleVilleDepart?: string | null;
  libelleVilleArrivee?: string | null;
  isVilleVisible?: boolean;
  libelleVille?: string | null;
  isClasseVisible?: boolean;
  libelleClasse?: string | null;
  isCompagnieVisible?: boolean;
  libelleCompagnie?: string | null;
  isNombreVisible?: boolean;
  libelleNombre?: string | null;
  nombre?: number | null;
  isRemarqueVisible?: boolean;
  libelleRemarque?: string | null;
}

/** The next hotel of a trip. */
export interface ProchainHotel {
  nomHotel?: string | null;
  dateDebut: string;
  dateFin: string;
  nbNuits: number;
  classe?: Libelle | null;
  adresse?: Adresse | null;
  numeroConfirmation?: string | null;
  pnr?: string | null;
  isAnnulable?: boolean;
  isHorsPolitique?: boolean;
  alertesSecurite?: AlertesPrestation | null;
}

/** The next booking as the home page names its members; each kind fills those that matter for it. */
export interface PrestationAccueil extends Pick<
  Prestation,
  'dateDebut' | 'villeDebut' | 'villeFin' | 'voiture' | 'nomHotel' | 'adresse' | 'adresseDepart'
> {
  idMission: number;
  typePresta: { idTypePrestation: TypePrestation };
  /** Class of a glyph. */
  iconeTypePresta?: string | null;
  model?: { categorieTypePresta: number } | null;
  prestaLibelle?: string | null;
  dateHeureDepart?: string | null;
  dateHeureArrivee?: string | null;
  ville?: VilleVoyage | null;
  trainNumber?: string | null;
  classeLibelle?: string | null;
  siegeNumber?: string | null;
  pnr?: string | null;
  nbNuits?: number | null;
  compagnieLibelle?: string | null;
  nbPassages?: number | null;
  nbKm?: number | null;
  adresseArrivee?: string | null;
  vehiculeLibelle?: string | null;
}

export interface ProchainePresta {
  prestation: PrestationAccueil | null;
  /** Of the booking's security alerts; null without any. */
  niveauMax?: NiveauAlerte | null;
  sos?: boolean;
}

/** An address in one line, whichever way it was sent. */
export const texteAdresse = (adresse?: Adresse | string | null): string =>
  (typeof adresse === 'string' ? adresse : adresse?.formattedAddress) ?? '';
