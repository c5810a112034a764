/*
 * Picks the sort key for the column named in the sort state and leaves the ordering itself to
 * sortedBy. A column without a key gives a new array in the order received.
 */
import { type SortState, sortedBy } from '@app/core/sort-state';
import { TypeTri } from '@app/core/session/user';
import type { Frais } from './frais.records';

type FraisTriable = Pick<Frais, 'dateFrais' | 'nature' | 'justificatifs' | 'justificatifsLight' | 'typDepas'> & {
  montantRemboursableDevSociete: { montant: number };
};
type Key = (frais: FraisTriable) => string | number;

const KEYS: Readonly<Record<string, Key>> = {
  date: ({ dateFrais }) => dateFrais,
  montant: ({ montantRemboursableDevSociete }) => montantRemboursableDevSociete.montant,
  // The light list wins when it is there, even if empty; without either list the count is 0.
  justificatif: ({ justificatifs, justificatifsLight }) => (justificatifsLight ?? justificatifs)?.length ?? 0,
  alerte: ({ typDepas }) => typDepas,
};

/** The expenses in another order. */
export function sortFrais<T extends FraisTriable>(
  frais: readonly T[],
  { active, direction }: SortState,
  natureTri?: TypeTri,
): T[] {
  // Without natureTri the code decides; a missing nature counts as an empty text.
  const byNature: Key = ({ nature }) => (natureTri === TypeTri.Libelle ? nature?.libelle : nature?.code) ?? '';
  const key = active === 'nature' ? byNature : KEYS[active];
  return key ? sortedBy(frais, key, direction) : [...frais];
}
