import type { TextKey } from '@app/core/texts/text-key';
import type { TranslateService } from '@app/core/texts/translate.service';

/** One thing that is known of a trip, a booking or an appointment. */
export interface Fact {
  readonly label: string;
  readonly value: string;
  /** There is more to know: the name of the button that tells it. */
  readonly info?: string;
}

export type FactOf = (label: TextKey, value: string | number | null | undefined) => Fact[];

/** Makes facts of what is set; nothing, an empty text and 0 are none. */
export const factOf =
  (translate: TranslateService): FactOf =>
  (label, value) =>
    value ? [{ label: translate.translate(label), value: String(value) }] : [];
