/*
 * Picks a service without loading a list first: the term and page of a search go straight to
 * filterService, so entry has nothing to wait for.
 */
import { Component } from '@angular/core';
import { PickType } from '@app/domain/picking/picker-entry';
import type { PickerEntry } from '@app/domain/picking/picker-entry';
import type { CodeLibelle } from '@app/core/records';
import { PICKER_IMPORTS, PICKER_TEMPLATE, PickerControlBase } from './picker-control-base';

@Component({ selector: 'qel-form-service', template: PICKER_TEMPLATE, imports: [PICKER_IMPORTS] })
export class FormServiceComponent extends PickerControlBase<CodeLibelle> {
  protected readonly formatter = (service: CodeLibelle) => this.format.formatService(service);
  protected override readonly noChoiceKey = 'noService';

  protected entry(): PickerEntry<CodeLibelle> {
    // No formatterFn goes along, so the formatter above reaches the field's control but not the
    // picker.
    return { type: PickType.Service, filterFn: (term, page) => this.service.filterService(term, page) };
  }
}
