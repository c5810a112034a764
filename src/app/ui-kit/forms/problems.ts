import type { FieldConfig } from '@app/core/forms/field-config';

/** What is wrong, by the field. */
export type Problems = Readonly<Record<string, string | undefined>>;

export const isMissing = ({ isObligatoire, value }: FieldConfig): boolean =>
  isObligatoire && (value === null || value === undefined || value === '');
