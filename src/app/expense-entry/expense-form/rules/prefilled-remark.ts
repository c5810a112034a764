import type { RemarqueConfig } from '@app/domain/expense-form/champs.records';

/** Whether the remark still says what the bank wrote, where the company wants the user's own words. */
export function isPrefilled(field: RemarqueConfig | null | undefined): boolean {
  if (!field?.modifBanque || !field.isVisible || !field.isModifiable || !field.isObligatoire) return false;
  return !!field.firstValue && field.value === field.firstValue;
}
