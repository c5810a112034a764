import type { None } from '@app/core/http/whole';
import type { CodeLibelle } from '@app/core/records';
import type { TypeDepassement } from '@app/domain/approval/type-depassement';
import type { SafSurNote } from './frais.records';

/** State of an expense report. */
export enum EtatNote {
  Indefinit = 0,
  EnSaisie = 1,
  AuControle = 2,
  ValideDirect = 3,
  ValideControle = 4,
  RefuseControle = 5,
  Comptabilisee = 6,
  AuPaiement = 7,
  Payee = 8,
  SupprimeeEnSaisie = 9,
}

/** Where a note and its expenses are shown. */
export enum TypeAffichageNote {
  NoteEnSaisie = 0,
  NoteSoumise = 1,
  NoteAuControle = 2,
  NoteHistorique = 3,
  NoteEnSaisieCalendaire = 4,
  NoteAuControleCalendaire = 5,
  NoteReadOnlyCalendaire = 6,
  NoteAuControlFullScreen = 7,
}

/** From which view a note's menu was opened. */
export enum OriginMenu {
  DetailNote = 0,
  DetailNoteReadOnly = 1,
  DetailNoteControle = 2,
}

/** Last segment of the address of the calendar view; the values are those of TypeAffichageNote. */
export enum OriginCalendaire {
  SaisieDetailNote = 4,
  ControleDetailNote = 5,
  ReadOnlyDetailNote = 6,
}

/** Sort of the expenses of a note. */
export enum TriFrais {
  DateDown = 0,
  DateUp = 1,
  MontantDown = 2,
  MontantUp = 3,
  NaturesDown = 4,
  NaturesUp = 5,
  JustificatifsDown = 6,
  JustificatifsUp = 7,
  AlertesDown = 8,
  AlertesUp = 9,
}

/** A service or a file of a note; its id is 0 when none is set. */
export interface Imputation extends CodeLibelle {
  id: number;
}

/** One of several services or files that share a note or a trip. */
export interface PartImputation extends CodeLibelle {
  /** In percent. */
  affectation: number;
}

/** A note as the lists of notes give it. */
export interface NoteResume {
  idNote: number;
  etat: EtatNote;
  numeroPiece: number;
  /** "-" when the note has no label. */
  aff: string;
  mtNote: number;
  /** The company's currency when absent. */
  codeDevise?: string | null;
  hasAlert: boolean;
  depasLimites: TypeDepassement;
  dateImputation: string;
  /** 2 shows the month, 3 the week. */
  typeAffichageDateSurNote: number;
  descriptif?: string | null;
  dossier1?: CodeLibelle | null;
  dossierSuppletif?: CodeLibelle | null;
  affichageDossierSuppletifCollab: boolean;
  serviceAnal?: CodeLibelle | null;
  /** The trip that the note belongs to, 0 for none. */
  idMission: number;
  /** What that trip is for. */
  objectif?: string | null;
  /** When the note was approved or refused. */
  dateCtrl?: string | null;
  mtAPayer: number;
  datePaiementTraite?: string | null;
}

/** A note with its header, for its owner and for its approvers. */
export interface Note {
  idNote: number;
  numeroPiece: number;
  etatNote: EtatNote;
  typeNote: TypeNote;
  montant: number;
  /** What its owner is paid back. */
  montantNet: number;
  /** Of both amounts. */
  codeDevise: string;
  /** Its owner. */
  nomPers: string;
  prenomPers: string;
  dateImputation: string;
  /** 1 shows the day, 2 the month, 3 the week. */
  typeAffichageDateSurNote: number;
  labelVoyage?: string | null;
  servicePersonne: CodeLibelle;
  serviceAnal: Imputation;
  serviceEclat: boolean;
  /** The main service first. */
  listAffectationService: PartImputation[];
  dossier1: Imputation;
  dossier2: Imputation;
  dossier3: Imputation;
  dossierEclat: boolean;
  /** The main file first. */
  listAffectationDossier: PartImputation[];
  dossierSuppletif?: Imputation | null;
  affichageDossierSuppletifCollab: boolean;
  affichageDossierSuppletifControleur: boolean;
  descriptif?: string | null;
  docNote?: { idDocGed: number; token: string; fileName: string } | null;
  /** What the back-end's own checks found on the expenses. */
  safsSurNote?: SafSurNote[] | null;
  /** The cumulative limits that the note exceeds. */
  limitesEnCumulSurNote?: unknown[] | null;
  autoriserPerDiem: boolean;
  /** Several journeys can be entered together. */
  assistantTrajet: boolean;
}

export const NOTE: None<Note> = {
  typeNote: { libelle: '', typeCompteur: 0, typeDisplayCompteurVehicule: 0 },
};

export interface TypeNote {
  libelle: string;
  /** Above 1, the odometers are read in the list of the note's vehicles; 3 reads that of a flagged vehicle, too. */
  typeCompteur: number;
  /** Above 0, a distance asks for the odometer; 2 has the reading checked before the note is submitted. */
  typeDisplayCompteurVehicule: number;
}

/** What the user can still add to a note. */
export interface Pastilles {
  nbJustificatifs: number;
  nbFraisCarte: number;
  nbFraisRefuse: number;
}
