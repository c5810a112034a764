import { FormControl, FormGroup } from '@angular/forms';
import type { FieldConfig } from '@app/core/forms/field-config';
import { FormValidators } from '@app/ui-kit/forms/form-validators';

export enum ZoneType {
  Text = 1,
  Date = 2,
  Number = 3,
  Checkbox = 4,
}

/** A field that the company defined for itself. */
export type Zone = FieldConfig & {
  numero: number;
  type: ZoneType;
  /** The value of a text comes from a list. */
  controlee?: boolean | null;
};

/** Keeps a control for each zone. Those that are there keep their values and take the new rules. */
export function alignControls(group: FormGroup, zones: Zone[]): void {
  for (const zone of zones) {
    let control = group.controls[zone.numero];
    if (!control) {
      control = new FormControl(zone.value, { updateOn: 'blur' });
      group.addControl(`${zone.numero}`, control, { emitEvent: false });
    }
    control.setValidators(zone.isObligatoire ? FormValidators.zuCarControleeRequired : null);
    // A locked zone is never invalid, and the keyboard passes it by.
    if (zone.isModifiable) control.enable({ emitEvent: false });
    else control.disable({ emitEvent: false });
  }
  for (const name of Object.keys(group.controls)) {
    if (!zones.some(({ numero }) => numero === Number(name))) group.removeControl(name, { emitEvent: false });
  }
  group.updateValueAndValidity();
}
