import type { ApiResponse } from '@app/core/http/envelopes';
import type { None } from '@app/core/http/whole';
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

/** What the signatory who is signed in may do. */
export interface DroitsSignataire {
  /** 9 may correct the readings of odometers. */
  typeControleFrais: number;
}

export interface Societe {
  id: number;
  libelle: string;
}

/** A company that a list can be narrowed to, among others. */
export interface SocieteFiltree extends Societe {
  selected?: boolean;
}

/** The alerts that a list can be narrowed to. */
export const ALERTES_FILTREES = [
  'limiteUnitaire',
  'limiteEnCumul',
  'incoherenceFraisJustif',
  'doublonJustif',
  'doublonFrais',
] as const;

export type AlerteFiltree = (typeof ALERTES_FILTREES)[number];

/** What narrows the list of notes to control. */
export interface FiltreNotesControle extends Record<AlerteFiltree, boolean> {
  societes: readonly SocieteFiltree[];
  typeNote: CodeLibelle | null;
  numeroNote: number | null;
  service: CodeLibelle | null;
  personne: Personne | null;
  dossier: CodeLibelle | null;
  /** Alerts are a criterion: either some of them, or none at all. */
  activeFilter: boolean;
  sansAlertes: boolean;
  sansJustificatif: boolean;
}

export const NO_ALERT = Object.fromEntries(ALERTES_FILTREES.map((alerte) => [alerte, false])) as Record<
  AlerteFiltree,
  false
>;

export const NO_FILTER: FiltreNotesControle = {
  societes: [],
  typeNote: null,
  numeroNote: null,
  service: null,
  personne: null,
  dossier: null,
  activeFilter: false,
  sansAlertes: false,
  ...NO_ALERT,
  sansJustificatif: false,
};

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
}

export const NOTE_A_CONTROLER: None<NoteAControler> = { personne: { id: 0, nom: '', prenom: '' } };

/** What the decisions of a signatory's groups are searched by. */
export interface FiltreHistoriqueNotes {
  societes: CodeLibelle | null;
  etablissements: CodeLibelle | null;
  services: CodeLibelle | null;
  personnes: Personne | null;
  typesNote: CodeLibelle | null;
  numeroPieces: string | null;
  dossiers: CodeLibelle | null;
}
