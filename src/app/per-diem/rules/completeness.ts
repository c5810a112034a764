/*
 * Tells what a journey still lacks as a text key, or null when nothing does. Stages are asked
 * first, then the one destination of a round trip, and otherwise the legs of its days, joined in
 * order so that legFault reports the earliest gap.
 */
import type { TextKey } from '@app/core/texts/text-key';
import type { LigneEtapePerdiem, SaisiePerdiem } from '@app/domain/per-diem/per-diem.records';
import { hasStages, isRoundTrip } from './change-lists';
import { legFault } from './legs';

export const isStageComplete = ({ dateEtapeField, destinationField }: LigneEtapePerdiem): boolean =>
  !!dateEtapeField.value && !!destinationField.value;

/** What keeps the journey from being told to the back-end line by line. */
export function journeyFault(perdiem: SaisiePerdiem): TextKey | null {
  // A journey without a single stage passes here, because every() holds for an empty list.
  if (hasStages(perdiem)) return perdiem.lignes.every(isStageComplete) ? null : 'champsObligatoires';
  if (isRoundTrip(perdiem)) return perdiem.destinationField.value ? null : 'errDestinationPerdiem';
  return legFault(perdiem.lignesJourPerdiem.flatMap(({ subLinesDuJour }) => subLinesDuJour));
}
