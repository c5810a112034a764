import type { MontantDeviseConfig } from '@app/domain/expense-form/champs.records';
import type { Devise } from '@app/core/records';
import type { Justificatif } from '@app/domain/receipts/documents.records';
import { readDecimal } from '@app/ui-kit/forms/decimal';

/** Whether the user's amount is that which was read on the receipt, if any could be read. */
export function isSameAsRead(
  field: MontantDeviseConfig | null | undefined,
  { ocrMontant, ocrDevise }: Pick<Justificatif, 'ocrMontant' | 'ocrDevise'>,
): boolean {
  if (!ocrMontant) return true;
  if (!field || readDecimal(field.montantConfig.value) !== ocrMontant) return false;
  const { code } = (field.deviseConfig.value as Devise | null) ?? {};
  return !code || !ocrDevise || code.toUpperCase() === ocrDevise.toUpperCase();
}
