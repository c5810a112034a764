export interface FieldOptions {
  isVisible?: boolean;
  isObligatoire?: boolean;
  isModifiable?: boolean;
}

export const REQUIRED: FieldOptions = { isObligatoire: true };

/** One field of a form as the application draws it. */
export const field = <T>(libelleField: string, value: T, options: FieldOptions = {}) => ({
  libelleField,
  value: value ?? null,
  isVisible: true,
  isObligatoire: false,
  isModifiable: true,
  ...options,
});
