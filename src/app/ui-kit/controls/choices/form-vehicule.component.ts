/*
 * Picks a vehicle of the given kind, page by page, and gives its plate as the text for both the
 * field and the picker.
 */
import { Component, input } from '@angular/core';
import { PickType } from '@app/domain/picking/picker-entry';
import type { PickerEntry } from '@app/domain/picking/picker-entry';
import type { Vehicule } from '@app/domain/reference/reference.records';
import { PICKER_IMPORTS, PICKER_TEMPLATE, PickerControlBase } from './picker-control-base';

@Component({ selector: 'qel-form-vehicule', template: PICKER_TEMPLATE, imports: [PICKER_IMPORTS] })
export class FormVehiculeComponent extends PickerControlBase<Vehicule> {
  readonly typeVehicule = input.required<number>();
  readonly date = input<string | null>(null);

  protected readonly formatter = (vehicule: Vehicule) => vehicule.numPlaque;
  protected override readonly noChoiceKey = 'noVehicule';

  protected entry(): PickerEntry<Vehicule> {
    return {
      type: PickType.Vehicule,
      // Kind and date are read at the search, not at the opening; with no date set, null is sent.
      filterFn: (term, page) => this.service.getVehiculesPagination(term, page, this.typeVehicule(), this.date()),
      formatterFn: this.formatter,
      // The icon does not depend on the vehicle or on typeVehicule.
      getIcon: () => 'car',
    };
  }
}
