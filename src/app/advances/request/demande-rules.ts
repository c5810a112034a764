import type { TextKey } from '@app/core/texts/text-key';
import type { DemandeAvance, SaisieAvance } from '@app/domain/advances/advances.records';
import { isMissing } from '@app/ui-kit/forms/problems';

/** The fields that something can be wrong with. */
export const CHAMPS = ['mission', 'montant', 'modeReglement', 'remarque'] as const;
export type Champ = (typeof CHAMPS)[number];

/** What is wrong with a field, to be followed by its label. An amount that is no number comes as NaN. */
export function problemOf(form: SaisieAvance, champ: Champ): TextKey | null {
  const field = form[champ];
  if (champ !== 'montant') return field.isVisible && isMissing(field) ? 'fieldMandatory' : null;
  if (isMissing(field)) return 'fieldMandatory';
  if (Number.isNaN(field.value)) return 'invalidFieldFormat';
  return field.isObligatoire && Number(field.value) <= 0 ? 'leChampNePeutPas0' : null;
}

/** What is sent of the form: the date is not. */
export const demandeOf = ({ devise, mission, modeReglement, montant, remarque }: SaisieAvance): DemandeAvance => ({
  deviseDemande: devise.value,
  mission: mission.value,
  modeReglement: modeReglement.value,
  montant: montant.value,
  remarque: remarque.value,
});

/** Whether both ask for the same; the records that they name may hold more in one. */
export function isSameDemande(a: DemandeAvance, b: DemandeAvance): boolean {
  const asked = ({ deviseDemande, mission, modeReglement, montant, remarque }: DemandeAvance) =>
    JSON.stringify([deviseDemande.code, mission?.id ?? 0, modeReglement?.id ?? 0, montant, remarque ?? '']);
  return asked(a) === asked(b);
}
