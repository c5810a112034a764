import type { Montant } from '@app/core/records';
import type { LimiteCumulFrais } from '@app/domain/approval/limits.records';
import type { TypeDepassement } from '@app/domain/approval/type-depassement';
import type { ReglePerdiemAT, TypeDeplacementPerdiem, TypePerDiem } from '@app/domain/per-diem/per-diem.records';
import type { Nature, TypeNature } from '@app/domain/reference/reference.records';
import type { FraisSaisi } from './frais-saisi.records';
import type { MarqueurFrais, SafSurNote } from './frais.records';
import type { EtatNote } from './notes.records';

/** One expense in full, as its owner or an approver consults it. */
export interface ConsultationFrais {
  frais: FraisConsulte;
  fraisLight: FraisLight;
  /** What the back-end's own checks found, and what ties the receipts to their duplicates. */
  saf: { safsSurNote: SafSurNote[]; linkedGuids: string[] };
  perdiem?: PerdiemConsulte | null;
  /** The cumulative limits that this expense exceeds. */
  limiteEnCumul: LimiteCumulFrais[];
  personneDuFrais: { nomPers: string; prenomPers: string };
  etatNote: EtatNote;
}

export interface FraisConsulte extends FraisSaisi {
  id: number;
  idNote: number;
  typeNature: TypeNature;
  montantRemboursableDevSaisie: Montant;
  typDepas: TypeDepassement;
  /** The usual journey was made there and back. */
  trajetReturn: boolean;
  /** Always there for approvers. */
  marqueur?: MarqueurFrais | null;
  refus: boolean;
}

export interface FraisLight {
  /** 0 for any other expense. */
  idPerdiem: number;
  nature: Nature | null;
  dateFrais: string;
  montantRemboursableDevSaisie: Montant;
  montantRemboursableDevSociete: Montant;
  isDepensePerso: boolean;
  isFraisCarte: boolean;
  isFraisCartePerso: boolean;
  isFraisCarteSociete: boolean;
  isFromFraisRefuse: boolean;
  justifObligatoire: boolean;
  typeDepassementLimiteCumul: TypeDepassement;
  /** By how much the expense exceeds its own limit. */
  mtDepasTotal: Montant;
}

/** A per diem; its amounts are in the currency of the expense. */
export interface PerdiemConsulte {
  typePerdiem: TypePerDiem;
  regleAT: ReglePerdiemAT;
  perdiemTripMode: TypeDeplacementPerdiem;
  nomZoneAllerRetour?: string | null;
  remarque?: string | null;
  dateDebut: string;
  dateFin: string;
  totalAllowance: number;
  totalDeduction: number;
  totalPerdiem: number;
  indemniteHebergement: number;
  /** One a day, or one a place of each day. */
  lignes: LignePerdiem[];
}

export interface LignePerdiem {
  dateLigne: string;
  indemniteJour: number;
  deductionJour: number;
  indemniteHebergement: number;
  nombreHebergement: number;
  zone?: { nom: string } | null;
  heureDebut?: string | null;
  heureFin?: string | null;
}
