import type { Absence } from '@app/domain/format/absences';
import type { Nature } from '@app/domain/reference/reference.records';

/** Who bears what is paid with a card. */
export enum TypeDebitCarte {
  DebitPerso = 0,
  DebitSociete = 1,
  DebitPersoCarteAvance = 2,
}

export interface CartePaiement {
  id: number;
  libelle: string;
  typeDebit: TypeDebitCarte;
}

/** What a line of a card's statement is: a private purchase, or one that goes into a note. */
export enum TypeFraisCarte {
  Perso = 0,
  Pro = -1,
}

/** A line of a card's statement. */
export interface FraisCarte {
  id: number;
  type: TypeFraisCarte;
  typeDebit?: TypeDebitCarte;
  dateAchat: string;
  montantTTC: number;
  /** In the currency of the purchase; 0 when that is the company's. */
  montantDevise: number;
  codeDevise: string | null;
  lieu?: string | null;
  /** Null or with the id 0 while it is to be defined. */
  nature: Nature | null;
  absences?: Absence[] | null;
}
