import type { SafSurNote, TypeSaf } from './frais.records';

/** What the back-end's own checks found, by the id of the expense. */
export function anomaliesByFrais(safs: readonly SafSurNote[] | null | undefined): ReadonlyMap<number, Set<TypeSaf>> {
  const found = new Map<number, Set<TypeSaf>>();
  for (const { idFrais, type } of safs ?? []) found.set(idFrais, (found.get(idFrais) ?? new Set()).add(type));
  return found;
}
