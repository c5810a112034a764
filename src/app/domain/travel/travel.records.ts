import type { Ville } from '@app/domain/reference/reference.records';
import type { TypePrestation } from './prestation.records';

/** State of a trip. */
export enum EtatVoyage {
  Indefini = 0,
  EnCreation = 1,
  EnValidation = 2,
  Validee = 3,
  Annulee = 4,
  Refusee = 5,
  Terminee = 6,
  Verouillee = 7,
  ACompleter = 8,
}

/** Those that a document can still be added to. */
export const OPEN_TRIPS = [EtatVoyage.EnCreation, EtatVoyage.EnValidation, EtatVoyage.Validee];

/** A town as trips and bookings name it. */
export type VilleVoyage = Partial<Pick<Ville, 'libelle' | 'nom' | 'trigramme' | 'fullName'>>;

/** A trip of the traveller's own. */
export interface Voyage {
  id: number;
  numero: string;
  objectif?: string | null;
  statut: EtatVoyage;
  /** The user acts as the company's travel desk. */
  connecteEnTantQueServiceVoyage: boolean;
  alerteNoPresta?: boolean;
  alerteSaisieDansLePasse?: boolean;
  horsPolitique?: boolean;
  /** Nobody has to be chosen as approver. */
  isRemiseWkfAuto?: boolean;
  dateDebutVoyage?: { value?: string | null } | null;
  dateFinVoyage?: { value?: string | null } | null;
  afficherDateHeure?: boolean;
  villeDestination?: { value?: VilleVoyage | null } | null;
  libelleMissionType?: string | null;
  descriptionMissionType?: string | null;
  /** The outside source that the trip was imported from. */
  fournisseur?: string | null;
  afficherLesAlertesDeSecurite?: boolean;
  nbAlertesSecurite: number;
  isVoyageEnGroupe?: boolean;
  /** Without the traveller himself. */
  nbAccompagnants: number;
  hasDocuments?: boolean;
}

/** A row of the traveller's trips. */
export interface VoyageResume {
  id: number;
  numero: string;
  objectif?: string | null;
  statut: EtatVoyage;
  /** Negative or null once the trip has begun. */
  joursAvantDebut?: number | null;
  dateDebutMission?: string | null;
  dateFinMission?: string | null;
  destinationPrincipale?: VilleVoyage | null;
  isHorsPolitique?: boolean;
  nbAlertesSecurite: number;
  isVoyageEnGroupe?: boolean;
  nbVoyageurs: number;
  typesPresta?: { icone: string; isAjoutTimeline: boolean }[] | null;
}

/** A coming trip as the home page shows it. */
export interface VoyageAccueil extends Pick<VoyageResume, 'id' | 'statut' | 'objectif' | 'dateDebutMission'> {
  typesPresta?: { typePresta: TypePrestation }[] | null;
}

export interface ProchainsVoyages {
  prochainVoyage: VoyageAccueil | null;
  listeProchainsVoyages: VoyageAccueil[];
}
