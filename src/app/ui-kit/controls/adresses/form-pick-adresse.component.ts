/*
 * Picks the address at one end of a journey with the shared picker base class. entry() prepares
 * what the picker offers, and open() completes the chosen address before the result is handed on.
 */
import { Component, input } from '@angular/core';
import { firstValueFrom } from 'rxjs';
import type { ModalResult } from '@app/core/overlays/modal.service';
import type { PickerEntry } from '@app/domain/picking/picker-entry';
import type { Adresse } from '@app/domain/reference/reference.records';
import { PICKER_IMPORTS, PICKER_TEMPLATE, PickerControlBase } from '../choices/picker-control-base';
import { adresseEntry, fullAdresse } from './adresse-entry';

/**
 * Any other type, undefined included, counts as the arrival and brings up the recent arrival
 * addresses.
 */
const DEPARTURE = 1;

/** Where a journey starts or ends. */
@Component({ selector: 'qel-form-pick-adresse', template: PICKER_TEMPLATE, imports: [PICKER_IMPORTS] })
export class FormPickAdresseComponent extends PickerControlBase<Adresse> {
  readonly type = input<number>();
  readonly editControle = input(false);

  protected readonly formatter = (adresse: Adresse) => adresse.formattedAddress ?? '';
  protected override readonly noChoiceKey = 'noAdresse';

  protected entry(): Promise<PickerEntry<Adresse>> {
    const journey = { isDeparture: this.type() === DEPARTURE, isControl: this.editControle() };
    return this.load(adresseEntry(this.service, this.translate, journey));
  }

  /**
   * Only a 'select' with data is completed; any other role keeps its data as it came. If the
   * lookup of the full address fails, this promise rejects and gives no result.
   */
  protected override async open(entry: PickerEntry<Adresse>): Promise<ModalResult<Adresse>> {
    const { data, role } = await super.open(entry);
    return { data: role === 'select' && data ? await firstValueFrom(fullAdresse(this.service, data)) : data, role };
  }
}
