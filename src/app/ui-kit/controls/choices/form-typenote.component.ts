/*
 * Picks a note type among those the parent hands in, by a search over that list which takes no
 * page.
 */
import { Component, input } from '@angular/core';
import { PickType } from '@app/domain/picking/picker-entry';
import type { PickerEntry } from '@app/domain/picking/picker-entry';
import type { CodeLibelle } from '@app/core/records';
import { PICKER_IMPORTS, PICKER_TEMPLATE, PickerControlBase } from './picker-control-base';

@Component({ selector: 'qel-form-typenote', template: PICKER_TEMPLATE, imports: [PICKER_IMPORTS] })
export class FormTypenoteComponent extends PickerControlBase<CodeLibelle> {
  readonly typeNotes = input.required<CodeLibelle[]>();

  protected readonly formatter = (type: CodeLibelle) => this.format.formatTypeNote(type);
  protected override readonly noChoiceKey = 'noTypeNote';

  protected entry(): PickerEntry<CodeLibelle> {
    // typeNotes() is read inside filterFn, so a search sees the parent's latest list even if it
    // changed after the picker opened.
    return { type: PickType.TypeNote, filterFn: (term) => this.service.itemLibelleFilter(term, this.typeNotes()) };
  }
}
