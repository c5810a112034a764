import type { ApiResponse } from '@app/core/http/envelopes';
import type { CodeLibelle, Personne } from '@app/core/records';
import type { EtatNote, NoteResume } from '@app/domain/notes/notes.records';

/** What an approver's action tells the list behind it; Refresh drops the note from the list. */
export enum ControleResultStatus {
  Success = 1,
  Error = 2,
  Refresh = 3,
}

export enum TypeSegmentHistoriqueNotesControles {
  mesControles = 'mesControles',
  controlesGroupesSign = 'controlesGroupesSign',
}

/** How a decision ended, or why it was refused: a code of the back-end's, or a sentence for the user. */
export type ReponseControle<S = unknown> = ApiResponse<S, { message?: string | null }>;

/** Whether a note still waits for its approver. */
export interface EtatNoteControle {
  etatNote: EtatNote;
  numeroPiece: number;
}

/** The same for one of its expenses. */
export interface EtatFraisControle extends EtatNoteControle {
  /** 0 or false until it is rejected. */
  fraisRefuse: number | boolean;
}

export interface Signataire {
  /** 9 may correct the readings of odometers. */
  typeControleFrais: number;
}

export interface Societe {
  id: number;
  libelle: string;
}

/** What narrows the list of notes to control; an item without an id stands for none. */
export interface FiltreNotesControle {
  societes: (Societe & { selected?: boolean })[];
  typeNote: CodeLibelle;
  numeroNote: number | null;
  service: CodeLibelle;
  personne: Partial<Personne>;
  dossier: CodeLibelle;
  /** One of the five alerts below is asked for. */
  avecAlertes: boolean;
  sansAlertes: boolean;
  limiteUnitaire: boolean;
  limiteEnCumul: boolean;
  incoherenceFraisJustif: boolean;
  doublonJustif: boolean;
  doublonFrais: boolean;
  sansJustificatif: boolean;
}

/** A note in the lists of an approver. */
export interface NoteAControler extends Pick<
  NoteResume,
  | 'idNote'
  | 'etat'
  | 'numeroPiece'
  | 'aff'
  | 'mtNote'
  | 'codeDevise'
  | 'depasLimites'
  | 'dateImputation'
  | 'typeAffichageDateSurNote'
  | 'descriptif'
  | 'serviceAnal'
  | 'dossier1'
  | 'dossierSuppletif'
> {
  /** Its owner. */
  personne: Personne;
  missionDestination?: string | null;
  libelleService?: string | null;
  affichageDossierSuppletifControleur: boolean;
  /** Days since it was submitted, and since it reached this approver. */
  dureeRemiseFormate: number;
  dureeAttenteFormate: number;
  /** Its place in the whole list, from 0, and the page that brought it. */
  position: number;
  page: number;
}
