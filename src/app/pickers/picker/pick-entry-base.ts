import { Directive, inject, input, output } from '@angular/core';
import { FormatService } from '@app/domain/format/format.service';
import type { PickerEntry } from '@app/domain/picking/picker-entry';

/** A list that the picker shows for one kind of entry. */
@Directive()
export abstract class PickEntryBase<T> {
  protected readonly formatService = inject(FormatService);

  readonly entry = input.required<PickerEntry>();
  readonly choice = output<T>();

  protected onSelect(item: T): void {
    this.choice.emit(item);
  }
}
