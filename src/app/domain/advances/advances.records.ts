/** State of an advance. */
export enum EtatAvance {
  Attente = 0,
  AttenteGestAvance = 1,
  Validee = 2,
  Refusee = 3,
  Indefini = 4,
}

/** State of one step of an advance's approval. */
export enum EtatEtapeAvance {
  Attente = 0,
  AttenteGestAvance = 1,
  Validee = 2,
  Refusee = 3,
}

/** Last segment of the address of an advance. */
export enum OriginDetailAvance {
  AvanceEnSaisie = 0,
  AvanceAuControle = 1,
  AvanceHistorique = 2,
}
