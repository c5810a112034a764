import type { TextKey } from '@app/core/texts/text-key';
import { type SaisieVehiculePersonnel, TypeReception } from '@app/domain/vehicles/vehicule-personnel.records';
import { readDecimal } from '@app/ui-kit/forms/decimal';
import { isMissing } from '@app/ui-kit/forms/problems';
import { isNone } from './vehicle-rules';

type Form = SaisieVehiculePersonnel;

/** The text for each field that keeps the vehicle from being saved; its argument is the label of the field. */
export type VehicleProblems = Partial<Record<keyof Form, TextKey>>;

export function problemsOf(form: Form): VehicleProblems {
  const missing = (...names: (keyof Form)[]) => names.filter((name) => form[name] && isMissing(form[name]));
  const inSight = (name: keyof Form) => form[name]?.isVisible;
  const misread = (['cylindreeField', 'tauxCo2Field'] as const).filter(
    (name) => inSight(name) && !isNone(form[name]?.value) && !(readDecimal(form[name]?.value) >= 0),
  );
  const names: (keyof Form)[] = [
    ...missing('numPlaqueField', 'dateCirculationField'),
    ...missing('puissanceFiscaleField', 'puissanceFiscaleMotoField', 'tauxCo2Field').filter(inSight),
    // Whatever the back-end says of these three, it takes no vehicle without them.
    ...(['genreField', 'typeCarburantField'] as const).filter((name) => isNone(form[name].value)),
    ...(form.typeReceptionField.value?.id ? [] : (['typeReceptionField'] as const)),
  ];
  return {
    ...Object.fromEntries(misread.map((name) => [name, 'invalidFieldFormat'])),
    ...Object.fromEntries(names.map((name) => [name, 'fieldMandatory'])),
  };
}

/** A type approved in one country needs one of two figures. */
export const lacksSize = ({ typeReceptionField, puissanceFiscaleField, cylindreeField }: Form): boolean =>
  typeReceptionField.value?.id === TypeReception.Nationale &&
  isNone(puissanceFiscaleField.value) &&
  isNone(cylindreeField.value);
