import type { TextKey } from '@app/core/texts/text-key';
import { UniteDistance } from '@app/core/session/user';
import { dayOf, localText } from '@app/domain/format/local-date';
import type { VehiculeSociete } from '@app/domain/vehicles/releve-compteur.records';

/** The reading on another day. Where the readings of the company keep no time, it moves to midnight. */
export const onDay = (date: string | null, day: string, keepsTime: boolean): string =>
  `${dayOf(day)}T${keepsTime ? (date ?? localText()).slice(11, 19) : '00:00:00'}`;

export const atTime = (date: string | null, time: string): string =>
  `${dayOf(date ?? localText())}T${time.slice(11, 16)}:00`;

/** Why the vehicle has no readings of that date. Both are written alike, so that their texts can be compared. */
export function outOfPeriod(
  date: string,
  { dateEntree, dateSortie }: Pick<VehiculeSociete, 'dateEntree' | 'dateSortie'>,
): TextKey | undefined {
  if (dateEntree && date < dateEntree) return 'dateReleveAntEntreeVeh';
  return dateSortie && date > dateSortie ? 'dateRelevePostSortieVeh' : undefined;
}

const UNITS: Partial<Record<UniteDistance, string>> = { [UniteDistance.km]: 'Km', [UniteDistance.miles]: 'Mi' };

/** As the forms show it: nothing stands for a unit that is not set. */
export const unitOf = (unite: UniteDistance | undefined): string => UNITS[unite ?? UniteDistance.vide] ?? '';
