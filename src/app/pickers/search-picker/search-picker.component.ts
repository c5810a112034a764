import { Component, input } from '@angular/core';
import type { PickerEntry } from '@app/core/picking/picker-entry';

@Component({ selector: 'app-search-picker', template: '' })
export class SearchPickerComponent {
  readonly entry = input.required<PickerEntry>();
}
