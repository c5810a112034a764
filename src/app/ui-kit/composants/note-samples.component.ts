import { Component, signal } from '@angular/core';
import type { SortState } from '@app/core/sort-state';
import { DELETE_OPTION, type SwipeOption } from '../lists/swipe-row.component';
import { DetailsNoteHeaderComponent } from '../notes/details-note-header.component';
import { FraisRowComponent } from '../notes/frais-row.component';
import { FraisSortHeaderComponent } from '../notes/frais-sort-header.component';
import { SAMPLE_FRAIS, SAMPLE_NOTE } from './sample-notes';

/** A note and its expenses. */
@Component({
  selector: 'app-note-samples',
  template: `
    <qel-details-note-header [note]="note" />
    <qel-frais-sort-header [sort]="sort()" (sortChange)="sort.set($event)" />
    @for (line of frais; track line.id) {
      <qel-frais-row [frais]="line" [start]="duplicate" [end]="remove" />
    }
  `,
  imports: [DetailsNoteHeaderComponent, FraisRowComponent, FraisSortHeaderComponent],
})
export class NoteSamplesComponent {
  protected readonly note = SAMPLE_NOTE;
  protected readonly frais = SAMPLE_FRAIS;
  protected readonly sort = signal<SortState>({ active: 'date', direction: 'asc' });
  protected readonly remove = DELETE_OPTION;
  protected readonly duplicate: SwipeOption = { icon: 'duplicate', label: 'dupliquerFrais', color: 'primary' };
}
