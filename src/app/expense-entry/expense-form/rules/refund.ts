import type { SaisieFrais } from '@app/domain/expense-form/saisie-frais.records';

type Amounts = Pick<
  SaisieFrais,
  'montantDeviseTicketField' | 'montantForfaitField' | 'montantRemboursableField' | 'uniteCoursField'
>;

const limitOf = ({ montantDeviseTicketField }: Amounts): number =>
  Number(montantDeviseTicketField?.limite?.typeLim ?? 0);

/** Whether what is paid back has a line of its own: some limits tell it with their reason. */
export function showsRefund(frais: Amounts): boolean {
  if (frais.montantForfaitField?.isVisible) return true;
  const rate = frais.uniteCoursField?.value;
  switch (limitOf(frais)) {
    case 2:
      return rate?.uniteDevise.code !== rate?.coursDevise.code;
    case 4:
      return frais.montantRemboursableField?.value?.value === frais.montantDeviseTicketField?.value?.value;
    case 8:
      return false;
    default:
      return true;
  }
}

export interface Conversion {
  amount: number;
  code: string;
  isCut: boolean;
}

/** What is paid back in the company's currency, for a receipt in another. */
export function conversionOf(frais: Amounts): Conversion | null {
  const rate = frais.uniteCoursField?.value;
  if (!rate || !(rate.coursDevise.id > 0) || rate.uniteDevise.code === rate.coursDevise.code) return null;
  const refund = frais.montantRemboursableField?.value?.value ?? 0;
  const amount = rate.cours ? (refund * (rate.unite || 1)) / rate.cours : 0;
  return { amount, code: rate.uniteDevise.code, isCut: limitOf(frais) >= 4 };
}
