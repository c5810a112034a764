import type { FieldConfig } from '@app/core/forms/field-config';
import type { CodeLibelle } from '@app/core/records';

type Texte = FieldConfig<string | null>;
type Choix = FieldConfig<{ id: number } | null>;

/** The user's identity, and which parts of the profile he may open. */
export interface SaisieProfil {
  /** 1 or true shows the bank references. */
  showReferencesBancaires?: number | boolean | string;
  showVehiculesPersonnels?: boolean;
  allowDeleg?: boolean;
  nomField: Texte;
  prenomField: Texte;
  langueField: FieldConfig<CodeLibelle | null>;
  autrePrenomField: Texte;
  dateNaissanceField: FieldConfig;
  nomPourVoyagerField: Texte;
  nomJeuneFilleField: Texte;
  paysField: Choix;
  titreField?: Choix;
  sexeField: FieldConfig;
  villeNaissanceField: Choix;
}

/** The identity as it is saved; what the page does not show goes back as it came. */
export interface IdentiteProfil {
  autrePrenom: string | null;
  dateNaissance: unknown;
  langue: string | null;
  nom: string | null;
  nomPourVoyager: string | null;
  nomJeuneFille: string | null;
  pays: number | null;
  prenom: string | null;
  /** Left out while the field has no value; null without the field. */
  titre?: number | null;
  sexe: unknown;
  villeNaissance: number | null;
}
