import type { Personne } from '@app/core/records';
import type { UniteDistance } from '@app/core/session/user';
import type { EtatNote } from '@app/domain/notes/notes.records';

/** A company vehicle. Its dates bound those of its readings. */
export interface VehiculeSociete {
  id: number;
  numPlaque: string;
  /** Empty when none is known. */
  marque: string;
  dateEntree?: string | null;
  dateSortie?: string | null;
  /** The user's default vehicle, which needs a reading in every note. */
  isDefaultFlaggedVehicle?: boolean;
  listeRelevesOuFraisSuiviKm?: ReleveOuFrais[] | null;
}

/** What the odometer showed. */
export interface ReleveCompteur {
  /** 0 until the reading is stored. */
  idReleve: number;
  dateReleve: string;
  nbReleve: number;
  /** How far it is from the distances that were declared. */
  ecart: number;
  fraisAssocies?: FraisSuiviKm[] | null;
}

/** A distance driven with a company vehicle. */
export interface FraisSuiviKm {
  idFrais: number;
  dateFrais: string;
  nombreDeclare: number;
  nature: { libelle: string };
  numeroPieceNote: string;
  etatNote: EtatNote;
}

/** Readings and the distances that none covers come in one list. */
export type ReleveOuFrais = ReleveCompteur | FraisSuiviKm;

/** The company vehicles of a note. */
export interface DetailCompteursNote {
  idNote: number;
  numPiece: string;
  /** Whose note it is. */
  personne: Pick<Personne, 'nom' | 'prenom'>;
  data: {
    /** The same one may come twice. */
    vehicules: VehiculeSociete[];
    isNoteDateByMonth: boolean;
    noteMonthName: string;
  };
}

export interface DetailCompteurVehicule {
  idNote: number;
  numeroPiece: string;
  uniteDistance: UniteDistance;
  vehicule: VehiculeSociete;
}

export interface DetailCompteurVehiculeSansContext {
  vehicule: VehiculeSociete;
  data: ReleveOuFrais[];
}

export interface NbVehiculesNote {
  success: boolean;
  /** The vehicle is told when it is the only one. */
  data: { count: number; idVehicule: number };
}

export interface SaisieReleveCompteur {
  vehicule: Pick<VehiculeSociete, 'id'>;
  /** 0 for a new reading. */
  idReleve: number;
  date: string;
  releve: number;
  error: { date: boolean; releve: boolean; vehicule?: boolean };
}

export interface ResultatReleveCompteur {
  success: boolean;
  errorCode?: string | null;
}
