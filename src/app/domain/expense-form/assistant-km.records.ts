import type { FieldConfig } from '@app/core/forms/field-config';
import type { CodeLibelle } from '@app/core/records';
import type { UniteDistance } from '@app/core/session/user';
import type { Adresse, Nature } from '@app/domain/reference/reference.records';
import type { VehiculeConfig } from './champs.records';

/** Several journeys with one vehicle, entered together. */
export interface SaisieAssistantKm {
  natureField: FieldConfig<Nature | null>;
  /** Those that may be chosen. */
  listeNatures: Nature[];
  vehiculeField?: VehiculeConfig | null;
  dossier1Field?: FieldConfig<CodeLibelle | null> | null;
  /** A sentence for the user. */
  errors?: string | null;
  /** Saved ones stay in their place. */
  trajets: TrajetAssistantKm[];
}

/** Not saved yet is any other value. */
export const TRAJET_SAUVE = 2;

export interface TrajetAssistantKm {
  numero: number;
  statut: number;
  dateDepartField: FieldConfig<string | null>;
  dateDepartInvalide: boolean;
  adresseDepartField: FieldConfig<Adresse | null>;
  adresseArriveeField: FieldConfig<Adresse | null>;
  /** Hours and minutes. */
  heureDepartField: FieldConfig<string | null>;
  heureArriveeField: FieldConfig<string | null>;
  remarqueField: FieldConfig<string | null>;
  dossierTrajetField?: FieldConfig<CodeLibelle | null> | null;
  distanceField: FieldConfig<number | null>;
  uniteDistance: UniteDistance;
}
