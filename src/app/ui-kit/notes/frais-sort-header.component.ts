/*
 * Offers a sort button for each criterion and reports the choice. The current sort comes in and is
 * handed to the lvSort directive; its changes are passed on as they are.
 */
import { ChangeDetectionStrategy, Component, input, output } from '@angular/core';
import type { SortState } from '@app/core/sort-state';
import type { TextKey } from '@app/core/texts/text-key';
import { LvSortDirective } from '@app/ui-kit/lists/lv-sort.directive';
import { SortButtonComponent } from '@app/ui-kit/lists/sort-button.component';

/**
 * Each entry serves twice, as the id of a sort and as the key of its label. Renaming one therefore
 * changes the text looked up and the name that the page receives in SortState.active.
 */
const CRITERIA: readonly TextKey[] = ['date', 'montant', 'nature', 'justificatif', 'alerte'];

/** By what the expenses of a note are sorted. The page that shows them does the sorting. */
@Component({
  selector: 'qel-frais-sort-header',
  template: `
    <div
      lvSort
      [lvSortActive]="sort().active"
      [lvSortDirection]="sort().direction"
      (lvSortChange)="sortChange.emit($event)"
    >
      @for (criterion of criteria; track criterion) {
        <qel-sort-button start="asc" [id]="criterion" [label]="criterion" />
      }
    </div>
  `,
  styles: `
    div {
      display: flex;
      flex-wrap: wrap;
      gap: var(--space-2) 0;
      padding: var(--space-3);
    }
  `,
  imports: [LvSortDirective, SortButtonComponent],
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class FraisSortHeaderComponent {
  readonly sort = input.required<SortState>();
  readonly sortChange = output<SortState>();

  protected readonly criteria = CRITERIA;
}
