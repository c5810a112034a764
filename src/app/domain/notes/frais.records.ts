import type { None } from '@app/core/http/whole';
import { MONTANT, type Montant, type Personne } from '@app/core/records';
import type { TypeDepassement } from '@app/domain/approval/type-depassement';
import type { Absence } from '@app/domain/format/absences';
import type { Nature } from '@app/domain/reference/reference.records';

/** What an approver did with an expense. */
export enum StatutMarqueur {
  Null = 0,
  Vu = 1,
  EnAttente = 2,
  Verifie = 3,
}

export interface MarqueurFrais {
  statut: StatutMarqueur;
  /** Who set it; the id is 0 when nobody did. */
  personne: Pick<Personne, 'id' | 'nom' | 'prenom'>;
}

/** What the back-end's own checks look for. */
export enum TypeSaf {
  DoublonJustif = 1,
  IncoherenceJustifFrais = 2,
  DoublonFrais = 3,
}

export interface SafSurNote {
  type: TypeSaf;
  idFrais: number;
  idJustif: number;
  idNote: number;
  /** Ties the expense to its duplicate. */
  linkedGuid: string;
}

/** An expense as the lists of a note give it. */
export interface Frais {
  id: number;
  dateFrais: string;
  nature: Nature | null;
  montantRemboursableDevSaisie: Montant;
  montantRemboursableDevSociete: Montant;
  isPerdiem: boolean;
  /** Paid with a card that the employee, or the company, is debited for. */
  isFraisCartePerso: boolean;
  isFraisCarteSociete: boolean;
  /** Was rejected once, and put back into a note. */
  isFraisRefuse: boolean;
  /** A private purchase, which does not open. */
  isDepensePerso: boolean;
  /** Makes the odometers of the note matter. */
  isSaisieKm: boolean;
  typDepas: TypeDepassement;
  typeDepassementLimiteCumul: TypeDepassement;
  /** 2 for an expense without its receipt. */
  typeJustificatif: number;
  /** Counted, not read. */
  justificatifs?: unknown[] | null;
  /** The same for approvers. */
  justificatifsLight?: unknown[] | null;
  absences?: Absence[] | null;
  marqueur?: MarqueurFrais | null;
  totalIndemniteHebergement?: number;
  /** An approver has rejected it; told of decided notes only. */
  isRefuse?: boolean;
}

export const FRAIS: None<Frais> = {
  montantRemboursableDevSaisie: MONTANT,
  montantRemboursableDevSociete: MONTANT,
};

/** An expense of a note that was decided, with its rejection. */
export interface FraisControle extends Frais {
  causeRefus?: string;
  groupeSignataire?: string;
  signataire?: { id: number };
  signataireLogged?: Pick<Personne, 'id' | 'nom' | 'prenom'>;
}

/**
 * Why an expense was rejected and by whom, as the history of notes stores it under "cause-refus" for the page of the
 * expense.
 */
export interface CauseRefus {
  causeRefus?: string;
  groupeSignataire?: string;
  idSignataire?: number;
  idSignataireLogged?: number;
  signataireLoggedPrenom?: string | null;
  signataireLoggedNom?: string | null;
  /** What is stored may be about another expense. */
  idFrais: number;
}
