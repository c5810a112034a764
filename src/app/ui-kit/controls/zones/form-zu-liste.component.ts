/*
 * Offers the values of one zone for picking: the shared picker template draws the control, and the
 * class adds the search by zone number and the texts to show.
 */
import { Component } from '@angular/core';
import { PickType } from '@app/domain/picking/picker-entry';
import type { PickerEntry } from '@app/domain/picking/picker-entry';
import type { ValeurZu } from '@app/domain/reference/reference.records';
import { PICKER_IMPORTS, PICKER_TEMPLATE, PickerControlBase } from '../choices/picker-control-base';
import type { Zone } from '@app/domain/expense-form/champs.records';

/** A zone whose values are in a list of the back-end. Its first value is a plain text. */
@Component({ selector: 'qel-form-zu-liste', template: PICKER_TEMPLATE, imports: [PICKER_IMPORTS] })
export class FormZuListeComponent extends PickerControlBase<ValeurZu, Zone> {
  /**
   * An item without a label shows its value, and one with neither shows an empty text.
   */
  protected readonly formatter = (item: ValeurZu | string) =>
    typeof item === 'string' ? item : (item.libelleBase ?? item.value ?? '');
  protected override readonly noChoiceKey = 'aucun';

  protected entry(): PickerEntry<ValeurZu> {
    return {
      type: PickType.Zu,
      // The zone's number is read at each search, so a new config counts from the next one on.
      filterFn: (term, page) => this.service.filterZu(term, page, this.config().numero),
      formatterFn: ({ value, libelleBase }) => `${value} - ${libelleBase}`,
    };
  }
}
