import type { SaisieFrais } from '@app/domain/expense-form/saisie-frais.records';

const without = <T extends { isVisible: boolean }>(field: T | null | undefined, isReplaced?: boolean) =>
  field && isReplaced ? { ...field, isVisible: false } : field;

/** Guests count themselves, and the distance between two addresses is not typed. */
export const withoutReplaced = (frais: SaisieFrais): SaisieFrais => ({
  ...frais,
  nombreField: without(frais.nombreField, frais.invitationsField?.isVisible),
  distanceField: without(frais.distanceField, frais.distancierField?.isVisible),
});

/** The distance cannot be told before the user's profile has his addresses: nothing else is asked until then. */
export const lacksAddress = ({ distancierField }: SaisieFrais): boolean =>
  !!distancierField?.isVisible && distancierField.value?.errorDeductionAdresse !== false;
