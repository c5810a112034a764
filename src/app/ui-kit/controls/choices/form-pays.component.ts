/*
 * Picks a country: the list is loaded before the picker opens, and paysEntry builds the entry from
 * it.
 */
import { Component } from '@angular/core';
import { paysEntry } from '@app/domain/picking/pays-entry';
import type { PickerEntry } from '@app/domain/picking/picker-entry';
import type { CodeLibelle } from '@app/core/records';
import { PICKER_IMPORTS, PICKER_TEMPLATE, PickerControlBase } from './picker-control-base';

@Component({ selector: 'qel-form-pays', template: PICKER_TEMPLATE, imports: [PICKER_IMPORTS] })
export class FormPaysComponent extends PickerControlBase<CodeLibelle> {
  protected readonly formatter = (pays: CodeLibelle) => this.format.formatPays(pays);
  protected override readonly noChoiceKey = 'noPays';

  protected async entry(): Promise<PickerEntry<CodeLibelle>> {
    // The time is taken anew whenever entry runs, in UTC as toISOString writes it; of the answer,
    // only data is kept.
    const { data: pays } = await this.load(this.service.filterPays('', new Date().toISOString(), 1));
    return paysEntry(this.service, pays);
  }
}
