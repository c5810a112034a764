/*
 * Turns the entered bank form into the record that is saved. The contact and the home address are
 * taken from `info`, with empty text in some address fields turned into null. The kind of account
 * becomes a pair of numbers, and a form without a kind counts as `Aucun`. `loaded` serves only to
 * work out the modified flags.
 */
import {
  type ReferencesBancaires,
  type SaisieReferencesBancaires,
  TypeCompte,
} from '@app/domain/people/banque.records';
import type { InfosPersos, SaisieInfoPerso } from '@app/domain/people/coordonnees.records';
import { contactOf } from '../contact-envoye';

/** How the back-end tells the kinds of account apart. */
const KINDS: Readonly<Record<TypeCompte, Pick<ReferencesBancaires, 'typeCompte' | 'identifiantBancaire'>>> = {
  [TypeCompte.Aucun]: { typeCompte: 0, identifiantBancaire: 0 },
  [TypeCompte.IbanEtBic]: { typeCompte: 1, identifiantBancaire: 1 },
  [TypeCompte.BbanEtBic]: { typeCompte: 2, identifiantBancaire: 1 },
  [TypeCompte.BbanEtAdresse]: { typeCompte: 2, identifiantBancaire: 2 },
};

/**
 * Three answers: null for no value, false for the loaded value, true for another. With "A" loaded,
 * "A" gives false, "B" gives true, and an emptied field gives null, not true.
 */
const isModified = (value: string | null, loaded: string | null): boolean | null => (value ? value !== loaded : null);

/** The bank account as it is saved, with the contact details and the home address as they came. */
export const infosPersosOf = (
  info: SaisieInfoPerso,
  form: SaisieReferencesBancaires,
  loaded: SaisieReferencesBancaires,
): InfosPersos => ({
  contact: contactOf(info),
  adressePerso: {
    adresse1AdressePerso: info.adresse1AdressePersoField.value?.adresseLine || null,
    adresse2AdressePerso: info.adresse2AdressePersoField.value,
    cpAdressePerso: info.cpAdressePersoField.value || null,
    villeAdressePerso: info.villeAdressePersoField.value?.id ?? null,
  },
  referencesBancaires: {
    ...KINDS[form.typeCompteField.value?.id ?? TypeCompte.Aucun],
    bic: form.bicField.value,
    bban: form.bbanField.value,
    iban: form.ibanField.value,
    bicModified: isModified(form.bicField.value, loaded.bicField.value),
    ibanModified: isModified(form.ibanField.value, loaded.ibanField.value),
    bbanModified: isModified(form.bbanField.value, loaded.bbanField.value),
    adresseCodePostal: form.adresseCodePostalField.value,
    adresseComplementaire: form.adresseComplementaireField.value,
    adresseNum: form.adresseNumeroField.value,
    adresseRue: form.adresseRueField.value,
    adresseVille: form.adresseVilleField.value,
    pays: form.adressePaysField.value?.code ?? undefined,
  },
});
