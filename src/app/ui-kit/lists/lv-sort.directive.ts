import { Directive, input, linkedSignal, output } from '@angular/core';
import type { SortDirection, SortState } from '@app/core/sort-state';

/** On the bar of sort buttons above a list: keeps which column is sorted and how. The list does the sorting. */
@Directive({ selector: '[lvSort]', exportAs: 'lvSort' })
export class LvSortDirective {
  readonly lvSortActive = input<string>();
  readonly lvSortDirection = input<SortDirection | ''>();
  /** Where a column starts whose button does not say. */
  readonly lvSortStart = input<SortDirection>('asc');
  readonly lvSortChange = output<SortState>();

  readonly active = linkedSignal(() => this.lvSortActive());
  readonly direction = linkedSignal(() => this.lvSortDirection());

  sort(id: string, start?: SortDirection): void {
    const isNew = id !== this.active();
    const direction = isNew ? start || this.lvSortStart() : this.direction() === 'asc' ? 'desc' : 'asc';
    this.active.set(id);
    this.direction.set(direction);
    this.lvSortChange.emit({ active: id, direction });
  }
}
