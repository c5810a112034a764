import type { SortState } from '@app/core/sort-state';
import { TypeTri } from '@app/core/session/user';
import type { Frais } from './frais.records';

type FraisTriable = Pick<Frais, 'dateFrais' | 'nature' | 'justificatifs' | 'typDepas'> & {
  montantRemboursableDevSociete: { montant: number };
};
type Key = (frais: FraisTriable) => string | number;

const KEYS: Readonly<Record<string, Key>> = {
  date: ({ dateFrais }) => dateFrais,
  montant: ({ montantRemboursableDevSociete }) => montantRemboursableDevSociete.montant,
  justificatif: ({ justificatifs }) => justificatifs?.length ?? 0,
  alerte: ({ typDepas }) => typDepas,
};

/** The expenses in another order. "asc" puts the largest amount and the latest date first. */
export function sortFrais<T extends FraisTriable>(
  frais: readonly T[],
  { active, direction }: SortState,
  natureTri?: TypeTri,
): T[] {
  const byNature: Key = ({ nature }) => (natureTri === TypeTri.Libelle ? nature?.libelle : nature?.code) ?? '';
  const key = active === 'nature' ? byNature : KEYS[active];
  if (!key) return [...frais];
  const first = direction === 'asc' ? -1 : 1;
  return [...frais].sort((a, b) => {
    const [one, other] = [key(a), key(b)];
    return one === other ? 0 : one > other ? first : -first;
  });
}
