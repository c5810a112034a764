import type { ApiResponse } from '@app/core/http/envelopes';
import type { GroupeNatureOcr, Nature } from '@app/domain/reference/reference.records';

/** Fuel read on a receipt. */
export enum TypeCarburantOCR {
  Inconnu = 0,
  Essence = 1,
  Diesel = 2,
  Null = 3,
  Autre = 4,
}

/** A receipt of the document store, with what was read on it. */
export interface Justificatif {
  /** 0 for a certified receipt that only the certification store holds. */
  id: number;
  /** Above 0 for a certified receipt. */
  idHacienda?: number;
  idPersonne: number;
  /** The note that uses it, 0 while it waits for its expense. */
  idNote: number;
  gedDocId: number;
  /** Null when it could not be read; "-1" while it is being uploaded. */
  ocrId: string | null;
  ocrMontant: number;
  ocrDateFrais: string;
  ocrDevise: string;
  ocrGroupeNature: string;
  ocrPays?: string;
  ocrTVA?: { rate: number; value: number }[];
  dateStockage: string;
  mimeType: string;
  crc?: string;
  qelIcon?: string;
  memo?: string | null;
  token: string;
  ocrSeller?: { tif: string };
  city?: string;
  time?: string;
  data?: PageOcr | null;
}

/** A receipt as the store lists it. */
export interface JustifStocke extends Justificatif {
  /** Its small picture: a path of the back-end, or the application's own picture for a PDF. */
  urlImg: string;
  /** Classes of the icon of its group of natures. */
  icone: string;
}

/** A receipt as an upload or a search by amount answers it. */
export interface JustifRapproche extends Justificatif {
  haciendaId?: number;
}

/** The page as it was read, with the place of each text on it. */
export interface PageOcr {
  time?: string;
  width: number;
  height: number;
  encadrements?: ZoneOcr[] | null;
  fuel?: number;
  volume?: number;
}

export interface ZoneOcr {
  pointHautGauche: Point;
  pointHautDroit: Point;
  pointBasDroit: Point;
  pointBasGauche: Point;
}

export interface Point {
  x: number;
  y: number;
}

export interface JustifsParDate {
  justifsByDate: { date: string; justifs: JustifStocke[] }[];
}

export interface FiltreJustifs {
  date: string | null;
  montant: number | null;
  idNote: number;
}

/** The natures of a note for a receipt: those of its group, and all others. */
export interface NaturesOcrChoix {
  naturesOcr: GroupeNatureOcr | null;
  natures: Nature[];
}

export enum TypeJustificatif {
  Pdf = 0,
  Camera = 1,
  Image = 2,
}

/** What the store answers to an upload: the receipt and the sender's own mark, or why it refused. */
export type ReponseDepot = ApiResponse<{ justif: JustifRapproche; token: string }, string>;
