import type { FieldConfig } from '@app/core/forms/field-config';
import type { Devise } from '@app/core/records';
import type { UniteDistance } from '@app/core/session/user';
import type { Justificatif } from '@app/domain/receipts/documents.records';
import type { Adresse, Nature, TypeNature, Vehicule } from '@app/domain/reference/reference.records';
import type { Invite } from './invites.records';

// The fields of an expense in entry that say more than their value.

/** An amount of the form, with its currency. */
export interface MontantSaisi {
  value: number;
  devise: Pick<Devise, 'code'>;
}

export type MontantConfig = FieldConfig<MontantSaisi | null>;

export type MontantDeviseConfig = FieldConfig<{ value: number } | null> & {
  montantConfig: FieldConfig;
  deviseConfig: FieldConfig;
  /** The limit that the amount meets: 2 warns with its own text, 4 and 8 cut what is paid back. */
  limite?: { typeLim: number; l1?: string | null } | null;
};

export type NombreConfig = FieldConfig & {
  typeLibelle?: number;
  typeDepassement?: number;
  limite1?: number;
  limite2?: number;
};

/** So many units of one currency are worth so much of the other. */
export interface UniteCours {
  unite: number;
  cours: number;
  uniteDevise: Devise;
  coursDevise: Devise;
}

export interface TauxTva {
  id: number;
  /** In percent. */
  valeur: number;
}

export interface LigneTva {
  idTaux: number;
  valeur: number;
  mntTVATicket: number | string;
}

export interface Tva {
  taux?: TauxTva[] | null;
  tauxChoisis?: LigneTva[] | null;
  /** 1: one rate for each receipt, 2: several. */
  typeTauxTVA: number;
}

export type TvaConfig = FieldConfig<Tva>;

export interface Invitations {
  invites: Invite[];
}

export type InvitesConfig = FieldConfig<Invitations | null> & {
  interne?: boolean;
  externe?: boolean;
  profSante?: boolean;
  typeDisplayFonction?: number;
};

export type JustifConfig = FieldConfig<Justificatif[] | null> & {
  /** The expense is declared without a receipt. */
  noJustificatifValue?: boolean;
  /** The company allows that. */
  displayCasePasDeJustif?: boolean;
};

export type NatureConfig = FieldConfig<Nature | null> & {
  /** Null until one is chosen. */
  nature: Nature | null;
  typeNature: TypeNature;
};

export type VehiculeConfig = FieldConfig<Vehicule | null> & {
  /** Which vehicles the search offers. */
  typeVehicule: number;
};

/** The journey from one address to another. */
export type DistancierConfig = FieldConfig<DistancierValue | null> & {
  fromField?: FieldConfig<Adresse | null> | null;
  toField?: FieldConfig<Adresse | null> | null;
  roundTripField?: FieldConfig<boolean | null> | null;
  uniteDistance?: UniteDistance;
};

export interface DistancierValue {
  distance: number;
  /** The profile lacks an address without which no distance can be told. */
  errorDeductionAdresse?: boolean;
  adresseDomicileManquante?: boolean;
  adresseProManquante?: boolean;
}

export type RemarqueConfig = FieldConfig<string | null> & {
  /** What the back-end filled in has to be changed before the expense is saved. */
  modifBanque?: boolean;
  firstValue?: string | null;
};

export enum ZoneType {
  Text = 1,
  Date = 2,
  Number = 3,
  Checkbox = 4,
}

/** A field that the company defined for itself. */
export type Zone = FieldConfig & {
  numero: number;
  type: ZoneType;
  /** The value of a text comes from a list. */
  controlee?: boolean | null;
};
