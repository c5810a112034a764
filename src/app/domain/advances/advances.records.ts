import type { FieldConfig } from '@app/core/forms/field-config';
import type { Devise, Personne } from '@app/core/records';
import type { TextKey } from '@app/core/texts/text-key';
import type { EtapeASigner, TypeSignataire } from '@app/domain/approval/workflow.records';

/** State of an advance. */
export enum EtatAvance {
  Attente = 0,
  AttenteGestAvance = 1,
  Validee = 2,
  Refusee = 3,
  Indefini = 4,
}

/** State of one step of an advance's approval. */
export enum EtatEtapeAvance {
  Attente = 0,
  AttenteGestAvance = 1,
  Validee = 2,
  Refusee = 3,
}

/** Last segment of the address of an advance. */
export enum OriginDetailAvance {
  AvanceEnSaisie = 0,
  AvanceAuControle = 1,
  AvanceHistorique = 2,
}

/** An advance, asked for or granted. Each list and view knows its own part of it. */
export interface Avance {
  id: number;
  statut?: EtatAvance;
  /** The same on the details. */
  etat?: EtatAvance;
  cloturee?: boolean;
  /** An advance that waits for its approval may have none. */
  numeroAvance?: string | null;
  libelleAvance?: string | null;
  dateDemande?: string | null;
  montantDemande?: number | null;
  /** Of montantDemande, for its owner; an approver finds it in devise. */
  codeDevise?: string | null;
  devise?: Pick<Devise, 'code'> | null;
  /** The requested amount in a second form, with its currency. */
  montant?: number | null;
  deviseDemande?: Pick<Devise, 'code'> | null;
  montantDispo?: number | null;
  montantValide?: number | null;
  /** Of montantDispo and montantValide. */
  codeDeviseAvance?: string | null;
  /** How the money was asked for, in two forms, and how it is paid. */
  modeReglement?: { libelleBase: string } | null;
  libelleModeReglement?: string | null;
  libelleModeReglementAvance?: string | null;
  /** 3 for an advance on a company card. */
  typeOrigineAvance?: number;
  mission?: { nMission?: string | null; objectif?: string | null; libelleAff?: string | null } | null;
  remarque?: string | null;
  commentaireDuGestionnaire?: string | null;
  dateCloture?: string | null;
  /** Who asked for it, in an approver's lists and on the details. */
  personne?: Pick<Personne, 'nom' | 'prenom'> | null;
  personneDemande?: Pick<Personne, 'nom' | 'prenom'> | null;
  societe?: { id: number; libelle?: string | null } | null;
  service?: { libelle?: string | null } | null;
  /** Who closed it, and on whose account. */
  userLog?: Personne | null;
  userUsed?: Personne | null;
  /** In the history only. */
  dateDernierControle?: string | null;
}

/** The trip that an advance is for. */
export interface VoyageAvance {
  id: number;
  libelleAff: string;
}

export interface ModeReglement {
  id: number;
  libelle: string;
}

/** The form of a new advance. */
export interface SaisieAvance {
  date: FieldConfig<string | null>;
  mission: FieldConfig<VoyageAvance | null>;
  devise: FieldConfig<Devise>;
  montant: FieldConfig<number | null>;
  modeReglement: FieldConfig<ModeReglement | null>;
  remarque: FieldConfig<string | null>;
  allowedModeReglement: ModeReglement[];
}

export interface DemandeAvance {
  deviseDemande: Devise;
  mission: VoyageAvance | null;
  modeReglement: ModeReglement | null;
  montant: number | null;
  remarque: string | null;
}

export interface ResultatDemandeAvance {
  success: boolean;
  errors?: { code: TextKey }[] | null;
}

/** A step of the approval of an advance that is being asked for. */
export interface EtapeSaisieAvance extends EtapeASigner {
  libelle: string;
  /** Told by the application: false for a step that is dropped. */
  isUtile?: boolean;
}

/** A step that an advance has behind or before it; step 0 is the request. */
export interface EtapeAvance {
  numEtape: number;
  etat: EtatEtapeAvance;
  libEntite?: string | null;
  signataire: { nomPrenom: string; typeSignataire: TypeSignataire };
  /** Who acted. */
  signataireLog?: Personne | null;
  /** For whom he acted. */
  signataireAction?: Personne | null;
  dateAction?: string | null;
}
