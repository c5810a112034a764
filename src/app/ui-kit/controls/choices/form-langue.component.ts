/*
 * Lets the user pick a language from a list that is loaded before the picker entry exists;
 * searching then works on that list.
 */
import { Component } from '@angular/core';
import { PickType } from '@app/domain/picking/picker-entry';
import type { PickerEntry } from '@app/domain/picking/picker-entry';
import type { CodeLibelle } from '@app/core/records';
import { PICKER_IMPORTS, PICKER_TEMPLATE, PickerControlBase } from './picker-control-base';

@Component({ selector: 'qel-form-langue', template: PICKER_TEMPLATE, imports: [PICKER_IMPORTS] })
export class FormLangueComponent extends PickerControlBase<CodeLibelle> {
  protected readonly formatter = (langue: CodeLibelle) => langue.libelle ?? '';

  protected async entry(): Promise<PickerEntry<CodeLibelle>> {
    // Awaited first, so the filter below closes over a finished list. If the load rejects, so does
    // entry(), and no entry is built.
    const langues = await this.load(this.service.filterLangue());
    return { type: PickType.Langue, filterFn: (term) => this.service.itemLibelleFilter(term, langues) };
  }
}
