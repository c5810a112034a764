/*
 * Picks a usual journey page by page through filterTrajetsType, and gives the field and the picker
 * the same formatter, which reads libelle.
 */
import { Component } from '@angular/core';
import { PickType } from '@app/domain/picking/picker-entry';
import type { PickerEntry } from '@app/domain/picking/picker-entry';
import type { TrajetType } from '@app/domain/reference/reference.records';
import { PICKER_IMPORTS, PICKER_TEMPLATE, PickerControlBase } from './picker-control-base';

/** A usual journey. */
// eslint-disable-next-line @angular-eslint/component-selector
@Component({ selector: 'qel-form-trajetsType', template: PICKER_TEMPLATE, imports: [PICKER_IMPORTS] })
export class FormTrajetsTypeComponent extends PickerControlBase<TrajetType> {
  protected readonly formatter = (trajet: TrajetType) => trajet.libelle;
  /**
   * Because this key is not empty, the picker may offer no choice, as long as the field's config
   * is not isObligatoire.
   */
  protected override readonly noChoiceKey = 'noTrajetsType';

  protected entry(): PickerEntry<TrajetType> {
    return {
      type: PickType.TrajetsType,
      filterFn: (term, page) => this.service.filterTrajetsType(term, page),
      formatterFn: this.formatter,
    };
  }
}
