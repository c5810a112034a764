import type { FieldConfig } from '@app/core/forms/field-config';
import type { CodeLibelle, Montant } from '@app/core/records';

/** Lodging of a per diem day. */
export enum TypeIndemniteLogement {
  Undefined = 0,
  WithReceipt = 1,
  WithoutReceipt = 2,
  NoLodging = 3,
}

/** Key of a per diem field in every change and save. */
export enum CodeChampPerdiem {
  dateDebut = 'HDATE_DEB',
  dateFin = 'HDATE_FIN',
  roundTrip = 'HTYPE_VOYAGE',
  travelZone = 'HZONE',
  totPetitDej = 'HTOT_PTIDEJ',
  totDej = 'HTOT_DEJ',
  totDiner = 'HTOT_DIN',
  lodgingTypeAll = 'HLODGING_TYPE_ALL',
  deductionDetail = 'HDEDUCTION_DETAIL',
  lodgingType = 'HLODGING_TYPE',
  petitDej = 'HPETIT_DEJ',
  dejeuner = 'HDEJEUNER',
  diner = 'HDINER',
  lignesMultiDest = 'HLIGNES_MULTIDEST',
  remarque = 'HREMARQUE',
}

export enum TypeDeplacementPerdiem {
  Undefined = 0,
  RoundTrip = 1,
  MultiTrip = 2,
}

/** Why the dates of a per diem are refused. */
export enum ErreurDatePerdiem {
  undefined = 0,
  errorFinMinute0 = 1,
  debutSupFin = 2,
  inf8heures = 3,
}

/** What a country pays for a day and a night. */
export interface ZonePerdiem {
  nomZone: string;
  bareme24: number;
  /** For a day of 8 to 24 hours. */
  bareme8_24?: number;
  hebergement: number;
  currencyCode?: string;
}

export type ChoixLogement = CodeLibelle & { id: TypeIndemniteLogement };

/** Which rules the form follows. */
export enum TypePerDiem {
  Aucun = 0,
  Allemand = 1,
  Polonais = 2,
  Autrichien = 3,
}

export enum ReglePerdiemAT {
  VingtQuatreHeures = 1,
  JoursCalendaires = 2,
}

/** The per diem in entry, which every answer describes anew. */
export interface SaisiePerdiem {
  typePerDiem?: TypePerDiem;
  regle?: ReglePerdiemAT;
  dateDebutField: FieldConfig<string | null>;
  dateFinField: FieldConfig<string | null>;
  typeDeplacementField: FieldConfig<TypeDeplacementPerdiem>;
  /** Of a round trip. */
  destinationField: FieldConfig<ZonePerdiem | null>;
  domesticZone: ZonePerdiem;
  codeDeviseSociete: string;
  /** The shares of a full day's rate that a meal takes off. */
  deducMatin: number;
  deducMidi: number;
  deducSoir: number;
  /** The allowance without the deduction. */
  totalPerdiem: number;
  totalAllowance: number;
  totalDeduction: number;
  /** Contained in the allowance. */
  indemniteHebergement: number;
  remarqueField: FieldConfig<string | null>;
  /** What is to be said about a new date. */
  messages?: (string | null)[] | null;
  lignesJourPerdiem: LigneJourPerdiem[];
  lignes: LigneEtapePerdiem[];
}

/** One calendar day. */
export interface LigneJourPerdiem {
  dateLigne: string;
  dateJour: string;
  heureDebut: string;
  heureFin: string;
  /** Breakfast, lunch and dinner that the traveller did not pay. */
  deductionMatin: boolean;
  deductionMidi: boolean;
  deductionSoir: boolean;
  /** Before it is capped at the day's amount. */
  deductionInitiale: number;
  deductionJour: number;
  montantPerDiem: number;
  indemniteHebergement: number;
  indemniteJour: number;
  remboursementLogementField: FieldConfig<ChoixLogement | null>;
  subLinesDuJour: SousLigneJourPerdiem[];
}

/** One leg of a day with several destinations; its times read "HH:mm" or are empty. */
export interface SousLigneJourPerdiem {
  destinationField: FieldConfig<ZonePerdiem | null>;
  heureDebutField: FieldConfig<string>;
  heureFinField: FieldConfig<string>;
}

/** From its date on, the traveller is at its destination. */
export interface LigneEtapePerdiem {
  dateEtapeField: FieldConfig<string | null>;
  destinationField: FieldConfig<ZonePerdiem | null>;
  dureeLigneFormate: string;
  nbRepasMatinField: FieldConfig<number>;
  nbRepasMidiField: FieldConfig<number>;
  nbRepasSoirField: FieldConfig<number>;
  remboursementLogementField: FieldConfig<ChoixLogement | null>;
  nbRemboursementLogementField: FieldConfig<number>;
  /** The amounts come with a computation, each in the currency of the destination as well. */
  perdiemBrut: Montant | null;
  perdiemBrutDeviseDest: Montant | null;
  totalDeduction: Montant | null;
  totalDeductionDeviseDest: Montant | null;
  totalDeductionInitiale: Montant | null;
  totalDeductionInitialeDeviseDest: Montant | null;
}

/** One change of the per diem, or its saving, which ends a list of them. */
export type ActionPerdiem =
  | { action: 1; customAction: 0; fieldKeyName: CodeChampPerdiem; value: string | number }
  /** Of one day, which is told by its index. */
  | { action: 1; customAction: 1; customValue: number; fieldKeyName: CodeChampPerdiem; value: number }
  | { action: 6; customAction: null; customValue: null; fieldKeyName: null; value: null };

/** A leg, a day or a stage, as the text of CodeChampPerdiem.lignesMultiDest lists them. */
export interface LigneMultiDestPerdiem {
  dateLigne: string;
  heureDebut: string;
  heureFin?: string;
  deductionJour: number;
  deductionMatin: number;
  deductionMidi: number;
  deductionSoir: number;
  indemniteHebergement: number;
  nombreHebergement: number;
  indemniteJour: number;
  typeHebergement: TypeIndemniteLogement;
  zone: {
    bareme: { bareme24: number; bareme8_24?: number; lodging: number; idBareme: 0 };
    domestique: boolean;
    nom: string;
    currencyCode?: string;
  };
}

/** Why a per diem was not saved: a text key in upper camel case, and what goes into its text. */
export interface ErreurPerdiem {
  description: string;
  datas: string[];
}

export type ReponsePerdiem = { success: true; data: SaisiePerdiem } | { success: false; data: ErreurPerdiem[] };
