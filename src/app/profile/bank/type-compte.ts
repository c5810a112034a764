/*
 * Decides which bank fields each kind of account asks for and applies this to a form. The result
 * is a new form; the one passed in is not changed.
 */
import type { FieldConfig } from '@app/core/forms/field-config';
import { type SaisieReferencesBancaires, TypeCompte } from '@app/domain/people/banque.records';

/** The lines of the bank's address, in the order of the page. */
export const ADDRESS_LINES = [
  'adresseNumeroField',
  'adresseRueField',
  'adresseComplementaireField',
  'adresseCodePostalField',
  'adresseVilleField',
] as const;

export type AccountType = NonNullable<SaisieReferencesBancaires['typeCompteField']['value']>;

/**
 * The fields that a change of kind sets anew; all others are carried over.
 */
const RULED = ['ibanField', 'bbanField', 'bicField', 'adressePaysField', ...ADDRESS_LINES] as const;
type Ruled = (typeof RULED)[number];

/**
 * A field in neither list is hidden and loses its value.
 */
interface Asked {
  mandatory: readonly Ruled[];
  optional?: readonly Ruled[];
}

const ASKED: Readonly<Record<TypeCompte, Asked>> = {
  [TypeCompte.Aucun]: { mandatory: [] },
  [TypeCompte.IbanEtBic]: { mandatory: ['ibanField', 'bicField'] },
  [TypeCompte.BbanEtBic]: { mandatory: ['bbanField', 'bicField'] },
  [TypeCompte.BbanEtAdresse]: { mandatory: ['bbanField', 'adressePaysField'], optional: ADDRESS_LINES },
};

/** The form once the user has picked a kind of account: it asks for other fields, and forgets what it asks no more. */
export function withTypeCompte(form: SaisieReferencesBancaires, type: AccountType): SaisieReferencesBancaires {
  const { mandatory, optional = [] } = ASKED[type.id];
  const ruled = (name: Ruled): FieldConfig => {
    const isObligatoire = mandatory.includes(name);
    const isVisible = isObligatoire || optional.includes(name);
    // The spread comes last so that null replaces the old value of a hidden field; a visible field
    // keeps its own.
    return { ...form[name], isObligatoire, isVisible, ...(!isVisible && { value: null }) };
  };
  const changed = {
    ...form,
    typeCompteField: { ...form.typeCompteField, value: type },
    ...(Object.fromEntries(RULED.map((name) => [name, ruled(name)])) as Pick<SaisieReferencesBancaires, Ruled>),
  };
  // Reads the IBAN after the rules were applied: coming from a BBAN account it is null, so the BIC
  // of that account is dropped.
  const isWithoutBank = type.id === TypeCompte.Aucun || (type.id === TypeCompte.IbanEtBic && !changed.ibanField.value);
  return isWithoutBank ? { ...changed, bicField: { ...changed.bicField, value: '' } } : changed;
}
