import type { Montant } from '@app/core/records';
import type { EtatNote } from '@app/domain/notes/notes.records';
import type { Nature } from '@app/domain/reference/reference.records';
import type { Justificatif } from './documents.records';

type JustifLight = Pick<Justificatif, 'id' | 'token' | 'mimeType'>;

export enum TypeIncoherence {
  Date = 0,
  Devise = 1,
  Montant = 2,
  Carburant = 3,
}

export interface Incoherence {
  incoherenceType: TypeIncoherence;
  /** What the expense says. */
  value: string;
  /** What was read on the receipt. */
  valueOcr: string;
}

/** In what an expense and its receipt differ. */
export interface IncoherencesJustificatif {
  justif: JustifLight;
  liste: Incoherence[];
}

/** One of several expenses that look alike, or share a receipt. */
export interface SafDoublon {
  idNote: number;
  idFrais: number;
  numeroPieceNote: string;
  typeEtatNote: EtatNote;
  dateFrais: string;
  montantRemboursableFraisDevSoc: Montant;
  /** With the number of its group of natures. */
  natureFrais: Nature & { affectationOcr: number };
  justificatif: JustifLight;
}

/** An expense, and those that carry the same receipt. */
export interface SafDetail {
  doublonJustifDuFrais: SafDoublon;
  doublonsJustifSurAutreFrais: SafDoublon[];
}

/** An expense, and those that look like it. */
export interface SafDoublonFraisViewModel {
  montantFrais: Montant;
  dateFrais: string;
  natureFrais: string;
  doublonFrais: SafDoublon;
  doublonsAutreFrais: SafDoublon[];
}
