import type { LigneEtapePerdiem, LigneJourPerdiem } from '@app/domain/per-diem/per-diem.records';
import type { TextKey } from '@app/core/texts/text-key';

export interface Meal {
  readonly text: TextKey;
  readonly icons: readonly string[];
  /** Of a day, whether it was provided; of a stage, how many were. */
  readonly flag: keyof LigneJourPerdiem & `deduction${'Matin' | 'Midi' | 'Soir'}`;
  readonly count: keyof LigneEtapePerdiem & `nbRepas${string}`;
}

const MEALS: readonly Meal[] = [
  { text: 'petitDejeuner', icons: ['cafe'], flag: 'deductionMatin', count: 'nbRepasMatinField' },
  { text: 'dejeuner', icons: ['restaurant', 'sunny'], flag: 'deductionMidi', count: 'nbRepasMidiField' },
  { text: 'diner', icons: ['restaurant', 'moon'], flag: 'deductionSoir', count: 'nbRepasSoirField' },
];

/** Austrian rules know no breakfast. */
export const mealsOf = (hasBreakfast: boolean): readonly Meal[] => (hasBreakfast ? MEALS : MEALS.slice(1));
