import type { FieldConfig } from '@app/core/forms/field-config';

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

/** Whether the receipt may have one more line. The id 0 is no rate. */
export function hasTauxRestant({ taux, tauxChoisis, typeTauxTVA }: Tva): boolean {
  if (!taux || !tauxChoisis) return false;
  const chosen = tauxChoisis.filter((ligne) => Number(ligne.idTaux) !== 0).length;
  const offered = taux.filter((each) => Number(each.id) !== 0).length;
  if (typeTauxTVA === 1) return chosen === 0 && offered >= 1;
  return typeTauxTVA === 2 && offered > chosen;
}
