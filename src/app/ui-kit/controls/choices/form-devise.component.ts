/*
 * Lets the user pick a currency: the base class runs the picker, and this class tells it how to
 * format, search and list favourites.
 */
import { Component } from '@angular/core';
import dayjs from 'dayjs';
import { PickType } from '@app/domain/picking/picker-entry';
import type { PickerEntry } from '@app/domain/picking/picker-entry';
import type { Devise } from '@app/core/records';
import { PICKER_IMPORTS, PICKER_TEMPLATE, PickerControlBase } from './picker-control-base';

@Component({ selector: 'qel-form-devise', template: PICKER_TEMPLATE, imports: [PICKER_IMPORTS] })
export class FormDeviseComponent extends PickerControlBase<Devise> {
  /**
   * dayjs.locale() is read at each call, so a label formatted after a language change uses the new
   * locale.
   */
  protected readonly formatter = (devise: Devise) => this.format.formatDevise(devise, dayjs.locale());
  protected override readonly noChoiceKey = 'noDevise';

  protected entry(): PickerEntry<Devise> {
    return {
      type: PickType.Devise,
      // Building the entry sends no request; the service is called when the picker runs one of
      // these functions.
      filterFn: (term) => this.service.filterDevises(term),
      favorisFn: () => this.service.favorisDevise(),
    };
  }
}
