/*
 * Describes what an approver reads: a row in the list of trips, one trip with its stages, and one
 * booking. These are types alone, so nothing here checks an answer at run time. The row and the
 * booking pick their members from the traveller's records: a member renamed there stops the
 * compiler here, and a new one stays unknown here until it is listed. `Tcvs` fetches them and
 * hands `whole` the defaults for some nested members.
 */
import type { CodeLibelle, Montant, Personne } from '@app/core/records';
import type { PartImputation } from '@app/domain/notes/notes.records';
import type { VoyageurPersonne } from './voyage-en-groupe.service';
import type { Prestation, PrestationDetails } from './prestation.records';
import type { VilleVoyage, VoyageResume } from './travel.records';

type Libelle = Pick<CodeLibelle, 'libelle'>;

/** A row of the trips that wait for the user's approval. */
export interface VoyageAControler extends Pick<
  VoyageResume,
  | 'id'
  | 'numero'
  | 'objectif'
  | 'dateDebutMission'
  | 'destinationPrincipale'
  | 'isHorsPolitique'
  | 'nbAlertesSecurite'
  | 'isVoyageEnGroupe'
  | 'nbVoyageurs'
> {
  voyageur: Pick<Personne, 'id' | 'nom' | 'prenom'>;
  budgetVoyage?: Montant | null;
  missionType: Libelle;
  nbJours?: number | null;
  dossier1?: CodeLibelle | null;
  /**
   * A text that begins with `0001-` means no deadline; `dateLimite` turns it into null, as it does
   * a missing one.
   */
  dateLimiteApprobation?: string | null;
  /** 2 when the deadline is near, 3 when it is urgent. */
  alertDateLimiteApprobation?: { level: number } | null;
}

/** A trip as its approver sees it. */
export interface VoyageControle {
  /** Set once the trip has arrived. */
  id?: number;
  numero: string;
  destination?: string | null;
  afficherLesAlertesDeSecurite?: boolean;
  nbAlertesSecurite: number;
  afficherLesAccompagnants?: boolean;
  fournisseur?: string | null;
  organisateur?: VoyageurPersonne | null;
  accompagnants: VoyageurPersonne[];
  horsPolitique?: boolean;
  motif?: Libelle | null;
  commentaire?: string | null;
  segments: EtapeTrajet[];
  auteur?: Pick<Personne, 'nom' | 'prenom'> | null;
  dateCreation?: string | null;
  /** When not, start, end and towns stand among the details. */
  afficherLesSegments?: boolean;
  dateDebut?: string | null;
  dateFin?: string | null;
  villeDepart?: VilleVoyage | null;
  villeDestination?: VilleVoyage | null;
  budgetEstime?: Montant | null;
  dossier1?: CodeLibelle | null;
  dossier2?: CodeLibelle | null;
  dossier3?: CodeLibelle | null;
  /**
   * The parts lie one level down, in `value`, and the record itself may be null. It has no
   * visibility flag, unlike the split of the service below.
   */
  dossier1Eclate?: { value: PartImputation[] } | null;
  service?: CodeLibelle | null;
  /**
   * Being there is not enough to be shown: `isVisible` can be false while `value` has parts, so
   * both need a look.
   */
  serviceEclate?: { isVisible: boolean; value: PartImputation[] } | null;
  remarqueInterne?: string | null;
  /** Fields of the company's own; kind 2 is a date. */
  listZu: { libelle: string; typeZu: number; valeur?: string | null }[];
}

/** A stage of the journey. */
export interface EtapeTrajet {
  /** From 1. */
  ordre: number;
  date: string;
  /**
   * Each town has its own flag and label, so one can show without the other, and a label may be
   * null even where its flag is true.
   */
  villeDepartIsVisible: boolean;
  libelleVilleDepart?: string | null;
  villeArriveeIsVisible: boolean;
  libelleVilleArrivee?: string | null;
}

/** A booking with all that its approver may want to know. */
export interface PrestationControle
  extends
    Pick<
      Prestation,
      | 'statut'
      | 'typePrestation'
      | 'villeDebut'
      | 'villeFin'
      | 'adresseDepart'
      | 'adresseArrivee'
      | 'adresseDepartFull'
      | 'adresseArriveeFull'
      | 'dateDebut'
      | 'dateFin'
      | 'typeAffichageJournee'
      | 'isAllerRetour'
      | 'canalResa'
      | 'voyageur'
      | 'dateLimiteApprobation'
      | 'nomHotel'
      | 'adresse'
      | 'adressePriseVehicule'
      | 'adresseRetourVehicule'
      | 'vehicule'
      | 'heureLimiteEmbarquement'
      | 'voiture'
      | 'numeroSiege'
      | 'isAnnulable'
    >,
    Pick<
      PrestationDetails,
      | 'pnr'
      | 'compagnie'
      | 'classe'
      | 'classeAvion'
      | 'classeTrain'
      | 'nbKm'
      | 'nbPassagers'
      | 'numeroVol'
      | 'numeroTerminal'
      | 'dureeVolFormatted'
      | 'numeroTrain'
      | 'idSNCF'
      | 'infoAgence'
      | 'libelleNombre'
      | 'libelleRemarque'
      | 'remarque'
    > {
  /**
   * Leads back to the trip. The booking's own `id` is not among the picked members, so whoever
   * asked for it has to keep that number.
   */
  idVoyage: number;
  /**
   * Left out of both picks above and declared here, to add the fare conditions to the amount.
   */
  prix?: (Montant & { conditionTarifaire?: string | null }) | null;
  nbChambres?: number | null;
  nbNuits?: number | null;
  motifHorsPolitique?: string | null;
  meilleurPrixOnline?: Montant | null;
  /**
   * Wider than in `Prestation`, where it is a number. Convert it before calculating: with the text
   * "2", adding 1 would give "21".
   */
  nombre?: number | string | null;
}
