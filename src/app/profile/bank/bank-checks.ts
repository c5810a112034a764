import type { TextKey } from '@app/core/texts/text-key';
import { type SaisieReferencesBancaires, TypeCompte } from '@app/domain/people/banque.records';
import { isBban, isBic, isIban } from '@app/domain/people/bank-identifiers';

/** What can be wrong, by the field that it concerns; "bicDeduction" is the search for the BIC. */
export type BankProblems = Partial<Record<'iban' | 'bban' | 'bic' | 'pays' | 'bicDeduction', TextKey>>;

type Check = (value: string | null, loaded: string | null) => TextKey | undefined;

/** What is on record already passes as it is: only the back-end can judge it. */
const check =
  (isValid: (text: string) => boolean, error: TextKey, shortest = 1): Check =>
  (value, loaded) => {
    if (value && value === loaded) return undefined;
    if (!value || value.length < shortest) return 'fieldMandatory';
    return isValid(value) ? undefined : error;
  };

export const checkIban = check(isIban, 'profilInfoPersoErreurIban', 4);
export const checkBic = check(isBic, 'profilInfoPersoErreurBic');
export const checkBban = check(isBban, 'profilInfoPersoErreurBban');

/** By the kind of account, compared with the form as it was loaded. */
export function problemsOf(form: SaisieReferencesBancaires, loaded: SaisieReferencesBancaires): BankProblems {
  const iban = checkIban(form.ibanField.value, loaded.ibanField.value);
  const bban = checkBban(form.bbanField.value, loaded.bbanField.value);
  const bic = checkBic(form.bicField.value, loaded.bicField.value);
  const { isObligatoire, value: country } = form.adressePaysField;
  switch (form.typeCompteField.value?.id) {
    case TypeCompte.IbanEtBic:
      return { iban, bic };
    case TypeCompte.BbanEtBic:
      return { bban, bic };
    case TypeCompte.BbanEtAdresse:
      return { bban, pays: isObligatoire && !country ? 'fieldMandatory' : undefined };
    default:
      return {};
  }
}

/** An account that is found by the address of its bank, without any. A house number alone is none. */
export const lacksAddress = (form: SaisieReferencesBancaires): boolean =>
  form.typeCompteField.value?.id === TypeCompte.BbanEtAdresse &&
  !form.adresseRueField.value &&
  !form.adresseCodePostalField.value &&
  !form.adresseVilleField.value;
