/*
 * Chooses the text key from the kind of overrun first, then from the exceptional flag, and last
 * from the nature.
 */
import type { TextKey } from '@app/core/texts/text-key';
import { TypeDepassement } from '@app/domain/approval/type-depassement';
import type { ConsultationFrais } from '@app/domain/notes/consultation-frais.records';
import { TypeNature } from '@app/domain/reference/reference.records';

/** How an expense stands to its own limit; the text takes the amount above it. */
export function depassementText({ frais }: Pick<ConsultationFrais, 'frais'>): TextKey | null {
  const { fraisExceptionnel: isExceptional, typDepas, typeNature } = frais;
  // A blocking overrun ignores the nature of the expense.
  if (typDepas === TypeDepassement.Bloquant) {
    return isExceptional ? 'alerteDepassementLimBloqExceptionnel' : 'alerteDepassementLimBloqExcedent';
  }
  // Covers the absence of an overrun as well as an unset value; null means no remark.
  if (typDepas !== TypeDepassement.Avertissant) return null;
  if (isExceptional) return 'alerteDepassementLimAvertExceptionnel';
  // TotalParNombre gets the text without an amount, provided the expense is not exceptional.
  return typeNature === TypeNature.TotalParNombre
    ? 'alerteDepassementLimAvertSansMontant'
    : 'alerteDepassementLimAvert';
}
