import { FormControl, FormGroup } from '@angular/forms';
import { type Zone, ZoneType } from '@app/domain/expense-form/champs.records';
import { decimalSign } from '@app/ui-kit/forms/decimal';
import { FormValidators } from '@app/ui-kit/forms/form-validators';
import { isUnsent } from '@app/ui-kit/forms/unsent-entries';

/** Keeps a control for each zone, with the value and the rules of its description. */
export function alignControls(group: FormGroup, zones: Zone[]): void {
  for (const zone of zones) {
    const value = valueOf(zone);
    let control = group.controls[zone.numero];
    if (!control) {
      control = new FormControl(value, { updateOn: 'blur' });
      group.addControl(`${zone.numero}`, control, { emitEvent: false });
    }
    // The box on the screen has rules of its own.
    if (zone.isObligatoire) control.addValidators(FormValidators.zuCarControleeRequired);
    else control.removeValidators(FormValidators.zuCarControleeRequired);
    if (control.value !== value && !isUnsent(control)) control.setValue(value);
    // A locked zone is never invalid, and the keyboard passes it by.
    if (zone.isModifiable) control.enable({ emitEvent: false });
    else control.disable({ emitEvent: false });
  }
  for (const name of Object.keys(group.controls)) {
    if (!zones.some(({ numero }) => numero === Number(name))) group.removeControl(name, { emitEvent: false });
  }
  group.updateValueAndValidity();
}

/** The back-end writes numbers with a comma, which is for thousands in some languages. */
function valueOf({ type, value }: Zone): unknown {
  const isNumber = type === ZoneType.Number && typeof value === 'string' && /^-?\d*,\d*$/.test(value);
  return isNumber ? value.replace(',', decimalSign()) : value;
}
