import type { SaisieFrais } from '@app/domain/expense-form/saisie-frais.records';

const partsOf = ({ invitationsField, justificatifField, tvaField }: SaisieFrais): string =>
  JSON.stringify([
    invitationsField?.value?.invites.length,
    justificatifField?.value?.map(({ id }) => id),
    tvaField?.value?.tauxChoisis?.map(({ idTaux }) => idTaux),
  ]);

/** Whether a guest, a receipt or a VAT line has come or gone. */
export const hasOtherParts = (a: SaisieFrais, b: SaisieFrais): boolean => partsOf(a) !== partsOf(b);
