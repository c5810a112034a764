import type { TriFiltreRequest } from '@app/core/http/envelopes';
import type { SortState } from '@app/core/sort-state';
import { parseStored } from '@app/core/storage/json';

/** 1 points down, 2 points up. */
type Sens = 1 | 2;

/** How the list is sorted; each column keeps its direction while another one is sorted. Stored under this shape. */
export type EtatTriFraisRefuses = Readonly<Record<Colonne, { readonly isSelect: boolean; readonly sens: Sens }>>;
export type Colonne = (typeof COLONNES)[number];

/** In the order of the back-end's numbers, from 1. */
export const COLONNES = ['dateFrais', 'dateRefus', 'nature', 'montant'] as const;

const FIRST: EtatTriFraisRefuses = {
  dateFrais: { isSelect: true, sens: 1 },
  dateRefus: { isSelect: false, sens: 1 },
  nature: { isSelect: false, sens: 1 },
  montant: { isSelect: false, sens: 1 },
};

/** A text that is missing or damaged counts as none. */
export function readTri(stored: string | null): EtatTriFraisRefuses {
  const tri = parseStored<Partial<EtatTriFraisRefuses> | null>(stored, null);
  const isWhole = COLONNES.every((colonne) => [1, 2].includes(tri?.[colonne]?.sens ?? 0));
  return isWhole ? (tri as EtatTriFraisRefuses) : FIRST;
}

export const selected = (tri: EtatTriFraisRefuses): Colonne | undefined =>
  COLONNES.filter((colonne) => tri[colonne].isSelect).at(-1);

export const directionOf = (tri: EtatTriFraisRefuses, colonne: Colonne): SortState['direction'] =>
  tri[colonne].sens === 1 ? 'asc' : 'desc';

export function sortedAs(tri: EtatTriFraisRefuses, { active, direction }: SortState): EtatTriFraisRefuses {
  const columns = COLONNES.map((colonne) => {
    const isSelect = colonne === active;
    return [colonne, { isSelect, sens: isSelect ? (direction === 'asc' ? 1 : 2) : tri[colonne].sens }];
  });
  return Object.fromEntries(columns) as EtatTriFraisRefuses;
}

export function requestPage(tri: EtatTriFraisRefuses, numPage: number): TriFiltreRequest {
  const colonne = selected(tri);
  const order = colonne ? { champ: COLONNES.indexOf(colonne) + 1, sens: tri[colonne].sens } : { champ: 1, sens: 1 };
  return { tris: [order], filtres: [], nbLiensPagesParTab: 10, nombreLignes: 10, numPage };
}
