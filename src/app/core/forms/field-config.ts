/** One field of a form, as the back-end describes it. Every answer describes the whole form anew. */
export interface FieldConfig<T = unknown> {
  value: T;
  /** Comes in the user's language. */
  libelleField: string;
  isVisible: boolean;
  isObligatoire: boolean;
  isModifiable: boolean;
  maxLength?: number;
  maxValue?: number;
  minValue?: number;
  isUnsignedInteger?: boolean;
}
