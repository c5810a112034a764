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
