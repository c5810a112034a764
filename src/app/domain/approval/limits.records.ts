/** What a cumulative limit counts. */
export enum TypeLimiteCumul {
  Aucun = 0,
  Nombre = 1,
  Montant = 2,
  Occurrence = 3,
}

export enum TypePeriodeLimite {
  Aucun = 0,
  Jour = 1,
  Semaine = 2,
  Mois = 3,
  Annee = 4,
}
