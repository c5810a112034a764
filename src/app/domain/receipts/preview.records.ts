import type { Justificatif } from './documents.records';

export enum RetourType {
  Back = 0,
  Deleted = 1,
  AddToNote = 2,
}

/** What the user did with the receipt that he looked at. */
export interface RetourPreviewRafale {
  type: RetourType;
  justif: Justificatif | null;
}
