import type { Personne } from '@app/core/records';
import type { TextKey } from '@app/core/texts/text-key';
import type { ImputationAvance } from './imputation.records';

export enum TypeSignataire {
  Personne = 1,
  Groupe = 2,
}

/** Who may approve a step. */
export interface Signataire {
  /** 0 stands for nobody. */
  id: number;
  /** The person or the group behind the signatory. */
  idEntite?: number;
  libelle: string;
  typeSignataire: TypeSignataire;
  /** One of those whom the company prefers for the step. */
  principal?: boolean;
}

/** A step for which the submitter names a signatory, whether of a note or of an advance. */
export interface EtapeASigner {
  numero: number;
  signataire?: Signataire | null;
  isModifiable: boolean;
  /** The step is dropped when its signatory signs elsewhere too. */
  supDblSign: boolean;
}

export interface EtapeSaisieWorkflow extends EtapeASigner {
  /** The candidates, who are asked for step by step. */
  signataires?: Signataire[];
  /** The signatory is told by notification and e-mail. */
  eMailActive: boolean;
}

/** The way of a note to its approval. It goes back whole, with what only the back-end knows. */
export interface SaisieWorkflow {
  etapes: EtapeSaisieWorkflow[];
  avances: ImputationAvance[];
}

export interface ResultatSoumission {
  success: boolean;
  errorCode?: TextKey | null;
}

/** Whether the readings of the company vehicles are in order. */
export interface VerificationCompteurs {
  success: boolean;
  result: boolean;
  message?: string | null;
}

export interface VerificationVehiculesPerso {
  success: boolean | number;
  customMessage?: string | null;
}

export interface VirementStatutRefBank {
  success: boolean | number;
  /** 1 when the account that the note would be paid to is not valid. */
  refBanqueNOK?: number;
}

export enum EtatEtapeWorkflow {
  PasCommence = 0,
  EnCours = 1,
  TermineValide = 2,
  TermineAnnule = 3,
  TermineRefuse = 4,
}

/** A step that a submitted note has behind or before it; step 0 is the submission. */
export interface EtapeWorkflow {
  numEtape: number;
  etat: EtatEtapeWorkflow;
  libEntite?: string | null;
  signataire: Pick<Signataire, 'libelle' | 'typeSignataire'>;
  /** Who acted. */
  signataireLog?: (Personne & { nomPrenomMatricule?: string | null }) | null;
  /** For whom he acted. */
  signataireAction?: Personne | null;
  dateAction?: string | null;
}
