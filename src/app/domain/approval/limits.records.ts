import type { Montant } from '@app/core/records';
import type { EtatNote } from '@app/domain/notes/notes.records';
import type { Nature } from '@app/domain/reference/reference.records';
import type { TypeDepassement } from './type-depassement';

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

/** A cumulative limit that a note exceeds. */
export interface LimiteCumul {
  idLimCVal: number;
  label: string;
  /** Empty when the limit holds whatever the analysis axis says. */
  valeurAxe: string;
  typePeriodLimC: TypePeriodeLimite;
  periode: string;
  typeDepasLimC: TypeDepassement;
  typeLimiteCumul: TypeLimiteCumul;
  /** The overrun of a limit on a count. */
  nbLimite: number;
  /** The overrun of a limit on an amount. */
  montant: number;
  codeDevise: string;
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

/** How the back-end comes to an overrun; every amount is in the company's currency. */
export interface DetailLimiteCumul {
  typeDepassement: TypeDepassement;
  limite: string;
  typeLimite: TypeLimiteCumul;
  nombreDepassement: number;
  montantDepassement: number;
  codeDeviseSoc: string;
  listeNatures: Nature[];
  valeurAxe: string;
  typePeriode: TypePeriodeLimite;
  debutPeriode: string;
  finPeriode: string;
  montantAvertissant: number;
  montantBloquant: number;
  montantCumule: number;
  nombreAvertissant: number;
  nombreBloquant: number;
  nombreCumule: number;
  listeFraisOuFactures: FraisOuFacture[];
}

/** What counts towards a limit. */
export interface FraisOuFacture {
  isFrais: boolean;
  numeroNote: number | string;
  numeroFacture: number | string;
  montant: number;
  nombre: number;
  date: string;
  nature: Nature;
  etatNote: EtatNote;
}
