import { ChangeDetectionStrategy, Component, booleanAttribute, input, output } from '@angular/core';
import type { SortDirection, SortState } from '@app/core/sort-state';
import type { TextKey } from '@app/core/texts/text-key';
import { LvSortDirective } from './lv-sort.directive';
import { SortButtonComponent } from './sort-button.component';

/** What a list can be sorted by. */
export interface SortColumn {
  readonly id: string;
  readonly label: TextKey;
  /** The direction that the column keeps while another one is sorted. */
  readonly kept?: SortDirection;
}

/** The sort buttons above a long list, in one line that scrolls sideways. The page does the sorting. */
@Component({
  selector: 'qel-sort-bar',
  template: `
    <div
      lvSort
      [lvSortActive]="sort().active"
      [lvSortDirection]="sort().direction"
      (lvSortChange)="sortChange.emit($event)"
    >
      @for (column of columns(); track column.id) {
        <qel-sort-button [id]="column.id" [label]="column.label" [kept]="column.kept" [isSort]="isSort()" />
      }
    </div>
  `,
  styles: `
    :host {
      display: block;
    }
    div {
      display: flex;
      padding: var(--space-2) var(--space-2) var(--space-3) var(--space-4);
      overflow-x: auto;
      scrollbar-width: none;
    }
    qel-sort-button {
      flex: none;
    }
  `,
  imports: [LvSortDirective, SortButtonComponent],
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class SortBarComponent {
  readonly columns = input.required<readonly SortColumn[]>();
  readonly sort = input.required<SortState>();
  /** Taps are ignored while the rows of the last one are on their way, so that the bar never says another order. */
  readonly isSort = input(false, { transform: booleanAttribute });
  readonly sortChange = output<SortState>();
}
