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
