import { ChangeDetectionStrategy, Component, computed, input, output } from '@angular/core';
import type { SortState } from '@app/core/sort-state';
import { SortBarComponent, type SortColumn } from '@app/ui-kit/lists/sort-bar.component';

/** The columns by their numbers in the back-end. */
const ALL: readonly SortColumn[] = [
  { id: '2', label: 'date' },
  { id: '1', label: 'triNumero' },
  { id: '10', label: 'montant' },
  { id: '6', label: 'nom' },
  { id: '4', label: 'triType' },
  { id: '20', label: 'dateRemise' },
  { id: '21', label: 'joursAttente' },
  { id: '3', label: 'service' },
  { id: '26', label: 'societe' },
];

const HISTORY = 2;

/** By what an approver sorts his notes. The back-end does the sorting. */
@Component({
  selector: 'app-notes-controle-boutons-sort',
  template: `
    <qel-sort-bar [columns]="columns()" [sort]="sort()" [isSort]="isSort()" (sortChange)="sortChange.emit($event)" />
  `,
  imports: [SortBarComponent],
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class NotesControleBoutonsSortComponent {
  /** 2 for the notes already decided, which can be sorted by fewer columns. */
  readonly origin = input<number>();
  readonly sort = input.required<SortState>();
  readonly isSort = input(false);
  readonly sortChange = output<SortState>();

  protected readonly columns = computed(() => (this.origin() === HISTORY ? ALL.slice(0, 5) : ALL));
}
