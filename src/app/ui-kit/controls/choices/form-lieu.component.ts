/*
 * Picks a place for a note: entry loads the list for the note and country before the picker opens,
 * and each search then runs over that loaded list.
 */
import { Component, input } from '@angular/core';
import { PickType } from '@app/domain/picking/picker-entry';
import type { PickerEntry } from '@app/domain/picking/picker-entry';
import type { CodeLibelle } from '@app/core/records';
import { PICKER_IMPORTS, PICKER_TEMPLATE, PickerControlBase } from './picker-control-base';

@Component({ selector: 'qel-form-lieu', template: PICKER_TEMPLATE, imports: [PICKER_IMPORTS] })
export class FormLieuComponent extends PickerControlBase<CodeLibelle> {
  readonly idNote = input.required<number>();
  readonly idPays = input<number | null>();

  protected readonly formatter = (lieu: CodeLibelle) => this.format.formatLieu(lieu);
  protected override readonly noChoiceKey = 'noLieu';

  protected async entry(): Promise<PickerEntry<CodeLibelle>> {
    // Both inputs are read when entry runs, so a changed country takes effect at the next opening;
    // no country goes out as 0.
    const lieux = await this.load(this.service.filterLieu('', null, 1, this.idNote(), this.idPays() ?? 0));
    return { type: PickType.Lieu, filterFn: (term) => this.service.filterAndTriLieu(term, lieux) };
  }
}
