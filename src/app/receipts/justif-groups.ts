import type { Justificatif } from '@app/domain/receipts/documents.records';
import { dayOf, localText } from '@app/domain/format/local-date';
import { isPlaceholder } from './justif-reading';

/** One day of receipts. */
export interface GroupeJustifs {
  date: string;
  justifs: Justificatif[];
}

/**
 * Puts a receipt into its day. One that has been read takes the place of the placeholder with its stamp; where the
 * phone and the back-end do not agree on the day, the placeholder goes from the day in which it stands.
 */
export function addJustif(groups: GroupeJustifs[], justif: Justificatif, stamp: string): GroupeJustifs[] {
  const isFormer = (each: Justificatif) =>
    isPlaceholder(each) ? each.dateStockage === stamp : justif.gedDocId > 0 && each.gedDocId === justif.gedDocId;
  const place = (group: GroupeJustifs): GroupeJustifs => {
    const justifs = group.justifs.filter((each) => !isFormer(each));
    justifs.splice(Math.max(0, group.justifs.findIndex(isFormer)), 0, justif);
    return { ...group, justifs };
  };
  const date = isPlaceholder(justif) ? dateOfPhoto(stamp, groups) : justif.dateStockage;
  const day = groups.find((group) => dayOf(group.date) === dayOf(date));
  if (!day) return [{ date, justifs: [justif] }, ...removeWhere(groups, isFormer)];
  return groups.flatMap((group) => (group === day ? place(group) : removeWhere([group], isFormer)));
}

/** The phone's day. Where the store has begun the next one, a photo that is being read stays on top all the same. */
function dateOfPhoto(stamp: string, [latest]: GroupeJustifs[]): string {
  const own = localText(new Date(stamp));
  return latest && latest.date > own ? latest.date : own;
}

/** Takes out every receipt for which the test holds, and the days that this leaves empty. */
export function removeWhere(groups: GroupeJustifs[], test: (justif: Justificatif) => boolean): GroupeJustifs[] {
  return groups
    .map((group) => (group.justifs.some(test) ? { ...group, justifs: group.justifs.filter((j) => !test(j)) } : group))
    .filter(({ justifs }) => justifs.length);
}
