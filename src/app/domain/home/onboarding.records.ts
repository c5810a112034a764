/** From where the explanation of making a note was opened. */
export enum TypeOnBoardMaNote {
  FaireMaNoteZeroNote = 0,
  FaireMaNotePlusieursNotes = 1,
  DepuisLaNav = 2,
}
