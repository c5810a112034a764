import type { Tva } from '@app/domain/expense-form/champs.records';

/** Whether the receipt may have one more line. The id 0 is no rate. */
export function hasTauxRestant({ taux, tauxChoisis, typeTauxTVA }: Tva): boolean {
  if (!taux || !tauxChoisis) return false;
  const chosen = tauxChoisis.filter((ligne) => Number(ligne.idTaux) !== 0).length;
  const offered = taux.filter((each) => Number(each.id) !== 0).length;
  if (typeTauxTVA === 1) return chosen === 0 && offered >= 1;
  return typeTauxTVA === 2 && offered > chosen;
}
