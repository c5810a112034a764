/*
 * Picks a sort key by the active column's name and hands it to sortedBy; a name missing from the
 * table yields a plain copy in the order given.
 */
import { type SortState, sortedBy } from '@app/core/sort-state';
import type { Avance } from '@app/domain/advances/advances.records';

const KEYS: Readonly<Record<string, (avance: Avance) => string | number>> = {
  date: ({ dateDemande }) => dateDemande ?? '',
  // No amount ranks the same as an amount of 0.
  montant: ({ montantDemande }) => montantDemande ?? 0,
  nom: ({ personne }) => personne?.nom ?? '',
};

/** The advances in another order. */
export function sortAvances(avances: readonly Avance[], { active, direction }: SortState): Avance[] {
  const key = KEYS[active];
  return key ? sortedBy(avances, key, direction) : [...avances];
}
