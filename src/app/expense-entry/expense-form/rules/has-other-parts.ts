import type { SaisieFrais } from '@app/domain/expense-form/saisie-frais.records';

const partsOf = ({ invitationsField, justificatifField, tvaField }: SaisieFrais): string =>
  JSON.stringify([
    invitationsField?.value?.invites.map(({ id, nom, numConvention }) => [id, nom, numConvention ?? '']),
    justificatifField?.value?.map(({ id }) => id),
    tvaField?.value?.tauxChoisis?.map(({ idTaux, mntTVATicket }) => [idTaux, mntTVATicket]),
  ]);

/** Whether a guest, a receipt or a VAT line has come or gone, or is another now. */
export const hasOtherParts = (a: SaisieFrais, b: SaisieFrais): boolean => partsOf(a) !== partsOf(b);
