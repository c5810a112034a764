/*
 * Types without runtime code for the amounts, distances and numbers of an expense in entry. They
 * build on FieldConfig and add the limits, units and related fields that go with a value.
 */
import type { UniteDistance } from '@app/core/session/user';
import type { FieldConfig } from '@app/core/forms/field-config';
import type { Devise } from '@app/core/records';
import type { Adresse } from '@app/domain/reference/reference.records';

// What the amount controls read of an expense in entry.

export interface Montant {
  value: number;
  devise: Pick<Devise, 'code'>;
}

export type MontantConfig = FieldConfig<Montant | null>;

/**
 * The value holds the bare number; the currency has its own deviseConfig, whereas in MontantConfig
 * it sits inside the value.
 */
export type MontantDeviseConfig = FieldConfig<{ value: number } | null> & {
  montantConfig: FieldConfig;
  deviseConfig: FieldConfig;
  limite?: { typeLim: number; l1?: string | null } | null;
};

/**
 * Each part may be missing, so a reader has to check both ends and the distance.
 */
export interface DistancierConfig {
  fromField?: FieldConfig<Adresse | null> | null;
  toField?: FieldConfig<Adresse | null> | null;
  value?: { distance: number } | null;
  uniteDistance?: UniteDistance;
}

export type NombreConfig = FieldConfig & {
  typeLibelle?: number;
  typeDepassement?: number;
  limite1?: number;
  limite2?: number;
};

export interface FraisMontants {
  montantDeviseTicketField?: MontantDeviseConfig | null;
  montantRemboursableField?: MontantConfig | null;
}

export interface FraisNombre {
  nombreField?: NombreConfig | null;
}
