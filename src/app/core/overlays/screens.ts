import { InjectionToken, type Type } from '@angular/core';

type Screen = () => Promise<Type<unknown>>;

/**
 * Modal screens that many places open and that live above the core: the application hands them in, and each is loaded
 * when it is first opened.
 */
export interface Screens {
  codeSecu: Screen;
  /** The details of a person, in a popover. */
  contact: Screen;
  /** Corrects a health professional who is in no directory. */
  editPsNonRef: Screen;
  /** Camera and cropping. Open it with the class "image-modif-modal"; gives a data URL. */
  imageModification: Screen;
  /** The photos of a batch that were not stored. Input: errList. */
  importError: Screen;
  /** How an expense and its receipt differ. Inputs: idFrais, idJustif, idNote. */
  incoherencesJustificatif: Screen;
  /** Guests of an expense. */
  pickInvite: Screen;
  /** Photos, where the phone shows the application only some of them. */
  pickLimitedLibraryPhoto: Screen;
  /** Every nature of a note, by category or in one list. */
  pickNature: Screen;
  /** The natures that suit a receipt, then all others. */
  pickNaturesOcr: Screen;
  /** The notes in entry. */
  pickNote: Screen;
  /** Receipts of the document store, and the matches of receipts and card expenses. */
  picker: Screen;
  /** The memo of a receipt, to read. Input: memo. */
  previewMemo: Screen;
  /** A receipt with all that was read on it. Inputs: justif, saisie. */
  previewRafale: Screen;
  /** Date and nature of a mileage allowance. */
  saisieFraisIndemKilo: Screen;
  /** The searchable list behind every choice by name. */
  searchPicker: Screen;
  /** Asks somebody who does not like the application what is wrong. */
  avisNegatif: Screen;
  /** Input: value, with the announcement in its member infosDetaillee. */
  pushInfo: Screen;
  /** The picture of a receipt, to look into. Inputs: justificatif, encadrementOCR (true marks what was read). */
  zoomJustif: Screen;
}

export const SCREENS = new InjectionToken<Screens>('modal screens');
