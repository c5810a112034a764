/*
 * Offers one button for each sort criterion and passes the choice on. It keeps no state: the
 * current sort comes in from the parent, a change goes out as an event, and the buttons follow
 * only once the parent has set the new sort as input.
 */
import { Component, input, output } from '@angular/core';
import { LvSortDirective } from '@app/ui-kit/lists/lv-sort.directive';
import { SortButtonComponent } from '@app/ui-kit/lists/sort-button.component';
import type { TextKey } from '@app/core/texts/text-key';
import type { SortJustifs } from '../justif-sort';

/**
 * The buttons appear in this order. The id identifies a criterion and has to be unique, since the
 * loop tracks by it; the label is only the key of its text, so 'depense' can show
 * boutonFiltreJustifTypeDepense.
 */
const CRITERIA: readonly { id: string; label: TextKey }[] = [
  { id: 'dateDePriseDePhoto', label: 'dateDePriseDePhoto' },
  { id: 'dateDuJustificatif', label: 'dateDuJustificatif' },
  { id: 'montant', label: 'montant' },
  { id: 'depense', label: 'boutonFiltreJustifTypeDepense' },
  { id: 'type', label: 'boutonFiltreJustifTypeDocument' },
];

@Component({
  selector: 'qel-sort-justif',
  template: `
    <div
      lvSort
      [lvSortActive]="sort().active"
      [lvSortDirection]="sort().direction"
      (lvSortChange)="sortChange.emit($event)"
    >
      @for (criterion of criteria; track criterion.id) {
        <qel-sort-button start="asc" [id]="criterion.id" [label]="criterion.label" />
      }
    </div>
  `,
  styles: `
    div {
      display: flex;
      flex-direction: column;
      align-items: flex-start;
      gap: var(--space-2);
      padding: var(--space-3);
    }
  `,
  imports: [LvSortDirective, SortButtonComponent],
})
export class SortJustifComponent {
  readonly sort = input.required<SortJustifs>();
  readonly sortChange = output<SortJustifs>();

  protected readonly criteria = CRITERIA;
}
