/*
 * Picks a journey from the pages that filterVoyages delivers for a term, with libelleAff as its
 * text in field and picker.
 */
import { Component } from '@angular/core';
import { PickType } from '@app/domain/picking/picker-entry';
import type { PickerEntry } from '@app/domain/picking/picker-entry';
import type { VoyageNote } from '@app/domain/reference/reference.records';
import { PICKER_IMPORTS, PICKER_TEMPLATE, PickerControlBase } from './picker-control-base';

@Component({ selector: 'qel-form-voyage', template: PICKER_TEMPLATE, imports: [PICKER_IMPORTS] })
export class FormVoyageComponent extends PickerControlBase<VoyageNote> {
  protected readonly formatter = (voyage: VoyageNote) => voyage.libelleAff;
  /**
   * Needed for an optional field: with an empty key the base would not offer to choose nothing.
   */
  protected override readonly noChoiceKey = 'noVoyage';

  protected entry(): PickerEntry<VoyageNote> {
    return {
      type: PickType.Voyage,
      filterFn: (term, page) => this.service.filterVoyages(term, page),
      formatterFn: this.formatter,
    };
  }
}
