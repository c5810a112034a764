import type { FieldConfig } from '@app/core/forms/field-config';
import type { CodeLibelle } from '@app/core/records';

type Texte = FieldConfig<string | null>;

/** How a bank account is named. */
export enum TypeCompte {
  Aucun = 0,
  IbanEtBic = 1,
  BbanEtBic = 2,
  BbanEtAdresse = 3,
}

/** The account that the user is paid on. */
export interface SaisieReferencesBancaires {
  typeCompteField: FieldConfig<{ id: TypeCompte; code?: string | null; libelle?: string | null } | null>;
  ibanField: Texte;
  bbanField: Texte;
  bicField: Texte;
  adresseNumeroField: Texte;
  adresseRueField: Texte;
  adresseComplementaireField: Texte;
  adresseCodePostalField: Texte;
  adresseVilleField: Texte;
  adressePaysField: FieldConfig<CodeLibelle | null>;
  /** The BIC follows from the IBAN instead of being typed. */
  isDeductionBicActive: boolean;
}

/** The account as it is saved. Only the bank page sends the account itself. */
export interface ReferencesBancaires {
  typeCompte: number;
  identifiantBancaire: number;
  /** These three: null without a value, else whether it was changed. */
  bicModified: boolean | null;
  ibanModified: boolean | null;
  bbanModified: boolean | null;
  bic?: string | null;
  bban?: string | null;
  iban?: string | null;
  adresseCodePostal?: string | null;
  adresseComplementaire?: string | null;
  adresseNum?: string | null;
  adresseRue?: string | null;
  adresseVille?: string | null;
  /** Code of the country. */
  pays?: string | null;
}
