import { TypeTri } from '@app/core/session/user';
import type { CodeLibelle } from '@app/core/records';

/** What the sort buttons of a list say. */
export interface SortState {
  active: string;
  direction: string;
}

/** An expense as far as its place in a list goes. */
export interface FraisTriable {
  dateFrais: string;
  montantRemboursableDevSociete: { montant: number };
  nature?: Pick<CodeLibelle, 'code' | 'libelle'> | null;
  justificatifs?: unknown[] | null;
  typDepas: number;
}

type Key = (frais: FraisTriable) => string | number;

const KEYS: Readonly<Record<string, Key>> = {
  date: ({ dateFrais }) => dateFrais,
  montant: ({ montantRemboursableDevSociete }) => montantRemboursableDevSociete.montant,
  justificatif: ({ justificatifs }) => justificatifs?.length ?? 0,
  alerte: ({ typDepas }) => typDepas,
};

/** Sorts the expenses in place. "asc" puts the largest amount and the latest date first. */
export function sortFrais<T extends FraisTriable>(
  frais: T[],
  { active, direction }: SortState,
  natureTri?: TypeTri,
): T[] {
  const byNature: Key = ({ nature }) => (natureTri === TypeTri.Libelle ? nature?.libelle : nature?.code) ?? '';
  const key = active === 'nature' ? byNature : KEYS[active];
  if (!key) return frais;
  const first = direction === 'asc' ? -1 : 1;
  return frais.sort((a, b) => {
    const [one, other] = [key(a), key(b)];
    return one === other ? 0 : one > other ? first : -first;
  });
}
