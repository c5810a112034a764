import { Component, signal } from '@angular/core';
import type { SortState } from '@app/core/sort-state';
import { DELETE_OPTION, type SwipeOption } from '../lists/swipe-row.component';
import { DetailsNoteHeaderComponent } from '../notes/details-note-header.component';
import { FraisBarComponent } from '../notes/frais-bar.component';
import { FraisRowComponent } from '../notes/frais-row.component';
import { FraisSortHeaderComponent } from '../notes/frais-sort-header.component';
import { NoteToolbarComponent } from '../notes/note-toolbar.component';
import { SAMPLE_FRAIS, SAMPLE_NOTE } from './sample-notes';

/** A note and its expenses. */
@Component({
  selector: 'app-note-samples',
  template: `
    <qel-note-toolbar [note]="note" />
    <qel-details-note-header [note]="note" />
    <qel-frais-bar [count]="frais.length" [sort]="sort()" (sortChange)="sort.set($event)" />
    <qel-frais-sort-header [sort]="sort()" (sortChange)="sort.set($event)" />
    @for (line of frais; track line.id) {
      <qel-frais-row [frais]="line" [start]="duplicate" [end]="remove" />
    }
  `,
  imports: [
    DetailsNoteHeaderComponent,
    FraisBarComponent,
    FraisRowComponent,
    FraisSortHeaderComponent,
    NoteToolbarComponent,
  ],
})
export class NoteSamplesComponent {
  protected readonly note = SAMPLE_NOTE;
  protected readonly frais = SAMPLE_FRAIS;
  protected readonly sort = signal<SortState>({ active: 'date', direction: 'asc' });
  protected readonly remove = DELETE_OPTION;
  protected readonly duplicate: SwipeOption = { icon: 'duplicate', label: 'dupliquerFrais', color: 'primary' };
}
