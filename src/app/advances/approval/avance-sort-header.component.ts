import { ChangeDetectionStrategy, Component, booleanAttribute, input, output } from '@angular/core';
import type { SortState } from '@app/core/sort-state';
import { SortBarComponent, type SortColumn } from '@app/ui-kit/lists/sort-bar.component';

/** By what an approver sorts advances. */
@Component({
  selector: 'app-avance-sort-header',
  template: `
    <qel-sort-bar [columns]="COLUMNS" [sort]="sort()" [isSort]="isSort()" (sortChange)="sortChange.emit($event)" />
  `,
  imports: [SortBarComponent],
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class AvanceSortHeaderComponent {
  readonly sort = input.required<SortState>();
  readonly isSort = input(false, { transform: booleanAttribute });
  readonly sortChange = output<SortState>();

  protected readonly COLUMNS: readonly SortColumn[] = [
    { id: 'date', label: 'date' },
    { id: 'montant', label: 'montant' },
    { id: 'nom', label: 'nom' },
  ];
}
