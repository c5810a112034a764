import { Utils } from '@app/domain/format/utils';
import type { Adresse } from '@app/domain/reference/reference.records';

/** The favourites, then the recent addresses that are none of those before them. */
export function mergeWithDistinct(favorites?: Adresse[] | null, recent?: Adresse[] | null): Adresse[] {
  const merged = [...(favorites ?? [])];
  for (const adresse of recent ?? []) {
    if (!merged.some((known) => Utils.addressEqual(known, adresse))) merged.push(adresse);
  }
  return merged;
}
