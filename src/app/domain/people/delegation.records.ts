import type { FieldConfig } from '@app/core/forms/field-config';
import type { Personne } from '@app/core/records';

/** Access of a replacement to the whole profile of the user. */
export enum TypeAccesProfil {
  AucunAcces = 0,
  AccesProfilMaisPasCarte = 1,
  AccesProfilEtCarte = 2,
  ValeurGlobale = 3,
}

/** Whether the user agreed to that access. */
export enum AutorisationProfilComplet {
  EnAttente = 0,
  Autorise = 1,
  Refuse = 2,
}

export type DroitDelegue =
  | 'droitTravelSaisie'
  | 'droitExpenseSaisie'
  | 'droitInvoiceSaisie'
  | 'droitTravelControle'
  | 'droitExpenseControle'
  | 'droitInvoiceControle'
  | 'droitAvanceDemande'
  | 'droitTravelServiceVoyage'
  | 'droitAvanceControle'
  | 'droitParam';

/** A colleague who may act in the user's name. Its dates are calendar days. */
export interface Delegation extends Record<DroitDelegue, boolean> {
  id: number;
  personneRemplacant: Pick<Personne, 'nom' | 'prenom' | 'code'>;
  dateDebut: string;
  dateFin: string;
  dateCreation?: string | null;
  dateAccordDelegationProfil?: string | null;
  typeAccesProfil: TypeAccesProfil;
  autorisationProfilComplet: AutorisationProfilComplet;
}

/** A right, and the option that some carry. */
export interface CaseDroit {
  libelleField: string;
  value: { parent: boolean; enfant: boolean };
  hasEnfant: boolean;
  enfantVisible: boolean;
  libelleFieldEnfant?: string | null;
}

export interface GroupeDroits {
  libelle: string;
  checkBoxes: CaseDroit[];
}

/** The form of a delegation. Its last group of rights is the access to the profile. */
export interface SaisieDelegation {
  remplacantField: FieldConfig<Personne | null>;
  dateDebutField: FieldConfig<string | null>;
  dateFinField: FieldConfig<string | null>;
  pourField: { config: { groupeFields: GroupeDroits[] } };
}

/** A delegation as it is saved: the rights by their place in the form. */
export interface SauvegardeDelegation {
  dateDebut: string;
  dateFin: string;
  droitsDonnes: { parent: boolean; enfant?: boolean }[][];
  /** 0 for a new one. */
  idDelegation: number | string;
  remplacant: number;
}
