import type { Montant } from '@app/core/records';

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

/** How far a limit is exceeded: a warning lets the note pass, a blocking one does not. */
export enum TypeDepassement {
  Aucun = 0,
  Avertissant = 1,
  Bloquant = 2,
}

/** A cumulative limit that one expense exceeds. */
export interface LimiteCumulFrais {
  idLimiteEnCumulVal: number;
  libelle: string;
  typeDepassement: TypeDepassement;
  typeLimiteEnCumul: TypeLimiteCumul;
  depassementNombre: number;
  depassementMontant: Montant;
}
