import dayjs from 'dayjs';
import { localText } from '@app/domain/format/local-date';
import { ErreurDatePerdiem, type SaisiePerdiem, TypePerDiem } from '@app/domain/per-diem/per-diem.records';

/** Real hours, also when the clock changes in between. */
const MIN_HOURS = 8;
/** A minute more than the shortest German journey. */
const MIN_GAP = MIN_HOURS * 60 + 1;

export const hasDates = ({ dateDebutField, dateFinField }: SaisiePerdiem): boolean =>
  !!dateDebutField.value && !!dateFinField.value;

/** Why no per diem comes of these dates; nothing when one does, or when one of them is still missing. */
export function dateError(perdiem: SaisiePerdiem): ErreurDatePerdiem | null {
  if (!hasDates(perdiem)) return null;
  const start = dayjs(perdiem.dateDebutField.value);
  const end = dayjs(perdiem.dateFinField.value);
  if (perdiem.typePerDiem === TypePerDiem.Allemand) {
    if (start.isAfter(end)) return ErreurDatePerdiem.debutSupFin;
    return end.diff(start, 'hour', true) < MIN_HOURS ? ErreurDatePerdiem.inf8heures : null;
  }
  const isInOrder = !perdiem.typePerDiem || start.isBefore(end);
  return isInOrder ? null : ErreurDatePerdiem.undefined;
}

// Dates travel as moments; the calendar takes what the clock shows.

export function latestStart({ dateFinField, typePerDiem }: SaisiePerdiem): string | undefined {
  if (!dateFinField.value) return undefined;
  const end = dayjs(dateFinField.value);
  return localText((typePerDiem === TypePerDiem.Allemand ? end.subtract(MIN_GAP, 'minute') : end).toDate());
}

export function earliestEnd({ dateDebutField, typePerDiem }: SaisiePerdiem): string | undefined {
  if (!dateDebutField.value) return undefined;
  const start = dayjs(dateDebutField.value);
  return localText((typePerDiem === TypePerDiem.Allemand ? start.add(MIN_GAP, 'minute') : start).toDate());
}
