import type { Personne } from '@app/core/records';

/** How a trip's submission or approval went: 0 is success. */
export interface StatusMessages {
  status: number;
  messages?: { message: string; codeInfo?: number }[] | null;
}

/** Who hands a trip in. */
export interface InfoRemise {
  idVoyage: number | string;
  isServiceVoyage: boolean;
  isTransmisAuServiceVoyage: boolean;
}

/** A candidate approver: a person or a group. */
export interface SignataireVoyage {
  /** Of the candidate, not of the person; 0 for nobody. */
  id: number;
  isGroupeSignataire: number;
  groupeSignataire?: { libelle: string } | null;
  signataire?: (Personne & { nomPrenomMatricule?: string | null }) | null;
}

export interface ProcessWorkflow {
  /** Whether somebody has to approve. */
  validation: boolean;
  libelle?: string | null;
  modifiable: boolean;
  signataires: SignataireVoyage[];
  signataireParDefault: SignataireVoyage | null;
}

/** The submission of a trip, sent back whole with the approvers that the traveller chose. */
export interface RemiseWorkflowVoyage {
  etapes: { numOrdre: number; libelle: string; listProcess: ProcessWorkflow[] }[] | null;
  infoRemise: InfoRemise;
  isInvitMission: boolean | null;
  isInvitPrestation: boolean | null;
  isOptionIcalVisible: boolean | null;
}

/** State of a step of a trip's approval. */
export enum EtatEtapeVoyage {
  Initialisation = 0,
  EnCoursDeTraitement = 1,
  Validee = 2,
  Annulee = 3,
  Refusee = 4,
  Indefini = 100,
}

/** The approval of a trip, step by step. */
export interface WorkflowVoyage {
  typeForcage: number;
  listEtapesVisu: EtapeVisu[] | null;
}

/** Somebody who acted on a step; without a person the `id` is 0. */
export type ActeurEtape = Pick<Personne, 'id' | 'nom' | 'prenom'>;

export interface EtapeVisu {
  etat: EtatEtapeVoyage;
  /** 0 is the submission. */
  numEtape: number;
  libEntite?: string | null;
  /** One of several approvals that run side by side. */
  isMultiProcess: boolean;
  signataire?: {
    isGroupeSignataire: boolean;
    libelle?: string | null;
    groupeSignataire?: { libelle?: string | null } | null;
    signataire?: Pick<Personne, 'nom' | 'prenom' | 'libelle'> | null;
  } | null;
  /** In whose name it was decided. */
  userAction?: ActeurEtape | null;
  /** Who decided it: the same person, or his delegate. */
  userLog?: ActeurEtape | null;
  dateAction?: string | null;
  typeForcage: number;
}
