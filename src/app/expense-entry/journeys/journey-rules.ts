import type { FieldConfig } from '@app/core/forms/field-config';
import type { SaisieAssistantKm, TrajetAssistantKm } from '@app/domain/expense-form/assistant-km.records';

/** An empty text is a value. */
const isEmpty = (field?: FieldConfig | null): boolean => (field?.value ?? null) === null;
const lacks = (field?: FieldConfig | null): boolean => !!field?.isObligatoire && isEmpty(field);

/** Whether something is missing in what the journey's own screen holds. */
export const lacksDetails = ({ heureDepartField, heureArriveeField, remarqueField }: TrajetAssistantKm): boolean =>
  [heureDepartField, heureArriveeField, remarqueField].some(lacks);

/** Whether the last journey is complete enough to save, or to go on with another; before the first, what all share. */
export function canAddTrajet({ dossier1Field, natureField, trajets, vehiculeField }: SaisieAssistantKm): boolean {
  const last = trajets.at(-1);
  if (!last) return !isEmpty(natureField) && !lacks(vehiculeField) && !lacks(dossier1Field);
  return (
    ![last.dateDepartField, last.adresseDepartField, last.adresseArriveeField].some(isEmpty) &&
    !last.dateDepartInvalide &&
    !lacksDetails(last) &&
    !lacks(last.dossierTrajetField)
  );
}
